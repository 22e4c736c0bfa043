/*
 * Keeps two vertex arrays for each plug slot, the live trail and a fading copy, both sized by
 * RemakePlugTracePolygons, which has to run again when the plugs or their step counts change. For
 * a frame in the trail window, OfflineTickTrace poses the weapon's joints at a row of moments
 * going back in time, writes two points for each, and takes the copy when the window is about to
 * close. OfflineRenderTrace then hands copy and trail to the alpha manager and lowers the copy's
 * alpha. Step counts, flags and fade values pass between the two on the plug.
 */
namespace Velquor.Core;

// The ribbon of light behind a swung weapon: a strip between two points of the blade, at this frame and earlier ones.
public sealed partial class CQ7Chr
{
    private const int MostTraceSteps = 30;
    private const int FarTraceSteps = 8;
    /// <summary>
    /// Counted in frames of the animation, not drawn frames: 30 steps reach back 29 * 0.111, about
    /// 3.2 frames.
    /// </summary>
    private const float FramesPerTraceStep = 0.111f;
    private const int GlowFade = 12;

    /// <summary>No trails are built or drawn; some zones ask for that.</summary>
    public static bool s_bOfflineNoTrace;

    /// <summary>
    /// Can only lower the number of steps: TraceSteps applies MostTraceSteps first, so a value
    /// above 30 changes nothing.
    /// </summary>
    public static int s_iTraceMaxSteps25 = MostTraceSteps;

    /// <summary>By plug slot: the inner and the outer point of each step, in the model's space.</summary>
    public readonly List<__VertexXyzColorT1[]?> m_vTraces = [];

    /// <summary>By plug slot: the copy of a swing's last trail, which fades.</summary>
    public readonly List<__VertexXyzColorT1[]?> m_vOfflineGlows = [];

    public float m_fOfflineAniSpeed = 1;

    private readonly Dictionary<int, List<CQ7Joint>> m_TraceChains25 = [];
    private CQ7Joint? m_TraceChainRoot25;

    /// <summary>
    /// A plug without trace steps gets null, which keeps the later slots at their own index and
    /// makes the tick and the render pass this one by.
    /// </summary>
    public void RemakePlugTracePolygons()
    {
        m_vTraces.Clear();
        m_vOfflineGlows.Clear();
        foreach (var plug in m_Plugs)
        {
            var vertices = plug.m_nTraceStep * 2;
            m_vTraces.Add(vertices > 0 ? new __VertexXyzColorT1[vertices] : null);
            m_vOfflineGlows.Add(vertices > 0 ? new __VertexXyzColorT1[vertices] : null);
        }
    }

    /// <summary>A joint and its ancestors, the root last.</summary>
    public List<CQ7Joint> TraceChain25(int jointIndex)
    {
        // A chain holds joints of one skeleton, so the cached ones are of no use under another
        // root.
        if (m_TraceChainRoot25 != m_pRootJointRef)
            m_TraceChains25.Clear();
        m_TraceChainRoot25 = m_pRootJointRef;
        if (m_TraceChains25.TryGetValue(jointIndex, out var chain))
            return chain;
        chain = m_TraceChains25[jointIndex] = [];
        for (var joint = m_JointRefs[jointIndex]; joint != null; joint = joint.m_pParent)
            chain.Add(joint);
        return chain;
    }

    /// <summary>Builds the trail of a slot, for a frame inside the animation's trail window.</summary>
    public void OfflineTickTrace(int slot, CQ7CPlug plug, __AnimData data, float frame)
    {
        if (slot >= m_vTraces.Count || m_vTraces[slot] is not { } trail)
            return;
        // The array is sized from m_nTraceStep, but TraceSteps can answer more, such as 8 for a
        // far plug with 5 steps. The smaller number keeps the spans inside the array.
        var steps = plug.m_iOfflineTraceSteps = Math.Min(TraceSteps(plug), trail.Length / 2);
        plug.m_bRenderTrace = true;
        plug.m_bOfflineTraceTextured = m_nLOD <= 2 && plug.TraceTexture != null;
        if ((uint)plug.m_nJointIndex < (uint)m_JointRefs.Count)
            FillTrace(trail.AsSpan(0, steps * 2), plug, data, frame);

        // The frame that the next tick should reach. With the window's end at 20, 30 frames a
        // second and ticks of 0.05 s, frame 18 expects 19.5 and returns; frame 18.6 expects 20.1
        // and takes the copy now, since no later tick would fall inside the window.
        var nextFrame = frame + m_fOfflineAniSpeed * (m_FrmCtrl.pAniData ?? data).fFrmPerSec * s_fSecPerFrm;
        if (data.fFrmPlugTraceEnd > nextFrame)
            return;
        if (plug.m_bOfflineTraceTextured)
        {
            plug.m_iOfflineGlowSteps = steps;
            plug.m_iOfflineGlowAlpha = byte.MaxValue;
            plug.m_iOfflineGlowFade = GlowFade;
        }
        trail.AsSpan(0, steps * 2).TryCopyTo(m_vOfflineGlows[slot]);
    }

    /// <summary>Records the fading copy and the trail of a slot.</summary>
    public void OfflineRenderTrace(int slot, CQ7CPlug plug)
    {
        if (s_bOfflineNoTrace || slot >= m_vTraces.Count || m_vTraces[slot] is not { } trail)
            return;
        var distance = (m_Matrix.Pos() - s_CameraData.vEye).Magnitude();
        var texture = plug.TraceTexture;
        // This does not ask for m_bRenderTrace, so the copy can go on fading when no live trail is
        // drawn.
        if (texture != null && plug.m_iOfflineGlowAlpha > 0 && m_vOfflineGlows[slot] is { } glow)
            RenderTraceGlow(glow, plug, distance);
        if (plug.m_nTraceStep <= 1 || !plug.m_bRenderTrace || plug.m_iOfflineTraceSteps <= 1)
            return;
        if (texture != null && plug.m_bOfflineTraceTextured)
            OfflineAddTracePrimitive(trail, plug.m_iOfflineTraceSteps, texture, D3D9.D3DBLEND_SRCALPHA, distance);
        else
            OfflineAddTracePrimitive(trail, plug.m_iOfflineTraceSteps, null, D3D9.D3DBLEND_SRCCOLOR, distance);
    }

    /// <summary>
    /// Queues a strip whose points are in the model's space; MtxWorld places them. The destination
    /// factor ONE adds the light to what is behind. The source factor decides what dims the strip:
    /// the alpha with SRCALPHA, the colour itself with SRCCOLOR. When the manager gives no entry,
    /// nothing is queued.
    /// </summary>
    public void OfflineAddTracePrimitive(__VertexXyzColorT1[] vertices, int steps, CQ7Texture? texture, uint sourceBlend, float distance)
    {
        const uint vertexBytes = 24;
        if (s_AlphaMgr.Add() is not { } strip)
            return;
        strip.bFx = true;
        strip.dwBlendSrc = sourceBlend;
        strip.dwBlendDest = D3D9.D3DBLEND_ONE;
        strip.dwFVF = My3D.FVF_XYZCOLORT1;
        strip.dwPrimitiveSize = vertexBytes;
        strip.fCameraDistance = distance;
        strip.lpTex = texture?.m_lpTexture;
        strip.nRenderFlags = My3D.RF_DOUBLESIDED | My3D.RF_NOTUSELIGHT | My3D.RF_DIFFUSEALPHA | My3D.RF_NOTZWRITE;
        strip.ePrimitiveType = D3D9.D3DPT_TRIANGLESTRIP;
        strip.nVertexCount = steps * 2;
        // Each vertex after the first two closes a triangle: 30 steps give 60 vertices and 58
        // triangles.
        strip.nPrimitiveCount = steps * 2 - 2;
        strip.MtxWorld = m_Matrix;
        strip.pVertices = vertices;
    }

    // 0 at both ends of the trail window, 1 from the first strike to the last.
    private static float SwingWeight(__AnimData data, float frame)
    {
        var first = data.fFrmStrike0;
        var last = data.fFrmStrike1 != 0 ? data.fFrmStrike1 : first;
        // With a window from 10 to 22 and strikes at 14 and 18, frame 12 weighs 0.5, frame 16
        // weighs 1 and frame 21 weighs 0.25.
        var weight = frame <= first ? 1 - (first - frame) / (first - data.fFrmPlugTraceStart)
            : frame <= last ? 1
            : (data.fFrmPlugTraceEnd - frame) / (data.fFrmPlugTraceEnd - last);
        // A ramp without length divides by zero; the infinity or NaN that comes of it counts as
        // full weight.
        return float.IsFinite(weight) ? weight : 1;
    }

    // Red, green and blue by a fraction; the alpha stays.
    private static uint Dimmed(uint color, int times, int by)
    {
        // 0xFF804020 by 1 / 4 gives 0xFF201008.
        var dimmed = color & 0xFF000000;
        for (var shift = 0; shift < 24; shift += 8)
            dimmed |= (uint)((color >> shift & 0xFF) * times / by) << shift;
        return dimmed;
    }

    private int TraceSteps(CQ7CPlug plug)
    {
        // For a plug of 40 steps this gives 30 near by, 20 at level 2 and 8 beyond, unless the
        // host's limit is lower.
        var steps = m_nLOD switch { <= 1 => plug.m_nTraceStep, 2 => plug.m_nTraceStep / 2, _ => FarTraceSteps };
        return Math.Min(steps < 1 ? FarTraceSteps : Math.Min(steps, MostTraceSteps), s_iTraceMaxSteps25);
    }

    // This poses the shared joints. The batch does not mind: it has its own copy.
    private void FillTrace(Span<__VertexXyzColorT1> trail, CQ7CPlug plug, __AnimData data, float frame)
    {
        var chain = TraceChain25(plug.m_nJointIndex);
        var steps = trail.Length / 2;
        for (var step = 0; step < steps; step++)
        {
            // Step 0 is the present frame. Steps that would fall before the animation's start all
            // take its first frame, so the strip's tail shrinks to a line there.
            var then = Math.Max(data.fFrmStart, frame - FramesPerTraceStep * step);
            // The root is last in the chain, so going backwards poses each parent before its
            // child.
            for (var i = chain.Count - 1; i >= 0; i--)
                chain[i].TickSelf25(then);
            var blade = plug.m_Matrix * chain[0].m_Matrix;
            var inner = new __Vector3(0, plug.m_fTrace0, 0) * blade;
            var outer = new __Vector3(0, SwingWeight(data, then) * plug.m_fOfflineTraceExtend + plug.m_fTrace1, 0) * blade;
            // With a texture the vertices stay white and the texture gives the look. Without one
            // the colour falls with age, to half at step 15 of 30, and the inner edge has a
            // quarter of the outer.
            var outerColor = plug.m_bOfflineTraceTextured ? uint.MaxValue : Dimmed(plug.m_crTrace, steps - step, steps);
            var innerColor = plug.m_bOfflineTraceTextured ? uint.MaxValue : Dimmed(outerColor, 1, 4);
            var u = (float)step / steps;
            trail[step * 2].Set(inner.x, inner.y, inner.z, innerColor, u, 0);
            trail[step * 2 + 1].Set(outer.x, outer.y, outer.z, outerColor, u, 1);
        }
    }

    private void RenderTraceGlow(__VertexXyzColorT1[] glow, CQ7CPlug plug, float distance)
    {
        const int framesPerSecond = 30;
        var steps = Math.Min(plug.m_iOfflineGlowSteps, glow.Length / 2);
        foreach (ref var vertex in glow.AsSpan(0, steps * 2))
            vertex.color = (uint)plug.m_iOfflineGlowAlpha << 24 | 0xFFFFFF;
        if (steps > 1)
            OfflineAddTracePrimitive(glow, steps, plug.TraceTexture, D3D9.D3DBLEND_SRCALPHA, distance);
        // The fade follows time, not the count of draws: at 0.05 s a frame it loses 18, so 255 is
        // gone after 15 draws. Very short frames would round to 0 and never end it, hence the
        // least loss of 1.
        var lost = Math.Max(1, (int)(s_fSecPerFrm * framesPerSecond * plug.m_iOfflineGlowFade));
        plug.m_iOfflineGlowAlpha = Math.Max(0, plug.m_iOfflineGlowAlpha - lost);
    }
}

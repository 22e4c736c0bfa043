/*
 * Turns the cape's current mesh into a running cloth, once Step has chosen this cape and removed
 * its old solver. Build measures the vertices in world space along the wearer's up; those heights
 * decide which vertices are fixed and help to size the capsule, and both are ready before the
 * solver builds. The solver is new for each build, while the capsule stays until Unbind or a
 * change of bone. An unusable mesh fails at once, but a refusal by the solver earns a second try.
 */
using System.Numerics;

namespace Velquor.View;

// Makes the cloth: the top of the cape is pinned, and a capsule along the back keeps the rest out of the wearer.
public sealed partial class CloakCloth
{
    private const int FewestVertices = 3, FewestPins = 2;
    private const float BandShare = 0.06f, NarrowestBand = 0.015f, WidestBand = 0.06f;
    private const float PelvisBelow = 0.15f, PelvisAside = 0.35f, ShortestBack = 0.3f, BackShare = 0.55f, BelowTheBack = 0.25f;
    private const float RadiusShare = 0.85f, ThinnestBack = 0.05f, ThickestBack = 0.18f;
    private const float NoLength = 0.001f, NoScale = 0.0001f;

    // The solver's defaults are those of a cape. Shoulders and skirts are wider than the capsule, and would show through it.
    private static readonly ClothSettings s_Settings = new() { Backstop = 0.03f, Spread = 0.2f };

    private ClothCapsule? m_Collider;
    private bool[] m_FixedMask = [];

    public Mesh? BuiltMesh { get; private set; }

    /// <summary>The vertices that move with the wearer.</summary>
    public int FixedCount { get; private set; }

    /// <summary>The vertices that swing.</summary>
    public int MoveCount => m_FixedMask.Length - FixedCount;

    public float ColliderRadius => m_Collider ? m_Collider.Radius : 0;

    /// <summary>
    /// The cast turns a negative index into a huge one, so one comparison rejects both ends; with
    /// no cape bound the mask is empty and the answer is false.
    /// </summary>
    public bool IsFixedVertex(int index) => (uint)index < (uint)m_FixedMask.Length && m_FixedMask[index];

    /// <summary>
    /// Measures to the stretch from start to start + along, not to an endless line, because the
    /// clamp holds the foot point between its ends. The stretch must have a length, since its
    /// square is the divisor.
    /// </summary>
    private static float DistanceToLine(Vector3 point, Vector3 start, Vector3 along) =>
        Vector3.Distance(point, start + along * Math.Clamp(Vector3.Dot(point - start, along) / along.LengthSquared(), 0, 1));

    private void Build(MeshRenderer renderer)
    {
        // A dead mesh, or one outside 3 to 65535 vertices, will not improve by waiting, so there
        // is no retry: Failed stays until MeshChanged or a new Bind clears it.
        if (renderer.Mesh is not { Alive: true, VertexCount: >= FewestVertices and <= ushort.MaxValue } mesh)
        {
            Failed = true;
            return;
        }
        var (toWorld, up) = (renderer.Entity.ToWorld, m_Root ? Vector3.Transform(Vector3.UnitY, m_Root.Rotation) : Vector3.UnitY);
        var world = Array.ConvertAll(mesh.Vertices.ToArray(), vertex => Vector3.Transform(vertex, toWorld));
        var heights = Array.ConvertAll(world, vertex => Vector3.Dot(vertex, up));
        Pin(heights);
        EnsureCollider(world, up, heights.Max() - heights.Min());
        EnsureWind();

        m_Cloth = renderer.Entity.Add<ClothSolver>();
        m_Cloth.Settings = s_Settings;
        m_Cloth.Capsule = m_Collider;
        BuiltMesh = mesh;
        // Counts attempts, so a build that the solver refuses is in here and in FailCount too.
        BuildCount++;
        if (m_Cloth.Build(renderer, m_FixedMask))
            m_Fails = 0;
        else
            GiveUpOrRetry(renderer, m_Cloth.Result);
    }

    /// <summary>
    /// The first failure leaves Failed false and sets the next try 2 seconds ahead; the second
    /// reaches MaxFails and ends the tries. A success in between sets the count back to 0.
    /// </summary>
    private void GiveUpOrRetry(MeshRenderer renderer, ClothResult result)
    {
        EngineLog.Warn($"Velquor pelerin: kumaş kurulamadı [{renderer.Entity.Name}] köşe={m_FixedMask.Length} sabit={FixedCount}"
            + $" okunabilir=True çizici={nameof(MeshRenderer)} sonuç={result}");
        DestroyCloth();
        FailCount++;
        (Failed, m_NextBuild) = (++m_Fails >= MaxFails, Clock.Unscaled + RetryDelay);
    }

    private void Pin(float[] heights)
    {
        var top = heights.Max();
        // A cape 0.5 high gets a band of 0.03; below 0.25 or above 1 in height the limits take
        // over.
        var band = Math.Clamp((top - heights.Min()) * BandShare, NarrowestBand, WidestBand);
        m_FixedMask = Array.ConvertAll(heights, height => height >= top - band);
        // A lone peak would leave a single pin for the cape to spin about, so the two highest are
        // fixed whatever the band holds. They may be in it already, hence the count afterwards.
        foreach (var highest in Enumerable.Range(0, heights.Length).OrderByDescending(i => heights[i]).Take(FewestPins))
            m_FixedMask[highest] = true;
        FixedCount = m_FixedMask.AsSpan().Count(true);
    }

    private void EnsureCollider(Vector3[] world, Vector3 up, float capeHeight)
    {
        if (!m_Attach)
            return;
        var top = m_Attach.Position;
        // Runs upwards from bottom to top and reaches a quarter past the end of the back: a back
        // of 0.4 gives an axis of 0.5.
        var axis = (top - EndOfBack(top, up, capeHeight)) * (1 + BelowTheBack);
        var (bottom, length) = (top - axis, axis.Length());
        if (length < NoLength)
            return;
        // Stays inside the nearest vertex: one at 0.1 gives a radius of 0.085.
        var radius = Math.Clamp(world.Min(vertex => DistanceToLine(vertex, bottom, axis)) * RadiusShare, ThinnestBack, ThickestBack);
        if (!m_Collider || m_Collider.Entity.Parent != m_Attach)
        {
            m_Collider?.Entity.Destroy();
            m_Collider = new Entity("cloak collider", m_Attach).Add<ClothCapsule>();
        }
        var entity = m_Collider.Entity;
        (entity.Position, entity.Rotation) = ((top + bottom) / 2, Num.Arc(Vector3.UnitY, axis / length));
        // Sizes were measured in the world but are set on a scaled entity: under a scale of 2, a
        // radius of 0.1 is stored as 0.05. A scale near zero counts as 1, to keep the division
        // finite.
        var scale = MathF.Abs(entity.WorldScale.X) is >= NoScale and var size ? size : 1;
        (m_Collider.Radius, m_Collider.Length) = (radius / scale, length / scale);
    }

    // The first bone of some skeletons is no pelvis, but lies aside or as high as the shoulders.
    private Vector3 EndOfBack(Vector3 top, Vector3 up, float capeHeight)
    {
        if (m_Pelvis && m_Pelvis != m_Attach)
        {
            var offset = m_Pelvis.Position - top;
            var rise = Vector3.Dot(offset, up);
            // The bone must lie clearly below and not far aside: 0.4 down and 0.1 aside passes,
            // 0.1 down does not.
            if (rise < -PelvisBelow && (offset - up * rise).Length() <= PelvisAside)
                return m_Pelvis.Position;
        }
        // Without a usable pelvis the cape's height stands in: a cape 1 high gives a back of 0.55,
        // a very short one 0.3.
        return top - up * Math.Max(ShortestBack, capeHeight * BackShare);
    }
}

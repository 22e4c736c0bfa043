namespace Velquor.Core;

/// <summary>Collects the translucent draws of a frame and draws them at its end, the farthest first.</summary>
public sealed class CQ7AlphaPrimitiveManager
{
    private const int Capacity = 8192;

    /// <summary>Draws one primitive with the states that the device holds.</summary>
    public static Action<IDirect3DDevice9, __AlphaPrimitive>? HostDraw;

    /// <summary>Whether neighbours that need the same states form a run, for which the states are set once.</summary>
    public static bool s_bCoalesce25 = true;

    // What Render changes and puts back.
    private static readonly int[] s_renderStates =
    [
        D3D9.D3DRS_ZENABLE, D3D9.D3DRS_ZWRITEENABLE, D3D9.D3DRS_SRCBLEND, D3D9.D3DRS_DESTBLEND, D3D9.D3DRS_CULLMODE,
        D3D9.D3DRS_ALPHABLENDENABLE, D3D9.D3DRS_FOGENABLE, D3D9.D3DRS_LIGHTING,
    ];

    private static readonly int[] s_stageStates =
    [
        D3D9.D3DTSS_COLOROP, D3D9.D3DTSS_COLORARG1, D3D9.D3DTSS_COLORARG2,
        D3D9.D3DTSS_ALPHAOP, D3D9.D3DTSS_ALPHAARG1, D3D9.D3DTSS_ALPHAARG2,
    ];

    private readonly __AlphaPrimitive[] _slots = new __AlphaPrimitive[Capacity];
    private readonly ulong[] _order = new ulong[Capacity];
    private readonly int[] _savedRenderStates = new int[s_renderStates.Length];
    private readonly int[] _savedStageStates = new int[s_stageStates.Length];
    private int _count;

    public CQ7AlphaPrimitiveManager()
    {
        for (var i = 0; i < Capacity; i++)
            _slots[i] = new __AlphaPrimitive();
    }

    /// <summary>Draws that found no free slot.</summary>
    public long Dropped { get; private set; }

    /// <summary>An empty slot for a draw of this frame, null when all 8192 are taken.</summary>
    public __AlphaPrimitive? Add()
    {
        if (_count < Capacity)
            return _slots[_count++];
        if (Dropped++ == 0)
            Log.warn("Q7AlphaPrimitiveManager - more than {} translucent primitives in a frame: the rest is not drawn", Capacity);
        return null;
    }

    /// <summary>Draws what was collected, farthest first and equally far in the order of <see cref="Add"/>, and empties the slots.</summary>
    public void Render()
    {
        try
        {
            if (_count > 0 && CQ7Base.s_lpD3DDev is { } device && HostDraw is { } draw)
                Render(device, draw);
        }
        finally
        {
            for (var i = 0; i < _count; i++)
                _slots[i].Clear();
            _count = 0;
        }
    }

    private void Render(IDirect3DDevice9 device, Action<IDirect3DDevice9, __AlphaPrimitive> draw)
    {
        var order = _order.AsSpan(0, _count);
        for (var i = 0; i < order.Length; i++)
            order[i] = (ulong)FarFirst(_slots[i].fCameraDistance) << 32 | (uint)i;
        order.Sort();

        var texture = device.GetTexture(0);
        device.GetTransform(D3D9.D3DTS_WORLD, out var world);
        device.GetFVF(out var format);
        device.GetRenderState(D3D9.D3DRS_FOGENABLE, out bool fog);
        for (var i = 0; i < s_renderStates.Length; i++)
            device.GetRenderState(s_renderStates[i], out _savedRenderStates[i]);
        for (var i = 0; i < s_stageStates.Length; i++)
            device.GetTextureStageState(0, s_stageStates[i], out _savedStageStates[i]);

        __AlphaPrimitive? previous = null;
        foreach (var key in order)
        {
            var primitive = _slots[(uint)key];
            if (!s_bCoalesce25 || previous == null || !SameStates(previous, primitive))
                SetStates(device, primitive, fog);
            draw(device, primitive);
            previous = primitive;
        }

        for (var i = 0; i < s_renderStates.Length; i++)
            device.SetRenderState(s_renderStates[i], _savedRenderStates[i]);
        for (var i = 0; i < s_stageStates.Length; i++)
            device.SetTextureStageState(0, s_stageStates[i], _savedStageStates[i]);
        device.SetTexture(0, texture);
        device.SetTransform(D3D9.D3DTS_WORLD, world);
        device.SetFVF(format);
    }

    private static void SetStates(IDirect3DDevice9 device, __AlphaPrimitive primitive, bool fog)
    {
        var flags = primitive.nRenderFlags;
        device.SetTransform(D3D9.D3DTS_WORLD, primitive.MtxWorld);
        device.SetFVF(primitive.dwFVF);
        device.SetRenderState(D3D9.D3DRS_ALPHABLENDENABLE, true);
        device.SetRenderState(D3D9.D3DRS_SRCBLEND, primitive.dwBlendSrc);
        device.SetRenderState(D3D9.D3DRS_DESTBLEND, primitive.dwBlendDest);
        device.SetRenderState(D3D9.D3DRS_CULLMODE, (flags & My3D.RF_DOUBLESIDED) != 0 ? D3D9.D3DCULL_NONE : D3D9.D3DCULL_CCW);
        device.SetRenderState(D3D9.D3DRS_LIGHTING, (flags & My3D.RF_NOTUSELIGHT) == 0);
        device.SetRenderState(D3D9.D3DRS_ZWRITEENABLE, (flags & My3D.RF_NOTZWRITE) == 0);
        device.SetRenderState(D3D9.D3DRS_ZENABLE, (flags & My3D.RF_NOTZBUFFER) == 0);
        device.SetRenderState(D3D9.D3DRS_FOGENABLE, fog && (flags & My3D.RF_NOTUSEFOG) == 0);

        // Texture times vertex colour, in alpha as well; without a texture the vertex colour alone.
        var textured = primitive.lpTex != null;
        var operation = textured ? D3D9.D3DTOP_MODULATE : D3D9.D3DTOP_SELECTARG1;
        var argument = textured ? D3D9.D3DTA_TEXTURE : D3D9.D3DTA_DIFFUSE;
        device.SetTexture(0, primitive.lpTex);
        device.SetTextureStageState(0, D3D9.D3DTSS_COLOROP, operation);
        device.SetTextureStageState(0, D3D9.D3DTSS_COLORARG1, argument);
        device.SetTextureStageState(0, D3D9.D3DTSS_COLORARG2, D3D9.D3DTA_DIFFUSE);
        device.SetTextureStageState(0, D3D9.D3DTSS_ALPHAOP, operation);
        device.SetTextureStageState(0, D3D9.D3DTSS_ALPHAARG1, argument);
        device.SetTextureStageState(0, D3D9.D3DTSS_ALPHAARG2, D3D9.D3DTA_DIFFUSE);
    }

    private static bool SameStates(__AlphaPrimitive a, __AlphaPrimitive b) =>
        a.lpTex == b.lpTex && a.dwBlendSrc == b.dwBlendSrc && a.dwBlendDest == b.dwBlendDest
        && a.nRenderFlags == b.nRenderFlags && a.dwFVF == b.dwFVF && a.MtxWorld.Simd == b.MtxWorld.Simd;

    // The bits of a number, turned so that whole numbers sort as the numbers do, the largest first.
    private static uint FarFirst(float distance)
    {
        var bits = BitConverter.SingleToUInt32Bits(distance + 0); // −0 becomes 0
        return (bits & 0x80000000) != 0 ? bits : ~bits & 0x7FFFFFFF;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        HostDraw = null;
        s_bCoalesce25 = true;
    }
}

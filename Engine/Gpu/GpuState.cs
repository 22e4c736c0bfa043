namespace Ombra;

/// <summary>
/// The fixed steps of a draw. Blend factors: 0 zero, 1 one, 2 destination colour, 3 source colour, 4 one minus destination colour,
/// 5 source alpha, 6 one minus source colour, 7 destination alpha, 8 one minus destination alpha, 9 source alpha saturated,
/// 10 one minus source alpha. Depth test: 1 never, 2 less, 3 equal, 4 less or equal, 5 greater, 6 not equal, 7 greater or equal,
/// 8 always. Cull: 0 nothing, 1 front faces, 2 back faces.
/// </summary>
internal readonly record struct GpuState(byte Source, byte Destination, byte DepthTest, bool WritesDepth, byte Cull)
{
    /// <summary>Covers what lies behind, as solid things do.</summary>
    internal static GpuState Solid => new(1, 0, 4, true, 2);

    /// <summary>Blends as texts and pictures over others do, without depth.</summary>
    internal static GpuState Flat => new(5, 10, 8, false, 0);

    /// <summary>Lies a little deeper than it is, so that a surface does not shadow itself.</summary>
    internal bool Recedes { get; init; }

    internal GuiStencil Stencil { get; init; }

    /// <summary>How many masks by shape a pixel must lie in.</summary>
    internal byte Masks { get; init; }

    /// <summary>For a model matrix that mirrors: what was clockwise is not any more.</summary>
    internal GpuState Mirrored() => Cull == 0 ? this : this with { Cull = (byte)(3 - Cull) };
}

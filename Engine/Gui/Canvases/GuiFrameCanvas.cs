namespace Ombra;

/// <summary>What one canvas shows, or a part of it between canvases inside it: vertices in its own space, and the draws that they make.</summary>
internal struct GuiFrameCanvas
{
    internal GuiCanvas Canvas;
    internal GuiBuffer Buffer;
    internal GuiBatch[] Batches;
    internal int FirstBatch, BatchCount;

    /// <summary>From the canvas to pixels of the window or target, from the bottom left.</summary>
    internal Matrix4x4 Matrix;
    internal float Alpha;

    /// <summary>What the canvases around this one leave of it, in the same pixels.</summary>
    internal RectF? Clip;

    /// <summary>How many masks by shape those canvases lay around it.</summary>
    internal int Masks;
}

/// <summary>
/// A range of a canvas's indices that is one draw. The texture stands in for the material's "_BaseMap"; none = white.
/// The clip rectangle lies in the canvas's space.
/// </summary>
internal readonly record struct GuiBatch(Material Material, Texture? Texture, SamplerState? Sampler, RectF? Clip, int Start, int Count)
{
    internal GuiStencil Stencil { get; init; }

    /// <summary>How many masks by shape of this canvas lie around the batch. Drawn is only what lies inside all of them.</summary>
    internal byte Masks { get; init; }
}

/// <summary>
/// What a batch does to the masks by shape. A mask's graphic is handed over twice besides its normal batch: before what it masks,
/// to add its shape, and after it, to take the shape away. Both show nothing and count the masks outside of their own.
/// </summary>
internal enum GuiStencil : byte { None, Add, Take }

namespace Ombra;

/// <summary>Everything that the canvases show in a frame, in the order of drawing.</summary>
internal sealed class GuiFrame
{
    /// <summary>What the layout pass packed last; the drawing reads it and changes nothing.</summary>
    internal static GuiFrame Current { get; } = new();

    internal List<GuiFrameCanvas> Canvases { get; } = [];
}

/// <summary>What one canvas shows: its vertices in its own space, and the draws that they make.</summary>
internal struct GuiFrameCanvas
{
    internal GuiCanvas Canvas;
    internal GuiVertex[] Vertices;
    internal int VertexCount;
    internal int[] Indices;
    internal int IndexCount;
    internal GuiBatch[] Batches;
    internal int BatchCount;

    /// <summary>From the canvas to pixels of the window or target, from the bottom left.</summary>
    internal Matrix4x4 Matrix;
    internal float Alpha;

    /// <summary>Counts up when vertices or indices changed; without that they are not handed to the graphics card again.</summary>
    internal int Version;
}

/// <summary>
/// A range of a canvas's indices that is one draw. The texture stands in for the material's "_BaseMap"; none = white.
/// The clip rectangle lies in the canvas's space.
/// </summary>
internal readonly record struct GuiBatch(Material Material, Texture? Texture, SamplerState? Sampler, RectF? Clip, int Start, int Count)
{
    internal GuiStencil Stencil { get; init; }

    /// <summary>How many masks by shape lie around the batch, those of outer canvases included. Drawn is only what lies inside all of them.</summary>
    internal byte Masks { get; init; }
}

/// <summary>
/// What a batch does to the masks by shape. A mask's graphic is handed over twice besides its normal batch: before what it masks,
/// to add its shape, and after it, to take the shape away. Both show nothing and count the masks outside of their own.
/// </summary>
internal enum GuiStencil : byte { None, Add, Take }

namespace Ombra;

/// <summary>Everything that the canvases show in a frame, in the order of drawing.</summary>
internal sealed class GuiFrame
{
    internal static readonly GuiFrame Empty = new();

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

    /// <summary>From the canvas to window pixels.</summary>
    internal Matrix4x4 Matrix;
    internal float Alpha;

    /// <summary>Counts up when vertices, indices or batches changed.</summary>
    internal int Version;
}

/// <summary>A range of a canvas's indices that is one draw.</summary>
internal readonly record struct GuiBatch(Material Material, Texture? Texture, SamplerState? Sampler, RectF? Clip, int Start, int Count);

namespace Ombra;

/// <summary>Draws that hold for this frame only. Everything is copied at the call.</summary>
public static partial class Draw
{
    private static ImmediateDraw[] meshes = new ImmediateDraw[64];
    private static int meshCount;

    // Values that were handed over with draws. A draw keeps the array that it was put into, so the list may grow.
    private static BlockValue[] blocks = new BlockValue[64];
    private static int blockCount;

    /// <summary>How many draws were asked for since the frame before was shown.</summary>
    internal static int Count => meshCount + Behind.Count + Front.Count;

    internal static ReadOnlySpan<ImmediateDraw> Meshes => meshes.AsSpan(0, meshCount);

    /// <summary>Draws a part of a mesh, for one camera or for all; it casts no shadow.</summary>
    /// <param name="mesh">Must not be refilled before the frame is drawn.</param>
    /// <param name="part">The number of the part; 0 when the mesh has none.</param>
    /// <param name="world">Where it stands.</param>
    /// <param name="material">Changes to it until the frame is drawn still count.</param>
    /// <param name="layer">Cameras whose mask lacks it leave it out.</param>
    /// <param name="only">The camera that draws it; none = all.</param>
    /// <param name="block">Values over the material's.</param>
    /// <param name="sampler">How "_BaseMap" is read; none = as the texture says.</param>
    /// <param name="box">Its place in the world, by which it is culled and sorted; none = worked out from the mesh.</param>
    public static void Mesh(Mesh mesh, int part, in Matrix4x4 world, Material material, int layer = 0, Camera? only = null,
        MaterialBlock? block = null, SamplerState? sampler = null, Box? box = null)
    {
        MainThread.Check();
        if (!mesh || !material)
            return;
        if (meshCount == meshes.Length)
            Array.Resize(ref meshes, meshCount * 2);
        ref var draw = ref meshes[meshCount++];
        draw.Item = new DrawItem { Mesh = mesh, Part = part, World = world, Material = material, Sampler = sampler };
        draw.Only = only;
        draw.Layer = 1u << layer;
        draw.Box = box ?? (mesh.PartAt(part).Box is { Half: var half } own && half != default ? own : mesh.Box).Transformed(world);
        if (block is { IsEmpty: false })
            Keep(ref draw.Item, block.Values);
    }

    /// <summary>
    /// A picture on the window, in pixels from the top left corner. Its first data row is at the bottom, or at the top with
    /// <paramref name="flip"/>; <paramref name="behind"/> puts it behind all that the main camera draws.
    /// </summary>
    public static void Picture(RectF pixels, Texture texture, Color color, bool flip = false, bool behind = false)
    {
        MainThread.Check();
        (behind ? Behind : Front).Add(pixels, texture, (Color32)color, flip);
    }

    /// <summary>A line of text on the window, in pixels from the top left corner.</summary>
    public static void Text(RectF pixels, string text, int size, Color color)
    {
        MainThread.Check();
        Front.Add(pixels, text, size, color);
    }

    internal static FlatList Behind { get; } = new();

    internal static FlatList Front { get; } = new();

    /// <summary>Forgets the draws of the frame that is over.</summary>
    internal static void Clear()
    {
        Array.Clear(meshes, 0, meshCount);
        Array.Clear(blocks, 0, blockCount);
        meshCount = blockCount = 0;
        Behind.Clear();
        Front.Clear();
    }

    private static void Keep(ref DrawItem item, ReadOnlySpan<BlockValue> values)
    {
        if (blockCount + values.Length > blocks.Length)
        {
            blocks = new BlockValue[Math.Max(values.Length, blocks.Length * 2)];
            blockCount = 0;
        }
        values.CopyTo(blocks.AsSpan(blockCount));
        item.Block = blocks;
        item.BlockStart = blockCount;
        item.BlockCount = values.Length;
        blockCount += values.Length;
    }
}

/// <summary>A mesh that was asked for in this frame.</summary>
internal struct ImmediateDraw
{
    internal DrawItem Item;
    internal Camera? Only;

    /// <summary>The bit of its layer.</summary>
    internal uint Layer;
    internal Box Box;
}

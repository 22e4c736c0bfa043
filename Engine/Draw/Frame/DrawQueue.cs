using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>
/// What one camera draws, in the order of drawing: by queue, below 2500 so that equal things follow each other,
/// from there on from far to near, and things of equal distance as they came.
/// </summary>
internal sealed class DrawQueue
{
    internal const int FirstTransparent = 2500, LastQueue = 8191;

    private DrawItem[] items = new DrawItem[256];
    private ulong[] keys = new ulong[256];
    private int[] order = new int[256];
    private int count;

    internal bool IsEmpty => count == 0;

    /// <param name="item">What to draw.</param>
    /// <param name="distance">How far the middle of its box is from the view.</param>
    internal void Add(in DrawItem item, float distance)
    {
        if (count == items.Length)
        {
            Array.Resize(ref items, count * 2);
            Array.Resize(ref keys, count * 2);
            Array.Resize(ref order, count * 2);
        }
        items[count] = item;
        items[count].Mirrors = item.World.GetDeterminant() < 0;
        order[count] = count;
        keys[count] = Key(item, distance, count);
        count++;
    }

    /// <summary>Sorts, and puts the values that the draws need among those of the frame.</summary>
    internal void Prepare()
    {
        Array.Sort(keys, order, 0, count);
        for (var i = 0; i < count; i += items[order[i]].Run)
            PrepareRun(i);
    }

    /// <summary>Draws what lies in these queues.</summary>
    internal void Draw(int from, int to)
    {
        for (var i = 0; i < count; i++)
        {
            var queue = (int)(keys[i] >> 51);
            if (queue < from)
                continue;
            if (queue > to)
                return;
            ref var item = ref items[order[i]];
            if (item.Run > 0)
                DrawRun(ref item);
        }
    }

    /// <summary>Draws one thing without a queue.</summary>
    internal static void DrawNow(DrawItem item)
    {
        item.Mirrors = item.World.GetDeterminant() < 0;
        item.Run = 1;
        item.Object = FrameValues.Add(new ObjectValues(item.World, Vector4.One));
        if (item.BlockCount > 0)
            item.Values = item.Material.Overlay(item.BlockValues);
        DrawRun(ref item);
    }

    internal void Clear()
    {
        Array.Clear(items, 0, count);
        count = 0;
    }

    // 13 bits for the queue, then 32 for the distance and 19 for the order of coming; or 17 each for material, mesh and distance.
    private static ulong Key(in DrawItem item, float distance, int number)
    {
        var queue = (ulong)Math.Clamp(item.Material.Queue, 0, LastQueue) << 51;
        // Turned so that the bits of floats of either sign sort as the floats do.
        var bits = BitConverter.SingleToUInt32Bits(distance);
        bits = (bits & 0x80000000) != 0 ? ~bits : bits | 0x80000000;
        return item.Material.Queue >= FirstTransparent
            ? queue | (ulong)~bits << 19 | (uint)Math.Min(number, (1 << 19) - 1)
            : queue | (ulong)(item.Material.Id & 0x1FFFF) << 34 | (ulong)(item.Mesh.Id & 0x1FFFF) << 17 | bits >> 15;
    }

    private void PrepareRun(int first)
    {
        ref var item = ref items[order[first]];
        var run = 1;
        while (run < ObjectValues.Most && first + run < count && keys[first] >> 51 == keys[first + run] >> 51 && item.Joins(items[order[first + run]]))
            run++;
        for (var i = 1; i < run; i++)
            items[order[first + i]].Run = 0;
        item.Run = run;
        if (!item.Skinned)
        {
            var values = FrameValues.Add(run * ObjectValues.Size, out item.Object);
            for (var i = 0; i < run; i++)
                MemoryMarshal.Write(values[(i * ObjectValues.Size)..], new ObjectValues(items[order[first + i]].World, Vector4.One));
        }
        if (item.BlockCount > 0)
            item.Values = item.Material.Overlay(item.BlockValues);
        else
            item.Material.Prepare();
    }

    private static void DrawRun(ref DrawItem item)
    {
        var part = item.Mesh.PartAt(item.Part);
        var draw = new GpuDraw
        {
            Kind = part.Kind, Start = part.Start, Count = part.Count, BaseVertex = part.BaseVertex, Instances = item.Run, Objects = item.Object,
        };
        var variant = item.BlockCount > 0 ? item.Variant | ShaderVariant.OwnValues : item.Variant;
        if (part.Count == 0 || !item.Mesh || !item.Material.Fill(ref draw, 0, variant))
            return;
        draw.Geometry = item.Mesh.Geometry();
        if (item.Sampler is not null)
            item.Material.Overlay(ref draw, item.Material.Main, item.Sampler);
        if (item.BlockCount > 0)
        {
            draw.Material = item.Values;
            item.Material.Overlay(ref draw, item.BlockValues, item.Sampler);
        }
        for (var i = 0; item.Coarser != 0 && i < draw.TextureCount; i++)
            draw.Textures[i] = draw.Textures[i] with { Coarser = item.Coarser };
        if (item.Mirrors)
            draw.State = draw.State.Mirrored();
        Graphics.Draw(draw);
    }
}

using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>
/// The colour maps of a zone as the layers of one array, so that all its ground has one material. A map of the largest size takes a layer;
/// smaller ones share theirs with their neighbours, each where it lies in the zone, so that nothing foreign bleeds in at their edges.
/// </summary>
internal sealed class ColorMapLayers
{
    private readonly TctFile _maps;
    private readonly int _side;

    /// <summary>Each layer's first block, and how many blocks lie along its side.</summary>
    private readonly List<(int X, int Z, int Blocks)> _layers = [];

    public ColorMapLayers(TctFile maps) => (_maps, _side) = (maps, maps.Maps.Max(map => map.Width));

    /// <summary>Where a place lies in the array, as seen from a block that it touches: across, down and the layer.</summary>
    public Vector3 Coordinates(int blockX, int blockZ, Vector2 at)
    {
        var blocks = _side / _maps.Get(blockX, blockZ).Width;
        var layer = (X: blockX / blocks * blocks, Z: blockZ / blocks * blocks, blocks);
        if (!_layers.Contains(layer))
            _layers.Add(layer);
        var within = (at / GroundPainter.BlockSize - new Vector2(layer.X, layer.Z)) / blocks;
        within = (within * (_side - 1) + new Vector2(.5f)) / _side; // from the middle of the first pixel to that of the last
        return new Vector3(within.X, 1 - within.Y, _layers.IndexOf(layer));
    }

    /// <summary>The layers that were asked for.</summary>
    public byte[] Save() =>
        TextureSource.SaveArray([.. _layers.AsParallel().AsOrdered().Select(layer => WithLevels(Pixels(layer), _side, TextureWrap.Clamp, "Ground"))]);

    /// <summary>A square picture with its smaller levels. Alpha is a value like the others here, and weighs nothing.</summary>
    public static TextureSource WithLevels(byte[] rgba, int side, TextureWrap wrap, string group = "")
    {
        List<byte[]> levels = [rgba];
        for (var size = side; size > 1; size /= 2)
            levels.Add(Halve(levels[^1], size));
        return new TextureSource(side, side, Ombra.TextureFormat.Rgba8, [.. levels]) { TopFirst = true, Wrap = wrap, Group = group };
    }

    private byte[] Pixels((int X, int Z, int Blocks) layer)
    {
        var (pixels, size) = (new byte[_side * _side * 4], _side / layer.Blocks);
        for (var i = 0; i < layer.Blocks * layer.Blocks; i++)
        {
            var (x, z) = (i / layer.Blocks, i % layer.Blocks);
            var map = _maps.Get(Math.Min(layer.X + x, _maps.NumCM - 1), Math.Min(layer.Z + z, _maps.NumCM - 1));
            var block = map.DecodeRgba32(0);
            for (var from = map.Width; from > size; from /= 2)
                block = Halve(block, from);
            for (var row = 0; row < size; row++)
                block.AsSpan(row * size * 4, size * 4).CopyTo(pixels.AsSpan((((layer.Blocks - 1 - z) * size + row) * _side + x * size) * 4));
        }
        return pixels;
    }

    private static byte[] Halve(byte[] rgba, int side)
    {
        var (half, row) = (new byte[rgba.Length / 4], side * 4);
        for (int y = 0, to = 0; y < side; y += 2)
        {
            for (var x = 0; x < row; x += 8)
            {
                for (var at = y * row + x; at < y * row + x + 4; at++)
                    half[to++] = (byte)((rgba[at] + rgba[at + 4] + rgba[at + row] + rgba[at + row + 4] + 2) / 4);
            }
        }
        return half;
    }
}

/*
 * Turns the bytes of a packaged texture into a checked record and back. Read copies the head out
 * of the bytes, refuses impossible values, and then demands that the remaining bytes match the sum
 * of all levels exactly. Later steps lean on that: FindFilled and whoever walks Levels with
 * LevelBytes index without checks of their own. Write lays the same head, name and levels in a row
 * again.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Ombra;

/// <summary>
/// A texture as packages hold it: nine little-endian i32 (width, height, layers with 0 for no array, levels, format, wrap, filter, 1 when
/// the top row comes first, length of the group's name), the name, then for each layer its levels, the largest first.
/// </summary>
internal sealed record StoredTexture(int Width, int Height, int Layers, int Mips, TextureFormat Format)
{
    private const int MostLayers = 2048;

    internal TextureWrap Wrap { get; init; }
    internal TextureFilter Filter { get; init; } = TextureFilter.Linear;
    internal bool TopFirst { get; init; }
    internal string Group { get; init; } = "";

    /// <summary>All levels of all layers in a row.</summary>
    internal ReadOnlyMemory<byte> Levels { get; init; }

    /// <summary>The part outside which everything is quite clear, with a pixel around it, which smooth drawing mixes in.</summary>
    internal RectF FindFilled()
    {
        var whole = new RectF(0, 0, 1, 1);
        // The scan reads one alpha byte per pixel of a single picture, which only plain Rgba8
        // without layers or smaller levels offers.
        if (Format != TextureFormat.Rgba8 || Layers > 0 || Mips > 1)
            return whole;
        var pixels = Levels.Span;
        int top = 0, bottom = Height, left = 0, right = Width;
        while (top < bottom && IsClear(pixels, top * Width, 1, Width))
            top++;
        // A wholly clear picture ends here. Past this point some pixel is filled, which stops the
        // three loops below without bounds of their own.
        if (top == bottom)
            return whole;
        while (IsClear(pixels, (bottom - 1) * Width, 1, Width))
            bottom--;
        while (IsClear(pixels, top * Width + left, Width, bottom - top))
            left++;
        while (IsClear(pixels, top * Width + right - 1, Width, bottom - top))
            right--;
        left = Math.Max(0, left - 1);
        top = Math.Max(0, top - 1);
        right = Math.Min(Width, right + 1);
        bottom = Math.Min(Height, bottom + 1);
        // Shares of the size, counted from the first data row whatever TopFirst says. In an 8 x 8
        // picture with only pixel (3, 3) filled, the edges 3 and 4 widen to 2 and 5, giving 0.25
        // and a size of 0.375 both ways.
        return new RectF((float)left / Width, (float)top / Height, (float)(right - left) / Width, (float)(bottom - top) / Height);

        static bool IsClear(ReadOnlySpan<byte> pixels, int first, int step, int count)
        {
            for (var i = 0; i < count; i++)
                if (pixels[(first + i * step) * 4 + 3] != 0)
                    return false;
            return true;
        }
    }

    /// <exception cref="InvalidDataException">The bytes do not hold what they say.</exception>
    internal static StoredTexture Read(ReadOnlyMemory<byte> bytes)
    {
        if (bytes.Length < Unsafe.SizeOf<Head>())
            throw new InvalidDataException("The texture is cut off.");
        var head = MemoryMarshal.Read<Head>(bytes.Span);
        bytes = bytes[Unsafe.SizeOf<Head>()..];
        // The sides are tested before MostMips uses them. The cast turns a negative name length
        // into a huge one, so it fails the same comparison.
        var sound = head is { Width: > 0 and <= Texture.LargestSide, Height: > 0 and <= Texture.LargestSide, Layers: >= 0 and <= MostLayers, Mips: > 0 }
            && head.Mips <= Texture.MostMips(head.Width, head.Height)
            && Enum.IsDefined(head.Format) && Enum.IsDefined(head.Wrap) && Enum.IsDefined(head.Filter) && (uint)head.GroupLength <= bytes.Length;
        if (!sound)
            throw new InvalidDataException($"The texture has an impossible head: {head}.");
        // Levels stays a slice of the given memory, not a copy, so that memory must not change
        // while the record is in use.
        var stored = new StoredTexture(head.Width, head.Height, head.Layers, head.Mips, head.Format)
        {
            Wrap = head.Wrap, Filter = head.Filter, TopFirst = head.TopFirst != 0,
            Group = Encoding.UTF8.GetString(bytes.Span[..head.GroupLength]), Levels = bytes[head.GroupLength..],
        };
        // Summed as long because two Rgba8 layers of 16384 x 16384 already pass the range of int.
        long needed = 0;
        for (var level = 0; level < stored.Mips; level++)
            needed += (long)stored.LevelBytes(level) * Math.Max(1, stored.Layers);
        return needed == stored.Levels.Length ? stored : throw new InvalidDataException($"The levels take {needed} bytes, not {stored.Levels.Length}.");
    }

    internal byte[] Write()
    {
        // The head counts the name in UTF-8 bytes, not in characters.
        var group = Encoding.UTF8.GetBytes(Group);
        var head = new Head(Width, Height, Layers, Mips, Format, Wrap, Filter, TopFirst ? 1 : 0, group.Length);
        return [.. MemoryMarshal.AsBytes(new ReadOnlySpan<Head>(in head)), .. group, .. Levels.Span];
    }

    /// <summary>
    /// Sides halve per level but stop at 1: level 2 of 8 x 2 is 2 x 1.
    /// </summary>
    internal int LevelBytes(int level) => Format.Bytes(Math.Max(1, Width >> level), Math.Max(1, Height >> level));

    /// <summary>
    /// The order and types of these fields are the stored layout itself, 36 bytes without gaps;
    /// changing them makes existing packages unreadable.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct Head(
        int Width, int Height, int Layers, int Mips, TextureFormat Format, TextureWrap Wrap, TextureFilter Filter, int TopFirst, int GroupLength);
}

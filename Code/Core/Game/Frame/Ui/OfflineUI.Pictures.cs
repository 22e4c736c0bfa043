using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Velquor.Core;

// Pictures that the game makes or receives, as clan crests are.
public static partial class OfflineUI
{
    private const int LargestBmpSide = 4096;
    private const int BmpHeader = 54;

    /// <summary>Told each picture that was registered, with its name, so that the engine's windows show it too.</summary>
    public static Action<string, CQ7Texture>? HostRegister;

    /// <summary>Makes a picture known under a texture name. The same name again changes the picture, also where it is shown already.</summary>
    /// <param name="name">The name; its case does not count.</param>
    /// <param name="width">The pixels of a row.</param>
    /// <param name="height">The rows.</param>
    /// <param name="argb">The pixels from the top left, 0xAARRGGBB.</param>
    public static bool RegisterTexture(string name, int width, int height, uint[] argb)
    {
        name = Win32.CharLower(name);
        if (name.Length == 0 || width < 1 || height < 1 || argb.Length < (long)width * height)
            return false;
        var texture = CQ7Base.s_MngTex.IsExist(name) ? CQ7Base.s_MngTex.Get(name, false) : null;
        var isNew = texture == null;
        texture ??= new CQ7Texture { m_szFileName = name };
        var fits = texture is { m_lpTexture: { HostShared: false, Format: D3D9.D3DFMT_A8R8G8B8 } } && texture.Width == width && texture.Height == height;
        if (!fits && !texture.Create(width, height, D3D9.D3DFMT_A8R8G8B8, 1))
            return false;

        texture.m_lpTexture!.LockRect(0, out var bits);
        MemoryMarshal.AsBytes(argb.AsSpan(0, width * height)).CopyTo(bits);
        texture.m_lpTexture.UnlockRect(0);
        if (isNew)
            CQ7Base.s_MngTex.Add(texture);
        HostRegister?.Invoke(name, texture);
        return true;
    }

    /// <summary>Reads a picture file with 8, 24 or 32 bits a pixel into 0xAARRGGBB; null when it is none.</summary>
    public static uint[]? ReadBmp(ReadOnlySpan<byte> file, out int width, out int height)
    {
        (width, height) = (0, 0);
        if (file.Length < BmpHeader || !file.StartsWith("BM"u8))
            return null;
        uint start = Number(file, 10), infoSize = Number(file, 14), compression = Number(file, 30);
        int columns = (int)Number(file, 18), rows = (int)Number(file, 22);
        int depth = BinaryPrimitives.ReadUInt16LittleEndian(file[28..]);
        if (columns is < 1 or > LargestBmpSide || rows is 0 or < -LargestBmpSide or > LargestBmpSide)
            return null;
        if (depth is not (8 or 24 or 32) || compression != 0 || infoSize is < 40 or > 124)
            return null;

        var count = Math.Abs(rows);
        var stride = (columns * depth / 8 + 3) & ~3;
        var palette = 14 + (int)infoSize;
        if (start > file.Length || (long)stride * count > file.Length - start)
            return null;
        if (depth == 8 && palette + 4 * 256 > start)
            return null;

        var pixels = new uint[columns * count];
        for (var y = 0; y < count; y++)
        {
            // A negative height means that the first row is the top one.
            var row = file[((int)start + stride * (rows < 0 ? y : count - 1 - y))..];
            for (var x = 0; x < columns; x++)
            {
                var color = depth == 8 ? file[(palette + 4 * row[x])..] : row[(x * depth / 8)..];
                pixels[y * columns + x] = 0xFF000000 | (uint)(color[2] << 16 | color[1] << 8 | color[0]);
            }
        }
        (width, height) = (columns, count);
        return pixels;
    }

    /// <summary>Packs pixels into two bytes each, five bits a colour and the alpha bit set.</summary>
    public static byte[] ToA1R5G5B5(ReadOnlySpan<uint> argb)
    {
        var packed = new byte[2 * argb.Length];
        for (var i = 0; i < argb.Length; i++)
        {
            var color = argb[i];
            var value = 0x8000 | (color >> 9 & 0x7C00) | (color >> 6 & 0x3E0) | (color >> 3 & 0x1F);
            BinaryPrimitives.WriteUInt16LittleEndian(packed.AsSpan(2 * i), (ushort)value);
        }
        return packed;
    }

    /// <summary>Unpacks pixels of <see cref="ToA1R5G5B5"/>; those that the bytes lack are clear.</summary>
    public static uint[] FromA1R5G5B5(ReadOnlySpan<byte> packed, int count)
    {
        var argb = new uint[count];
        for (var i = 0; i < Math.Min(count, packed.Length / 2); i++)
        {
            uint value = BinaryPrimitives.ReadUInt16LittleEndian(packed[(2 * i)..]);
            argb[i] = ((value & 0x8000) != 0 ? 0xFF000000 : 0) | Wide(value >> 10) << 16 | Wide(value >> 5) << 8 | Wide(value);
        }
        return argb;
    }

    // Five bits as eight: 31 becomes 255.
    private static uint Wide(uint value) => (value & 31) << 3 | (value & 31) >> 2;

    private static uint Number(ReadOnlySpan<byte> file, int at) => BinaryPrimitives.ReadUInt32LittleEndian(file[at..]);

    [Reset(Lifetime.Host)]
    private static void ResetPicturesStatics() => HostRegister = null;
}

namespace Velquor.Core;

// The texture file, alone or embedded in another file.
public partial class CQ7Texture
{
    private const int EncipheredVersion = 7;

    /// <summary>Textures read from raw bytes so far.</summary>
    public static int s_RawParses;

    /// <summary>Told of each of them: path, version, width, height and format code.</summary>
    public static Action<string, int, int, int, int>? RawParseObserver;

    /// <summary>Reads the texture at the reader's position and hands it to the host. Throws when the bytes are none.</summary>
    public override bool Load(FileReader reader)
    {
        Drop();
        if (!Read(reader, keep: true))
            return false;
        UploadToHost();
        return true;
    }

    /// <summary>Passes over the texture at the reader's position, exactly as far as <see cref="Load"/> reads.</summary>
    public static bool SkipFileHandle(FileReader reader) => new CQ7Texture().Read(reader, keep: false);

    private bool Read(FileReader reader, bool keep)
    {
        if (!base.Load(reader))
            return false;

        Span<byte> tag = stackalloc byte[4];
        reader.Read(tag, out _);
        if (!tag.StartsWith("QTF"u8))
            throw new Q7RuntimeError("no texture");
        reader.Read(out int width);
        reader.Read(out int height);
        reader.Read(out int code);
        reader.Read(out int mips);
        var format = (D3DFormat)code;
        if (width is < 1 or > TextureFormat.MaxSide || height is < 1 or > TextureFormat.MaxSide)
            throw new Q7RuntimeError($"implausible texture size {width}x{height}");
        if (!TextureFormat.IsCompressed(format) && TextureFormat.PixelSize(format) == 0)
            throw new Q7RuntimeError($"unknown texture format {code}");
        if (!HasWholeBlocks(format, width, height))
            throw new Q7RuntimeError($"a compressed texture cannot be {width}x{height}");
        if (keep && tag[3] == EncipheredVersion)
            throw new Q7RuntimeError("the levels of a version 7 texture are enciphered");

        var levels = TextureFormat.LevelCount(width, height, mips != 0);
        var first = keep ? FirstLevel(format, width, height, levels) : levels;
        var bits = ReadLevels(reader, format, width, height, levels, first);
        if (!keep)
            return true;

        s_RawParses++;
        RawParseObserver?.Invoke(reader.Path, tag[3], width, height, code);
        if (bits.Count == 0)
            throw new Q7RuntimeError("the texture's levels are cut short");
        m_LevelBits = [.. bits];
        Attach(width >> first, height >> first, code, bits.Count);
        return true;
    }

    /// <summary>The largest level to load: a coarser level of detail leaves out the ones above, if there are others.</summary>
    private int FirstLevel(D3DFormat format, int width, int height, int levels)
    {
        var first = Math.Clamp(m_iLOD, 0, levels - 1);
        while (!HasWholeBlocks(format, width >> first, height >> first))
            first--;
        return first;
    }

    private static bool HasWholeBlocks(D3DFormat format, int width, int height) =>
        TextureFormat.LevelBytes(format, width, height) >= TextureFormat.DecodedFrom(format, width, height);

    /// <summary>Reads the levels from <paramref name="first"/> on, passes over the others, and over the smaller copies behind them.</summary>
    private static List<byte[]> ReadLevels(FileReader reader, D3DFormat format, int width, int height, int levels, int first)
    {
        var bits = new List<byte[]>();
        for (var level = 0; level < levels; level++)
        {
            var size = TextureFormat.LevelBytes(format, width >> level, height >> level);
            if (reader.Remaining < size)
            {
                if (level == 0)
                    throw new Q7RuntimeError("the texture is cut short");
                reader.Seek(0, 2);
                return bits;
            }
            if (level < first)
            {
                reader.Seek(size, 1);
                continue;
            }
            var bytes = new byte[size];
            reader.Read(bytes, out _);
            bits.Add(bytes);
        }
        foreach (var size in TextureFormat.Copies(format, width, height, levels))
            if (!reader.Seek(size, 1))
                break;
        return bits;
    }

    [Reset(Lifetime.Host)]
    private static void ResetFileStatics() => RawParseObserver = null;
}

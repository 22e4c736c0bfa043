namespace Velquor.Content.Formats;

/// <summary>A texture file of the desktop client, or a texture inside another file: every mip level as it is stored.</summary>
public sealed partial class Q7TextureFile
{
    /// <summary>The format version whose levels are enciphered.</summary>
    public const int EncipheredVersion = 7;

    public string Name { get; set; } = "";

    /// <summary>The byte after the tag; 7 marks enciphered levels.</summary>
    public int Version { get; set; } = 4;

    /// <summary>Bytes behind the texture that belong to nothing known.</summary>
    public int TrailingBytes { get; private set; }

    public int Width { get; set; }

    public int Height { get; set; }

    public D3DFormat Format { get; set; }

    /// <summary>Whether the file announces a mip chain.</summary>
    public bool HasMipMaps { get; set; }

    /// <summary>The stored bytes of each level, largest first.</summary>
    public byte[][] Mips { get; set; } = [];

    public int MipCount => Mips.Length;

    public bool IsCompressed => IsCompressedFormat(Format);

    public bool HasAlpha => Format is not (D3DFormat.R8G8B8 or D3DFormat.X8R8G8B8);

    /// <summary>Reads a whole texture file.</summary>
    public static Q7TextureFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static Q7TextureFile Load(ZUReader file)
    {
        var texture = Read(file);
        texture.TrailingBytes = file.Remaining;
        return texture;
    }

    /// <summary>Reads the texture at the reader's position and skips the lower-resolution copies behind it.</summary>
    public static Q7TextureFile Read(ZUReader reader)
    {
        var texture = new Q7TextureFile { Name = reader.ReadString() };
        var tag = reader.ReadBytes(4);
        if (tag is not [(byte)'Q', (byte)'T', (byte)'F', _])
            throw reader.Refusal($"not an QTF texture (id {tag[0]:X2} {tag[1]:X2} {tag[2]:X2} {tag[3]:X2})");
        texture.Version = tag[3];
        texture.Width = reader.ReadInt32();
        texture.Height = reader.ReadInt32();
        texture.Format = (D3DFormat)reader.ReadInt32();
        texture.HasMipMaps = reader.ReadBool32();
        if (texture.Width is < 1 or > TextureFormat.MaxSide || texture.Height is < 1 or > TextureFormat.MaxSide)
            throw reader.Refusal($"implausible texture size {texture.Width}x{texture.Height}");
        if (!texture.IsCompressed && TextureFormat.PixelSize(texture.Format) == 0)
            throw reader.Error(Unsupported(texture.Format));
        if (texture.Version == EncipheredVersion && Qtf7Crypt.Cipher == null)
            throw reader.Error(Qtf7Crypt.Missing);

        if (texture.ReadLevels(reader))
            texture.SkipSmallCopies(reader);
        return texture;
    }

    /// <inheritdoc cref="TextureFormat.IsCompressed"/>
    public static bool IsCompressedFormat(D3DFormat f) => TextureFormat.IsCompressed(f);

    /// <summary>Bytes of a pixel of an uncompressed format; any other format is refused.</summary>
    public static int PixelSize(D3DFormat f) => TextureFormat.PixelSize(f) is > 0 and var size ? size : throw new ZUFormatException(Unsupported(f));

    /// <inheritdoc cref="TextureFormat.LevelCount"/>
    public static int MipLevelCount(int width, int height, bool mip) => TextureFormat.LevelCount(width, height, mip);

    /// <summary>The bytes that a file stores for a level; an unknown format is refused.</summary>
    public static int LevelBytes(D3DFormat f, int width, int height) =>
        IsCompressedFormat(f) ? TextureFormat.LevelBytes(f, width, height) : width * height * PixelSize(f);

    public int LevelWidth(int level) => Math.Max(1, Width >> level);

    public int LevelHeight(int level) => Math.Max(1, Height >> level);

    private bool ReadLevels(ZUReader reader)
    {
        var mips = new byte[MipLevelCount(Width, Height, HasMipMaps)][];
        var (w, h) = (Width, Height);
        for (var i = 0; i < mips.Length; i++, w /= 2, h /= 2)
        {
            var size = LevelBytes(Format, w, h);
            if (i > 0 && reader.Remaining < size)
            {
                Mips = mips[..i];
                TrailingBytes = reader.Remaining;
                reader.Skip(reader.Remaining);
                return false;
            }
            mips[i] = reader.ReadBytes(size);
            if (Version != EncipheredVersion)
                continue;
            if (IsCompressed)
                Qtf7Crypt.Decrypt(mips[i]);
            else
                Qtf7Crypt.DecryptRows(mips[i], w * PixelSize(Format));
        }
        Mips = mips;
        return true;
    }

    private void SkipSmallCopies(ZUReader reader)
    {
        // The first copy behind a single compressed level is never missing, all others may be.
        var mayBeMissing = !IsCompressed || MipCount > 1;
        foreach (var size in TextureFormat.Copies(Format, Width, Height, MipCount))
        {
            if (mayBeMissing && reader.Remaining < size)
                break;
            reader.Skip(size);
            mayBeMissing = true;
        }
    }

    private static string Unsupported(D3DFormat f) => "unsupported uncompressed texture format " + f;
}

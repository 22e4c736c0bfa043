namespace Ombra;

/// <summary>An asset whose source is a file, or for an atlas a folder of pictures.</summary>
internal sealed class LooseEntry(string key, AssetKind kind, string source) : AssetEntry(key, kind)
{
    private byte[]? stored;

    internal override IReadOnlyList<AssetRef> Needs
    {
        get
        {
            try
            {
                return [.. AssetSource.Needs(Kind, Stored()).Select(static n => n.SpriteOf(out var atlas) is null ? n : atlas)];
            }
            catch (Exception e) when (e is InvalidDataException or SourceFault or IOException)
            {
                return []; // told when the bytes are asked for
            }
        }
    }

    internal override (ReadOnlyMemory<byte> Bytes, IDisposable? Hold) Open() => (Stored(), null);

    private byte[] Stored() => stored ??= Kind switch
    {
        AssetKind.Sprite => RecordWriter.Write(Sprite(Key, source)),
        AssetKind.Atlas => RecordWriter.Write(new RecordObject("", [(AtlasReader.Sprites, Directory.GetFiles(source, "*.png")
            .Order(StringComparer.Ordinal).Select(f => Sprite($"{Key}/{Path.GetFileNameWithoutExtension(f)}", f)).ToArray<object?>())])),
        _ => AssetSource.Read(Kind, source),
    };

    // The picture is the texture of the same key.
    private static RecordObject Sprite(string key, string file)
    {
        var picture = new Picture(file);
        return picture.ToSprite(key, new RectF(0, 0, picture.Width, picture.Height));
    }
}

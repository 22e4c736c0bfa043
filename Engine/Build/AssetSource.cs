using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Turns source files into stored assets.</summary>
internal static class AssetSource
{
    private static readonly string[] Pictures = [".png", ".jpg", ".jpeg"], Sounds = [".ogg", ".mp3", ".wav"], Records = [".json"];

    /// <summary>The endings of the files that can be an asset of this kind; none = any.</summary>
    internal static string[] Endings(AssetKind kind) => kind switch
    {
        AssetKind.Texture or AssetKind.Sprite => Pictures,
        AssetKind.Sound => Sounds,
        AssetKind.Bytes => [],
        _ => Records,
    };

    /// <summary>What a JSON source holds; none when it is damaged.</summary>
    internal static AssetKind? KindOf(string file)
    {
        try
        {
            var source = SourceValue.Read(file);
            if (source.Items is { } items)
                return items is [{ Text: not null }, ..] ? AssetKind.TextureArray : AssetKind.Scene;
            return source["shader"] is not null ? AssetKind.Material
                : source["positions"] is not null ? AssetKind.Mesh
                : source["type"] is not null ? AssetKind.Record
                : AssetKind.Template;
        }
        catch (SourceFault)
        {
            return null;
        }
    }

    /// <summary>Sprites and atlases are made of pictures that others share; see <see cref="SpritePages"/>.</summary>
    /// <exception cref="InvalidDataException">The file holds nothing of this kind.</exception>
    /// <exception cref="SourceFault">The same, with the line.</exception>
    internal static byte[] Read(AssetKind kind, string file) => kind switch
    {
        AssetKind.Bytes or AssetKind.Sound => File.ReadAllBytes(file),
        AssetKind.Texture => new Picture(file).ToTexture().Save(),
        _ => Read(kind, SourceValue.Read(file)),
    };

    /// <summary>The same for what is told in JSON.</summary>
    /// <exception cref="SourceFault">The source holds nothing of this kind.</exception>
    internal static byte[] Read(AssetKind kind, SourceValue source) => kind switch
    {
        AssetKind.Template or AssetKind.Scene => TemplateSource.Read(source).Save(),
        AssetKind.Record => Record(source, source["type"]?.Text ?? throw source.Fault("a record has to have a type")),
        AssetKind.Material => Record(source, nameof(MaterialRecord)),
        AssetKind.Mesh => Mesh(source),
        AssetKind.TextureArray => TextureArray(source),
        _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, null),
    };

    /// <summary>What a stored asset points to.</summary>
    internal static IEnumerable<AssetRef> Needs(AssetKind kind, byte[] stored)
    {
        if (kind is AssetKind.Bytes or AssetKind.Sound or AssetKind.Texture or AssetKind.TextureArray or AssetKind.Mesh)
            return [];
        var needs = new HashSet<AssetRef>();
        Gather(RecordReader.Read(stored), needs);
        return needs;
    }

    private static void Gather(object? value, HashSet<AssetRef> into)
    {
        switch (value)
        {
            case AssetRef asset: into.Add(asset); break;
            case RecordObject record:
                foreach (var (_, field) in record.Fields)
                    Gather(field, into);
                break;
            case object?[] list:
                foreach (var item in list)
                    Gather(item, into);
                break;
        }
    }

    private static byte[] Record(SourceValue source, string type)
    {
        var found = ComponentTypes.FindRecord(type) ?? throw source.Fault($"there is no record class \"{type}\"");
        var fields = (source.Members ?? throw source.Fault($"{source} is no object")).Where(static m => m.Key != "type");
        return RecordWriter.Write(new RecordObject(type, PlainValue.Fields(found, fields.Select(static m => (m.Key, (object?)m.Value)), null)));
    }

    // "positions" and "indices" of triangles, and perhaps "normals", "colors", "uv" and "uv2", all as numbers in a row.
    private static byte[] Mesh(SourceValue source)
    {
        var mesh = new Mesh();
        foreach (var (name, value) in source.Members ?? throw source.Fault($"{source} is no object"))
        {
            switch (name)
            {
                case "positions": mesh.SetVertices(Row<Vector3>(value)); break;
                case "normals": mesh.SetNormals(Row<Vector3>(value)); break;
                case "colors": mesh.SetColors(Array.ConvertAll(Row<Color>(value), static c => (Color32)c)); break;
                case "uv": mesh.SetUv(0, Row<Vector2>(value)); break;
                case "uv2": mesh.SetUv(1, Row<Vector2>(value)); break;
                case "indices": mesh.SetIndices((int[])PlainValue.For(typeof(int[]), value, null)!, wide: true); break;
                default: throw value.Fault($"a mesh has no \"{name}\"");
            }
        }
        mesh.RecalcBox();
        var stored = mesh.ToBytes();
        try
        {
            Ombra.Mesh.Read(stored);
        }
        catch (InvalidDataException e)
        {
            throw source.Fault(e.Message.TrimEnd('.'));
        }
        return stored;
    }

    private static T[] Row<T>(SourceValue source) where T : unmanaged =>
        MemoryMarshal.Cast<float, T>((float[])PlainValue.For(typeof(float[]), source, null)!).ToArray();

    // A list of picture files, each beside the list.
    private static byte[] TextureArray(SourceValue source)
    {
        var folder = Path.GetDirectoryName(source.File)!;
        try
        {
            return TextureSource.SaveArray([.. source.Items!.Select(i => new Picture(Path.Combine(folder, i.Text ?? throw i.Fault($"{i} is no file"))).ToTexture())]);
        }
        catch (ArgumentException e)
        {
            throw source.Fault(e.Message);
        }
    }
}

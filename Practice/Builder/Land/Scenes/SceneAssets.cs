using System.Numerics;
using System.Text.Json;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>The meshes, materials and records of one zone's scene, each added once to the packages.</summary>
internal sealed class SceneAssets(PackageWriter packages, LandFiles files, string zone)
{
    /// <summary>Among what is solid, cards come last: most of their pixels are then hidden and cost nothing.</summary>
    private const int SolidQueue = 2000, CardQueue = 2450, BlendedQueue = 3000;

    private const float EngineOne = 1, EngineSourceAlpha = 5, EngineRestOfSource = 10, BackFaces = 2;

    private readonly HashSet<AssetRef> _added = [];

    /// <summary>The engine's texture of one of the game's files.</summary>
    public static string TextureKey(string file) => ContentFormat.TextureAddress(ContentSource.Normalize(file, ""));

    /// <summary>A file of the game without its folders and its extension.</summary>
    public static string NameOf(string file) => Path.GetFileNameWithoutExtension(ContentSource.Normalize(file, ""));

    /// <summary>An asset of the zone that is made elsewhere.</summary>
    public AssetRef Named(string name, AssetKind kind) => new($"zoneparts/{zone}/{name}", kind);

    public AssetRef Add(string name, AssetKind kind, Func<byte[]> make) => Once(name, kind, key => packages.Add(key, kind, make()));

    public AssetRef Record(string name, AssetKind kind, object fields) =>
        Once(name, kind, key => packages.Add(key, kind, SourceValue.Parse(key, JsonSerializer.SerializeToUtf8Bytes(fields))));

    /// <param name="values">Each the key of a texture, a number or several.</param>
    public AssetRef Material(string name, string shader, int queue, IEnumerable<string> keywords, params (string Name, object Value)[] values) =>
        Record(name, AssetKind.Material, new
        {
            shader,
            queue,
            keywords,
            values = values.Select(value => value.Value switch
            {
                AssetRef { Kind: AssetKind.TextureArray } array => new { name = value.Name, array = array.Key },
                string texture => new { name = value.Name, texture },
                float number => new { name = value.Name, numbers = new[] { number } },
                var numbers => (object)new { name = value.Name, numbers },
            }),
        });

    public AssetRef Mesh(string name, Vector3[] positions, Vector3[] normals, int[] indices, Action<Mesh> addCoordinates)
    {
        var mesh = new Mesh();
        mesh.SetVertices(positions);
        mesh.SetNormals(normals);
        mesh.SetIndices(indices, wide: false);
        addCoordinates(mesh);
        mesh.RecalcBox();
        return Add(name, AssetKind.Mesh, mesh.ToBytes);
    }

    public AssetRef MeshOf(Q7SPart part)
    {
        var file = files.Read<Q7PMeshFile>(part.MeshFile);
        return Mesh(file.Name, file.Positions, file.Normals, Array.ConvertAll(file.Indices, index => (int)index), mesh => mesh.SetUv(0, file.UVs));
    }

    /// <summary>A part with one of its textures.</summary>
    /// <param name="part">A part of a thing.</param>
    /// <param name="texture">The file of the texture.</param>
    /// <param name="mayHide">It thins out where it stands before the hero.</param>
    public AssetRef MaterialOf(Q7SPart part, string texture, bool mayHide = false)
    {
        var (look, color) = (part.Material, part.Material.Diffuse);
        var isBlended = look.Has(Q7Material.AlphaBlending);
        var isCut = !isBlended && files.Read<Q7TextureFile>(texture).Format is (D3DFormat.DXT5 or D3DFormat.A8R8G8B8);
        (string Word, bool IsOn)[] keywords =
        [
            ("_ALPHATEST_ON", isCut), ("_ZU_BLENDED", isBlended),
            ("_ZU_UNLIT", look.Has(Q7Material.NotUseLight)), ("_ZU_WIND", look.Has(Q7Material.Windy)), ("_ZU_LOOSE", mayHide),
        ];
        var tint = (uint)Pixmap.ToSkia(new Vector3(color.R, color.G, color.B), color.A);
        var name = FormattableString.Invariant($"{NameOf(texture)}_{look.RenderFlags:x}_{look.DestBlend}_{tint:x}{(mayHide ? "_loose" : "")}");
        var queue = isBlended ? BlendedQueue : isCut ? CardQueue : SolidQueue;
        return Material(name, "Velquor/Scenery", queue, keywords.Where(keyword => keyword.IsOn).Select(keyword => keyword.Word),
            ("_BaseMap", TextureKey(texture)),
            ("_BaseColor", new[] { color.R, color.G, color.B, color.A }),
            ("_Cull", look.Has(Q7Material.DoubleSided) ? 0 : BackFaces),
            ("_ZWrite", look.Has(Q7Material.NotZWrite) ? 0f : 1f),
            ("_SrcBlend", isBlended ? EngineSourceAlpha : EngineOne),
            ("_DstBlend", !isBlended ? 0 : look.DestBlend == Q7Material.BlendOne ? EngineOne : EngineRestOfSource));
    }

    private AssetRef Once(string name, AssetKind kind, Action<string> add)
    {
        var asset = Named(name, kind);
        if (_added.Add(asset))
            add(asset.Key);
        return asset;
    }
}

/*
 * Pairs the two steps of each asset reader as untyped delegates, in a table indexed by kind, so
 * that callers can decode and finish without knowing the asset's type.
 */
namespace Ombra;

/// <summary>Who reads which kind of asset.</summary>
internal sealed record AssetReaders(Func<AssetBlob, object> Decode, Func<object, object> Finish)
{
    /// <summary>
    /// Has a slot for each number up to the highest kind; one that is not added below stays null.
    /// </summary>
    private static readonly AssetReaders[] All = new AssetReaders[Enum.GetValues<AssetKind>().Max(static k => (int)k) + 1];

    static AssetReaders()
    {
        Add(AssetKind.Bytes, new DataReader());
        Add(AssetKind.Record, new TypedRecordReader());
        Add(AssetKind.Template, new TemplateReader());
        Add(AssetKind.Scene, new SceneReader());
        // The type is given because one reader class serves two asset types, so it cannot be
        // inferred.
        Add<Texture>(AssetKind.Texture, new TextureReader());
        Add<TextureArray>(AssetKind.TextureArray, new TextureReader());
        Add(AssetKind.Sprite, new SpriteReader());
        Add(AssetKind.Atlas, new AtlasReader());
        Add(AssetKind.Material, new MaterialReader());
        Add(AssetKind.Mesh, new MeshReader());
        Add(AssetKind.Sound, new SoundReader());
    }

    internal static AssetReaders For(AssetKind kind) => All[(int)kind];

    private static void Add<T>(AssetKind kind, IAssetReader<T> reader) where T : class => All[(int)kind] = new AssetReaders(reader.Decode, reader.Finish);
}

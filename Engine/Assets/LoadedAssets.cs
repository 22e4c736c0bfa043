namespace Ombra;

/// <summary>Answers what stored objects point to out of the assets that are loaded. What failed to load is none.</summary>
internal sealed class LoadedAssets : IStoredReferences
{
    /// <summary>For objects that are no part of a tree.</summary>
    internal static readonly LoadedAssets Only = new();

    EngineObject? IStoredReferences.Find(AssetRef asset) => Find(asset);

    EngineObject? IStoredReferences.Find(NodeRef node) => throw new InvalidDataException("there are no nodes here");

    internal static EngineObject? Find(AssetRef asset)
    {
        if (Assets.Loaded(asset.Key, asset.Kind) is { } found)
            return found;
        return asset.SpriteOf(out var atlas) is { } name ? (Assets.Loaded(atlas.Key, atlas.Kind) as Atlas)?.Get(name) : null;
    }
}

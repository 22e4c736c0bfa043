namespace Ombra;

/// <summary>Finds what a stored object points to.</summary>
internal interface IStoredReferences
{
    /// <summary>An entity of the same tree, its rectangle or one of its components.</summary>
    EngineObject? Find(NodeRef node);

    /// <summary>An asset that was loaded before.</summary>
    EngineObject? Find(AssetRef asset);
}

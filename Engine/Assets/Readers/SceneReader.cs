namespace Ombra;

/// <summary>Makes the entities of a scene at once: a scene is no pattern that is copied.</summary>
internal sealed class SceneReader : RecordAssetReader<LoadedScene>
{
    public override object Decode(AssetBlob blob) => (Assets.NameIn(blob.Key), (StoredTree)base.Decode(blob));

    protected override object Decode(RecordObject record, Action<string> fault) => new StoredTree(record, fault);

    public override LoadedScene Finish(object decoded)
    {
        var (name, tree) = ((string, StoredTree))decoded;
        var roots = tree.Build();
        var scene = World.OpenScene(name);
        Entity.Enter(scene, roots);
        World.SceneLoaded.Raise(scene);
        return new LoadedScene(scene);
    }
}

/// <summary>What the load of a scene gives.</summary>
internal sealed record LoadedScene(Scene Scene);

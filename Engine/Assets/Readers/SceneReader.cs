namespace Ombra;

/// <summary>Makes the entities of a scene at once: a scene is no pattern that is copied.</summary>
internal sealed class SceneReader : RecordAssetReader<LoadedScene>
{
    protected override object Decode(string key, RecordObject record, Action<string> fault) => (NameIn(key), new StoredTree(record, fault));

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

namespace Ombra;

/// <summary>A scene that is being loaded or stands.</summary>
public readonly record struct SceneHandle
{
    private readonly AssetHandle<LoadedScene> load;

    internal SceneHandle(AssetHold hold) => load = new AssetHandle<LoadedScene>(hold);

    /// <summary>There is a load, and it was not taken back.</summary>
    public bool Valid => load.Valid;

    /// <summary>The load has ended, well or badly.</summary>
    public bool Done => load.Done;

    public bool Ok => load.Ok;

    /// <summary>Why the load failed, or empty.</summary>
    public string Error => load.Error;

    public float Progress => load.Progress;

    /// <summary>The scene, once it stands.</summary>
    public Scene Scene => load.Result?.Scene ?? default;

    /// <summary>Calls the action on the main thread when the load is done; at once when it already is.</summary>
    public void Completed(Action<SceneHandle> action)
    {
        var handle = this;
        load.Completed(_ => action(handle));
    }

    /// <summary>Destroys the scene and gives its assets back; a load under way ends.</summary>
    public void Unload() => load.Release();
}

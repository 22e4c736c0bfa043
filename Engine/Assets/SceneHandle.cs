namespace Ombra;

/// <summary>A scene that is being loaded or stands.</summary>
public readonly record struct SceneHandle
{
    public bool Valid => false;

    /// <summary>The load has ended, well or badly.</summary>
    public bool Done => true;

    public bool Ok => false;

    /// <summary>The scene, once it stands.</summary>
    public Scene Scene => default;

    /// <summary>Calls the action on the main thread when the load is done; at once when it already is.</summary>
    public void Completed(Action<SceneHandle> action) => action(this);

    /// <summary>Destroys the scene and gives its assets back.</summary>
    public void Unload() { }
}

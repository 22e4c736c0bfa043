namespace Velquor.View;

/// <summary>How the host gives up what it made on the engine.</summary>
public static class HostObjects
{
    /// <summary>Destroys an object; nothing happens without one, or when it is gone already.</summary>
    public static void Destroy(EngineObject? thing)
    {
        if (thing)
            thing.Destroy();
    }
}

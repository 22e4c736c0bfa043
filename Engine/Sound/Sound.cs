namespace Ombra;

/// <summary>Everything that is heard.</summary>
public static class Sound
{
    /// <summary>Stops all sounds where they are.</summary>
    public static bool Paused { get; set; }

    public static SoundListener[] Listeners
    {
        get
        {
            var found = new List<SoundListener>();
            World.Find(found);
            return [.. found];
        }
    }

    internal static void Open(LoopOptions options) { }

    internal static void Close() { }

    /// <summary>Hands the mixer what changed in this frame.</summary>
    internal static void EndFrame() { }
}

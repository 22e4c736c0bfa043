namespace Ombra;

/// <summary>Everything that is heard.</summary>
public static class Sound
{
    private const int LongestFrame = SoundMix.Rate; // a second of sound
    private const double LookAgain = 5; // seconds

    private static readonly List<SoundVoice> Playing = [];
    private static readonly List<SoundListener> Ears = [];
    private static bool wanted, device;
    private static double looked;
    private static long mixed; // frames, without a device

    /// <summary>Stops all sounds where they are.</summary>
    public static bool Paused
    {
        get => SoundMix.Paused;
        set => SoundMix.Paused = value;
    }

    /// <summary>On active objects, switched on or not.</summary>
    public static SoundListener[] Listeners
    {
        get
        {
            World.Find(Ears, inactive: false);
            return [.. Ears];
        }
    }

    /// <summary>
    /// Gets all that is heard, 48,000 times a second a sample for the left ear and one for the right, also where there is no sound device.
    /// Called on the mixer's thread.
    /// </summary>
    public static Action<ReadOnlySpan<float>>? Heard { get; set; }

    /// <summary>The voices that play.</summary>
    internal static IReadOnlyList<SoundVoice> Voices => Playing;

    internal static void Open(LoopOptions options)
    {
        wanted = !options.Headless;
        if (Look() is { } why)
            EngineLog.Warn($"There is no sound device, so nothing will be heard until there is one: {why}.");
        mixed = Due;
    }

    internal static void Close()
    {
        if (device)
            SoundDevice.Close();
        SoundStreams.Close();
        SoundMix.Clear();
        Playing.Clear();
        Heard = null;
    }

    /// <summary>Follows a voice for as long as it plays.</summary>
    internal static void Add(SoundVoice voice)
    {
        if (!Playing.Contains(voice))
            Playing.Add(voice);
    }

    /// <summary>Hands the mixer what changed in this frame.</summary>
    internal static void EndFrame()
    {
        var ears = Playing.Count > 0 ? FindEars() : null;
        for (var i = Playing.Count - 1; i >= 0; i--)
        {
            if (Playing[i].Follow(ears))
                continue;
            Playing[i] = Playing[^1];
            Playing.RemoveAt(Playing.Count - 1);
        }
        if (wanted && !device && Clock.Real - looked >= LookAgain)
            Look(); // headphones may have been plugged in
        if (device)
            return;
        // Sounds that nobody hears take their time all the same, but for the hours in which the computer slept.
        mixed = Math.Max(mixed, Due - LongestFrame);
        while (mixed < Due)
            mixed += SoundMix.Next((int)(Due - mixed)).Length / 2;
    }

    // Tells why there is no device.
    private static string? Look()
    {
        string? why = null;
        device = wanted && SoundDevice.TryOpen(out why);
        SoundMix.Patient = !device;
        looked = Clock.Real;
        return why;
    }

    // The first listener that runs is the one that counts.
    private static Entity? FindEars()
    {
        World.Find(Ears, inactive: false);
        foreach (var listener in Ears)
            if (listener.Running)
                return listener.Entity;
        return null;
    }

    private static long Due => (long)Math.Round(Clock.Unscaled * SoundMix.Rate);
}

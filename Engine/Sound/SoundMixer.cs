namespace Ombra;

/// <summary>Buses with their volumes.</summary>
public sealed class SoundMixer : Record
{
    /// <summary>All groups under a path.</summary>
    public SoundGroup[] FindGroups(string path) => [];

    /// <summary>Sets a volume in decibels, of which -80 is silent; false when there is no such parameter.</summary>
    public bool Set(string parameter, float decibels) => false;

    public bool Get(string parameter, out float decibels)
    {
        decibels = 0;
        return false;
    }
}

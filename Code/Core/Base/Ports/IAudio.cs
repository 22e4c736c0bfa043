namespace Velquor.Core;

/// <summary>Plays the game's sounds. Clips and voices are its own objects; it ignores all others.</summary>
public interface IAudio
{
    /// <summary>Loads a sound file; null when there is none. A streamed one is read while it plays.</summary>
    object? LoadClip(string name, bool streamed);

    /// <summary>Gives a clip back.</summary>
    void UnloadClip(object clip);

    /// <summary>Makes a voice for a clip, or null.</summary>
    object? CreateSource(object? clip);

    /// <summary>Gives a voice back.</summary>
    void DestroySource(object source);

    /// <summary>Plays a voice from the start.</summary>
    void Play(object source);

    /// <summary>Stops a voice.</summary>
    void Stop(object source);

    /// <summary>Whether a voice sounds.</summary>
    bool IsPlaying(object source);

    /// <summary>Sets the loudness of a voice, 0 to 1.</summary>
    void SetGain(object source, float gain);

    /// <summary>Sets whether a voice starts again at its end.</summary>
    void SetLooping(object source, bool loop);

    /// <summary>Places a voice in the world, or relative to the listener.</summary>
    void SetSpatial(object source, bool relative, __Vector3 position, float rolloff);

    /// <summary>Places the listener.</summary>
    void SetListenerPos(__Vector3 position);

    /// <summary>Turns the listener.</summary>
    void SetListenerOrientation(__Vector3 forward, __Vector3 up);

    /// <summary>Sets the game's own volumes, 0 to 1.</summary>
    void SetMasterVolumes(float music, float effect);
}

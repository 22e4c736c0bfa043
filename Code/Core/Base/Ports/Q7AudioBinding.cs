namespace Velquor.Core;

/// <summary>Gives the game's sounds to a back end.</summary>
public static class Q7AudioBinding
{
    public static IAudio? Current { get; private set; }

    /// <summary>Lets the game call this back end from now on; with null, <see cref="Q7Audio"/> keeps what it has.</summary>
    public static void Bind(IAudio? audio)
    {
        Current = audio;
        if (audio == null)
            return;
        Q7Audio.LoadClip = audio.LoadClip;
        Q7Audio.UnloadClip = audio.UnloadClip;
        Q7Audio.CreateSource = audio.CreateSource;
        Q7Audio.DestroySource = audio.DestroySource;
        Q7Audio.Play = audio.Play;
        Q7Audio.Stop = audio.Stop;
        Q7Audio.IsPlaying = audio.IsPlaying;
        Q7Audio.SetGain = audio.SetGain;
        Q7Audio.SetMasterVolumes = audio.SetMasterVolumes;
        Q7Audio.SetLooping = audio.SetLooping;
        Q7Audio.SetSpatial = audio.SetSpatial;
        Q7Audio.SetListenerPos = audio.SetListenerPos;
        Q7Audio.SetListenerOrientation = audio.SetListenerOrientation;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Current = null;
}

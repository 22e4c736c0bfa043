namespace Velquor.Core;

/// <summary>A sound on a voice of the host, with its delay and its fades. Times are in seconds.</summary>
public sealed class AudioHandle
{
    public const int AUDIO_HANDLE_BUFFERED = 0;
    public const int AUDIO_HANDLE_STREAMED = 1;

    public int HandleType;
    public AudioAsset? Asset;

    /// <summary>The host's voice.</summary>
    public object? SourceId;

    public SoundSettings Settings = new();
    public AudioState State;
    public float Timer, FadeInTime, FadeOutTime, StartDelayTime;
    public bool StartedPlaying, FinishedPlaying;

    /// <summary>The manager ticks it.</summary>
    public bool IsManaged;

    // The loudness with which the fade-out began, as a share of the greatest
    private float _fadeOutFrom = 1;

    /// <summary>Whether it is heard, or will be.</summary>
    public bool IsPlayingNow => IsManaged && State is not (AudioState.Stopped or AudioState.FadingOut) && !FinishedPlaying;

    /// <summary>Takes a voice for a file; null when there is none. A handle that has given its voice back may serve again.</summary>
    public static AudioHandle? Create(AudioAsset? asset, AudioHandle? spent = null)
    {
        if (asset == null || Q7Audio.CreateSource?.Invoke(asset.Clip) is not { } source)
            return null;
        var handle = spent ?? new AudioHandle();
        handle.Asset = asset;
        handle.SourceId = source;
        handle.StartedPlaying = false;
        handle.FinishedPlaying = false;
        handle.HandleType = asset.Type == AudioAsset.AUDIO_ASSET_STREAMED ? AUDIO_HANDLE_STREAMED : AUDIO_HANDLE_BUFFERED;
        handle.Enter(AudioState.Created);
        return handle;
    }

    /// <summary>Gives the voice back.</summary>
    public void DestroySource()
    {
        if (SourceId != null)
            Q7Audio.DestroySource?.Invoke(SourceId);
        SourceId = null;
    }

    /// <summary>Starts the sound, at once or by the next ticks.</summary>
    /// <param name="position">Its place in the world; null for a sound that is the same everywhere.</param>
    /// <param name="delay">Until it is heard.</param>
    /// <param name="fadeIn">Until it is as loud as it gets.</param>
    public void Start(__Vector3? position, float delay, float fadeIn)
    {
        StartDelayTime = delay;
        FadeInTime = fadeIn;
        FadeOutTime = 0;
        Enter(AudioState.Delayed);
        Place(position);
        Loop(Settings.IsLooping);
        if (delay != 0 || fadeIn != 0)
            return;
        set_gain(Settings.MaxGain);
        play_impl();
    }

    /// <summary>Begins to fade out, unless it does already.</summary>
    public void FadeOut(float seconds)
    {
        if (State is AudioState.Stopped or AudioState.FadingOut)
            return;
        FadeOutTime = seconds;
        _fadeOutFrom = Settings.MaxGain > 0 ? Settings.CurrentGain / Settings.MaxGain : 0;
        Enter(AudioState.FadingOut);
    }

    /// <summary>Moves the voice to a place in the world, or to the listener.</summary>
    public void Place(__Vector3? position)
    {
        if (SourceId != null)
            Q7Audio.SetSpatial?.Invoke(SourceId, position == null, position ?? default, position == null ? 0 : CQ7SndObj.Rolloff);
    }

    public void Loop(bool on)
    {
        if (SourceId != null)
            Q7Audio.SetLooping?.Invoke(SourceId, on);
    }

    /// <summary>Silences the voice and keeps it.</summary>
    public void StopSource()
    {
        if (SourceId != null)
            Q7Audio.Stop?.Invoke(SourceId);
    }

    /// <summary>Sets how loud it is now, within 0 to 1.</summary>
    public void set_gain(float gain)
    {
        Settings.CurrentGain = Math.Clamp(gain, 0, 1);
        if (SourceId != null)
            Q7Audio.SetGain?.Invoke(SourceId, Settings.CurrentGain);
    }

    /// <summary>Goes on by some seconds.</summary>
    public void tick_sound(float elapsed)
    {
        if (StartedPlaying && !FinishedPlaying)
            FinishedPlaying = !IsSourcePlaying();

        Timer += elapsed;
        if (State == AudioState.Delayed)
        {
            if (Timer < StartDelayTime)
                return;
            play_impl();
            Enter(AudioState.FadingIn);
        }
        if (State == AudioState.FadingIn)
        {
            if (Timer >= FadeInTime)
            {
                Enter(AudioState.Playing);
                set_gain(Settings.MaxGain);
            }
            else
            {
                set_gain(Timer / FadeInTime * Settings.MaxGain);
            }
            return;
        }
        if (State == AudioState.Playing && FinishedPlaying && !Settings.IsLooping)
            Enter(AudioState.FadingOut);
        if (State != AudioState.FadingOut)
            return;
        if (Timer >= FadeOutTime)
        {
            Enter(AudioState.Stopped);
            set_gain(0);
        }
        else
        {
            set_gain((FadeOutTime - Timer) / FadeOutTime * _fadeOutFrom * Settings.MaxGain);
        }
    }

    private void play_impl()
    {
        (StartedPlaying, FinishedPlaying) = (true, false);
        Enter(AudioState.Playing);
        if (SourceId != null && !IsSourcePlaying())
            Q7Audio.Play?.Invoke(SourceId);
    }

    private bool IsSourcePlaying() => SourceId != null && Q7Audio.IsPlaying?.Invoke(SourceId) == true;

    private void Enter(AudioState state) => (State, Timer) = (state, 0);
}

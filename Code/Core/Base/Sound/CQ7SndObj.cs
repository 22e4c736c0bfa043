namespace Velquor.Core;

/// <summary>A sound file as the game plays it: an effect, an effect at a place in the world, or music. Only one voice plays it at a time.</summary>
public sealed class CQ7SndObj : IDisposable
{
    public const int SNDTYPE_2D = 0;
    public const int SNDTYPE_3D = 1;
    public const int SNDTYPE_STREAM = 2;

    internal const float Rolloff = 0.5f;

    private const byte NoType = 3;

    private readonly CQ7SndMgr _manager;
    private readonly SoundSettings _soundSettings = new();
    private AudioAsset? _audioAsset;
    private AudioHandle? _handle;
    private AudioHandle? _spentHandle; // kept, or every footstep would allocate one
    private byte _type = NoType;
    private bool _isStarted;

    internal CQ7SndObj(CQ7SndMgr manager) => _manager = manager;

    /// <summary>The voice is given back and can be taken anew.</summary>
    internal bool IsIdle => _handle == null;

    /// <summary>Moves the ears of the player.</summary>
    public static void SetListenerPos(__Vector3 position) => Q7Audio.SetListenerPos?.Invoke(position);

    /// <summary>Turns the ears of the player.</summary>
    public static void SetListenerOrientation(__Vector3 forward, __Vector3 up) => Q7Audio.SetListenerOrientation?.Invoke(forward, up);

    /// <summary>Loads a file as one of the SNDTYPE_ kinds; false when there is no such sound.</summary>
    public bool Create(string file, int type)
    {
        Init();
        if (type is < SNDTYPE_2D or > SNDTYPE_STREAM)
            return false;
        _audioAsset = (type == SNDTYPE_STREAM ? null : _manager.LoadBufferedAudioAsset(file)) ?? _manager.LoadStreamedAudioAsset(file);
        if (_audioAsset == null)
            return false;
        _type = (byte)type;
        return true;
    }

    /// <summary>Lets go of the file, and no longer repeats.</summary>
    public void Init()
    {
        Release();
        _isStarted = false;
        _soundSettings.IsLooping = false;
    }

    /// <summary>Plays the sound from its beginning. One that plays already only moves.</summary>
    /// <param name="position">Where it is heard, for a sound that has a place in the world; null for the listener's, wherever he goes.</param>
    /// <param name="delay">Seconds until it begins.</param>
    /// <param name="fadeIn">Seconds until it is as loud as it gets.</param>
    public void Play(__Vector3? position = null, float delay = 0, float fadeIn = 0)
    {
        if (_audioAsset == null || !IsWanted)
            return;
        // Effects have to be there at once, so they are not played from a stream.
        if (_type != SNDTYPE_STREAM && _audioAsset.Type != AudioAsset.AUDIO_ASSET_BUFFERED)
            return;
        _handle ??= AudioHandle.Create(_audioAsset, _spentHandle);
        if (_handle == null)
            return;
        if (_handle.IsPlayingNow)
        {
            if (position is { } place)
                SetPos(place.x, place.y, place.z);
            _isStarted = true;
            return;
        }
        _manager.Add(_handle);
        _handle.Settings = _soundSettings;
        if (_manager.HasBackEnd)
            _handle.Start(_type == SNDTYPE_3D ? position : null, delay, fadeIn);
        _isStarted = true;
    }

    /// <summary>Ends the sound, within some seconds or at once.</summary>
    public void Stop(float fadeOut = 0)
    {
        _isStarted = false;
        if (fadeOut == 0)
            ReleaseHandle();
        else if (_manager.HasBackEnd)
            _handle?.FadeOut(fadeOut);
    }

    /// <summary>Sets how loud it is now, 0 to 1.</summary>
    public void SetVolume(float volume)
    {
        volume = Math.Clamp(volume, 0, 1);
        if (_handle == null)
            _soundSettings.CurrentGain = volume;
        else if (_manager.HasBackEnd)
            _handle.set_gain(volume);
    }

    /// <summary>Sets how loud it gets, 0 to 1.</summary>
    public void SetMaxVolume(float volume)
    {
        _soundSettings.MaxGain = Math.Clamp(volume, 0, 1);
        if (_handle != null && _manager.HasBackEnd && _soundSettings.CurrentGain > _soundSettings.MaxGain)
            _handle.set_gain(_soundSettings.MaxGain);
    }

    /// <summary>Sets whether it begins anew at its end.</summary>
    public void Looping(bool on)
    {
        _soundSettings.IsLooping = on;
        if (_manager.HasBackEnd)
            _handle?.Loop(on);
    }

    /// <summary>Moves a playing sound of the world.</summary>
    public void SetPos(float x, float y, float z)
    {
        if (_type == SNDTYPE_3D && _manager.HasBackEnd)
            _handle?.Place(new __Vector3(x, y, z));
    }

    public bool IsPlayingNow() => _handle is { IsPlayingNow: true };

    /// <summary>Whether its last sample was played, until it is played again.</summary>
    public bool IsFinished() => _handle is { FinishedPlaying: true };

    public bool IsStarted() => _isStarted;

    public bool IsLooping() => _soundSettings.IsLooping;

    public float GetVolume() => _soundSettings.CurrentGain;

    public float GetMaxVolume() => _soundSettings.MaxGain;

    public int GetSndType() => _type;

    public string FileName() => _audioAsset?.Filename ?? "";

    /// <summary>Gives the voice back once the sound has ended.</summary>
    public void Tick()
    {
        if (_handle is { IsManaged: false })
            ReleaseHandle();
    }

    /// <summary>Ends the sound and lets go of the file.</summary>
    public void Release()
    {
        ReleaseHandle();
        if (_audioAsset != null)
            _manager.RemoveAudioAsset(_audioAsset);
        _audioAsset = null;
    }

    public void Dispose() => Release();

    private bool IsWanted => CQ7Base.s_Options is { } options && (_type == SNDTYPE_STREAM ? options.bSndBgmEnable : options.bSndEffectEnable);

    private void ReleaseHandle()
    {
        _isStarted = false;
        if (_handle == null)
            return;
        _manager.Remove(_handle);
        _handle.DestroySource();
        (_spentHandle, _handle) = (_handle, null);
    }
}

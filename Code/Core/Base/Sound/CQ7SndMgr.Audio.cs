/*
 * Keeps the loaded sound files, counted by their users, and the handles whose delays and fades go
 * on with time. Sound objects take files through the load methods and return them through
 * RemoveAudioAsset. Add and Remove move handles in and out of the list that TickAudioThread walks;
 * all three do nothing until Init sets _thread. Release disposes of the sound objects first, then
 * ReleaseAudio clears what is left.
 */
namespace Velquor.Core;

// The files that are loaded and the sounds that play.
public sealed partial class CQ7SndMgr
{
    private readonly Dictionary<string, AudioAsset> _bufferedAudioAssetByFilenameMap = new(StringComparer.Ordinal);
    private readonly Dictionary<string, AudioAsset> _streamedAudioAssetByFilenameMap = new(StringComparer.Ordinal);
    private readonly List<AudioHandle> _handles = [];

    // The host's sound is in use. There is no thread: everything happens in Tick.
    private bool _thread;
    private float _previousTime;

    internal bool HasBackEnd => _thread;

    internal AudioAsset? LoadBufferedAudioAsset(string file) => LoadAudioAsset(_bufferedAudioAssetByFilenameMap, file, AudioAsset.AUDIO_ASSET_BUFFERED);

    internal AudioAsset? LoadStreamedAudioAsset(string file) => LoadAudioAsset(_streamedAudioAssetByFilenameMap, file, AudioAsset.AUDIO_ASSET_STREAMED);

    /// <summary>Gives a file back; the last one to do so unloads it.</summary>
    internal void RemoveAudioAsset(AudioAsset asset)
    {
        if (--asset.RefCount != 0)
            return;
        Files(asset.Type).Remove(asset.Filename);
        Unload(asset);
    }

    /// <summary>Ticks a handle from now on. A voice that still sounds begins anew.</summary>
    internal void Add(AudioHandle handle)
    {
        if (!_thread)
            return;
        if (!handle.IsManaged)
            _handles.Add(handle);
        handle.IsManaged = true;
        // play_impl starts only a silent voice, so without this stop a sounding one would go on
        // from where it is.
        handle.StopSource();
        handle.StartedPlaying = handle.FinishedPlaying = false;
    }

    /// <summary>Silences a handle and no longer ticks it.</summary>
    internal void Remove(AudioHandle handle)
    {
        if (!_thread || !handle.IsManaged)
            return;
        handle.StopSource();
        _handles.Remove(handle);
        // CQ7SndObj.Tick takes this as the sign to give the voice back.
        handle.IsManaged = false;
    }

    private static AudioAsset? LoadAudioAsset(Dictionary<string, AudioAsset> loaded, string file, int type)
    {
        if (!loaded.TryGetValue(file, out var asset))
        {
            // A failed load leaves no entry, so the next request asks the host again.
            if (Q7Audio.LoadClip?.Invoke(file, type == AudioAsset.AUDIO_ASSET_STREAMED) is not { } clip)
                return null;
            loaded[file] = asset = new AudioAsset { Type = type, Filename = file, Clip = clip };
        }
        // A new asset starts at 0: its first user makes it 1, a second 2.
        asset.RefCount++;
        return asset;
    }

    private void TickAudioThread()
    {
        if (!_thread)
            return;
        var now = CQ7Base.TimeGet();
        // The index stays after a removal, as the next handle moves into its place: with three
        // handles, removing index 1 puts the third there.
        for (var i = 0; i < _handles.Count;)
        {
            var handle = _handles[i];
            if (handle.State != AudioState.Stopped)
                handle.tick_sound(now - _previousTime);
            if (handle.State == AudioState.Stopped)
                Remove(handle);
            else
                i++;
        }
        _previousTime = now;
    }

    private void ReleaseAudio()
    {
        // Has to come before _thread is cleared, since Remove does nothing without it.
        while (_thread && _handles.Count > 0)
        {
            var handle = _handles[^1];
            Remove(handle);
            handle.DestroySource();
        }
        _thread = false;
        foreach (var files in new[] { _bufferedAudioAssetByFilenameMap, _streamedAudioAssetByFilenameMap })
        {
            foreach (var asset in files.Values)
                Unload(asset);
            files.Clear();
        }
    }

    private Dictionary<string, AudioAsset> Files(int type) =>
        type == AudioAsset.AUDIO_ASSET_STREAMED ? _streamedAudioAssetByFilenameMap : _bufferedAudioAssetByFilenameMap;

    private static void Unload(AudioAsset asset)
    {
        if (asset.Clip != null)
            Q7Audio.UnloadClip?.Invoke(asset.Clip);
        // A second unload then finds no clip to hand to the host.
        asset.Clip = null;
    }
}

namespace Velquor.Core;

// The sound objects. Each effect file has one, which all share; music has its own.
public sealed partial class CQ7SndMgr
{
    private readonly List<CQ7SndObj> m_SndObjStreams = [];
    private readonly List<CQ7SndObj> m_SndObjs = [];
    private readonly List<CQ7SndObj> m_SndObjs_PlayOnceAndRelease = [];
    private readonly Dictionary<string, CQ7SndObj> m_SndObjSrcs = new(StringComparer.OrdinalIgnoreCase);

    private static bool MusicOn => CQ7Base.s_Options is { bSndBgmEnable: true };

    private static bool EffectsOn => CQ7Base.s_Options is { bSndEffectEnable: true };

    /// <summary>The sound of the table's row as one of the SNDTYPE_ kinds; null for an unknown number, and while such sounds are off.</summary>
    public CQ7SndObj? CreateObj(int id, int type) => Find(id) is { } row ? CreateObj(row.szFN, type) : null;

    /// <summary>The sound of a file as one of the SNDTYPE_ kinds; null when there is none, and while such sounds are off.</summary>
    public CQ7SndObj? CreateObj(string file, int type)
    {
        if (!m_bSndEnable)
            return null;
        if (type != CQ7SndObj.SNDTYPE_STREAM)
            return EffectsOn ? SharedObj(file, type) : null;
        return MusicOn ? Create(file, type, m_SndObjs) : null;
    }

    /// <summary>Loads an effect of the table ahead of its use.</summary>
    public bool Preload25(int id) =>
        m_bSndEnable && EffectsOn && Find(id) is { iType: not CQ7SndObj.SNDTYPE_STREAM } row && SharedObj(row.szFN, row.iType) != null;

    /// <summary>Music of a file; null when there is none, and while music is off.</summary>
    public CQ7SndObj? CreateStreamObj(string file) => MusicOn ? Create(file, CQ7SndObj.SNDTYPE_STREAM, m_SndObjStreams) : null;

    /// <summary>Music of the table.</summary>
    public CQ7SndObj? CreateStreamObj(int id) => Find(id) is { } row ? CreateStreamObj(row.szFN) : null;

    /// <summary>Ends music and forgets it.</summary>
    public void ReleaseStreamObj(ref CQ7SndObj? obj)
    {
        if (obj == null || !m_SndObjStreams.Remove(obj))
            return;
        obj.Dispose();
        obj = null;
    }

    /// <summary>Forgets a sound, and ends it unless others share it.</summary>
    public void ReleaseObj(ref CQ7SndObj? obj)
    {
        if (obj == null)
            return;
        if (m_SndObjSrcs.GetValueOrDefault(obj.FileName()) != obj)
        {
            if (m_SndObjs.Remove(obj) || m_SndObjs_PlayOnceAndRelease.Remove(obj))
                obj.Dispose();
            else
                DebugUtils.__ASSERT(false, "Failed to find sound to free.");
        }
        obj = null;
    }

    /// <summary>Plays a sound of the table once, at a place in the world or in front of the player; false when it cannot be heard.</summary>
    public bool PlayOnceAndRelease(int id, __Vector3? position = null)
    {
        if (!m_bSndEnable || !EffectsOn || Find(id) is not { } row || row.szFN.Length == 0)
            return false;
        var music = row.iType == CQ7SndObj.SNDTYPE_STREAM;
        var sound = music ? Create(row.szFN, row.iType, m_SndObjs_PlayOnceAndRelease) : SharedObj(row.szFN, row.iType);
        sound?.Play(position);
        return sound is { } played && played.IsStarted();
    }

    /// <summary>Ends all that plays but music.</summary>
    public void OfflineStopAllEffects()
    {
        foreach (var sound in m_SndObjs)
        {
            if (sound.GetSndType() != CQ7SndObj.SNDTYPE_STREAM && sound.IsPlayingNow())
                sound.Stop();
        }
        foreach (var sound in m_SndObjs_PlayOnceAndRelease)
        {
            if (sound.IsPlayingNow())
                sound.Stop();
        }
    }

    private CQ7SndObj? SharedObj(string file, int type)
    {
        if (file.Length == 0)
            return null;
        if (m_SndObjSrcs.TryGetValue(file, out var shared))
            return shared;
        if (Create(file, type, m_SndObjs) is { } made)
            return m_SndObjSrcs[file] = made;
        return null;
    }

    private CQ7SndObj? Create(string file, int type, List<CQ7SndObj> into)
    {
        var sound = new CQ7SndObj(this);
        if (!sound.Create(file, type))
            return null;
        into.Add(sound);
        return sound;
    }

    private __TABLE_SOUND? Find(int id) => m_Tbl_Source.Find((uint)id);
}

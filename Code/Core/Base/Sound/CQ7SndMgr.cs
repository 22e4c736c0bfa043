namespace Velquor.Core;

/// <summary>Plays all sounds of the game, which the host makes heard (<see cref="Q7Audio"/>).</summary>
public sealed partial class CQ7SndMgr
{
    private const string SoundTable = @"Data\sound.tbl";

    /// <summary>The sound files by number.</summary>
    public CQ7TableBase<__TABLE_SOUND> m_Tbl_Source { get; } = new();

    /// <summary>Whether anything can be heard.</summary>
    public bool m_bSndEnable { get; private set; }

    /// <summary>Starts afresh, with the host's sound as far as there is any.</summary>
    public void Init()
    {
        Release();
        m_bSndEnable = _thread = Q7Audio.LoadClip != null && Q7Audio.CreateSource != null;
        _previousTime = CQ7Base.TimeGet();
        CQ7TableBaseImpl.LoadFromFile(m_Tbl_Source, SoundTable);
    }

    /// <summary>Switches new sounds on or off.</summary>
    public void SetEnable(bool on) => m_bSndEnable = on;

    /// <summary>Lets fades and delays go on, and gives back what has ended. It may run more than once in a frame.</summary>
    public void Tick()
    {
        TickAudioThread();
        if (!m_bSndEnable)
            return;
        foreach (var sound in m_SndObjs)
            sound.Tick();
        for (var i = m_SndObjs_PlayOnceAndRelease.Count - 1; i >= 0; i--)
        {
            var sound = m_SndObjs_PlayOnceAndRelease[i];
            sound.Tick();
            if (!sound.IsIdle)
                continue;
            sound.Dispose();
            m_SndObjs_PlayOnceAndRelease.RemoveAt(i);
        }
        foreach (var stream in m_SndObjStreams)
            stream.Tick();
    }

    /// <summary>Ends all sounds and lets go of their files.</summary>
    public void Release()
    {
        foreach (var list in new[] { m_SndObjs, m_SndObjs_PlayOnceAndRelease, m_SndObjStreams })
        {
            foreach (var sound in list)
                sound.Dispose();
            list.Clear();
        }
        m_SndObjSrcs.Clear();
        ReleaseAudio();
        m_bSndEnable = false;
    }
}

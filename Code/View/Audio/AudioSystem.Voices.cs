/*
 * Lends engine voices to the game and takes them back for reuse. CreateSource moves a voice from
 * the free stack to the active list, and DestroySource moves it back. Play starts a voice at once
 * if its clip is loaded; otherwise the voice joins a waiting list, which PumpWaiting goes through
 * after the pending loads were checked. Bus and volume come from Route and Volume.
 */
using System.Numerics;

namespace Velquor.View;

// The voices: each plays one sound of the game at a time, and comes back when the game is done with it.
public sealed partial class AudioSystem
{
    private const float DS3D_MIN_DISTANCE = 1;
    private const float DS3D_ROLLOFF = 0.5f;
    private const float ROLLOFF_CURVE_RANGE = 250;

    // More starts of one clip at a time only get louder.
    private const double SameClipWindow = 0.1;
    private const int SameClipMax = 4;

    /// <summary>
    /// Closer together near the listener, where loudness falls fastest: at 3 it is 1 / (2 * 0.5 +
    /// 1) = 0.5, at 250 about 0.008.
    /// </summary>
    private static readonly float[] s_distances = [0, 1, 1.5f, 2, 3, 4, 6, 8, 11, 15, 20, 27, 36, 50, 70, 100, 140, 190, ROLLOFF_CURVE_RANGE];

    /// <summary>How loud a sound of the world is, over its distance as a share of the greatest.</summary>
    internal static readonly Curve m_Rolloff = new([.. s_distances.Select(distance => new Vector2(distance / ROLLOFF_CURVE_RANGE,
        DS3D_MIN_DISTANCE / (MathF.Max(0, distance - DS3D_MIN_DISTANCE) * DS3D_ROLLOFF + DS3D_MIN_DISTANCE)))]);

    private readonly Stack<Voice> m_Free = new(64);
    /// <summary>
    /// Each voice keeps its index here in Active, so one can be removed without a search.
    /// </summary>
    private readonly List<Voice> m_Active = new(64);
    /// <summary>
    /// Holds just the voices whose PlayWhenReady is set; the two must change together.
    /// </summary>
    private readonly List<Voice> m_Waiting = [];
    private int m_Created;

    public object? CreateSource(object? clip)
    {
        if (!m_Root)
            return null;
        // A pooled voice whose engine part is gone is dropped and replaced.
        if (!m_Free.TryPop(out var voice) || !voice.A)
            voice = NewVoice();
        voice.C = clip as ClipRef;
        (voice.PlayWhenReady, voice.Gain) = (false, 1);
        // Null while the clip still loads; Play or PumpWaiting fills it in later.
        voice.A.Clip = voice.C?.A;
        voice.A.Loop = false;
        voice.A.Spatial = 0;
        voice.Active = m_Active.Count;
        m_Active.Add(voice);
        // Comes after the reset of Gain, since Route computes the volume from it.
        Route(voice, voice.C?.Bus ?? AudioBus.Sfx);
        return voice;
    }

    public void DestroySource(object source)
    {
        // A voice given back twice, or after its system was shut down, has -1 here and is ignored.
        if (source is not Voice { Active: >= 0 } voice)
            return;
        Stop(voice);
        voice.A.Clip = null;
        voice.C = null;
        var last = m_Active[^1];
        // The last voice fills the gap: with three active, removing index 0 moves the one at 2 to
        // 0. If the voice is itself the last, this changes nothing.
        m_Active[last.Active = voice.Active] = last;
        m_Active.RemoveAt(m_Active.Count - 1);
        voice.Active = -1;
        if (voice.A)
            m_Free.Push(voice);
    }

    public void Play(object source)
    {
        if (source is not Voice voice || !voice.A)
            return;
        if (!voice.A.Clip)
        {
            // Without a clip, after a failed load or when already waiting, there is nothing to do.
            if (voice.C is not { Failed: false } clip || voice.PlayWhenReady)
                return;
            if (!clip.A)
            {
                voice.PlayWhenReady = true;
                m_Waiting.Add(voice);
                return;
            }
            voice.A.Clip = clip.A;
        }
        Start(voice);
    }

    public void Stop(object source)
    {
        if (source is not Voice voice)
            return;
        if (voice.PlayWhenReady)
            m_Waiting.Remove(voice);
        voice.PlayWhenReady = false;
        voice.A.Stop();
    }

    /// <summary>
    /// A voice that waits for its clip counts as playing, though nothing is heard yet.
    /// </summary>
    public bool IsPlaying(object source) => source is Voice voice && voice.A && (voice.PlayWhenReady || voice.A.Playing);

    public void SetGain(object source, float gain)
    {
        if (source is not Voice voice)
            return;
        voice.Gain = gain;
        voice.A.Volume = Volume(voice);
    }

    public void SetLooping(object source, bool loop)
    {
        if (source is Voice voice)
            voice.A.Loop = loop;
    }

    // The roll-off is the same for all sounds.
    public void SetSpatial(object source, bool relative, __Vector3 position, float rolloff)
    {
        if (source is not Voice voice || !voice.A)
            return;
        voice.A.Spatial = relative ? 0 : 1;
        if (!relative)
            voice.A.Entity.Position = Place(position);
        else if (voice.Bus == AudioBus.Sfx && voice.C is null or { BusExplicit: false, Streamed: false })
            Route(voice, AudioBus.Ui);
    }

    private static void Start(Voice voice)
    {
        // A voice that already plays goes on, and does not use up one of the clip's starts.
        if (!voice.A.Playing && AllowStart(voice.C))
            voice.A.Play();
    }

    private static bool AllowStart(ClipRef? clip)
    {
        if (clip is null or { Streamed: true })
            return true;
        // The window begins with its first start and does not slide: after starts at 0, 0.02, 0.04
        // and 0.06 s, one at 0.08 is refused and one at 0.11 opens a new window.
        if (Clock.Unscaled - clip.WinStart > SameClipWindow)
            (clip.WinStart, clip.WinCount) = (Clock.Unscaled, 0);
        return ++clip.WinCount <= SameClipMax;
    }

    private void PumpWaiting()
    {
        // Backwards, so that RemoveAt does not shift entries still to be visited.
        for (var i = m_Waiting.Count - 1; i >= 0; i--)
        {
            var voice = m_Waiting[i];
            if (voice.A && voice.C is { Failed: false, A: null })
                continue;
            m_Waiting.RemoveAt(i);
            voice.PlayWhenReady = false;
            // A failed load ends the wait without a start.
            if (!voice.A || voice.C?.A is not { } clip)
                continue;
            voice.A.Clip = clip;
            Start(voice);
        }
    }

    private Voice NewVoice()
    {
        m_Created++;
        var source = new Entity("snd", m_Root).Add<SoundVoice>();
        (source.Rolloff, source.MaxDistance) = (m_Rolloff, ROLLOFF_CURVE_RANGE);
        return new Voice(source);
    }

    /// <summary>A voice as the game holds it.</summary>
    private sealed class Voice(SoundVoice source)
    {
        /// <summary>The engine's voice.</summary>
        public SoundVoice A => source;

        public ClipRef? C;
        public AudioBus Bus;
        public float Gain = 1;

        /// <summary>It starts when its clip is loaded.</summary>
        public bool PlayWhenReady;

        /// <summary>Its place among the active ones; -1 for none.</summary>
        public int Active = -1;
    }
}

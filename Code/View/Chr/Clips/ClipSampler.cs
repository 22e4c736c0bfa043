namespace Velquor.View;

/// <summary>Shows the clips of a set at exactly the frames that it is told, with a layer of its own for the upper body.</summary>
public sealed class ClipSampler : IDisposable
{
    /// <summary>The engine works out the poses of all characters together, later in the frame.</summary>
    public static bool Deferred = true;

    private static readonly List<ClipSampler> s_Playing = [];

    private ClipMixer? _mixer;
    private bool m_bPlaying;
    private int m_iPlayFrame;

    public AnimSet? Set { get; private set; }

    public bool Valid => _mixer;

    public bool HasUpperLayer { get; private set; }

    /// <summary>Stops those that were not asked for a pose in this frame; after all updates.</summary>
    public static void SweepDeferred()
    {
        for (var i = s_Playing.Count - 1; i >= 0; i--)
        {
            if (s_Playing[i].m_iPlayFrame != Clock.Frame)
                s_Playing[i].StopDeferred();
        }
    }

    /// <summary>Takes over the nested bones below an entity. Joints from <paramref name="upperStart"/> to the end are the upper body.</summary>
    public void Init(Entity root, AnimSet set, IReadOnlyList<string>? names, IReadOnlyList<int>? parents, int upperStart, int upperEnd)
    {
        Dispose();
        (Set, _mixer) = (set, root.Add<ClipMixer>());
        HasUpperLayer = names != null && parents != null && upperStart > 0 && upperEnd >= upperStart && upperEnd < parents.Count;
        if (HasUpperLayer)
            _mixer.SetMask(BuildMask(names!, parents!, upperStart, upperEnd));
    }

    /// <summary>Sets the whole body's pose; <paramref name="weightCur"/> is the share of the first animation.</summary>
    public void Sample(int state, float frame, int blendState, float blendFrame, float weightCur)
    {
        if (_mixer)
            Apply(ClipMixer.Lower, state, frame, blendState, blendFrame, weightCur);
    }

    /// <summary>Sets the upper body's pose, or has it follow the whole body.</summary>
    public void SampleUpper(bool active, int state, float frame, int blendState, float blendFrame, float weightCur)
    {
        if (!_mixer || !HasUpperLayer)
            return;
        _mixer.UpperWeight = active ? 1 : 0;
        if (active)
            Apply(ClipMixer.Upper, state, frame, blendState, blendFrame, weightCur);
    }

    /// <summary>Moves the bones now.</summary>
    public void Evaluate()
    {
        StopDeferred();
        if (_mixer)
            _mixer.Evaluate();
    }

    /// <summary>Has the engine move the bones in this frame.</summary>
    public void EvaluateDeferred()
    {
        if (!_mixer)
            return;
        m_iPlayFrame = Clock.Frame;
        if (!m_bPlaying)
            s_Playing.Add(this);
        m_bPlaying = _mixer.Playing = true;
    }

    public void StopDeferred()
    {
        if (_mixer)
            _mixer.Playing = false;
        if (m_bPlaying)
            s_Playing.Remove(this);
        m_bPlaying = false;
    }

    public void Dispose()
    {
        StopDeferred();
        _mixer?.Destroy();
        (_mixer, HasUpperLayer) = (null, false);
    }

    private static string[] BuildMask(IReadOnlyList<string> names, IReadOnlyList<int> parents, int start, int end) =>
        [.. Enumerable.Range(start, end - start + 1).Select(joint => CharacterView.BonePath(joint, names, parents))];

    // What cannot be found is left out; when nothing is found, the layer keeps its pose.
    private void Apply(int layer, int state, float frame, int blendState, float blendFrame, float weightCur)
    {
        Set!.TryResolve(state, frame, out var clip, out var time);
        if (weightCur >= 1 || !Set.TryResolve(blendState, blendFrame, out var blendClip, out var blendTime))
            (blendClip, blendTime) = (null, 0);
        if (clip is null)
        {
            clip = blendClip;
            time = blendTime;
            blendClip = null;
        }
        if (clip is not null)
            _mixer!.Set(layer, clip, time, blendClip, blendTime, blendClip is null ? 1 : Math.Clamp(weightCur, 0, 1));
    }
}

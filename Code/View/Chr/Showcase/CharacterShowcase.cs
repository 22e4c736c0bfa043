using static System.FormattableString;

namespace Velquor.View;

/// <summary>For a scene in which developers look at a character: plays the animations of its set one after another.</summary>
public sealed class CharacterShowcase : Component
{
    /// <summary>Frames a second of an animation that names none.</summary>
    public const float DefaultFps = 30;

    public int stateIndex;

    /// <summary>Whether it goes on to the next animation by itself.</summary>
    public bool cycle = true;

    /// <summary>How long the last frame stays.</summary>
    public float holdSeconds = 1.5f;

    /// <summary>Names the animation, and the last strike or sound.</summary>
    public WorldLabel? label;

    private AnimSet? m_Set;
    private ClipSampler? m_Sampler;
    private float m_Frame, m_Hold;
    private int m_Loops, m_LabelState = -1;
    private string m_LastEvent = "", m_LabelEvent = "";

    public string CurrentStateName => State?.name ?? "";

    private AnimSet.State? State => m_Set?.states.ElementAtOrDefault(stateIndex);

    /// <summary>Starts an animation; numbers beyond either end of the set go round.</summary>
    public void Play(int index)
    {
        if (m_Set is not { Count: > 0 and var count })
            return;
        stateIndex = (index % count + count) % count;
        m_Frame = State?.frameStart ?? 0;
        m_LastEvent = "";
        m_Loops = 0;
        m_Hold = holdSeconds;
    }

    public void Next() => Play(stateIndex + 1);

    public void Previous() => Play(stateIndex - 1);

    protected override void OnStart()
    {
        m_Set = Entity.Get<CharacterView>()?.AnimSet;
        if (m_Set is not { Count: > 0 })
        {
            Enabled = false;
            return;
        }
        m_Sampler = new ClipSampler();
        m_Sampler.Init(Entity, m_Set, null, null, 0, 0);
        Play(stateIndex);
    }

    protected override void OnUpdate()
    {
        if (m_Sampler == null)
            return;
        if (State is not { } state)
        {
            if (cycle)
                Next();
            return;
        }
        var ended = m_Frame >= state.frameEnd;
        if (!ended)
            Advance(state);
        m_Sampler.Sample(stateIndex, m_Frame, stateIndex, m_Frame, 1);
        m_Sampler.Evaluate();
        if (ended)
            RepeatOrHold(state);
        ShowLabel();
    }

    protected override void OnDestroy() => m_Sampler?.Dispose();

    private void Advance(AnimSet.State state)
    {
        var previous = m_Frame;
        m_Frame = Math.Min(state.frameEnd, previous + Clock.Delta * (state.framesPerSec > 0 ? state.framesPerSec : DefaultFps));
        Mark(previous, state.strike0, "Strike");
        Mark(previous, state.strike1, "Strike2");
        Mark(previous, state.sound0, "Sound");
        Mark(previous, state.sound1, "Sound2");
    }

    private void Mark(float previous, float frame, string name)
    {
        if (frame > 0 && previous < frame && m_Frame >= frame)
            m_LastEvent = Invariant($"{name}@{frame:0.#}");
    }

    // A loop is shown twice, so that its seam is seen.
    private void RepeatOrHold(AnimSet.State state)
    {
        if (state.loop && m_Loops < 1)
            (m_Loops, m_Frame) = (m_Loops + 1, state.frameStart);
        else if (cycle && (m_Hold -= Clock.Delta) <= 0)
            Next();
    }

    private void ShowLabel()
    {
        if (!label || (stateIndex, m_LastEvent) == (m_LabelState, m_LabelEvent) || State is not { } state)
            return;
        (m_LabelState, m_LabelEvent) = (stateIndex, m_LastEvent);
        label.text = Invariant($"{Entity.Name}\n{state.name} [{state.frameStart:0}-{state.frameEnd:0}]  {m_LastEvent}").TrimEnd();
    }
}

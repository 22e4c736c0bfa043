namespace Velquor.View;

/// <summary>Plays the clips of an imported character one after another, on the <see cref="ClipPlayer"/> of its entity.</summary>
public sealed class ZUCharacterAnimator : Component
{
    public int clipIndex;

    /// <summary>Whether it goes on to the next clip by itself.</summary>
    public bool cycle = true;

    /// <summary>How long the last frame stays.</summary>
    public float holdSeconds = 2;

    private ClipPlayer? _anim;
    private Clip[] _clips = [];
    private float _hold;

    public string CurrentClipName => _clips.ElementAtOrDefault(clipIndex)?.Name ?? "";

    /// <summary>Starts a clip; numbers beyond either end of the list go round.</summary>
    public void Play(int index)
    {
        if (_clips.Length == 0)
            return;
        (clipIndex, _hold) = ((index % _clips.Length + _clips.Length) % _clips.Length, holdSeconds);
        _anim!.Play(_clips[clipIndex]);
    }

    public void Next() => Play(clipIndex + 1);

    public void Previous() => Play(clipIndex - 1);

    protected override void OnCreate()
    {
        _anim = Entity.Get<ClipPlayer>();
        _clips = [.. _anim?.Clips ?? []];
    }

    protected override void OnStart() => Play(clipIndex);

    protected override void OnUpdate()
    {
        if (cycle && _anim is { Ended: true } && (_hold -= Clock.Delta) <= 0)
            Next();
    }
}

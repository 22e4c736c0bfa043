namespace Ombra;

/// <summary>Plays one of its clips on the tree below its entity, once; the last pose stays.</summary>
[Order(late: -200)]
public sealed class ClipPlayer : Component
{
    [Stored] public List<Clip> Clips { get; set; } = [];

    public Clip? Current { get; private set; }

    /// <summary>Seconds since the clip was started.</summary>
    public float Time { get; private set; }

    public bool Ended => Current && Time >= Current.Length;

    public void Play(Clip clip) => (Current, Time) = (clip, 0);

    protected override void OnLateUpdate()
    {
        if (!Current)
            return;
        Time += Clock.Delta;
        Current.Sample(Entity, Math.Min(Time, Current.Length));
    }
}

namespace Ombra;

public enum TouchPhase { None, Began, Moved, Stationary, Ended, Canceled }

/// <summary>One finger.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Start);

public sealed class TouchScreen : InputDevice
{
    private readonly VectorControl position, delta;
    private readonly ButtonControl press;

    public TouchScreen() : base("Touchscreen")
    {
        (position, delta) = (Vector("position"), Vector("delta"));
        press = Button("press");
    }

    public static TouchScreen? Current { get; private set; }

    /// <summary>
    /// Sixteen places; those without a finger have the phase none. Ids count from 1 and are never used again.
    /// A finger that came and went within one frame has only ended.
    /// </summary>
    public Touch[] Touches { get; } = new Touch[16];

    public override void MakeCurrent() => Current = this;

    internal override bool Is(ReadOnlySpan<char> name) => base.Is(name) || name.Equals("Pointer", StringComparison.OrdinalIgnoreCase);

    internal override void GiveWay(InputDevice? next)
    {
        if (ReferenceEquals(Current, this))
            Current = next as TouchScreen;
    }

    internal override void BeginFrame()
    {
        for (var i = 0; i < Touches.Length; i++)
        {
            if (Touches[i].Phase is TouchPhase.Ended or TouchPhase.Canceled)
                Touches[i] = default;
            else if (Touches[i].Phase != TouchPhase.None)
                Touches[i] = Touches[i] with { Phase = TouchPhase.Stationary };
        }
        delta.Vector = default;
        base.BeginFrame();
    }

    /// <summary>Whether a finger came or went in this frame.</summary>
    internal bool HasTap
    {
        get
        {
            foreach (var touch in Touches)
            {
                if (touch.Phase is TouchPhase.Began or TouchPhase.Ended)
                    return true;
            }
            return false;
        }
    }

    internal override void Take(in QueuedState state) => Set(state.Touch.Id, state.Touch.Phase, state.Touch.Position);

    internal override void Release()
    {
        foreach (var touch in Touches)
            if (Held(touch))
                Set(touch.Id, TouchPhase.Canceled, touch.Position);
    }

    internal void Set(int id, TouchPhase phase, Vector2 at)
    {
        var i = Find(id);
        if (i < 0)
        {
            // A finger beyond the sixteenth, or one whose start nobody saw, is left out until it comes anew.
            if (phase != TouchPhase.Began || (i = Find(0)) < 0)
                return;
            Touches[i] = new Touch(id, phase, at, at);
        }
        else
        {
            var old = Touches[i];
            if (i == 0)
                delta.Vector += at - old.Position;
            // The first frame of a finger stays its first, however far it moved meanwhile.
            if (phase == TouchPhase.Moved && old.Phase == TouchPhase.Began)
                phase = TouchPhase.Began;
            Touches[i] = old with { Phase = phase, Position = at };
        }
        if (i == 0)
            position.Vector = at;
        press.Set(Array.Exists(Touches, Held));
        Touched();
    }

    // The place of a finger that is down; of 0, the first free one.
    private int Find(int id)
    {
        for (var i = 0; i < Touches.Length; i++)
            if (Touches[i].Id == id && (id == 0 || Held(Touches[i])))
                return i;
        return -1;
    }

    private static bool Held(Touch touch) => touch.Phase is TouchPhase.Began or TouchPhase.Moved or TouchPhase.Stationary;
}

namespace Ombra;

/// <summary>
/// Base of the controls whose value the player moves along a line. Of their parts they write only the anchors along that line;
/// position, size and pivot belong to whoever made them.
/// </summary>
public abstract class GuiBar : GuiSelectable, IPointerClick, IDragInit, IDrag
{
    private float value;
    private GuiDirection direction;

    // How far from its low end the player holds the handle, as a share of the line; none = not at all.
    private float? hold;

    private protected GuiBar(GuiDirection direction) => this.direction = direction;

    public Signal<float> Changed { get; } = new();

    /// <summary>Always between its ends.</summary>
    [Stored]
    public float Value
    {
        get => Fit(Math.Clamp(value, Ends.Low, Math.Max(Ends.Low, Ends.High)));
        set
        {
            var before = Value;
            SetQuiet(value);
            if (!before.Equals(Value))
                Changed.Raise(Value);
        }
    }

    [Stored]
    public GuiDirection Direction
    {
        get => direction;
        set => Arrange(ref direction, value);
    }

    private protected abstract (float Low, float High) Ends { get; }

    /// <summary>What the player holds. The line is as long as its parent.</summary>
    private protected abstract RectNode? Grip { get; }

    /// <summary>The share of the line that the handle takes.</summary>
    private protected virtual float Length => 0;

    private bool Upright => Direction is GuiDirection.BottomToTop or GuiDirection.TopToBottom;

    private bool Backwards => Direction is GuiDirection.RightToLeft or GuiDirection.TopToBottom;

    /// <summary>Sets the value without telling anybody.</summary>
    public void SetQuiet(float value) => Arrange(ref this.value, value);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        hold = null;
        if (e.Button != PointerButton.Left || !Reacts || !TryShare(e.Position, out var at))
            return;
        // Beside the handle, that one comes to the pointer.
        hold = GuiMath.Contains(Grip!, e.Position) ? at - Low : Length / 2;
        OnDrag(e);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        hold = null;
    }

    // The press was all; what stands behind gets no click.
    public void OnPointerClick(PointerEvent e) { }

    public void OnDragInit(PointerEvent e)
    {
        // A press on a button inside the bar may still become a click.
        if (hold is not null)
            e.Threshold = 0;
    }

    public void OnDrag(PointerEvent e)
    {
        if (hold is { } from && Reacts && Length < 1 && TryShare(e.Position, out var at))
            Value = Ends.Low + (Ends.High - Ends.Low) * Math.Clamp((at - from) / (1 - Length), 0, 1);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Arrange();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        hold = null;
    }

    private protected virtual float Fit(float value) => value;

    private protected void Arrange<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            Arrange();
    }

    /// <summary>Puts the parts where the value wants them; <paramref name="low"/> is where the handle begins.</summary>
    private protected abstract void Arrange(float low);

    private protected float Along(Vector2 share) => Upright ? share.Y : share.X;

    private protected void Span(RectNode? part, float from, float to)
    {
        if (!part)
            return;
        if (Backwards)
            (from, to) = (1 - to, 1 - from);
        Vector2 min = part.AnchorMin, max = part.AnchorMax;
        (part.AnchorMin, part.AnchorMax) = Upright ? (min with { Y = from }, max with { Y = to }) : (min with { X = from }, max with { X = to });
    }

    private float Low => Ends.High > Ends.Low ? (Value - Ends.Low) / (Ends.High - Ends.Low) * (1 - Length) : 0;

    private void Arrange() => Arrange(Low);

    // How far along the line a window pixel lies.
    private bool TryShare(Vector2 pixel, out float share)
    {
        share = 0;
        if (!Grip || Grip.Entity.Parent?.Rect is not { } line || !GuiMath.ScreenToLocal(line, pixel, out var point))
            return false;
        share = Along((point - line.Rect.Min) / line.Rect.Size);
        if (Backwards)
            share = 1 - share;
        return float.IsFinite(share);
    }
}

using System.Collections;

namespace Ombra;

/// <summary>Base of all controls. The look is the first that holds: disabled, pressed, highlighted, selected, normal.</summary>
public class GuiSelectable : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, ISelect, IDeselect
{
    private static readonly List<GuiSelectable> Found = [];

    private bool hovered, selected;
    private Routine? fading;

    /// <summary>The control's own switch; a <see cref="GuiGroup"/> around it may forbid it as well.</summary>
    [Stored] public bool Interactable { get; set => Set(ref field, value); } = true;

    /// <summary>The graphic that shows the state; unless it is set, the one on the same entity.</summary>
    [Stored]
    public GuiGraphic? Target
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            Undress();
            Set(ref field, value);
        }
    }

    [Stored]
    public GuiLook Look
    {
        get;
        set
        {
            if (field == value)
                return;
            Undress();
            Set(ref field, value);
        }
    } = GuiLook.Tint;

    // Parts above 1 are legal and brighten.
    [Stored] public Color Normal { get; set => Set(ref field, value); } = Color.White;
    [Stored] public Color Highlighted { get; set => Set(ref field, value); } = new(0.96f, 0.96f, 0.96f);
    [Stored] public Color PressedTint { get; set => Set(ref field, value); } = new(0.78f, 0.78f, 0.78f);
    [Stored] public Color SelectedTint { get; set => Set(ref field, value); } = new(0.96f, 0.96f, 0.96f);
    [Stored] public Color DisabledTint { get; set => Set(ref field, value); } = new(0.78f, 0.78f, 0.78f, 0.5f);

    // Shown as the target's override; its own sprite stays.
    [Stored] public Sprite? OnHighlighted { get; set => Set(ref field, value); }
    [Stored] public Sprite? OnPressed { get; set => Set(ref field, value); }
    [Stored] public Sprite? OnSelected { get; set => Set(ref field, value); }
    [Stored] public Sprite? OnDisabled { get; set => Set(ref field, value); }

    /// <summary>Seconds from one colour to the next.</summary>
    [Stored] public float Fade { get; set; } = Feel.Fade;

    /// <summary>Whether the left button or a finger has pressed it and not let go.</summary>
    public bool Held { get; private set; }

    /// <summary>Since when it can be seen, on the clock of <see cref="GuiEvents.Seen"/>.</summary>
    internal double Since { get; private set; }

    /// <summary>Whether the control does what the player asks.</summary>
    internal bool Reacts
    {
        get
        {
            if (!Running || !Interactable)
                return false;
            for (var entity = Entity; entity is not null; entity = entity.Parent)
                if (entity.Get<GuiGroup>() is { Running: true, Interactable: false })
                    return false;
            return true;
        }
    }

    public void OnPointerEnter(PointerEvent e)
    {
        // Only the mouse is over things without pressing them.
        if (!e.IsFinger)
            Note(ref hovered, true);
    }

    public void OnPointerExit(PointerEvent e) => Note(ref hovered, false);

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            Hold(true);
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            Hold(false);
    }

    public virtual void OnSelect() => Note(ref selected, true);

    public virtual void OnDeselect() => Note(ref selected, false);

    /// <summary>Has all controls below an entity show whether they still react.</summary>
    internal static void ShowAll(Entity root)
    {
        root.All(Found);
        foreach (var control in Found)
            control.Show(false);
        Found.Clear();
    }

    protected override void OnCreate()
    {
        if (!Target)
            Target = Entity.Get<GuiGraphic>();
    }

    protected override void OnEnable()
    {
        Since = GuiEvents.Current?.Seen ?? 0;
        Show(true);
    }

    protected override void OnDisable()
    {
        if (selected)
            GuiEvents.Current?.Select(null);
        hovered = Held = selected = false;
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            Show(true);
    }

    private void Hold(bool on)
    {
        Held = on;
        Show(false);
    }

    private void Note(ref bool state, bool on)
    {
        state = on;
        Show(false);
    }

    private void Show(bool atOnce)
    {
        if (!Running || !Target)
            return;
        var (tint, sprite) = !Reacts ? (DisabledTint, OnDisabled)
            : Held ? (PressedTint, OnPressed)
            : hovered ? (Highlighted, OnHighlighted)
            : selected ? (SelectedTint, OnSelected)
            : (Normal, null);
        if (Look == GuiLook.Swap && Target is GuiImage image)
            image.Override = sprite;
        if (Look != GuiLook.Tint)
            return;
        fading?.Stop();
        if (atOnce || Fade <= 0)
            Target.Tint = tint;
        else if (Target.Tint != tint)
            fading = Run(FadeTo(tint));
    }

    private IEnumerator FadeTo(Color tint)
    {
        var from = Target!.Tint;
        var start = Clock.Unscaled;
        for (float share = 0; share < 1; share = (float)((Clock.Unscaled - start) / Fade))
        {
            Target.Tint = Color.Lerp(from, tint, share);
            yield return null;
        }
        Target.Tint = tint;
    }

    // The target keeps nothing of a control that leaves it.
    private void Undress()
    {
        if (!Running || !Target)
            return;
        fading?.Stop();
        if (Look == GuiLook.Tint)
            Target.Tint = Color.White;
        else if (Target is GuiImage image)
            image.Override = null;
    }
}

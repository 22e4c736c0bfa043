namespace Ombra;

/// <summary>A box to type into. It takes the keyboard's text while it is selected.</summary>
public sealed partial class GuiInput : GuiSelectable, IPointerClick, IDragInit, IDrag
{
    private readonly TextEdit edit = new();

    // What the text part shows.
    private string label = "";

    // What was marked as a whole.
    private string? proposal;

    public Signal<string> Changed { get; } = new();

    /// <summary>Enter in a single line. The box stays selected.</summary>
    public Signal<string> Submitted { get; } = new();

    public Signal<string> Selected { get; } = new();
    public Signal<string> Deselected { get; } = new();

    [Stored]
    public string Text
    {
        get => edit.Text;
        set
        {
            var before = edit.Text;
            SetQuiet(value);
            if (!ReferenceEquals(before, edit.Text))
                Changed.Raise(edit.Text);
        }
    }

    /// <summary>How many characters it takes; 0 = any number.</summary>
    [Stored] public int Limit { get; set; }

    [Stored] public bool Password { get; set => Refresh(ref field, value); }
    [Stored] public bool SingleLine { get; set => Refresh(ref field, value); } = true;
    [Stored] public bool RichText { get; set => Refresh(ref field, value); }
    [Stored] public GuiText? TextPart { get; set => Refresh(ref field, value); }

    /// <summary>Shown while the text is empty.</summary>
    [Stored] public GuiText? Placeholder { get; set => Refresh(ref field, value); }

    /// <summary>A text that is longer than this moves with the caret; none = the text's own rectangle.</summary>
    [Stored] public RectNode? Viewport { get; set; }

    /// <summary>The child "Caret" beside the text, made when the box is first activated.</summary>
    public RectNode? Caret { get; private set; }

    /// <summary>Whether it stays selected when something else is pressed, unless that is another box.</summary>
    [Stored] public bool Holds { get; set; }

    /// <summary>Whether it takes what is typed.</summary>
    public bool Accepting { get; private set; }

    /// <summary>Sets the text without telling anybody.</summary>
    public void SetQuiet(string value)
    {
        value = Limit > 0 ? TextEdit.Cut(value ?? "", Limit) : value ?? "";
        if (!Alive || string.Equals(edit.Text, value, StringComparison.Ordinal))
            return;
        edit.Replace(value);
        if (screen is not null)
            screen.Text = value;
        RefreshLabel();
    }

    /// <summary>Whether the text is still the one that <see cref="MarkAll"/> has marked.</summary>
    public bool IsProposal => proposal == edit.Text;

    /// <summary>Selects the box and lets it take what is typed.</summary>
    public void Activate()
    {
        GuiEvents.Current?.Select(Entity);
        Begin();
    }

    public void Deactivate()
    {
        if (GuiEvents.Current is { } events && ReferenceEquals(events.Selected, Entity))
            events.Select(null);
        End();
    }

    /// <summary>Marks the whole text, so that what is typed replaces it: now, or once the box takes it.</summary>
    public void MarkAll()
    {
        proposal = edit.Text;
        isUntouched = true;
        edit.Mark(0, edit.Text.Length);
        ShowCaret();
    }

    /// <summary>Shows the text as it now is.</summary>
    public void RefreshLabel()
    {
        if (!TextPart)
            return;
        TextPart.Rich = RichText && !Password;
        TextPart.ControlCodes = false;
        TextPart.Wrap = !SingleLine;
        TextPart.Text = label = Password ? new string('•', edit.Text.Length) : edit.Text;
        if (Placeholder)
            Placeholder.Enabled = edit.Text.Length == 0;
        ShowCaret();
    }

    public override void OnSelect()
    {
        base.OnSelect();
        Begin();
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        End();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        RefreshLabel();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        End();
    }

    private void Refresh<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            RefreshLabel();
    }

    private void Begin()
    {
        if (Accepting || !Reacts)
            return;
        Accepting = isUntouched = true;
        if (IsProposal)
            edit.Mark(0, edit.Text.Length);
        else if (edit.From == edit.To)
            edit.Go(edit.Text.Length, false);
        Listen(OpenScreen() ? null : Keyboard.Current);
        MakeCaret();
        ShowCaret();
        Selected.Raise(edit.Text);
    }

    private void End()
    {
        if (!Accepting)
            return;
        Accepting = false;
        Listen(null);
        CloseScreen();
        edit.Go(edit.Caret, false);
        ShowCaret();
        Deselected.Raise(edit.Text);
    }
}

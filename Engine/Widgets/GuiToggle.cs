namespace Ombra;

public sealed class GuiToggle : GuiSelectable
{
    private bool on;

    public Signal<bool> Changed { get; } = new();

    [Stored]
    public bool On
    {
        get => on;
        set
        {
            if (on == value) return;
            on = value;
            Changed.Raise(value);
        }
    }

    /// <summary>Shown while the toggle is on.</summary>
    [Stored] public GuiGraphic? Mark { get; set; }

    /// <summary>Sets the value without telling anybody.</summary>
    public void SetQuiet(bool value) => on = value;
}

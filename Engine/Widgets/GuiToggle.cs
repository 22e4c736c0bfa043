/*
 * Flips a stored on/off value on a left click and enables a mark graphic to match; assigning On
 * raises Changed, while SetQuiet updates only the mark.
 */
namespace Ombra;

public sealed class GuiToggle : GuiSelectable, IPointerClick
{
    private bool on;

    public Signal<bool> Changed { get; } = new();

    [Stored]
    public bool On
    {
        get => on;
        set
        {
            if (!Change(ref on, value))
                return;
            // Comes before the signal, so listeners already find the mark matching the value.
            ShowMark();
            Changed.Raise(on);
        }
    }

    /// <summary>Shown while the toggle is on.</summary>
    [Stored]
    public GuiGraphic? Mark
    {
        get;
        set
        {
            if (Change(ref field, value))
                ShowMark();
        }
    }

    /// <summary>Sets the value without telling anybody.</summary>
    public void SetQuiet(bool value)
    {
        if (Change(ref on, value))
            ShowMark();
    }

    public void OnPointerClick(PointerEvent e)
    {
        // Goes through the property, not the field, so a click also raises Changed.
        if (e.Button == PointerButton.Left && Reacts)
            On = !On;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowMark();
    }

    private void ShowMark()
    {
        if (Mark)
            Mark.Enabled = on;
    }
}

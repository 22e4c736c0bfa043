namespace Ombra;

public sealed class GuiButton : GuiSelectable, IPointerClick
{
    public Signal Clicked { get; } = new();

    /// <summary>Does what a click does, when the button is interactable.</summary>
    public void Press()
    {
        if (Reacts)
            Clicked.Raise();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            Press();
    }
}

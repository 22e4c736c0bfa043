namespace Ombra;

public sealed class GuiButton : GuiSelectable
{
    public Signal Clicked { get; } = new();

    /// <summary>Does what a click does, when the button is interactable.</summary>
    public void Press()
    {
        if (Interactable && Running) Clicked.Raise();
    }
}

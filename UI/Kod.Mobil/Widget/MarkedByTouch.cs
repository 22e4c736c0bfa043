namespace Velquor.UI.Mobil;

/// <summary>Marks the number or the name that a box proposes when a finger touches it: otherwise that could only write behind it.</summary>
public sealed class MarkedByTouch : Component, IPointerDown
{
    public void OnPointerDown(PointerEvent e)
    {
        if (Entity.Get<GuiInput>() is { } field && (field.IsProposal || field.Text.All(static letter => char.IsAsciiDigit(letter) || letter is '.' or ',')))
            field.MarkAll();
    }
}

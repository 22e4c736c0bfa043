namespace Ombra;

// Where the device has its keyboard on the screen, that one writes the text and the box shows it.
public sealed partial class GuiInput
{
    private ScreenKeyboard? screen;

    private bool OpenScreen()
    {
        screen = ScreenKeyboard.Open(edit.Text, Password, !SingleLine, Placeholder?.Text ?? "", Limit);
        return screen is not null;
    }

    private void FollowScreen()
    {
        if (screen is not { } writes)
            return;
        Text = writes.Text;
        writes.Marked = edit.From < edit.To && edit.To - edit.From == edit.Text.Length;
        if (writes.Status == ScreenKeyboardStatus.Visible)
            return;
        if (writes.Status == ScreenKeyboardStatus.Done)
            Submitted.Raise(edit.Text);
        Deactivate();
    }

    private void CloseScreen()
    {
        if (screen is null)
            return;
        screen.Active = false;
        screen = null;
    }
}

namespace Velquor.Core;

/// <summary>Buttons that open something, and close it when it shows. Of a double click only the first click counts.</summary>
internal static class TogglingButton
{
    private static DoubleClicks s_clicks;
    private static bool s_opens;

    /// <summary>The button was clicked: shows a small list or menu, or hides it.</summary>
    public static void Toggles(this CQ7UIBase button, CQ7UIBase? list)
    {
        // What was chosen in the list may have closed it since the first click.
        s_opens = s_clicks.IsSecond(button) ? s_opens : list is { m_bVisible: false };
        list?.SetVisible(s_opens);
    }

    /// <summary>The same for a window that has its own way to open and close.</summary>
    public static void Toggles(this CQ7UIBase button, Action toggle)
    {
        if (!s_clicks.IsSecond(button))
            toggle();
    }

    [Reset(Lifetime.Character)]
    private static void ForgetClicks() => (s_clicks, s_opens) = (default, false);
}

namespace Velquor.Core;

/// <summary>Buttons that open something, and close it when it shows. Of a double click only the first click counts.</summary>
internal static class TogglingButton
{
    private static DoubleClicks s_clicks;

    /// <summary>The button was clicked: shows a small list or menu, or hides it.</summary>
    public static void Toggles(this CQ7UIBase button, CQ7UIBase? list) => button.Toggles(list, open => list!.SetVisible(open));

    /// <summary>The same for a list with which more changes.</summary>
    public static void Toggles(this CQ7UIBase button, CQ7UIBase? list, Action<bool> show)
    {
        if (list != null)
            show(s_clicks.Opens(button, list.m_bVisible));
    }

    /// <summary>The same for a window that has its own way to open and close.</summary>
    public static void Toggles(this CQ7UIBase button, Action toggle)
    {
        if (!s_clicks.IsSecond(button))
            toggle();
    }

    [Reset(Lifetime.Character)]
    private static void ForgetClicks() => s_clicks = default;
}

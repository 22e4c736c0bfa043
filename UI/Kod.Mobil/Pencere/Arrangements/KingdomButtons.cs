namespace Velquor.UI.Mobil;

/// <summary>Writes on the buttons of the kingdom's panel.</summary>
internal static class KingdomButtons
{
    private const float RightEdge = 40;

    // What the layout has the vote's button do. In English: "vote's action".
    private static string? s_szOyEylem25;

    /// <summary>Writes the title and the second line of a button, each over the button's width.</summary>
    public static void Caption(CQ7UIBase control, string title, string below)
    {
        if (PortBridge.ObjectOf(control) is not { } button)
            return;
        List<GuiText> texts = [];
        button.All(texts, inactive: true);
        foreach (var text in texts)
        {
            var isTitle = text.Name.StartsWith("b ", StringComparison.Ordinal) || text.Name.StartsWith("b'", StringComparison.Ordinal);
            if (!isTitle && !text.Name.StartsWith("span", StringComparison.Ordinal))
                continue;
            var shown = UiText.ToDisplay(isTitle ? title : below);
            if (text.Text != shown)
                text.Text = shown;
            var box = MobilPencereDuzen.Yer(text.Entity, button);
            if (button.Rect!.Rect.Width - RightEdge - box.X is var width && width > box.Width + 1)
                MobilPencereDuzen.Kutu(text.Entity, button, box.X, box.Y, width, box.Height);
        }
    }

    /// <summary>Writes on the button that votes. While it does not lead to the candidates, its own action rests.</summary>
    public static void Vote(CQ7UIBase control, string caption, bool leads)
    {
        if (PortBridge.ObjectOf(control) is not { } button)
            return;
        var shown = UiText.ToDisplay(caption);
        if (MobilPencereDuzen.Yazi(button) is { } text && text.Text != shown)
            text.Text = shown;
        if (button.Get<MobilRefAction>() is not { } action)
            return;
        s_szOyEylem25 ??= action.act;
        action.act = leads ? s_szOyEylem25 : "";
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_szOyEylem25 = null;
}

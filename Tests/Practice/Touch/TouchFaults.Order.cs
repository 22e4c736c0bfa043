using System.Text.RegularExpressions;

namespace Velquor.Tests.Practice;

// Whoever taps on quickly presses the same place in one window after the other.
internal static partial class TouchFaults
{
    // The letters of the button that goes on.
    private static readonly Color s_main = new Color32(255, 230, 120, 255);

    // The button that goes on stands at the left of the one that doesn't. Hidden ones count too, beside others that are hidden.
    private static IEnumerable<string> Order(UiWindow window)
    {
        var buttons = new List<GuiButton>();
        window.Entity.All(buttons, inactive: true);
        var places = buttons.ConvertAll(button => (Node: button.Entity, Box: Box(button.Entity, default, window.Set!)));
        return from refusal in places
               where Refuses().IsMatch(refusal.Node.Name)
               from other in places
               where other.Box.X > refusal.Box.X + Tolerance && Meet(other.Box.Y, other.Box.Max.Y, refusal.Box.Y, refusal.Box.Max.Y)
                   && other.Node.Parent == refusal.Node.Parent && other.Node.Active == refusal.Node.Active && GoesOn(other.Node)
               select $"{PathOf(other.Node, window)} stands at the right of {refusal.Node.Name}";
    }

    private static bool GoesOn(Entity button)
    {
        var texts = new List<GuiText>();
        button.All(texts, inactive: true);
        return !Refuses().IsMatch(button.Name) && (Agrees().IsMatch(button.Name) || texts.Exists(static text => text.Color == s_main));
    }

    [GeneratedRegex("_(ok|yes|topla)$", RegexOptions.IgnoreCase)]
    private static partial Regex Agrees();

    // The last one closes the reports.
    [GeneratedRegex("(_no|cancel|cancle|cencel|iptal|giveup|back|geri|geri_al|exit|close|kapat|doing1)$", RegexOptions.IgnoreCase)]
    private static partial Regex Refuses();
}

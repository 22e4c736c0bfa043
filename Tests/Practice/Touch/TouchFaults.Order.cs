using System.Text.RegularExpressions;

namespace Velquor.Tests.Practice;

// Whoever taps on quickly presses the same place in one window after the other.
internal static partial class TouchFaults
{
    // How much buttons of one row may differ in their upper and lower edges.
    private const float SameRow = 10;

    // The letters of the button that goes on, and of others.
    private static readonly Color s_main = new Color32(255, 230, 120, 255), s_plain = new Color32(240, 230, 200, 255);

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

    // It is the first of its row, also when the others belong to another part of the window.
    private static IEnumerable<string> FirstOfRow(UiWindow window)
    {
        var buttons = new List<GuiButton>();
        window.Entity.All(buttons, inactive: false);
        var places = buttons.ConvertAll(button => (Node: button.Entity, Box: Box(button.Entity, default, window.Set!), Letters: LettersOf(button.Entity)));
        return from main in places
               where main.Letters == s_main
               from other in places
               where other.Letters == s_plain && other.Box.Max.X < main.Box.X + Tolerance
                   && Math.Abs(other.Box.Y - main.Box.Y) < SameRow && Math.Abs(other.Box.Max.Y - main.Box.Max.Y) < SameRow
               select $"{PathOf(main.Node, window)} stands behind {PathOf(other.Node, window)}";
    }

    private static Color LettersOf(Entity button)
    {
        var texts = new List<GuiText>();
        button.All(texts, inactive: false);
        return texts is [var caption, ..] ? caption.Color : default;
    }

    private static bool GoesOn(Entity button)
    {
        var texts = new List<GuiText>();
        button.All(texts, inactive: true);
        return !Refuses().IsMatch(button.Name) && (Agrees().IsMatch(button.Name) || texts.Exists(static text => text.Color == s_main));
    }

    [GeneratedRegex("_(ok|yes|topla|save)$", RegexOptions.IgnoreCase)]
    private static partial Regex Agrees();

    // The last one closes the reports.
    [GeneratedRegex("(_no|_reset|cancel|cancle|cencel|iptal|giveup|back|geri|geri_al|exit|close|kapat|doing1)$", RegexOptions.IgnoreCase)]
    private static partial Regex Refuses();
}

namespace Velquor.Practice.Builder;

/// <summary>
/// Where the button that goes on stands among the others of its row: on the desktop at the right, as the sources have it, on phones at the left. There
/// the same place goes on in one window after the other, also in those that phones take over from the desktop.
/// </summary>
internal static class AnswerOrder
{
    private const string GoesOn = "plate:main", Plain = "plate:button";

    /// <summary>The design with its rows of buttons as phones have them.</summary>
    public static LayoutDesign ForPhones(LayoutDesign design)
    {
        var root = design.Root.Copy();
        Arrange(root);
        return design with { Root = root };
    }

    private static void Arrange(LayoutNode parent)
    {
        foreach (var kid in parent.Kids)
            Arrange(kid);
        var buttons = parent.Kids.Where(static kid => LookOf(kid) is GoesOn or Plain).ToArray();
        foreach (var button in buttons.Where(static button => LookOf(button) == GoesOn).OrderByDescending(static button => button.Box.X).ToArray())
        {
            var middle = button.Box.Y + button.Box.Height / 2;
            var row = buttons.Where(other => other.Box.X <= button.Box.X && other.Box.Y <= middle && Bottom(other.Box) > middle).ToArray();
            if (row.Any(static other => LookOf(other) == Plain) && !row.Any(IsDigit))
                Mirror(parent, row, row.Min(static other => other.Box.X) + Right(button.Box));
        }
    }

    // Its ends change places, and what stands in the middle stays there. What lies on a button goes with it.
    private static void Mirror(LayoutNode parent, LayoutNode[] row, int ends)
    {
        var moves = parent.Kids.Select(kid => (Kid: kid, Button: Array.Find(row, button => button == kid) ?? Array.Find(row, button => Holds(button.Box, kid.Box))))
            .Where(static move => move.Button != null)
            .Select(move => (move.Kid, By: ends - Right(move.Button!.Box) - move.Button.Box.X)).ToArray();
        foreach (var (kid, by) in moves)
            kid.Move(by);
    }

    private static string? LookOf(LayoutNode node) => node.Type == UiNodeType.Button && node.Keys["looks"]?.Items is [{ Text: { } look }, ..] ? look : null;

    // A keypad has its keys where everybody looks for them.
    private static bool IsDigit(LayoutNode button) => button.Kids.Any(static kid => kid.Text?.English is [>= '0' and <= '9']);

    private static bool Holds(RectI outer, RectI inner) =>
        inner.X >= outer.X && inner.Y >= outer.Y && Right(inner) <= Right(outer) && Bottom(inner) <= Bottom(outer);

    private static int Right(RectI box) => box.X + box.Width;

    private static int Bottom(RectI box) => box.Y + box.Height;
}

using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Velquor.Tests.Practice;

/// <summary>What a player sees of the open windows: all objects from back to front, with their places, sizes and texts.</summary>
internal sealed partial class WindowShape
{
    private const float Tolerance = 1.5f, LetterTolerance = 1; // Places are whole pixels, the heights of the game's fonts whole points.

    private const float LeastGrowth = 1.02f;

    private readonly List<Part> _parts = [];

    /// <param name="set">The windows.</param>
    /// <param name="origin">The window from whose corner the places of all windows count; null for the corner of the screen.</param>
    public WindowShape(UiSetRoot set, Entity? origin)
    {
        // Of several with one name the newest: what an exhibit opens again may leave the others.
        var windows = set.OpenWindows.GroupBy(static window => Numbers().Replace(window.Entity.Name, "")).Select(static same => same.Last().Entity).OrderBy(static window => window.Name, StringComparer.Ordinal);
        Add(windows, "", origin ? Corner(TouchFaults.Place(origin, set)) : default, set);
    }

    /// <summary>The objects that look otherwise than they should, and what is wrong.</summary>
    public static IEnumerable<(string Path, string What)> Differences(WindowShape wanted, WindowShape seen)
    {
        var places = seen._parts.Index().ToDictionary(static part => part.Item.Path, static part => part.Index);
        var last = -1;
        foreach (var part in wanted._parts)
        {
            if (!places.Remove(part.Path, out var at))
            {
                yield return (part.Path, "is not there");
                continue;
            }
            if (at < last)
                yield return (part.Path, "lies too far back");
            last = Math.Max(last, at);
            if (Difference(part, seen._parts[at]) is { } difference)
                yield return (part.Path, difference);
        }
        foreach (var path in places.Keys)
            yield return (path, "is too many");
    }

    /// <summary>The texts whose letters are as small as with a smaller font. Even what hardly fits its box gets a little smaller with that.</summary>
    public static IEnumerable<string> Stuck(WindowShape smaller, WindowShape larger)
    {
        var texts = larger._parts.Where(static part => part.Letters > 0).ToDictionary(static part => part.Path);
        foreach (var part in smaller._parts)
        {
            if (part.Text.Length > 0 && texts.TryGetValue(part.Path, out var grown) && grown.Text == part.Text && grown.Letters < LeastGrowth * part.Letters)
                yield return Invariant($"{part.Path} stays at letters of {part.Letters:0.#}");
        }
    }

    private static string? Difference(Part wanted, Part seen)
    {
        if (wanted.Text != seen.Text)
            return $"says \"{seen.Text}\" in place of \"{wanted.Text}\"";
        if (Math.Abs(wanted.Letters - seen.Letters) > LetterTolerance)
            return Invariant($"has letters of {seen.Letters:0.#} in place of {wanted.Letters:0.#}");
        var (from, to) = (Vector2.Abs(wanted.Box.Min - seen.Box.Min), Vector2.Abs(wanted.Box.Max - seen.Box.Max));
        return Math.Max(Math.Max(from.X, from.Y), Math.Max(to.X, to.Y)) > Tolerance ? $"lies at {Told(seen.Box)} in place of {Told(wanted.Box)}" : null;
    }

    private static string Told(RectF box) => Invariant($"({box.X:0.#}, {box.Y:0.#}) {box.Width:0.#} x {box.Height:0.#}");

    private static string Invariant(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    private static Vector2 Corner(RectF box) => new(box.X, box.Y);

    // Each place counts from what the object lies on, so that what moves is told once. What has the same name as one before it gets a number.
    private void Add(IEnumerable<Entity> nodes, string around, Vector2 corner, UiSetRoot set)
    {
        Dictionary<string, int> names = [];
        foreach (var node in nodes)
        {
            var name = Numbers().Replace(node.Name, "");
            var count = names[name] = names.GetValueOrDefault(name) + 1;
            var path = $"{around}/{name}{(count > 1 ? Invariant($"#{count}") : "")}";
            var (box, text) = (TouchFaults.Place(node, set), node.Get<GuiText>());
            _parts.Add(new Part(path, new RectF(box.X - corner.X, box.Y - corner.Y, box.Width, box.Height), Clocks().Replace(text?.Text ?? "", "0"), string.IsNullOrEmpty(text?.Text) ? 0 : text.Size));
            Add(Enumerable.Range(0, node.ChildCount).Select(node.ChildAt).Where(static child => child.Active), path, Corner(box), set);
        }
    }

    // Time goes on meanwhile.
    [GeneratedRegex(@"\d+")]
    private static partial Regex Clocks();

    // Of a window that opens a second time, and of objects made by code.
    [GeneratedRegex(@"#\d+$|\d{5,}$")]
    private static partial Regex Numbers();

    private sealed record Part(string Path, RectF Box, string Text, float Letters);
}

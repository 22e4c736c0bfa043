using System.Numerics;
using System.Text.RegularExpressions;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>
/// What a finger or an eye would find wrong with an open window. Lengths are units of the phone's stage, which is 1164 high. Narrow screens are those
/// of tablets, and show the HUD smaller as a whole: there its texts and touch areas may be smaller by as much (<see cref="UiWindow.ScreenShare"/>).
/// </summary>
internal static partial class TouchFaults
{
    /// <summary>How far a touch area reaches each way, or half the way to its neighbour.</summary>
    private const float LeastTouch = 78;

    /// <summary>How large a text shows at least, and less for who wants smaller ones. Larger ones grow as far as their boxes have room.</summary>
    private const float LeastText = 26;

    /// <summary>How many lines a box shows at least in which a text scrolls.</summary>
    private const float LeastLinesToScroll = 1.8f;

    // Whole pixels, and edges that two areas share.
    private const float Tolerance = 3;

    // The costumes of the bag, and the card of an item.
    private static readonly string[] s_beside = ["base_cos", "re_newtooltip"];

    /// <summary>One line for each fault, after the name of its object.</summary>
    public static IEnumerable<string> Of(UiWindow window)
    {
        var areas = Areas(window);
        List<RectF> around = [.. Neighbours(window), .. areas.Select(static area => area.Box)];
        return areas.SelectMany(area => OfArea(area, areas, around, window))
            .Concat(Texts(window)).Concat(Order(window)).Concat(FirstOfRow(window));
    }

    /// <summary>What a finger cannot reach: the device covers it.</summary>
    public static IEnumerable<string> Covered(UiWindow window)
    {
        var safe = SafeArea(window.Set!);
        return Areas(window).Where(area => !Holds(safe, area.Box) && !Holds(area.Box, safe)).Select(area => OutsideSafeArea(area, safe));
    }

    /// <summary>Where something shows, in units from the upper left corner of the screen.</summary>
    public static RectF Place(Entity node, UiSetRoot set) => Box(node, default, set);

    /// <summary>Where something takes touches.</summary>
    public static RectF Reach(Entity node) => Box(node, node.Get<GuiGraphic>()!.HitInset, node.Up<UiWindow>()!.Set!);

    /// <summary>The pieces of the HUD of which a window covers a part: it is to cover them wholly or not at all.</summary>
    public static IEnumerable<string> HalfCovered(UiWindow window, IEnumerable<HudPiece> pieces)
    {
        var box = Place(window.Entity, window.Set!);
        return pieces.Where(piece => piece.IsHalfCoveredBy(box)).Select(piece => $"{window.Id} covers a part of {piece.Name}: {Told(box)} and {Told(piece.Box)}");
    }

    /// <summary>One line for each thing to press that lies on one of another window.</summary>
    public static IEnumerable<string> Between(IReadOnlyList<UiWindow> windows)
    {
        var areas = windows.SelectMany(window => Areas(window).Select(area => (window, area))).ToArray();
        for (var i = 0; i < areas.Length; i++)
        {
            foreach (var (window, area) in areas.AsSpan(i + 1).ToArray())
            {
                var (other, above) = areas[i];
                if (other != window && Overlap(above.Box, area.Box))
                    yield return $"{other.Id}/{above.Node.Name} and {window.Id}/{area.Node.Name} lie on each other: {Told(above.Box)} and {Told(area.Box)}";
            }
        }
    }

    private static string OutsideSafeArea(Area area, RectF safe) => $"{area.Node.Name} lies outside the safe area: {Told(area.Box)} in {Told(safe)}";

    private static IEnumerable<string> OfArea(Area area, List<Area> all, List<RectF> around, UiWindow owner)
    {
        var (set, window, least) = (owner.Set!, Place(owner.Entity, owner.Set!), LeastTouch * owner.ScreenShare);
        var ((node, box, reach), safe) = (area, SafeArea(set));
        var isEverywhere = Holds(box, safe);
        if (!isEverywhere && !Holds(safe, box))
            yield return OutsideSafeArea(area, safe);
        else if (!isEverywhere && !Holds(window, box) && !StandsBeside(node, box, set))
            yield return $"{node.Name} lies outside its window: {Told(box)} in {Told(window)}";
        if (IsTooSmall(least, reach.X, box.X, box.Max.X, reach.Max.X, around.Where(other => Meet(other.Y, other.Max.Y, reach.Y, reach.Max.Y)).Select(other => (other.X, other.Max.X))))
            yield return $"{node.Name} is only {reach.Width:0} wide for a finger: {Told(box)}";
        if (IsTooSmall(least, reach.Y, box.Y, box.Max.Y, reach.Max.Y, around.Where(other => Meet(other.X, other.Max.X, reach.X, reach.Max.X)).Select(other => (other.Y, other.Max.Y))))
            yield return $"{node.Name} is only {reach.Height:0} high for a finger: {Told(box)}";
        foreach (var other in all)
        {
            // What is lifted above the windows has the finger for itself.
            if (other.Node.Id > node.Id && node.Up<MobilKartUstte>() == other.Node.Up<MobilKartUstte>() && !node.IsUnder(other.Node) && !other.Node.IsUnder(node) && Overlap(reach, other.Reach) && !Overlap(box, other.Box))
                yield return $"{node.Name} takes touches of {other.Node.Name}: {Told(reach)} and {Told(other.Reach)}";
        }
    }

    // Inside a part that opens beside its window, or in front of one.
    private static bool StandsBeside(Entity node, RectF box, UiSetRoot set)
    {
        for (var above = node.Parent; above != null; above = above.Parent)
        {
            if (s_beside.Contains(above.Name))
                return Holds(Box(above, default, set), box);
            foreach (var part in above)
            {
                if (s_beside.Contains(part.Name) && Holds(Box(part, default, set), box))
                    return true;
            }
        }
        return false;
    }

    // Whether an area is smaller than a finger needs, and could reach farther without going more than half the way to what lies beside it.
    private static bool IsTooSmall(float least, float reachFrom, float from, float to, float reachTo, IEnumerable<(float From, float To)> beside)
    {
        if (reachTo - reachFrom >= least - Tolerance)
            return false;
        var (before, behind) = (least, least);
        foreach (var other in beside)
        {
            if (other.To <= from + Tolerance)
                before = Math.Min(before, (from - other.To) / 2);
            else if (other.From >= to - Tolerance)
                behind = Math.Min(behind, (other.From - to) / 2);
        }
        return reachTo - reachFrom < Math.Min(least, before + to - from + behind) - 2 * Tolerance;
    }

    private static IEnumerable<string> Texts(UiWindow window)
    {
        var texts = new List<GuiText>();
        window.Entity.All(texts);
        foreach (var text in texts)
        {
            if (string.IsNullOrWhiteSpace(text.Text) || text.Color.A == 0 || text.Entity.Up<GuiInput>() != null)
                continue;
            var size = text.Size * text.Entity.WorldScale.Y / Unit(window.Set!);
            if (size < LeastText * Math.Min(1, UiYaziStandardi.Carpan) * window.ScreenShare - 0.1f)
                yield return $"{PathOf(text.Entity, window)} shows \"{text.Text}\" only {size:0.0} high";
            if (MouseWords().IsMatch(text.Text))
                yield return $"{PathOf(text.Entity, window)} speaks of a mouse: \"{text.Text}\"";
            if (MobilYaziSigdir.Karar(text) == "…")
                yield return $"{PathOf(text.Entity, window)} cuts \"{text.Text}\"";
            if (TouchedBy(text, window) is { } plate)
                yield return $"{PathOf(text.Entity, window)} brings \"{text.Text}\" to the edge of {PathOf(plate, window)}";
            if (text.Entity.Get<MobilMetinKaydir>() != null && ShowsOneLineOfSeveral(text))
                yield return $"{PathOf(text.Entity, window)} scrolls \"{text.Text}\" in a box of one line";
        }
    }

    // The button or plate whose sides the letters of a line touch: the smallest of those that stand nearest to the text among the objects.
    private static Entity? TouchedBy(GuiText text, UiWindow window)
    {
        const float room = 2; // the lines of the chat have 3, which shrink with the HUD on a screen of 4:3
        var (first, last, set) = (text.CaretAt(0), text.CaretAt(text.Text.Length), window.Set!);
        if (!text.Running || !first.Y.Equals(last.Y))
            return null;
        var own = Box(text.Entity, default, set);
        var (from, to) = (Math.Max(own.X, Across(first.X)), Math.Min(own.Max.X, Across(last.X))); // what is longer is cut
        var middle = own.Center with { X = (from + to) / 2 };
        Entity? plate = null;
        for (var parent = text.Entity.Parent; plate == null && parent != null && parent != window.Entity.Parent; parent = parent.Parent)
            plate = Plates(parent).Where(near => Box(near, default, set).Contains(middle)).MinBy(near => Box(near, default, set).Width);
        return plate != null && Box(plate, default, set) is var box && !IsIcon(box) && (from < box.X + room || to > box.Max.X - room) ? plate : null;

        float Across(float x) => Vector3.Transform(new Vector3(x, 0, 0), text.Entity.ToWorld).X / Unit(set);
    }

    // A node with a picture, and those in it. Pictures without a name are the ground of what they fill, or pieces of a window's frame.
    private static IEnumerable<Entity> Plates(Entity node)
    {
        if (HasPicture(node))
            yield return node;
        foreach (var part in node)
        {
            if (HasPicture(part) && (part.Rect!.Rect.Size == node.Rect!.Rect.Size || !part.Name.StartsWith("resim", StringComparison.Ordinal)))
                yield return part;
        }

        static bool HasPicture(Entity node) => node.Get<GuiImage>() is { Running: true, Color.A: > 0, Texture: not null };
    }

    // These have their numbers in the corners.
    private static bool IsIcon(RectF box) => Math.Abs(box.Width - box.Height) < box.Height / 4;

    private static bool ShowsOneLineOfSeveral(GuiText text)
    {
        var (box, line) = (text.Entity.Rect!.Rect, text.Preferred("A", float.PositiveInfinity, float.PositiveInfinity).Y);
        return box.Height < LeastLinesToScroll * line && text.Preferred(text.Text, box.Width, float.PositiveInfinity).Y > LeastLinesToScroll * line;
    }

    // All that takes a finger by itself.
    private static List<Area> Areas(UiWindow window)
    {
        var controls = new List<Component>();
        window.Entity.All(controls);
        return
        [
            .. from node in controls.Where(static control => control is GuiSelectable { Interactable: true, Running: true } or UiSlot { Running: true }).Select(static control => control.Entity).Distinct()
               let graphic = node.Get<GuiGraphic>()
               where graphic is { Hits: true, Running: true } && node.Get<GuiScrollBar>() == null && node.Up<GuiScrollBar>() == null && node.Up<UiListStyle>() == null
               select new Area(node, Box(node, default, window.Set!), Box(node, graphic.HitInset, window.Set!)),
        ];
    }

    // Hidden ones too: they will show some day.
    private static List<RectF> Neighbours(UiWindow window)
    {
        var nodes = new List<UiNodeMeta>();
        var marked = new List<MobilRefAction>();
        window.Entity.All(nodes, inactive: true);
        window.Entity.All(marked, inactive: true);
        return
        [
            .. from node in nodes
               where node.type is UiNodeType.Button or UiNodeType.Edit or UiNodeType.Area or UiNodeType.Icon or UiNodeType.List or UiNodeType.ScrollBar or UiNodeType.TrackBar
               select Box(node.Entity, default, window.Set!),
            .. from action in marked select Box(action.Entity, default, window.Set!),
        ];
    }

    private static RectF SafeArea(UiSetRoot set)
    {
        var safe = AppWindow.SafeArea;
        var unit = Unit(set);
        return new RectF(safe.X / unit, (AppWindow.Size.Height - safe.Y - safe.Height) / unit, safe.Width / unit, safe.Height / unit);
    }

    // From the upper left corner of the screen.
    private static RectF Box(Entity node, Vector4 inset, UiSetRoot set)
    {
        var rect = node.Rect!.Rect;
        var toWorld = node.ToWorld;
        var from = Vector3.Transform(new Vector3(rect.X + inset.X, rect.Max.Y - inset.W, 0), toWorld) / Unit(set);
        var to = Vector3.Transform(new Vector3(rect.Max.X - inset.Z, rect.Y + inset.Y, 0), toWorld) / Unit(set);
        return new RectF(from.X, AppWindow.Size.Height / Unit(set) - from.Y, to.X - from.X, from.Y - to.Y);
    }

    // Pixels for one unit.
    private static float Unit(UiSetRoot set) => AppWindow.Size.Height / set.DesignH;

    private static bool Holds(RectF outer, RectF inner) =>
        inner.X >= outer.X - Tolerance && inner.Y >= outer.Y - Tolerance && inner.Max.X <= outer.Max.X + Tolerance && inner.Max.Y <= outer.Max.Y + Tolerance;

    private static bool Overlap(RectF a, RectF b) => Meet(a.X, a.Max.X, b.X, b.Max.X) && Meet(a.Y, a.Max.Y, b.Y, b.Max.Y);

    private static bool Meet(float from, float to, float otherFrom, float otherTo) => from + Tolerance < otherTo && otherFrom + Tolerance < to;

    private static string PathOf(Entity node, UiWindow window) =>
        node.Parent is { } parent && !ReferenceEquals(parent, window.Entity) ? $"{parent.Name}/{node.Name}" : node.Name;

    // What only a mouse does.
    [GeneratedRegex(@"\b(click|tıkla)", RegexOptions.IgnoreCase)]
    private static partial Regex MouseWords();

    private static string Told(RectF box) => $"({box.X:0}, {box.Y:0})-({box.Max.X:0}, {box.Max.Y:0})";

    /// <summary>An object that takes touches: where it shows, and where it takes them.</summary>
    private readonly record struct Area(Entity Node, RectF Box, RectF Reach);
}

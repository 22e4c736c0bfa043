/*
 * Reads the source of a window into its desktop design and its design for small screens. Read
 * makes the desktop's first, because that fills _desktop with the keys that controls of the same
 * kind and id inherit from afterwards. Design makes the root, and Fill, the private Read and Node
 * then call each other down the tree. The field _mobile decides which keys are allowed and whether
 * controls are noted or looked up. As this state belongs to one file, and the thickness of plates
 * is set on the shared pictures, one reading has to end before the next begins.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Practice.Builder;

/// <summary>Reads the sources of windows.</summary>
internal sealed class LayoutReader(LayoutCommon common, LayoutPictures pictures, LayoutTexts texts)
{
    /// <summary>
    /// The area in which windows without "at" are centred.
    /// </summary>
    private const int ScreenWidth = 1024, ScreenHeight = 768;
    /// <summary>
    /// The limit for one "times"; copies inside copies are each counted on their own.
    /// </summary>
    private const int MostCopies = 4096;

    // How thick the lines of plates are in designs that show as large as they are drawn.
    private const int PhoneThickness = 2;

    // Keys of every node, of some kinds, of windows, and of nodes of a design for small screens.
    private static readonly string[] s_everywhere =
        ["name", "box", "times", "from", "hide", "tip", "tipColor", "style", "reserved", "strip", "text", "font", "color", "align", "lines", "pic", "uv", "slice", "pieces", "frames", "looks"];
    private static readonly string[] s_window = ["id", "size", "at", "uif", "family", "scope", "sounds", "mobil", "rule", "place", "ground", "drop"];
    /// <summary>
    /// Check accepts these only while _mobile is set.
    /// </summary>
    private static readonly string[] s_mobile = ["pin", "pivot", "touch", "wrap", "auto", "over", "mask", "act", "add"];
    /// <summary>
    /// A key listed here is a fault on any other kind. The bars come from LayoutParts, so the kinds
    /// that may name a range are those that LayoutParts.Range gives one.
    /// </summary>
    private static readonly Dictionary<string, UiNodeType[]> s_kinds = new(StringComparer.Ordinal)
    {
        ["check"] = [UiNodeType.Button], ["sounds"] = [UiNodeType.Button], ["max"] = [UiNodeType.Edit], ["secret"] = [UiNodeType.Edit], ["type"] = [UiNodeType.Area],
        ["range"] = LayoutParts.Bars, ["value"] = LayoutParts.Bars, ["line"] = LayoutParts.Bars, ["page"] = LayoutParts.Bars,
    };

    // What a control for small screens takes from the desktop's.
    private static readonly string[] s_inherited = ["text", "tip", "max", "secret", "range", "value", "line", "page", "type", "style", "check", "sounds"];

    /// <summary>
    /// The keys of the desktop's controls by kind and id; of several with the same pair the first
    /// stays.
    /// </summary>
    private readonly Dictionary<(UiNodeType, string), LayoutKeys> _desktop = [];
    private readonly LayoutParts _parts = new(common, pictures, texts);
    private bool _mobile;

    /// <summary>The name of the window that a source describes.</summary>
    public static string IdOf(string file) => Path.GetFileNameWithoutExtension(file).ToLowerInvariant();

    /// <summary>Where the game looks for its layout.</summary>
    public static string FileOf(LayoutKeys window, string id) => window.Text("uif", $"ui\\{id}.uif");

    /// <exception cref="SourceFault">The source has something that it cannot have.</exception>
    public LayoutWindow Read(string file)
    {
        var source = SourceValue.Read(file);
        var id = IdOf(file);
        // Controls left from the file before would otherwise pass for this window's.
        _desktop.Clear();
        _mobile = false;
        var window = new LayoutKeys(source, common, default);
        // A window without kids has no desktop design and must then bring one under "mobil".
        var design = window.Kids.Count > 0 ? Design(window, null) : null;
        // Must not be set before the desktop's design is read, or its controls would be looked up
        // instead of noted.
        _mobile = true;
        var mobile = Mobile(window, design);
        return new LayoutWindow(id, design == null ? null : FileOf(window, id), design, mobile == null ? null : AnswerOrder.ForPhones(mobile));
    }

    private LayoutDesign? Mobile(LayoutKeys window, LayoutDesign? desktop)
    {
        // An object under "mobil" is a design of its own, or with "from" the desktop's taken over
        // with changes. Anything else is the name of a rule.
        if (window["mobil"] is { Members: not null } own)
            return own["from"] is { } larger ? TakenOver(window, own, larger) : Design(new LayoutKeys(own, common, default), window);
        if (desktop == null)
            throw window.Fault("the window has neither kids nor a design for small screens");
        // Both bits are needed to count as a part of the screen that stays.
        var hud = UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE;
        // Without "mobil" the root's style and family choose the rule.
        var rule = window["mobil"] is null
            ? (desktop.Root.Style & hud) == hud || desktop.Family == "Hud" ? MobilKural.Ayni : MobilKural.Yuzer
            : Word<MobilKural>(window, "mobil");
        // No second tree is read here; the desktop's design is passed on with another rule.
        return rule == MobilKural.Yok ? null : desktop with { Rule = rule };
    }

    // The desktop's design, changed.
    private LayoutDesign TakenOver(LayoutKeys window, SourceValue own, SourceValue larger)
    {
        // A value that is no number fails this test too.
        if (larger.Number is not (>= 0.5 and <= 4))
            throw larger.Fault("\"from\" is how much larger the desktop's design is taken over, 0.5 to 4");
        var changes = new LayoutChanges(own, (float)larger.Number);
        // Reads the window's source a second time, now through the changes.
        var design = Design(new LayoutKeys(window.Source, common, default, changes, own), window);
        // Has to follow Design, during which the kids of the source are offered to Drops and
        // TakeFor.
        changes.Check();
        return design;
    }

    /// <summary>
    /// For the desktop's design "window" is null. For small screens it holds the desktop's keys,
    /// which give the place, id, strip, scope and sounds, and the size and family where the design
    /// has none.
    /// </summary>
    private LayoutDesign Design(LayoutKeys keys, LayoutKeys? window)
    {
        keys.Control = "the window";
        Check(keys, key => s_window.Contains(key) || _mobile && key == "touch");
        var size = keys.Wholes("size", 2) ?? window?.Wholes("size", 2) ?? throw keys.Fault("the window has no size");
        size = [keys.Scaled("size", size[0]), keys.Scaled("size", size[1])];
        // What is drawn for the phone shows as it is; all else is enlarged there.
        pictures.Thickness = window != null && keys["place"] != null ? PhoneThickness : 1;
        // Centred with the scaled size: a window of 300 × 200 stands at 362, 284.
        var at = (window ?? keys).Wholes("at", 2) ?? [(ScreenWidth - size[0]) / 2, (ScreenHeight - size[1]) / 2];
        if (window != null)
            keys.Inherit("style", window);
        var root = new LayoutNode(keys)
        {
            Id = (window ?? keys).Text("id"), Box = new RectI(at[0], at[1], size[0], size[1]), Strip = (window ?? keys).Whole("strip"),
            Style = LayoutNames.Constants(keys, "style", "UISTYLE_"), Sounds = _parts.Sounds(window ?? keys), ToolTip = _parts.Wording(keys, "tip"),
        };
        // The root's box has its place on the screen, but its contents are counted from the
        // window's corner, so they begin at 0, 0.
        Fill(root, new RectI(0, 0, size[0], size[1]), default);
        return new LayoutDesign(root)
        {
            Family = keys.Text("family", window?.Text("family") ?? ""), Scope = Word<WindowScope>(window ?? keys, "scope"),
            Rule = keys["rule"] is null ? MobilKural.Yuzer : Word<MobilKural>(keys, "rule"), Place = keys["place"],
            Ground = keys["ground"] is { } ground ? pictures.Find(keys, ground, root.Box, null, true) : null,
        };
    }

    // The parts and kids of a node, in painting order.
    private void Fill(LayoutNode node, RectI box, LayoutCopy copy)
    {
        // LayoutNode.Kids is in painting order, so these calls cannot change places.
        _parts.AddBehind(node, box);
        var changes = node.Keys.Changes;
        foreach (var kid in node.Keys.Kids)
            Read(kid, box, copy, node, changes);
        // Added kids are read without changes, so Drops and TakeFor are not asked about them.
        foreach (var kid in node.Keys.AddedKids)
            Read(kid, box, copy, node, null);
        _parts.AddInFront(node, box);
    }

    private void Read(SourceValue source, RectI around, LayoutCopy copy, LayoutNode into, LayoutChanges? changes)
    {
        // What is dropped goes with all below it, as its kids are never read.
        if (changes?.Drops(source) == true)
            return;
        // Asked once, before the copies are made, so that all of them share the answer.
        var changed = changes?.TakeFor(source);
        var keys = new LayoutKeys(source, common, copy, changes, changed);
        if (keys.Wholes("times", 4) is not [var columns, var rows, var stepX, var stepY])
        {
            into.Add(Node(keys, around, copy));
            return;
        }
        // Multiplied as long, because 65536 × 65536 is 0 as an int and would pass the limit.
        if (columns < 1 || rows < 1 || columns * (long)rows > MostCopies)
            throw keys.Fault($"{columns} × {rows} copies are too few or too many", "times");
        for (var i = 0; i < columns * rows; i++)
        {
            // Copies run row by row: with 3 columns, copy 4 is column 1 of row 1.
            var (row, column) = Math.DivRem(i, columns);
            // The step is multiplied before it is scaled, so the rounding of one step does not
            // grow with each copy. The offset of the surrounding copy is added, which moves copies
            // within copies along. With "from" 10, copy 4 has the number 14.
            var one = new LayoutCopy(keys.Whole("from") + i, column, row, copy.Dx + keys.Scaled("times", column * stepX), copy.Dy + keys.Scaled("times", row * stepY));
            into.Add(Node(new LayoutKeys(source, common, one, changes, changed), around, one));
        }
    }

    private LayoutNode Node(LayoutKeys keys, RectI around, LayoutCopy copy)
    {
        // The kind is itself a key, and its value is the id, so a node must have exactly one such
        // key.
        var kinds = keys.Names.Where(LayoutNames.IsKind).ToArray();
        if (kinds.Length != 1)
            throw keys.Fault(kinds.Length == 0 ? "the node has no kind" : $"the node is both a {kinds[0]} and a {kinds[1]}");
        var type = LayoutNames.Kind(kinds[0]);
        var id = keys.Text(kinds[0]);
        // Set before Check, so that its faults can name the control.
        keys.Control = id.Length > 0 ? id : kinds[0];
        Check(keys, key => key == kinds[0] || _mobile && s_mobile.Contains(key) || type is { } kind && s_kinds.TryGetValue(key, out var of) && of.Contains(kind));
        if (type == null && !_mobile)
            throw keys.Fault("only designs for small screens have nodes without a control");
        // Has to come before the values below are read, since it may add text, style, range and
        // others to the keys.
        var isMirror = Inherit(keys, type, id);

        // Without "box" a node fills that of its parent, which already contains the offset of a
        // copy.
        var box = Box(keys, copy) ?? around;
        var node = new LayoutNode(keys)
        {
            Type = type, Id = type == null ? "" : id, Name = Name(keys, id), Box = box, IsMirror = isMirror,
            Hidden = keys.Flag("hide"), ToolTip = _parts.Wording(keys, "tip"), ToolTipColor = keys.Color("tipColor"),
            Style = LayoutNames.Constants(keys, "style", "UISTYLE_") | (keys.Flag("check") ? UISTYLE_BTN_CHECK : 0) | (keys.Flag("secret") ? UISTYLE_EDIT_PASSWORD : 0),
            Reserved = keys.Whole("reserved"), Strip = keys.Whole("strip"), Sounds = _parts.Sounds(keys, type),
            Text = _parts.Text(keys, type), Picture = _parts.Picture(keys, type, box),
            Tint = type is UiNodeType.Image or UiNodeType.Icon ? keys.Color("color") : 0xFFFFFFFF, FramesPerSecond = _parts.FramesPerSecond(keys),
            MostCharacters = keys.Whole("max"), AreaType = (int)LayoutNames.Constants(keys, "type", "UI_AREA_TYPE_"), Range = _parts.Range(keys, type),
        };
        // The copy is handed down, because the boxes of kids need the same offset.
        Fill(node, box, copy);
        return node;
    }

    /// <summary>
    /// Boxes are counted from the window's corner, not from the parent's, so nothing of the parent
    /// is added.
    /// </summary>
    private static RectI? Box(LayoutKeys keys, LayoutCopy copy)
    {
        if (keys.Wholes("box", 4) is not [var x, var y, var width, var height])
            return null;
        int left = keys.Scaled("box", x), top = keys.Scaled("box", y);
        // Scales the far edge and subtracts the near one instead of scaling the width: a box from
        // 10 to 15 and its neighbour from 15 then still meet at the same pixel.
        return new RectI(left + copy.Dx, top + copy.Dy, keys.Scaled("box", x + width) - left, keys.Scaled("box", y + height) - top);
    }

    // True when the desktop has the control too.
    private bool Inherit(LayoutKeys keys, UiNodeType? type, string id)
    {
        if (type is not { } kind)
            return false;
        if (!_mobile)
        {
            // In the desktop's own design each control counts as mirrored.
            _desktop.TryAdd((kind, id), keys);
            return true;
        }
        if (!_desktop.TryGetValue((kind, id), out var desktop))
            return false;
        // Box, pictures and font are not among these keys, so a design for small screens has to
        // name its own.
        foreach (var key in s_inherited)
            keys.Inherit(key, desktop);
        return true;
    }

    // "*" is the beginning of the Turkish text.
    private string Name(LayoutKeys keys, string id)
    {
        var name = keys.Text("name", id);
        if (!name.Contains('*'))
            return name;
        // Runs after Inherit, so the text may also be the desktop's.
        var (english, turkish) = keys.Wording("text") ?? throw keys.Fault("a name with \"*\" needs a text", "name");
        // The source's own Turkish goes first, then what is already known for the English text,
        // then the English itself.
        turkish ??= texts.Turkish(english) ?? english;
        // At most 16 characters are taken, and a shorter text is taken whole.
        return name.Replace("*", turkish[..Math.Min(turkish.Length, 16)]);
    }

    private static void Check(LayoutKeys keys, Func<string, bool> known)
    {
        // A misspelt key is thus reported instead of being passed over.
        foreach (var key in keys.Names)
        {
            if (!s_everywhere.Contains(key) && !known(key))
                throw keys.Fault($"\"{key}\" has no meaning here", key);
        }
    }

    private static T Word<T>(LayoutKeys keys, string key) where T : struct, Enum
    {
        // A missing word gives the enum's value 0.
        if (keys[key] is null)
            return default;
        var word = keys.Text(key);
        // TryParse takes numbers too, even ones without a name, so IsDefined has to refuse those.
        // Upper and lower case matter.
        return Enum.TryParse<T>(word, out var value) && Enum.IsDefined(value) ? value : throw keys.Fault($"there is no {typeof(T).Name} \"{word}\"", key);
    }
}

/*
 * Turns the keys of a node into its text, picture, sounds and range, and builds the child nodes
 * that stand for its parts. LayoutReader asks for the values while it makes a node, then calls
 * AddBehind, adds the kids of the source and calls AddInFront. That order is the painting order,
 * and AddInFront also looks among the kids that are there by then. Parts are made with the keys of
 * their owner, which is how LayoutNode.IsPart tells them from nodes of the source. Nothing is kept
 * here between calls; notes of wordings and pictures go to the objects that the constructor is
 * given.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Practice.Builder;

/// <summary>What a node's keys say of texts, pictures and ranges, and the children that each kind of control brings along for them.</summary>
internal sealed class LayoutParts(LayoutCommon common, LayoutPictures pictures, LayoutTexts texts)
{
    /// <summary>The kinds that have a range.</summary>
    public static readonly UiNodeType[] Bars = [UiNodeType.Progress, UiNodeType.TrackBar, UiNodeType.ScrollBar];

    /// <summary>
    /// Used when neither the node nor the common file names a font.
    /// </summary>
    private const string DefaultFace = "Arial";
    private const int DefaultPoints = 9;

    // A reserved number of a button's picture that is none of its looks.
    private const int Always = 4;

    // The look of a button that cannot be used.
    private const int Disabled = 3;

    /// <summary>
    /// Kept free on each side of the text, before scaling.
    /// </summary>
    private const int FieldMargin = 6;

    // The bar at the right edge of a list.
    private const int ListBarWidth = 16;

    /// <summary>
    /// Any of these bits moves a text away from the top left; AddText refuses them for strings of
    /// several lines.
    /// </summary>
    private const uint NotTopLeft = UISTYLE_STRING_ALIGNCENTER | UISTYLE_STRING_ALIGNRIGHT | UISTYLE_STRING_ALIGNVCENTER | UISTYLE_STRING_ALIGNBOTTOM;

    private static readonly Dictionary<string, uint> s_alignments = new(StringComparer.Ordinal)
    {
        ["left"] = UISTYLE_STRING_ALIGNLEFT, ["centre"] = UISTYLE_STRING_ALIGNCENTER, ["right"] = UISTYLE_STRING_ALIGNRIGHT,
        ["top"] = UISTYLE_STRING_ALIGNTOP, ["middle"] = UISTYLE_STRING_ALIGNVCENTER, ["bottom"] = UISTYLE_STRING_ALIGNBOTTOM,
    };

    /// <summary>An English text, whose Turkish wording is noted.</summary>
    public string Wording(LayoutKeys keys, string key)
    {
        // A key that is missing gives an empty text, not a fault.
        if (keys.Wording(key) is not var (english, turkish))
            return "";
        // Without Turkish words in the source nothing is noted, and the English text stands alone.
        if (turkish != null)
            texts.Add(keys, key, english, turkish);
        return english;
    }

    /// <summary>A text with its look; null for a control that has none itself.</summary>
    public LayoutText? Text(LayoutKeys keys, UiNodeType? type) =>
        type is UiNodeType.String or UiNodeType.List || type == null && keys["text"] != null ? new LayoutText(Wording(keys, "text"), Font(keys)) : null;

    // The alignment and lines of a string.
    private static uint TextStyle(LayoutKeys keys, string fallback)
    {
        // The words of "align" are joined bit by bit: "centre middle" gives ALIGNCENTER and
        // ALIGNVCENTER. A node's own "align" replaces the whole fallback, so "right" on a button
        // also gives up the fallback's "middle".
        var style = keys.Flag("lines") ? UISTYLE_STRING_MULTILINE : UISTYLE_STRING_SINGLELINE;
        foreach (var word in keys.Text("align", fallback).Split(' ', StringSplitOptions.RemoveEmptyEntries))
            style |= s_alignments.TryGetValue(word, out var bit) ? bit : throw keys.Fault($"a text cannot be aligned \"{word}\"", "align");
        return style;
    }

    /// <summary>The picture of a control that shows one itself.</summary>
    public LayoutPicture? Picture(LayoutKeys keys, UiNodeType? type, RectI box) =>
        type is null or UiNodeType.Image or UiNodeType.Icon ? OwnPicture(keys, box) : null;

    /// <summary>
    /// The second item of "frames", so 8 for a list of pictures followed by 8. Another shape gives
    /// 0 here and is reported later by AddFrames.
    /// </summary>
    public float FramesPerSecond(LayoutKeys keys) => keys["frames"]?.Items is [_, { Number: { } rate }] ? (float)rate : 0;

    /// <summary>The two sounds of a control. A button that names none has the usual ones.</summary>
    public (string, string) Sounds(LayoutKeys keys, UiNodeType? type = null)
    {
        // A window is asked for without a type and so gets two empty names when it has no
        // "sounds".
        if (keys["sounds"] is not { } value)
            return type == UiNodeType.Button ? (@"Snd\over.wav", @"Snd\click.wav") : ("", "");
        return value.Items is [{ Text: { } first }, { Text: { } second }] ? (first, second) : throw keys.Fault("\"sounds\" are two files", "sounds");
    }

    public UifRange? Range(LayoutKeys keys, UiNodeType? type)
    {
        // Other kinds, and nodes without a control, have no range at all.
        if (type is not { } kind || !Bars.Contains(kind))
            return null;
        // Without "value" a bar stands at its minimum: a range of 10 to 50 starts at 10. A value
        // outside the range is not refused here; LayoutPlace.Share clamps it when the thumb is
        // placed.
        var range = keys.Wholes("range", 2) ?? [0, 100];
        return new UifRange(range[0], range[1], keys.Whole("value", range[0]), keys.Whole("line", 1), keys.Whole("page", 10));
    }

    /// <summary>Adds what lies behind the kids of a node: its picture and the looks of its parts.</summary>
    public void AddBehind(LayoutNode node, RectI box)
    {
        var keys = node.Keys;
        // "pieces" cut up the same "pic" that would otherwise be added whole, so the two exclude
        // each other. Images, icons and nodes without a control carry their picture themselves and
        // get no child for it. Behind a button with looks the picture is numbered 4, since 0 to 3
        // are the looks.
        if (keys["pieces"] != null)
            AddPieces(node, box, keys.Scaled("pieces", keys.Whole("pieces")));
        else if (node.Type is { } type and not (UiNodeType.Image or UiNodeType.Icon) && OwnPicture(keys, box) is { } behind)
            node.Add(Image(keys, box, type == UiNodeType.Button && keys["looks"] != null ? Always : 0, behind));

        // These follow the picture, so they are painted over it.
        if (keys["frames"] is { } frames)
            AddFrames(node, frames, box);
        if (keys["looks"] is not { } value)
            return;
        var looks = value.Items ?? throw keys.Fault("\"looks\" is a list of pictures", "looks");
        switch (node.Type)
        {
            case UiNodeType.Button or UiNodeType.Progress:
                // A button gets at most its looks 0 to 2 here. The fourth has to wait for
                // AddInFront, because it must cover the kids and the text. A progress bar gets all
                // of its looks at once.
                for (var i = 0; i < (node.Type == UiNodeType.Button ? Math.Min(looks.Count, Disabled) : looks.Count); i++)
                    AddLook(node, keys, looks, i, box, i);
                break;
            case UiNodeType.TrackBar:
                AddTrack(node, looks);
                break;
            case UiNodeType.ScrollBar:
                AddScroll(node, looks);
                break;
            case UiNodeType.List:
                // The bar takes the full height at the right edge: in a list at x 10 that is 200
                // wide, a bar of 16 begins at 194.
                var width = keys.Scaled("looks", ListBarWidth);
                var at = new RectI(box.X + box.Width - width, box.Y, width, box.Height);
                // The range from 0 to 0 makes LayoutPlace.Share return 0, so the thumb is drawn at
                // the beginning of the track.
                var bar = new LayoutNode(keys) { Type = UiNodeType.ScrollBar, Name = "scroll", Box = at, Range = new UifRange(0, 0, 0, 1, 1) };
                AddScroll(bar, looks);
                node.Add(bar);
                break;
            default:
                throw keys.Fault("this kind has no parts with looks", "looks");
        }
    }

    /// <summary>Adds what lies in front of the kids of a node: its text, and over a button's the look that dims it while it cannot be used.</summary>
    public void AddInFront(LayoutNode node, RectI box)
    {
        // The text goes in before the look of the disabled button, which would otherwise lie
        // behind it.
        AddText(node, box);
        if (node.Type == UiNodeType.Button && node.Keys["looks"]?.Items is { Count: > Disabled } looks)
            AddLook(node, node.Keys, looks, Disabled, box, Disabled);
    }

    private void AddText(LayoutNode node, RectI box)
    {
        // These nodes show their text themselves, so they take the alignment into their own style,
        // beside the bits from "style", and get no child for it below.
        if (node.Type == UiNodeType.String || node.Type == null && node.Text != null)
            node.Style |= TextStyle(node.Keys, "left top");
        if (node.Type == UiNodeType.String && node.Keys.Flag("lines") && (node.Style & NotTopLeft) != 0)
            throw node.Keys.Fault("a text of several lines begins at the top left; strings of one line each can be aligned", "align");
        // A text that changes needs its string, whether or not the layout has words for it.
        var shows = node.Type is UiNodeType.Static or UiNodeType.Edit && node.Kid(UiNodeType.String) == null;
        // Leaves when the node carries its text itself, or when it has no "text" and needs no
        // empty string. A string among the kids of the source counts as that string, which is why
        // this runs after the kids are added.
        if (node.Text != null || !shows && node.Keys["text"] == null)
            return;
        // In a field the text keeps off the frame.
        var margin = node.Keys.Scaled("box", FieldMargin);
        // A field 100 wide at x 20 with a margin of 6 has its text at 26, 88 wide. One that is no
        // wider than both margins keeps its full width, so the width cannot fall to zero or below.
        if (shows && box.Width > 2 * margin)
            box = box with { X = box.X + margin, Width = box.Width - 2 * margin };
        // A single line keeps the full height, in which "middle" centres it.
        if (shows && node.Keys.Flag("lines") && box.Height > 2 * margin)
            box = box with { Y = box.Y + margin, Height = box.Height - 2 * margin };
        node.Add(new LayoutNode(node.Keys)
        {
            Type = UiNodeType.String, Name = "text", Box = box, Text = new LayoutText(Wording(node.Keys, "text"), Font(node.Keys)),
            Style = TextStyle(node.Keys, node.Type == UiNodeType.Button ? "centre middle" : "left middle"),
        });
    }

    // The game frames its own windows with nine images of another one.
    private void AddPieces(LayoutNode node, RectI box, int corner)
    {
        var keys = node.Keys;
        // The corners must leave a middle: in a box of 100 × 60 a corner of 29 is accepted, while
        // 30 is refused because 60 is not less than 60.
        if (keys["pic"] is not { } pic || corner < 1 || 2 * corner >= Math.Min(box.Width, box.Height))
            throw keys.Fault("\"pieces\" are the side of a picture's corners, which do not meet", "pieces");
        // The four cuts along each side: a box of 100 × 60 with corners of 10 has 0, 10, 90, 100
        // across and 0, 10, 50, 60 down.
        int[] xs = [0, corner, box.Width - corner, box.Width], ys = [0, corner, box.Height - corner, box.Height];
        for (var i = 0; i < 9; i++)
        {
            // Runs row by row: with those cuts piece 5 is column 2 of row 1, from 90, 10 to 100,
            // 50.
            int left = xs[i % 3], top = ys[i / 3], right = xs[i % 3 + 1], bottom = ys[i / 3 + 1];
            float[] part = [(float)left / box.Width, (float)top / box.Height, (float)right / box.Width, (float)bottom / box.Height];
            // The whole box goes to Find, not that of the piece: names of plates and paintings
            // contain the size, so all nine pieces cut one texture instead of making nine.
            node.Add(Image(keys, new RectI(box.X + left, box.Y + top, right - left, bottom - top), 0, pictures.Find(keys, pic, box, part, false)));
        }
    }

    private void AddFrames(LayoutNode node, SourceValue frames, RectI box)
    {
        // The rate must be above 0, as a rate of 0 means a picture that stands still.
        if (node.Type is not (UiNodeType.Image or UiNodeType.Icon) || frames.Items is not [{ Items: { } list }, { Number: > 0 }])
            throw node.Keys.Fault("\"frames\" of an image are a list of pictures and how many follow each other in a second", "frames");
        // The position in the list becomes the reserved number of the child.
        for (var i = 0; i < list.Count; i++)
            AddLook(node, node.Keys, list, i, box, i);
    }

    private void AddScroll(LayoutNode bar, IReadOnlyList<SourceValue> looks)
    {
        var (keys, box) = (bar.Keys, bar.Box);
        // A square bar counts as lying.
        var upright = box.Height > box.Width;
        var side = Math.Min(box.Width, box.Height);
        // The buttons are squares at both ends and the track is what remains: a bar of 16 × 200
        // has buttons at 0 and 184 and a track 168 long from 16.
        RectI back = new(box.X, box.Y, side, side), forward = new(box.X + box.Width - side, box.Y + box.Height - side, side, side);
        var between = upright ? new RectI(box.X, box.Y + side, side, box.Height - 2 * side) : new RectI(box.X + side, box.Y, box.Width - 2 * side, side);

        // The track takes the range of the bar, so its thumb stands where the bar's value puts it.
        var track = new LayoutNode(keys) { Type = UiNodeType.TrackBar, Name = "track", Box = between, Range = bar.Range };
        AddTrack(track, looks);
        bar.Add(track);
        for (var i = 0; i < 2; i++)
        {
            var button = new LayoutNode(keys) { Type = UiNodeType.Button, Name = i == 0 ? "up" : "down", Box = i == 0 ? back : forward, Reserved = i };
            // Looks 0 and 1 belong to the track and its thumb, 2 and 3 to the buttons, where each
            // is the button's look 0.
            AddLook(button, keys, looks, 2 + i, button.Box, 0);
            bar.Add(button);
        }
    }

    private void AddTrack(LayoutNode track, IReadOnlyList<SourceValue> looks)
    {
        var box = track.Box;
        AddLook(track, track.Keys, looks, 0, box, 0);
        var upright = LayoutPlace.IsUpright(box);
        var side = Math.Min(box.Width, box.Height);
        // The thumb is one and a half times as long as the track is wide, but at most half the
        // track: 24 on a track of 16 × 168.
        var length = Math.Min(LayoutPlace.Length(box, upright) / 2, side * 3 / 2);
        // Only the way that the thumb leaves free counts: (168 - 24) × 0.5 puts it at 72 for a
        // value in the middle.
        var at = (int)((LayoutPlace.Length(box, upright) - length) * LayoutPlace.Share(track.Range));
        // The number 1 below a track bar is what LayoutPlace.Of recognises the thumb by.
        AddLook(track, track.Keys, looks, 1, upright ? new RectI(box.X, box.Y + at, side, length) : new RectI(box.X + at, box.Y, length, side), 1);
    }

    private void AddLook(LayoutNode into, LayoutKeys keys, IReadOnlyList<SourceValue> looks, int index, RectI box, int reserved)
    {
        // A look that is missing or null is left out without moving the others: of three looks
        // with null in the middle, the children are numbered 0 and 2.
        if (index < looks.Count && !looks[index].IsNull)
            into.Add(Image(keys, box, reserved, pictures.Find(keys, looks[index], box, null, keys.Flag("slice"))));
    }

    /// <summary>
    /// Sets no tint, so the "color" of the owner does not reach its parts.
    /// </summary>
    private static LayoutNode Image(LayoutKeys keys, RectI box, int reserved, LayoutPicture picture) =>
        new(keys) { Type = UiNodeType.Image, Name = $"resim{reserved}", Box = box, Reserved = reserved, Picture = picture };

    /// <summary>
    /// Without "uv" Find takes the whole picture.
    /// </summary>
    private LayoutPicture? OwnPicture(LayoutKeys keys, RectI box) =>
        keys["pic"] is { } pic ? pictures.Find(keys, pic, box, keys.Numbers("uv", 4), keys.Flag("slice")) : null;

    private UifFont Font(LayoutKeys keys)
    {
        // The node's own font goes before that of the common file.
        var font = keys["font"] ?? common.Font;
        if (font == null)
            return new UifFont(DefaultFace, (short)keys.Scaled("font", DefaultPoints), 0, keys.Color("color"));
        // Points are checked before scaling, and a fraction is cut off below: 9.5 counts as 9.
        if (font.Items is not [{ Text: { } face }, { Number: { } points }, ..] items || items.Count > 3 || points is < 1 or > 200)
            throw keys.Fault($"a font is a face, its points and perhaps \"bold italic\", not {font}", "font");
        // The words add up, so "bold italic" is 3; without a third item the flags stay 0.
        byte flags = 0;
        foreach (var word in items.ElementAtOrDefault(2)?.Text?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [])
            flags |= word switch { "bold" => 1, "italic" => 2, _ => throw keys.Fault($"a font cannot be \"{word}\"", "font") };
        return new UifFont(face, (short)keys.Scaled("font", (int)points), flags, keys.Color("color"));
    }
}

/*
 * Adjusts the skill window in steps that its class calls separately. Arrange puts the two buttons
 * at the right edge, closes the gap between the points' caption and its counter, and ends each
 * label with its cell. Other calls put a plus beside a counter, enlarge the description, and light
 * or darken rows. Nodes go out to the caller as plain objects, and Light expects those back. Most
 * horizontal moves go through Yatay, which works in the window's coordinates whatever the node's
 * pivot is.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Places the objects of the skill window that its class asks for. The other ones are placed by <see cref="MobilPencereDuzen.Beceri"/>.</summary>
internal sealed class SkillTreeArrangement : ISkillTreeArrangement
{
    private const string Row = "button.sk", Grid = "div.kskgrid", Reset = "btn_sifirla", Counter = "string_skillpoint";
    private const float Right = 825, Padding = 28, Gap = 12;
    private const int Rows = 6;

    // Beside a counter.
    private static readonly Vector2 s_plusSize = new(44, 40);
    private static readonly Color s_plusColor = new(0.953f, 0.835f, 0.561f), s_dark = new(0.62f, 0.62f, 0.62f);

    public void Arrange(CUISkillTreeDlg tree)
    {
        if (PortBridge.ObjectOf(tree) is not { } window)
            return;
        var limit = Right;
        // The buttons are set from right to left: presets 150 wide leave 825 - 150 - 12 = 663 as
        // the right edge of the other button. Without presets that one ends at 825 itself.
        if (MobilPencereDuzen.Bul(window, "btn_preset_hotkey") is { } presets)
            limit -= EndAt(presets, window, limit) + Gap;
        if (MobilPencereDuzen.Bul(window, Reset) is { } reset)
            EndAt(reset, window, limit);
        ArrangeCounter(window);

        // Gathered once, since all the labels below are compared with the same cells.
        var cells = Named(window, Row).ToArray();
        for (var row = 0; row < Rows; row++)
        {
            FitLabel(MobilPencereDuzen.Bul(window, $"string_list_{row}"), window, cells);
            FitLabel(MobilPencereDuzen.Bul(window, $"txt_alt_{row}"), window, cells);
        }
        MobilRefYerlesim.SyncPort(window.Get<UiWindow>());
    }

    public object? AddPlus(CUISkillTreeDlg tree, string button, string counter)
    {
        // Both nodes need the same parent, because the counter's anchor and position are copied to
        // the plus and mean the same place only there.
        if (PortBridge.ObjectOf(tree) is not { } window || MobilPencereDuzen.Bul(window, button) is not { Rect: { } plus } node
            || MobilPencereDuzen.Bul(window, counter) is not { Rect: { } value } label || node.Parent != label.Parent)
            return null;
        const float wider = 48, further = 92;
        node.Get<MobilRefGizli>()?.Destroy();
        // Read before the counter is changed; the plus is placed by where the counter was.
        var (at, size) = (value.Pos, value.Size);
        plus.AnchorMin = plus.AnchorMax = value.AnchorMin;
        plus.Pivot = new Vector2(0, 1);
        plus.Size = s_plusSize;
        // The pivot is the plus's upper left corner. Half the difference in height centres it on a
        // counter whose position is its top: one 30 high has the plus stand out by 5 above and
        // below.
        plus.Pos = new Vector2(at.X + size.X - s_plusSize.Y, at.Y + (s_plusSize.Y - value.Rect.Height) / 2);
        value.Size = size with { X = size.X + wider };
        // With its pivot at the left, the counter's right edge moves by 48 - 92 = -44, the width
        // of the plus. Both changes add to what is there, so a second call for the same counter
        // would move it again.
        value.Pos = at with { X = at.X - further };
        if (label.Get<GuiText>() is { } text)
            text.Align = TextAlign.Right | TextAlign.Middle;
        // Last among its siblings, so that the counter does not cover it.
        node.SiblingIndex = int.MaxValue;
        MobilArtiGorsel25(window, node, label);
        // At its left the counter takes touches too.
        if (node.Get<GuiGraphic>() is { } graphic)
            graphic.HitInset = graphic.HitInset with { X = -2, Z = -32 };
        return node;
    }

    public void FreeDescription(CUISkillTreeDlg tree)
    {
        const float lower = 8;
        if (PortBridge.ObjectOf(tree) is not { } window || MobilPencereDuzen.Bul(window, "txt_secili_aciklama") is not { Rect: { } rect } node || node.Get<GuiText>() is not { } text)
            return;
        text.Wrap = true;
        text.Overflow = TextOverflow.Truncate;
        // Also ends a repeated call: the description is put above the name's position below, so it
        // grows only once.
        if (MobilPencereDuzen.Bul(window, "txt_secili_ad") is not { Rect: { } name } || name.Entity.Parent != node.Parent || name.Pos.Y <= rect.Pos.Y)
            return;
        // Must come before the move, as it needs the old position. With the name at -100 and the
        // description at -140 it grows by 40 and then goes to -92.
        rect.Size += new Vector2(0, name.Pos.Y - rect.Pos.Y);
        rect.Pos = rect.Pos with { Y = name.Pos.Y + lower };
        text.Align = TextAlign.Left | TextAlign.Middle;
    }

    /// <summary>
    /// Written for the interface explicitly because the constant Rows already has this name in the
    /// class.
    /// </summary>
    object[] ISkillTreeArrangement.Rows(CUISkillTreeDlg tree) => [.. MobilPencereDuzen.ChildrenCalled(MobilPencereDuzen.Bul(PortBridge.ObjectOf(tree), Grid), Row)];

    public void Light(object row, bool on)
    {
        var color = on ? Color.White : s_dark;
        // Takes only what Rows gave out, as another type fails at the cast. The colour is set only
        // if it differs.
        if (((Entity)row).Get<GuiImage>() is { } image && image.Color != color)
            image.Color = color;
    }

    public void DropSelection(CUISkillTreeDlg tree)
    {
        List<UiSlot> slots = [];
        // Hidden slots are included, so a selection is also dropped in a part of the window that
        // does not show.
        PortBridge.ObjectOf(tree)?.All(slots, inactive: true);
        foreach (var slot in slots)
            slot.Grid?.ClearSticky();
    }

    private static IEnumerable<Entity> Named(Entity window, string name)
    {
        List<Entity> nodes = [];
        window.Tree(nodes);
        return nodes.Where(node => node.Name == name);
    }

    // The width that the first text of a node needs. In English: "text's width".
    private static float YaziGen(Entity node) => MobilPencereDuzen.EnPayli(MobilPencereDuzen.Yazi(node));

    // The left edge of a node in the window. In English: "left".
    private static float Voz(Entity node, Entity window) => MobilPencereDuzen.Yer(node, window).X;

    // Gives a node another left edge and width. In English: "horizontal".
    private static void Yatay(Entity node, Entity window, float x, float w)
    {
        var rect = node.Rect!;
        var wider = w - rect.Rect.Width;
        // Growth spreads around the pivot, so its share is added to the shift. From left 100 and
        // width 80 to 120 and 100 with a pivot of 0.5, the position moves by 20 + 10 and the left
        // edge lands on 120.
        rect.Pos += new Vector2(x - Voz(node, window) + wider * rect.Pivot.X, 0);
        rect.Size += new Vector2(wider, 0);
    }

    // Gives the width that it took.
    private static float EndAt(Entity node, Entity window, float right)
    {
        // Widens for a long text but never narrows: at 120 wide, a text of 110.5 gives 138.5,
        // rounded up to 139.
        var width = MathF.Ceiling(Math.Max(node.Rect!.Rect.Width, YaziGen(node) + Padding));
        Yatay(node, window, right - width, width);
        return width;
    }

    private static void ArrangeCounter(Entity window)
    {
        const float gap = 10;
        if (Named(window, "span 'Yetenek Puanı'").FirstOrDefault() is not { } caption)
            return;
        var width = caption.Rect!.Rect.Width;
        if (MobilPencereDuzen.Yazi(caption) is { } text)
        {
            // The new text has to be set, and kept to one line, before its width is measured.
            text.Text = MobilPencereDuzen.Dil("Points", "Puan");
            text.Wrap = false;
            width = MathF.Ceiling(MobilPencereDuzen.En(text)) + 4;
        }
        var left = Voz(caption, window);
        Yatay(caption, window, left, width);
        // The counter and its ground get the same left edge, 10 after the caption, and keep their
        // widths.
        foreach (var name in (ReadOnlySpan<string>)["zemin:" + Counter, Counter])
        {
            if (MobilPencereDuzen.Bul(window, name) is { } value)
                Yatay(value, window, left + width + gap, value.Rect!.Rect.Width);
        }
    }

    // A text ends with the cell in which it begins.
    private static void FitLabel(Entity? label, Entity window, Entity[] cells)
    {
        const float least = 40, margin = 10, line = 1.4f;
        if (label == null)
            return;
        var left = Voz(label, window);
        // Only the horizontal place is compared, so the first cell around the label's left edge
        // counts, whatever its row. Without one the label stays as it is.
        var cell = cells.Select(cell => MobilPencereDuzen.Yer(cell, window)).FirstOrDefault(cell => cell.X < left && left < cell.Max.X);
        if (cell == default)
            return;
        // In a cell from 200 to 400, a label at 230 gets 400 - 10 - 230 = 160. One that starts
        // close to the cell's end still gets 40, even if it sticks out.
        Yatay(label, window, left, Math.Max(least, cell.Max.X - margin - left));
        if (label.Get<GuiText>() is not { } text)
            return;
        text.Wrap = false;
        text.Overflow = TextOverflow.Ellipsis;
        var rect = label.Rect!;
        var missing = text.Size * line - rect.Rect.Height;
        if (missing <= 0)
            return;
        rect.Size += new Vector2(0, missing);
        // Keeps the middle in place while the box grows: a text of size 24 needs 33.6, so a height
        // of 30 grows by 3.6, and a pivot at the bottom moves down by 1.8.
        rect.Pos += new Vector2(0, missing * (rect.Pivot.Y - 0.5f));
    }

    // Looks like the button that takes all points back, with a plus on it. In English: "looks of the plus".
    private static void MobilArtiGorsel25(Entity window, Entity button, Entity label)
    {
        const string sign = "arti"; // In English: "plus".
        List<GuiImage> images = [];
        MobilPencereDuzen.Bul(window, Reset)?.All(images, inactive: true);
        // Takes the first image that has a sprite. Without the other button, the plus keeps its
        // own look but still gets its sign.
        if (button.Get<GuiImage>() is { } ground && images.Find(static image => image.Sprite) is { } model)
        {
            ground.Sprite = model.Sprite;
            ground.Mode = model.Mode;
            ground.Color = Color.White;
        }
        // A second call renews the ground but adds no second sign.
        if (button.Child(sign) != null)
            return;
        var node = new Entity(sign, button, rect: true) { Layer = button.Layer };
        var rect = node.Rect!;
        rect.Fill();
        MobilYaziSerbest.Kur(node);
        var text = node.Add<GuiText>();
        if (label.Get<GuiText>() is { } written)
            text.Font = written.Font;
        text.Text = "+";
        text.Size = 30;
        text.Bits = FontBits.Bold;
        text.Align = TextAlign.Center | TextAlign.Middle;
        text.Color = s_plusColor;
        // The sign lets touches through to the button under it.
        text.Hits = text.Wrap = false;
    }
}

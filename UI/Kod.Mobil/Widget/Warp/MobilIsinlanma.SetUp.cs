/*
 * Prepares the window once: finds the rows of the layout, has them take clicks, and adds a frame
 * for the chosen row and a panel for the picture and text of the destination. OnLateUpdate calls
 * Hazirla before it draws, and draws nothing until _hazir is set. PrepareRow adds one entry per
 * row to _nokta and _secim, so that one index serves them and _satir, as ShowRows expects.
 * PrepareDestination borrows its font from _yazi, which has to be filled first.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// What the layout has no objects for.
public sealed partial class MobilIsinlanma
{
    private const string RowName = "button.pmrow";
    private const float FrameInset = 3;

    // In English: "gold".
    private static readonly Color Altin = new Color32(240, 200, 64, 255);

    private static readonly Color s_chosen = new(0.94f, 0.78f, 0.25f, 0.16f), s_shade = new(0, 0, 0, 0.62f);

    // The rows that show, from top to bottom, each with its dot and what lies on it while it is chosen. In English: "rows", "dots" and "choice".
    private readonly List<RectNode> _satir = [];
    private readonly List<GuiImage?> _nokta = [];
    private readonly List<Entity> _secim = [];

    private GuiText?[] _yazi = []; // In English: "texts".
    private Sprite? _yesil, _kizil; // In English: "green" and "red".
    private GuiImage _resim = null!; // In English: "picture".
    private GuiText _bilgi = null!; // In English: "information".
    private bool _hazir; // In English: "ready".

    // The rows come with the layout, which may not be there in the first frame.
    private void Hazirla()
    {
        if (_hazir)
            return;
        var nodes = new List<Entity>();
        _w.Entity.Tree(nodes);
        _satir.AddRange(nodes.Where(static node => node is { Name: RowName, Rect: not null }).OrderBy(node => MobilPencereDuzen.Yer(node, _w.Entity).Y).Select(static node => node.Rect!));
        // With no rows yet, _hazir stays false and the next frame searches again.
        if (_satir.Count == 0)
            return;
        // From here on a second pass is ruled out; it would add the rows, frames and click
        // handlers twice.
        _hazir = true;
        for (var row = 0; row < _satir.Count; row++)
            PrepareRow(_satir[row].Entity, row);
        // Nine slots however many rows were found, null where the layout has no such text, so
        // PrepareDestination can read index 0 without checking the length.
        _yazi = [.. Enumerable.Range(0, 9).Select(row => MobilPencereDuzen.Bul(_w.Entity, FormattableString.Invariant($"str_warp{row}"))?.Get<GuiText>())];
        PrepareDestination();

        if (MobilPencereDuzen.Yazi(MobilPencereDuzen.Bul(_w.Entity, "span 'Premium indirimi'")) is { } premium)
            premium.Text = "Premium";
        foreach (var name in (string[])["txt_ucret", "txt_indirim", "txt_durum"])
        {
            if (MobilPencereDuzen.Yazi(MobilPencereDuzen.Bul(_w.Entity, name)) is not { } text)
                continue;
            (text.AutoSize, text.AutoMin, text.AutoMax) = (true, 16, 30);
            (text.Wrap, text.Overflow) = (false, TextOverflow.Ellipsis);
        }
    }

    private void PrepareRow(Entity row, int index)
    {
        var dot = MobilPencereDuzen.Bul(row, "kutu")?.Get<GuiImage>();
        // A row without a dot adds null, or the dots of later rows would move up by one.
        _nokta.Add(dot);
        if (dot?.Sprite is { } sprite)
        {
            // The first sprite found counts as green and the first that differs from it as red: A,
            // A, B give A and B. If all are alike, _kizil stays null and ShowRows tints the dot
            // instead.
            _yesil ??= sprite;
            if (sprite != _yesil)
                _kizil ??= sprite;
        }
        _secim.Add(NewFrame(row));

        if (row.Get<GuiImage>() is { } ground)
            ground.Hits = true;
        var button = row.GetOrAdd<GuiButton>();
        button.Look = GuiLook.Tint;
        // The index is that of the row on the screen, not of the place: the third row sends
        // nvset:gate=2 however far the list is scrolled.
        button.Clicked.Add(() => (_w as PortBridgeWindow)?.Port?.MobilButton25(RowName, FormattableString.Invariant($"nvset:gate={index}")));
    }

    private static Entity NewFrame(Entity row)
    {
        var frame = new Entity("mobil_secili", row, rect: true, row.Layer).Rect!;
        Stretch(frame, Vector2.Zero, Vector2.One, new Vector2(FrameInset), new Vector2(-FrameInset));
        var ground = frame.Entity.Add<GuiImage>();
        (ground.Color, ground.Hits) = (s_chosen, false);
        // Each strip is anchored to one edge and reaches FrameInset, 3 units, inward; in order:
        // top, bottom, left, right.
        Serit(frame, new Vector2(0, 1), Vector2.One, new Vector2(0, -FrameInset), Vector2.Zero);
        Serit(frame, Vector2.Zero, new Vector2(1, 0), Vector2.Zero, new Vector2(0, FrameInset));
        Serit(frame, Vector2.Zero, new Vector2(0, 1), Vector2.Zero, new Vector2(FrameInset, 0));
        Serit(frame, new Vector2(1, 0), Vector2.One, new Vector2(-FrameInset, 0), Vector2.Zero);
        frame.Entity.SiblingIndex = 0;
        // Hidden until ShowRows finds that the row holds the chosen place.
        frame.Entity.Active = false;
        return frame.Entity;
    }

    // In English: "strip".
    private static void Serit(RectNode parent, Vector2 anchorMin, Vector2 anchorMax, Vector2 offsetMin, Vector2 offsetMax)
    {
        var strip = new Entity("serit", parent.Entity, rect: true, parent.Entity.Layer);
        Stretch(strip.Rect!, anchorMin, anchorMax, offsetMin, offsetMax);
        var image = strip.Add<GuiImage>();
        (image.Color, image.Hits) = (Altin, false);
    }

    private static void Stretch(RectNode rect, Vector2 anchorMin, Vector2 anchorMax, Vector2 offsetMin, Vector2 offsetMax)
    {
        (rect.AnchorMin, rect.AnchorMax) = (anchorMin, anchorMax);
        (rect.OffsetMin, rect.OffsetMax) = (offsetMin, offsetMax);
    }

    private void PrepareDestination()
    {
        const float left = 503, width = 408, strip = 331, stripHeight = 68;
        // The picture ends at 92 + 307 = 399 and the strip at 331 + 68 = 399, so the strip covers
        // the picture's last 68 units.
        _resim = Place("mobil_hedef_resim", left, 92, width, 307).Add<GuiImage>();
        _resim.KeepAspect = true;
        _resim.Hits = _resim.Enabled = false;
        var shade = Place("mobil_hedef_serit", left, strip, width, stripHeight).Add<GuiImage>();
        (shade.Color, shade.Hits) = (s_shade, false);

        var node = Place("mobil_hedef_bilgi", left, strip, width, stripHeight);
        _bilgi = node.Add<GuiText>();
        if (_yazi[0] is { } model)
        {
            _bilgi.Font = model.Font;
            _bilgi.SharedStyle = model.SharedStyle;
        }
        _bilgi.Align = TextAlign.Center | TextAlign.Middle;
        _bilgi.Hits = false;
        // ShowChosen puts the name between b tags, which need Rich.
        _bilgi.Wrap = _bilgi.Rich = true;
        _bilgi.Color = Beyaz;
    }

    private Entity Place(string name, float x, float y, float width, float height)
    {
        var node = new Entity(name, _w.Entity, rect: true, _w.Entity.Layer);
        MobilPencereDuzen.Kutu(node, _w.Entity, x, y, width, height);
        return node;
    }
}

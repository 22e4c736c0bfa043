/*
 * Turns a drag across the stall's window into a call that puts something from the bag on a stall
 * slot. OnDragBegin looks for a filled bag cell under the press, keeps its index in _kaynak and
 * makes a ghost picture. OnDrag moves the ghost, and OnDragEnd removes it and hands cell and slot
 * to the merchant. While _kaynak is -1 no drag is under way, and nothing is placed.
 */
using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Lets a finger drag things from the bag onto the player's stall. In English: "mobile market: drag".</summary>
public sealed class MobilPazarSurukle : Component, IDragBegin, IDrag, IDragEnd
{
    private const string GhostName = "mobil_pazar_hayalet", IconName = "CQ7UIIcon", BagCell = "a", StallSlot = "at";
    private const int GhostOrder = 30600;
    private const float GhostSize = 91;

    private static readonly Color s_ghost = new(1, 1, 1, 0.75f), s_noPicture = new(1, 0.85f, 0.3f, 0.45f);

    private UiWindow? _w;
    private int _kaynak = -1; // In English: "source": the slot of the bag.
    private RectNode? _hayalet; // In English: "ghost".

    private CUIMerchant? Stall => _w is PortBridgeWindow { Port: CUIMerchant stall } ? stall : null;

    /// <summary>In English: "set up".</summary>
    public static void Kur(UiWindow w)
    {
        if (w.Entity.Get<MobilPazarSurukle>() == null)
            w.Entity.Add<MobilPazarSurukle>()._w = w;
    }

    public void OnDragBegin(PointerEvent e)
    {
        _kaynak = -1;
        // The press position counts, since the finger may have left the cell by the time the drag
        // begins.
        if (Stall is not { } stall || Hucre(BagCell, CUIStallWindow.INV_COUNT, e.PressPosition) is not (>= 0 and var cell) || !stall.MobilCantaDolu79(cell))
            return;
        _kaynak = cell;
        _hayalet = NewGhost(PictureAt(e.PressPosition));
        Tasi(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (_kaynak >= 0)
            Tasi(e);
    }

    public void OnDragEnd(PointerEvent e)
    {
        DropGhost();
        // Copied before the reset, so the drag's state is already clear when the stall is called.
        // A canceled drag, or one let go outside the slots, places nothing.
        var cell = _kaynak;
        _kaynak = -1;
        if (cell >= 0 && !e.Canceled && Stall is { } stall && Hucre(StallSlot, CUIStallWindow.SLOT_COUNT, e.Position) is >= 0 and var slot)
            stall.MobilSurukleKoy79(cell, slot);
    }

    // A window that closes under the finger.
    protected override void OnDisable()
    {
        DropGhost();
        // A drag end that still arrives after this finds no source and places nothing.
        _kaynak = -1;
    }

    // The cell under a point. In English: "cell".
    private int Hucre(string prefix, int count, Vector2 pixel)
    {
        // Cells go by name, such as a3 in the bag or at3 on the stall. Hidden ones do not count.
        for (var i = 0; i < count; i++)
        {
            var cell = MobilPencereDuzen.Bul(Entity, string.Create(CultureInfo.InvariantCulture, $"{prefix}{i}"));
            if (cell is { ActiveInTree: true, Rect: { } rect } && GuiMath.Contains(rect, pixel))
                return i;
        }
        return -1;
    }

    private GuiImage? PictureAt(Vector2 pixel)
    {
        foreach (var child in Entity)
        {
            if (child is { Name: IconName, ActiveInTree: true, Rect: { } rect } && GuiMath.Contains(rect, pixel))
                return child.Down<GuiImage>();
        }
        return null;
    }

    private RectNode NewGhost(GuiImage? picture)
    {
        var ghost = new Entity(GhostName, Entity, rect: true, Entity.Layer);
        var rect = ghost.Rect!;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0, 1);
        rect.Pivot = new Vector2(0.5f);
        rect.Size = new Vector2(GhostSize);
        var image = ghost.Add<GuiImage>();
        image.Hits = false;
        // Without a picture the ghost is a plain tinted square, so the drag can still be seen.
        image.Color = picture?.Sprite == null ? s_noPicture : s_ghost;
        if (picture)
        {
            image.Sprite = picture.Sprite;
            image.Crop = picture.Crop;
        }
        var canvas = ghost.Add<GuiCanvas>();
        (canvas.OwnOrder, canvas.Order) = (true, GhostOrder);
        return rect;
    }

    // In English: "carry".
    private void Tasi(PointerEvent e)
    {
        // Pos counts from the window's top left corner. With a window from -400 to 400 across and
        // -300 to 300 up, a finger at (-100, 200) gives (300, -100).
        if (_hayalet && Entity.Rect is { } window && GuiMath.ScreenToLocal(window, e.Position, out var point))
            _hayalet.Pos = new Vector2(point.X - window.Rect.X, point.Y - window.Rect.Max.Y);
    }

    private void DropGhost()
    {
        if (_hayalet)
            _hayalet.Entity.Destroy();
        _hayalet = null;
    }
}

/*
 * Draws the bar beside the letters and turns touches on it into a scroll offset. AddBar builds the
 * rail and its handle once, from Hazirla. After that Cubuk places the handle from _kayma at the
 * end of OnLateUpdate, while CubukKonum goes the other way: it sets _kayma from the finger, and
 * the rows follow at the next OnLateUpdate.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// The slim bar at the right edge of the letters.
public sealed partial class MobilPostaKaydir
{
    // In English: "bar's width".
    private const float CubukEn = 10;

    private const float BarInset = 15, BarEnds = 6, LowestHandle = 40;

    private static readonly Color s_rail = Color.Black with { A = 0.55f }, s_handle = new(0.95f, 0.8f, 0.4f);

    private RectNode _liste = null!, _tutamac = null!; // In English: "list": the bar, and "handle".

    /// <summary>Jumps to the letter under the finger. In English: "position of the bar".</summary>
    public void CubukKonum(PointerEvent e)
    {
        if (!_hazir || Kutu is not { } box || !GuiMath.ScreenToLocal(_liste, e.Position, out var at))
            return;
        // Without these two, Move would fling on or pull back to an old target; now it picks the
        // letter's edge nearest to the new offset.
        _hiz = 0;
        _hedef = NoTarget;
        // With a rail 400 high, a finger 100 below its top gives 0.25; if Maks is 720, the offset
        // becomes 180.
        _kayma = Math.Clamp((_liste.Rect.Max.Y - at.Y) / Math.Max(1, _liste.Rect.Height), 0, 1) * Maks(box);
    }

    private void AddBar(Entity window, RectF first, float bottom)
    {
        _liste = new Entity("mobil_posta_kaydir", window, rect: true, window.Layer).Rect!;
        MobilPencereDuzen.Kutu(_liste.Entity, window, first.Max.X - BarInset, first.Y + BarEnds, CubukEn, bottom - first.Y - 2 * BarEnds);
        _liste.Entity.Add<GuiImage>().Color = s_rail;
        _liste.Entity.Add<MobilPostaCubuk>().K = this;
        _tutamac = new Entity("tutamac", _liste.Entity, rect: true, window.Layer).Rect!;
        (_tutamac.AnchorMin, _tutamac.AnchorMax) = (new Vector2(0, 1), Vector2.One);
        _tutamac.Pivot = new Vector2(0.5f, 1);
        var handle = _tutamac.Entity.Add<GuiImage>();
        handle.Color = s_handle;
        handle.Hits = false;
    }

    // Shows only where there is more than fits.
    private void Cubuk(int letters, int visible, float most)
    {
        var isNeeded = visible < letters;
        if (_liste.Entity.Active != isNeeded)
            _liste.Entity.Active = isNeeded;
        if (!isNeeded)
            return;
        if (_liste.Entity.SiblingIndex != Entity.ChildCount - 1)
            _liste.Entity.SiblingIndex = Entity.ChildCount - 1;
        var height = _liste.Rect.Height;
        // With 4 of 10 letters showing, a rail of 400 gets a handle of 160. That leaves 240 to
        // travel, so offset 180 of 720 puts it at -60.
        var size = new Vector2(0, Math.Max(LowestHandle, height * visible / Math.Max(1, letters)));
        var at = new Vector2(0, -(height - size.Y) * Math.Clamp(_kayma / Math.Max(1, most), 0, 1));
        if (_tutamac.Size != size)
            _tutamac.Size = size;
        if (_tutamac.Pos != at)
            _tutamac.Pos = at;
    }
}

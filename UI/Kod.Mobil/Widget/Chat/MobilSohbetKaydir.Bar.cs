using System.Numerics;

namespace Velquor.UI.Mobil;

// The slim bar between the buttons at the box's right edge.
public sealed partial class MobilSohbetKaydir
{
    private const double LookSeconds = 1;
    private const float BarWidth = 12, BarGap = 6, LowestBar = 20, LowestHandle = 24, HandleInset = 4;

    // How far beside the bar a finger still has it: in all the room that the lines leave, or who misses the bar would drag the box away.
    private const float Reach = 30;

    private static readonly Color s_rail = new(0.02f, 0.015f, 0.01f, 0.85f), s_edge = new(0.66f, 0.53f, 0.30f, 0.9f), s_handle = new(0.93f, 0.79f, 0.45f);

    // The bar and its handle, and the buttons above and below it. In English: "track", "hold", "upper" and "lower".
    private RectNode? _iz, _tut, _ust, _alt;
    private double _araSonraki; // In English: "next search".

    /// <summary>Jumps to the line under the finger. In English: "position of the bar".</summary>
    public void CubukKonum(PointerEvent e)
    {
        if (!_iz || !GuiMath.ScreenToLocal(_iz, e.Position, out var local))
            return;
        Durum(out _, out var most, out _);
        if (most < 1)
            return;
        var share = Math.Clamp((_iz.Rect.Max.Y - local.Y) / Math.Max(1, _iz.Rect.Height), 0, 1);
        Console?.MobilKonum25((int)Math.Round((double)share * most));
    }

    // In English: "bar".
    private void Cubuk()
    {
        if (!_w || !_w.IsOpen)
            return;
        if (Clock.Unscaled >= _araSonraki && (_ust is not { Entity.ActiveInTree: true } || _alt is not { Entity.ActiveInTree: true }))
        {
            _ust = MobilPencereDuzen.Bul(_w.Entity, "btn_buyut")?.Rect;
            _alt = MobilPencereDuzen.Bul(_w.Entity, tur == 0 ? "btn_gonder" : "btn_katla")?.Rect;
            _araSonraki = Clock.Unscaled + LookSeconds;
        }
        if (_ust is { Entity.ActiveInTree: true } upper && _alt)
            Place(_w.Entity, MobilPencereDuzen.Yer(upper.Entity, _w.Entity), MobilPencereDuzen.Yer(_alt.Entity, _w.Entity).Y);
        else if (_iz)
            _iz.Entity.Active = false;
    }

    private void Place(Entity window, RectF upper, float lowerTop)
    {
        var bar = _iz ??= NewBar(window);
        var top = upper.Max.Y + BarGap;
        var height = lowerTop - BarGap - top;
        bar.Entity.Active = height >= LowestBar;
        if (height < LowestBar)
            return;
        MobilPencereDuzen.Kutu(bar.Entity, window, upper.Center.X - BarWidth / 2, top, BarWidth, height);
        if (bar.Entity.SiblingIndex != window.ChildCount - 1)
            bar.Entity.SiblingIndex = int.MaxValue;

        Durum(out var current, out var most, out var visible);
        float room = bar.Rect.Height, length = room, from = 0;
        if (most >= 1)
        {
            length = Math.Max(LowestHandle, room * visible / (most + visible));
            from = (room - length) * current / most;
        }
        _tut!.Size = new Vector2(-HandleInset, length);
        _tut.Pos = new Vector2(0, -from);
    }

    private RectNode NewBar(Entity window)
    {
        var bar = new Entity("mobil_sohbet_cubuk", window, rect: true, window.Layer).Rect!;
        var rail = bar.Entity.Add<GuiImage>();
        (rail.Color, rail.HitInset) = (s_rail, new Vector4(-Reach, 0, -Reach, 0));
        var edge = bar.Entity.Add<GuiOutline>();
        edge.Color = s_edge;
        edge.Distance = new Vector2(1.5f, -1.5f);
        bar.Entity.Add<MobilSohbetCubuk>().K = this;
        _tut = new Entity("tutamac", bar.Entity, rect: true).Rect!;
        (_tut.AnchorMin, _tut.AnchorMax) = (new Vector2(0, 1), Vector2.One);
        _tut.Pivot = new Vector2(0.5f, 1);
        var handle = _tut.Entity.Add<GuiImage>();
        handle.Color = s_handle;
        handle.Hits = false;
        return bar;
    }
}

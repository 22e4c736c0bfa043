using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Lets a finger scroll the chat or the information box: over its lines, or by a bar between its buttons. In English: "mobile chat: scroll".</summary>
/// <remarks>Over the lines it goes as a wheel does: a finger that moves up brings older lines.</remarks>
public sealed class MobilSohbetKaydir : Component, IDragBegin, IDrag
{
    private const float SatirBoy = 36; // In English: "height of a line".
    private const float BarWidth = 12, ButtonGap = 6, LeastBar = 20, LeastHandle = 24;
    private const double SecondsBetweenSearches = 1;
    private const int ChatBox = 0, InformationBox = 1;
    private const string DragName = "mobil_sohbet_surukle";

    private int tur; // In English: "kind".
    private float _biriken; // In English: "gathered".
    private UiWindow? _w;

    // In English: "track", "handle", "upper" and "lower button".
    private RectNode? _iz, _tut, _ust, _alt;

    private double _araSonraki; // In English: "next search".

    private CUIConsole? Console => CGameProcedure.s_pProcMain is not { } main ? null : tur == ChatBox ? main.m_pUIChatDlg : main.m_pUIMsgDlg;

    [Acilinca("re_chatting_box")]
    public static void ScrollChat(UiWindow w) => Kur(w, "govde", 72, ChatBox);

    [Acilinca("re_information_box")]
    public static void ScrollInformation(UiWindow w) => Kur(w, "base_msgwnd", 70, InformationBox);

    /// <summary>Lays what the finger drags over the lines of a window. In English: "set up".</summary>
    public static void Kur(UiWindow? w, string area, float right, int kind)
    {
        if (!w || MobilPencereDuzen.Bul(w.Entity, area) is not { } lines)
            return;
        if (lines.Child(DragName) is { } known)
        {
            if (known.Get<MobilSohbetKaydir>() is { } scroller)
                scroller._w = w;
            return;
        }
        var rect = new Entity(DragName, lines, rect: true, w.Entity.Layer).Rect!;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.OffsetMin = Vector2.Zero;
        rect.OffsetMax = new Vector2(-right, 0);
        rect.Entity.Add<GuiImage>().Color = Color.Clear;
        var made = rect.Entity.Add<MobilSohbetKaydir>();
        made._w = w;
        made.tur = kind;
    }

    /// <summary>The first line that shows, the last that can be it, and how many show. In English: "state".</summary>
    public void Durum(out int first, out int last, out int shown)
    {
        (first, last, shown) = (0, 0, 1);
        Console?.MobilKaydirma25(out first, out last, out shown);
    }

    /// <summary>Jumps to the line at which the finger is on the bar. In English: "bar's position".</summary>
    public void CubukKonum(PointerEvent e)
    {
        if (!_iz || !GuiMath.ScreenToLocal(_iz, e.Position, e.PressCamera, out var point))
            return;
        Durum(out _, out var last, out _);
        if (last < 1)
            return;
        var share = Math.Clamp((_iz.Rect.Max.Y - point.Y) / Math.Max(1, _iz.Rect.Height), 0, 1);
        Console?.MobilKonum25((int)Math.Round((double)share * last));
    }

    /// <summary>Scrolls by lines, and tells where that leads. In English: "scroll".</summary>
    public string Kaydir(int lines) => Console?.MobilKaydir25(lines) ?? "-";

    public void OnDragBegin(PointerEvent e) => _biriken = 0;

    public void OnDrag(PointerEvent e)
    {
        var unit = Entity.Up<UiWindow>()?.Set is { DesignH: > 0 } set ? Graphics.Height / set.DesignH : 1;
        if (unit <= 0)
            return;
        _biriken += e.Delta.Y / unit;
        var lines = (int)(_biriken / SatirBoy);
        if (lines == 0)
            return;
        _biriken -= lines * SatirBoy;
        Kaydir(lines);
    }

    protected override void OnLateUpdate()
    {
        if (_w && _w.IsOpen)
            Cubuk(_w.Entity);
    }

    // In English: "bar".
    private void Cubuk(Entity window)
    {
        if (Clock.Unscaled >= _araSonraki && !(Shows(_ust) && Shows(_alt)))
        {
            _araSonraki = Clock.Unscaled + SecondsBetweenSearches;
            // The plain walk, which allocates nothing: a box may never get its buttons.
            _ust = MobilPencereDuzen.BulTara88(window, "btn_buyut")?.Rect;
            _alt = MobilPencereDuzen.BulTara88(window, tur == ChatBox ? "btn_gonder" : "btn_katla")?.Rect;
        }
        if (!_alt || !Shows(_ust))
        {
            Show(false);
            return;
        }
        var above = MobilPencereDuzen.Yer(_ust!.Entity, window);
        var top = above.Max.Y + ButtonGap;
        var height = MobilPencereDuzen.Yer(_alt.Entity, window).Y - ButtonGap - top;
        Show(height >= LeastBar);
        if (height < LeastBar)
            return;
        _iz ??= NewBar(window);
        MobilPencereDuzen.Kutu(_iz.Entity, window, above.X + above.Width / 2 - BarWidth / 2, top, BarWidth, height);
        if (_iz.Entity.SiblingIndex != window.ChildCount - 1)
            _iz.Entity.SiblingIndex = window.ChildCount - 1;
        PlaceHandle(_iz.Rect.Height);
    }

    private static bool Shows(RectNode? button) => button && button.Entity.ActiveInTree;

    private void Show(bool on)
    {
        if (_iz && _iz.Entity.Active != on)
            _iz.Entity.Active = on;
    }

    private RectNode NewBar(Entity window)
    {
        var bar = new Entity("mobil_sohbet_cubuk", window, rect: true, window.Layer);
        bar.Add<GuiImage>().Color = new Color(0.02f, 0.015f, 0.01f, 0.85f);
        var edge = bar.Add<GuiOutline>();
        edge.Color = new Color(0.66f, 0.53f, 0.3f, 0.9f);
        edge.Distance = new Vector2(1.5f, -1.5f);
        bar.Add<MobilSohbetCubuk>().K = this;

        _tut = new Entity("tutamac", bar, rect: true, bar.Layer).Rect!;
        _tut.AnchorMin = new Vector2(0, 1);
        _tut.AnchorMax = Vector2.One;
        _tut.Pivot = new Vector2(0.5f, 1);
        var handle = _tut.Entity.Add<GuiImage>();
        handle.Color = new Color(0.93f, 0.79f, 0.45f);
        handle.Hits = false;
        return bar.Rect!;
    }

    // As long as the part of the lines that shows.
    private void PlaceHandle(float bar)
    {
        Durum(out var first, out var last, out var shown);
        var height = last < 1 ? bar : Math.Max(LeastHandle, bar * shown / (last + shown));
        _tut!.Size = new Vector2(-4, height);
        _tut.Pos = new Vector2(0, last < 1 ? 0 : -(bar - height) * first / last);
    }
}

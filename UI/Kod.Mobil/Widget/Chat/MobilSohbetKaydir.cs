using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Has a finger scroll the lines of the chat and of the information, and carry the latter when it moves sideways. In English: "mobile: scroll the chat".</summary>
public sealed partial class MobilSohbetKaydir : Component, IDragBegin, IDrag, IDragEnd, IPointerClick
{
    /// <summary>How far a finger moves for one line. In English: "line's height".</summary>
    private const float SatirBoy = 36;

    /// <summary>How far above the field to type into a tap is still meant for it, which is lower than a finger needs.</summary>
    private const float FieldReach = 43;

    private const string DragArea = "mobil_sohbet_surukle";

    /// <summary>0 for the chat, 1 for the information. In English: "kind".</summary>
    public int tur;

    private UiWindow? _w;
    private float _biriken; // In English: "what has gathered".
    private MobilHudSurukle? _carried; // The box, while the finger pulls it sideways.

    private CUIConsole? Console => CGameProcedure.s_pProcMain is not { } main ? null : tur == 0 ? main.m_pUIChatDlg : main.m_pUIMsgDlg;

    /// <summary>Lays an area over the lines that takes the finger. In English: "set up".</summary>
    /// <param name="w">The box.</param>
    /// <param name="area">The object that the lines lie on.</param>
    /// <param name="right">How much it leaves free at the right.</param>
    /// <param name="kind">0 for the chat, 1 for the information.</param>
    public static void Kur(UiWindow? w, string area, float right, int kind)
    {
        if (!w || MobilPencereDuzen.Bul(w.Entity, area) is not { } ground)
            return;
        if (ground.Child(DragArea) is { } known)
        {
            known.Get<MobilSohbetKaydir>()?._w = w;
            return;
        }
        var rect = new Entity(DragArea, ground, rect: true, w.Entity.Layer).Rect!;
        rect.Fill();
        rect.OffsetMax = new Vector2(-right, 0);
        rect.Entity.Add<GuiImage>().Color = Color.Clear;
        var scroll = rect.Entity.Add<MobilSohbetKaydir>();
        (scroll._w, scroll.tur) = (w, kind);
        rect.Entity.SiblingIndex = int.MaxValue;
    }

    // The chat has room beside its lines to carry it by, the information hardly any.
    public void OnDragBegin(PointerEvent e)
    {
        const float steepness = 2;
        _biriken = 0;
        var way = Vector2.Abs(e.Position - e.PressPosition);
        _carried = tur == 1 && way.X > steepness * way.Y ? _w?.Entity.Get<MobilHudSurukle>() : null;
        _carried?.OnDragBegin(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (_carried)
        {
            _carried.OnDrag(e);
            return;
        }
        var scale = Entity.Up<UiWindow>() is { Set: { DesignH: > 0 } set } ? Graphics.Height / set.DesignH : 1;
        if (scale <= 0)
            return;
        _biriken += e.Delta.Y / scale;
        var lines = (int)(_biriken / SatirBoy);
        if (lines == 0)
            return;
        _biriken -= lines * SatirBoy;
        Kaydir(lines);
    }

    public void OnDragEnd(PointerEvent e)
    {
        _biriken = 0;
        _carried?.OnDragEnd(e);
        _carried = null;
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (_w && _w.Rt("edit0") is { } field && GuiMath.ScreenToLocal(field, e.Position, out var tap) && tap.Y < field.Rect.Max.Y + FieldReach)
            field.Entity.Down<GuiInput>()?.Activate();
    }

    protected override void OnLateUpdate() => Cubuk();

    /// <summary>Scrolls so many lines towards the older ones. In English: "scroll".</summary>
    private string Kaydir(int lines) => Console?.MobilKaydir25(lines) ?? "-";

    // The first line that shows, the last that could, and how many do. In English: "state".
    private void Durum(out int current, out int most, out int visible)
    {
        (current, most) = (0, 0);
        visible = 1;
        Console?.MobilKaydirma25(out current, out most, out visible);
    }

    [OnOpening("re_chatting_box")]
    private static void ScrollChat(UiWindow w) => Kur(w, "govde", 72, 0);

    [OnOpening("re_information_box")]
    private static void ScrollInformation(UiWindow w) => Kur(w, "base_msgwnd", 70, 1);
}

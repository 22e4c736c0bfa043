using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>
/// The list of places that a gate or a ferry leads to, by finger: shows in each row whether the player may go there, and beside the rows
/// what is chosen. In English: "mobile: teleport".
/// </summary>
public sealed partial class MobilIsinlanma : Component
{
    // In English: "white", "red" and "green".
    private static readonly Color Beyaz = new Color32(242, 238, 220, 255), Kirmizi = new Color32(255, 142, 138, 255), Yesil79 = new(0.38f, 0.88f, 0.38f);

    // A dot for what cannot be gone to, where the layout has no picture for it.
    private static readonly Color s_reddish = new(1, 0.35f, 0.3f);

    // The game writes its own colours whenever it writes a text.
    private readonly Dictionary<GuiText, Color> _inks = [];

    private UiWindow _w = null!;

    // What the window was last drawn for; null has it drawn anew. In English: "last state".
    private (__WarpInfo? First, int Top, int Count, int Chosen, int Gold, int Level, int Language)? _sonDurum;

    /// <summary>In English: "set up".</summary>
    [Arranges("re_warp")]
    public static void Kur(UiWindow w)
    {
        var list = w.Entity.GetOrAdd<MobilIsinlanma>();
        (list._w, list._sonDurum) = (w, null);
    }

    protected override void OnLateUpdate()
    {
        if (!_w || !_w.IsOpen)
        {
            _sonDurum = null;
            return;
        }
        if (_w is not PortBridgeWindow { Port: CUIWarp list } || CGameBase.s_pPlayer is not { } player)
            return;
        Hazirla();
        if (!_hazir)
            return;
        var now = (list.MobilHedef25(0), list.WarpTop25, list.WarpCount25, list.WarpSel25, player.m_InfoExt.iGold, player.m_InfoBase.iLevel, Q7Lang.Current);
        if (_sonDurum != now)
        {
            _sonDurum = now;
            ShowRows(list);
            ShowChosen(list.MobilHedef25(list.WarpSel25));
        }
        foreach (var (text, ink) in _inks)
        {
            if (text && text.Color != ink)
                text.Color = ink;
        }
        GizliTut();
    }

    private void ShowRows(CUIWarp list)
    {
        for (var row = 0; row < _satir.Count; row++)
        {
            var index = list.WarpTop25 + row;
            var place = list.MobilHedef25(index);
            _satir[row].Entity.Active = place != null;
            if (place == null)
                continue;
            var isOpen = CUIWarp.MobilGidilir25(place, out _);
            if (row < _yazi.Length && _yazi[row] is { Alive: true } name)
                _inks[name] = isOpen ? Beyaz : Kirmizi;
            if (_nokta[row] is { Alive: true } dot)
            {
                dot.Sprite = isOpen || !_kizil ? _yesil : _kizil;
                dot.Color = isOpen || _kizil ? Color.White : s_reddish;
            }
            _secim[row].Active = index == list.WarpSel25;
        }
    }

    private void ShowChosen(__WarpInfo? place)
    {
        var isKnown = CUIWarp.MobilHedefVeri25(place, out var data);
        MobilPencereDuzen.FitBetween(_bilgi, 20, 30);
        _bilgi.Text = place == null ? "" : isKnown ? $"<b>{NameOf(place)}</b>\n{Levels(data)}" : $"<b>{NameOf(place)}</b>";
        ShowPicture(isKnown ? data.Resim : "");
        if (place == null || CGameBase.s_pPlayer is not { } player)
            return;
        Tint("txt_ucret", player.m_InfoExt.iGold >= place.iGold);
        Tint("txt_durum", CUIWarp.IsStatusGood25(place));
    }

    private static string NameOf(__WarpInfo place) => Q7Lang.FromGame(Q7Lang.Ui(place.szName));

    private static string Levels(Isinlanma25Veri.Hedef data) => data.EnAz > 1 || data.EnCok is >= 1 and < CUIWarp.HighestLevel
        ? Q7Lang.Fill(MobilPencereDuzen.Dil("Level {0}–{1}", "Seviye {0}–{1}"), data.EnAz, data.EnCok)
        : MobilPencereDuzen.Dil("All levels", "Her seviye");

    private void Tint(string name, bool isGood)
    {
        if (MobilPencereDuzen.Yazi(MobilPencereDuzen.Bul(_w.Entity, name)) is { } text)
            _inks[text] = isGood ? Yesil79 : Kirmizi;
    }

    // Its texts have places of their own, and never scroll. In English: "keep hidden".
    private void GizliTut()
    {
        foreach (var child in _w.Entity)
        {
            if (child.Active && child.Name is "mobil_metin_maske" or "mobil_metin_surukle")
                child.Active = false;
        }
    }
}

using System.Globalization;

namespace Velquor.Core;

/// <summary>Shows fingers what the target drops. The drop search gets the list, and this panel takes it over. In English: "mobile loot".</summary>
public sealed class CUIMobilGanimet25 : CUIMobilYalniz25
{
    public const int YUVA = 24; // In English: "slots".
    public const int ORAN = 10; // How many chances are told. In English: "rate".

    private const int Waiting = -1, NoList = 0;
    private const float LongestWait = 6, PointerAway = -1000;
    private const string Slot = "slot_", Monster = "txt_canavar";

    private static CUIMobilGanimet25? s_p;

    private bool m_bDisDokunus25; // Something else was touched. In English: "outside touch".
    private int m_iImza = Waiting; // Of the list that shows, or one of the above. In English: "signature".
    private float m_fBekleSon; // In English: "end of the wait".
    private int m_iAnswers; // Of the drop search, when this panel opened
    private CUIImageTooltipDlg? m_pUITooltipDlg;
    private int m_iSecili = -1; // In English: "selected".
    private __IconItemSkill? m_spSecili;

    public override string MobilId => "mobil_loots";

    public override string Baslik => Q7Lang.L("Drops", "Ganimet");

    public override int SimgePayBolen25 => 28;

    /// <summary>Opens the panel, or has an open one wait for the next list.</summary>
    public static void Open25()
    {
        if (Get(ref s_p) is not { } panel)
            return;
        if (panel.IsShown)
            panel.OnOpen();
        else
            panel.Open();
    }

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    /// <summary>The item whose card shows.</summary>
    public static object? Chosen25 => s_p is { IsShown: true } panel ? panel.m_spSecili : null;

    /// <summary>A finger has touched an object of the engine, or none. In English: "outside touch".</summary>
    public static void DisDokunus25(object? dokunulan)
    {
        if (s_p is not { IsShown: true, m_iSecili: >= 0 } panel)
            return;
        panel.m_bDisDokunus25 |= !IsIn(panel.Find(ControlNumbers.Numbered(Slot, panel.m_iSecili))) && !IsIn(panel.m_pUITooltipDlg);

        bool IsIn(CQ7UIBase? control) =>
            dokunulan != null && control != null && UiNative25.Nodes is { } nodes && nodes.Of(control) is { } around && nodes.IsWithin(dokunulan, around);
    }

    /// <summary>A chance in hundredths of a percent, as the phone writes it. In English: "percent".</summary>
    public static string Yuzde(int p) => "%" + (p / 100m).ToString("0.##", CultureInfo.InvariantCulture).Replace('.', ',');

    public override void OnLoaded()
    {
        base.OnLoaded();
        for (var i = 0; i < YUVA; i++)
            BindTap(ControlNumbers.Numbered(Slot, i));
        if (CGameBase.s_pPlayer != null && COfflineUI.UITable() != null)
            m_pUITooltipDlg = CUIImageTooltipDlg.Of(this);
    }

    public override void OnOpen()
    {
        var hasTarget = CGameBase.s_pPlayer?.m_iIDTarget >= 0;
        m_iImza = hasTarget ? Waiting : NoList;
        m_fBekleSon = TimeGet() + LongestWait;
        COffline2622DropSearch.MobilHazir25();
        m_iAnswers = COffline2622DropSearch.s_pInstance?.Answers ?? 0;
        Txt(this, Monster, hasTarget ? Q7Lang.L("Loading...", "Yükleniyor...") : Q7Lang.L("Select a target first.", "Önce bir hedef seç."));
        Txt(this, "txt_canavar_bilgi", "");
        Txt(this, "txt_esya_sayisi", "");
        Ciz(null);
    }

    public override void Close()
    {
        COffline2622DropSearch.s_pInstance?.IsUnwanted = m_bVisible && m_iImza == Waiting;
        Sec(-1, null);
        base.Close();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        if (m_iSecili >= 0)
            ShowSelected();
        if (COffline2622DropSearch.s_pInstance is not { } search)
            return;
        if (search.m_bVisible)
        {
            search.Close();
            search.IsUnwanted = false; // this panel takes the next one too
            if (search.Answers != m_iAnswers)
            {
                (m_iAnswers, m_iImza) = (search.Answers, search.MobilImza25);
                Ciz(search);
            }
            return;
        }
        if (m_iImza != Waiting || TimeGet() <= m_fBekleSon)
            return;
        m_iImza = NoList;
        Txt(this, Monster, Q7Lang.L("No drop list for this target.", "Bu hedefin düşürdükleri listesi yok."));
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        var slot = Index(szID, Slot);
        if (slot < 0)
            return false;
        m_bDisDokunus25 = false;
        var drops = COffline2622DropSearch.s_pInstance?.MobilDrops25;
        var item = m_iImza is Waiting or NoList || slot == m_iSecili || drops?.Count > slot != true ? null : CGameBase.OfflineItemSpec(drops[slot].Item, 1);
        Sec(item == null ? -1 : slot, item);
        return true;
    }

    protected override void Ciz()
    {
        if (m_iImza is not (Waiting or NoList))
            Ciz(COffline2622DropSearch.s_pInstance);
    }

    /// <summary>Selects a slot with its item, or none. In English: "choose".</summary>
    private void Sec(int k, __IconItemSkill? item)
    {
        if (m_iSecili >= 0)
            CMobilSecim25.Cerceve(Find(ControlNumbers.Numbered(Slot, m_iSecili)), false);
        (m_iSecili, m_spSecili) = (item == null ? -1 : k, item);
        if (m_iSecili >= 0)
            CMobilSecim25.Cerceve(Find(ControlNumbers.Numbered(Slot, m_iSecili)), true);
        else
            m_pUITooltipDlg?.DisplayTooltipsDisable();
    }

    /// <summary>Shows the list of a drop search, or an empty one.</summary>
    private void Ciz(COffline2622DropSearch? ds)
    {
        var drops = ds?.MobilDrops25.ToArray() ?? [];
        if (ds != null)
        {
            Txt(this, Monster, ds.MobilMob25);
            Txt(this, "txt_esya_sayisi", Q7Lang.Fill(Q7Lang.L(drops.Length == 1 ? "{0} item" : "{0} items", "{0} eşya"), drops.Length));
        }
        Sec(-1, null);
        for (var i = 0; i < YUVA; i++)
            EsyaSimge(Find(ControlNumbers.Numbered(Slot, i)), i < drops.Length ? drops[i].Item : 0, 1, @"UI\skillicon_enigma.dxt");
        for (var i = 0; i < ORAN; i++)
            Txt(this, ControlNumbers.Numbered("txt_oran_", i), i < drops.Length ? Yuzde(drops[i].Percent) : "");
    }

    private void ShowSelected()
    {
        if (m_spSecili == null || m_pUITooltipDlg is not { } tooltip)
            return;
        if (m_bDisDokunus25 || CGameProcedure.s_pLocalInput?.MouseGetPos() is { x: < (int)PointerAway } || Find(ControlNumbers.Numbered(Slot, m_iSecili)) is not { } slot)
        {
            m_bDisDokunus25 = false;
            Sec(-1, null);
            return;
        }
        var box = slot.m_rcRegion;
        CUIImageTooltipDlg.MobilCapa25(box);
        tooltip.DisplayTooltipsEnable((box.left + box.right) / 2, (box.top + box.bottom) / 2, m_spSecili, false, true);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(OpenBeforeSearch, "loots");

    // The search asks for the list, so its command runs as well.
    private static bool OpenBeforeSearch()
    {
        if (CGameProcMain.MobilSet25("mobil_loots"))
            Open25();
        return false;
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}

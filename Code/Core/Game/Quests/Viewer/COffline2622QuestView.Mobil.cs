using static Velquor.Core.ControlNumbers;
using static Velquor.Core.QuestTexts;

namespace Velquor.Core;

// On small screens the viewer also lists quests, under four tabs (sekme). Görev: quest; satır: row.
public sealed partial class COffline2622QuestView
{
    public const int MOBIL_SATIR25 = 7;

    private const int MainTab = 0, DailyTab = 1, WeeklyTab = 2, MonthlyTab = 3;
    private const string ListRow = "satir_gorev_", RowAction = "nvset:qSel=";

    private readonly List<int> m_MobilGorev25 = [];
    private int m_iMobilSekme25;

    // The option that a finger has tapped, its row on the screen, and where the finger was then; without a place until the next tick.
    private (__IconItemSkill Item, _RECT Row)? _tapped;
    private _POINT? _tappedAt;

    // Filling the list may show another record, which opens the viewer again.
    private bool m_bMobilListeIcinde25;

    /// <summary>The record while it shows. In English: "mobile data".</summary>
    public static Data? MobilVeri25 => s_pInstance is { m_bVisible: true } view ? view.m_pData : null;

    /// <summary>The chosen option. In English: "mobile choice".</summary>
    public static int MobilSecim25 => s_pInstance?.m_iChoice ?? NoChoice;

    /// <summary>Whether it lists the daily quests.</summary>
    public static bool ListsDailyQuests => s_pInstance is { m_iMobilSekme25: DailyTab };

    private bool IsMobile => CMobilVeri25.MobilPrefab(this);

    /// <summary>Chooses an option. In English: "mobile: choose".</summary>
    public static void MobilSec25(int option)
    {
        if (option != MobilSecim25)
            s_pInstance?.Choose(option);
    }

    /// <summary>Shows the item of an option beside its row, until the finger is elsewhere.</summary>
    public static void TellOption(int option, _RECT row)
    {
        if (MobilVeri25?.Options.ElementAtOrDefault(option) is { } line && ItemOf(line) is { } item)
            (s_pInstance!._tapped, s_pInstance._tappedAt) = ((item, row), null);
    }

    public override void Open()
    {
        // What an NPC or a box offers shows at once, also while the daily quests are listed.
        var isDaily = m_bMobilListeIcinde25 || m_pData?.QuestId == DailyQuest;
        var showedDaily = m_bVisible && m_iMobilSekme25 == DailyTab;
        var wantsDaily = MobilGunlukIstek25 || showedDaily && isDaily;
        MobilGunlukIstek25 = false;
        base.Open();
        if (wantsDaily && IsMobile)
        {
            if (!showedDaily)
                CGameProcedure.s_pProcMain?.MobilGunlukIste25();
            m_iMobilSekme25 = DailyTab;
        }
        else if (m_iMobilSekme25 == DailyTab)
        {
            m_iMobilSekme25 = MainTab;
        }
        FillMobileList();
        if (IsMobile && m_pNote != null)
            UiNative25.Nodes?.WrapAndCut(m_pNote);
    }

    public override bool MobilButton25(string? id, string? act)
    {
        switch (id)
        {
            case "tab_ana":
                ShowTab(MainTab);
                return true;
            // Phones have no tab for the accepted quests: a second press leads back to them.
            case "tab_gunluk" when m_iMobilSekme25 == DailyTab:
                ShowAccepted();
                return true;
            case "tab_gunluk":
                CGameProcedure.s_pProcMain?.MobilGunlukIste25();
                ShowTab(DailyTab);
                return true;
            case "tab_haftalik" or "tab_aylik":
                ShowTab(id == "tab_haftalik" ? WeeklyTab : MonthlyTab);
                SystemMsg(Q7Lang.L("No quests of this kind.", "Bu türde görev yok."));
                return true;
            case "btn_isinlan":
                AskToCancel();
                return true;
            default:
                return ShowRow(NumberAfter(ListRow, id) is >= 0 and var row ? row : NumberAfter(RowAction, act));
        }
    }

    /// <summary>Shows the first quest under way or, without one, that there is none.</summary>
    public static void ShowFirstAccepted()
    {
        foreach (var quest in QuestState.Active())
        {
            COffline2622QuestMiniTip.ShowInfo(quest);
            return;
        }
        Show(new Data { Text = Q7Lang.L("No quest in progress.", "Sürdürülen görev yok.") });
    }

    private void TellOption()
    {
        if (_tapped is not var (item, row))
            return;
        var finger = CUIManager.MousePoint;
        _tappedAt ??= finger;
        if (!m_bVisible || _tappedAt != finger)
        {
            _tapped = null;
            return;
        }
        CUIImageTooltipDlg.MobilCapa25(row);
        COfflineIconTooltip.ShowNow(row.left, row.top, item);
    }

    private void ShowAccepted()
    {
        m_iMobilSekme25 = MainTab;
        ShowFirstAccepted();
    }

    private void ShowTab(int tab)
    {
        m_iMobilSekme25 = tab;
        FillMobileList();
    }

    private bool ShowRow(int row)
    {
        if (row < 0)
            return false;
        if (m_iMobilSekme25 == DailyTab && row < m_MobilGunluk25.Count)
            ShowDaily(m_MobilGunluk25[row]);
        else if (row < m_MobilGorev25.Count)
            COffline2622QuestMiniTip.ShowInfo(m_MobilGorev25[row]);
        return true;
    }

    private void AskToCancel()
    {
        if (m_pData == null)
            return;
        if (m_pData.CanAccept)
        {
            Close(); // an offer is declined: who does not hand a quest in yet still wants to keep it
            return;
        }
        CGameProcMain.GorevKimlik79(m_pData.QuestId, out var quest, out var helper);
        if (!QuestState.IsActive(quest) || helper <= 0)
        {
            SystemMsg(Q7Lang.L("This quest is not in progress.", "Bu görev sürmüyor; iptal edilecek bir şey yok."));
            return;
        }
        var question = Q7Lang.L("Cancel the quest \"{0}\"?", "\"{0}\" görevi iptal edilsin mi?").Replace("{0}", m_pData.Title);
        COffline2622Prompt.Choose(Q7Lang.L("Cancel quest", "Görevi iptal et"), question, () =>
        {
            HostAbandon?.Invoke(helper);
            Close();
        }, null);
    }

    private void FillMobileList()
    {
        var firstRow = Numbered(ListRow, 0);
        if (m_bMobilListeIcinde25 || Find(firstRow) == null && CMobilVeri25.YerliBul(this, firstRow) == null)
            return;
        m_bMobilListeIcinde25 = true;
        try
        {
            m_MobilGorev25.Clear();
            if (m_iMobilSekme25 == DailyTab)
                FillDailyList();
            else
                FillQuestList();
        }
        finally
        {
            m_bMobilListeIcinde25 = false;
        }
    }

    private void FillQuestList()
    {
        if (m_iMobilSekme25 == MainTab)
            m_MobilGorev25.AddRange(QuestState.Active());
        for (int row = 0, shown = ShowListRows(m_MobilGorev25.Count); row < shown; row++)
        {
            var wants = Wants(m_MobilGorev25[row]);
            var (done, needed) = Total(wants);
            WriteListRow(row, CMobilVeri25.GorevAdi25(m_MobilGorev25[row]), needed > 0 ? $"{done} / {needed}" : "", done, needed);
        }
    }

    // Gives the number of rows that show.
    private int ShowListRows(int entries)
    {
        for (var row = 0; row < MOBIL_SATIR25; row++)
            CMobilVeri25.YerliGoster(this, Numbered(ListRow, row), row < entries);
        return Math.Min(entries, MOBIL_SATIR25);
    }

    private void WriteListRow(int row, string name, string status, int done, int needed)
    {
        CMobilVeri25.DizgiYaz(this, Numbered("txt_gorev_ad_", row), name);
        CMobilVeri25.DizgiYaz(this, Numbered("txt_gorev_sayac_", row), status);
        var (id, range) = (Numbered("prg_gorev_", row), Math.Max(1, needed));
        var value = Math.Clamp(done, 0, range);
        if (Find<CQ7UIProgress>(id) is { } bar)
        {
            bar.SetRange(0, range);
            bar.SetCurValue(value);
        }
        else
        {
            UiNative25.Nodes?.FillBar(this, id, (float)value / range);
        }
    }

    // The design for small screens draws the cells its own way.
    private void MobileRefresh(Data data)
    {
        if (!IsMobile)
            return;
        m_pNote?.SetString(data.Text);
        var isDaily = data.QuestId == DailyQuest;
        if (!isDaily)
            (MobilGunlukDurum25, MobilGunlukOdulHazir25) = ("", false);
        for (var row = 0; row < Rows; row++)
        {
            HideCells(Numbered(NeedRow, row), NeedButton, andTexts: false);
            HideCells(Numbered(OptionRow, row), RewardButton, isDaily);
            HideCells(Numbered(RewardRow, row), RewardButton, isDaily);
        }
        if (Find<CQ7UIButton>("btn_accept") is { m_bVisible: true } accept)
            CMobilDugme25.Yazi(accept, MobileCaption(data));
        UiNative25.Nodes?.SyncBack(this);
    }

    private void HideCells(string row, string button, bool andTexts)
    {
        if (Find(row) is not { } group)
            return;
        foreach (var child in group.m_Children)
        {
            if (child is CQ7UIString)
                child.SetVisible(!andTexts); // A quest that follows a daily one needs them again
            else if (child is CQ7UIIcon || child.m_szID.StartsWith(button, StringComparison.Ordinal))
                child.SetVisible(false);
        }
    }

    private static string MobileCaption(Data data) => data switch
    {
        { CanClaim: true } or { QuestId: DailyQuest, CanAccept: true } => Q7Lang.L("Claim reward", "Ödülü al"),
        { Options.Count: > 0, AcceptLabel: "Open" } => Q7Lang.L("Open", "Aç"),
        { CanAccept: false } => data.AcceptLabel ?? "",
        _ => data.AcceptLabel == Q7Lang.L("Exchange", "Takas") ? data.AcceptLabel : Q7Lang.L("Accept", "Kabul et"),
    };
}

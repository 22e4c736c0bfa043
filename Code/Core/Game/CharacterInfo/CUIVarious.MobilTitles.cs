namespace Velquor.Core;

// The titles' tab of the design for small screens.
public sealed partial class CUIVarious
{
    // Rows of the layout, and those that show at most. In English: "number" and "widest number".
    private const int MOBIL_UNVAN25 = 5, MOBIL_UNVAN_EN25 = 9;

    // From one row to the next. In English: "step".
    private const float UNVAN_ADIM25 = 71;

    private const string TitleRow = "unvan_satir_", ApplyTitle = "btn_unvan_uygula";
    private const uint AppliedColor = 0xFF4CE64C, LockedColor = 0xFF808080, RefusalColor = 0xFFFF3B3B;

    // An achievement for each title, those that are earned first. In English: "titles".
    private readonly List<int> m_MobilUnvan25 = [];

    // The earned ones among them. In English: "earned".
    private readonly HashSet<int> m_MobilUnvanKazan83 = [];

    private readonly HashSet<int> _listedTitles = [];

    // The selected title, -1 for none, and the page. In English: "selection" and "page".
    private int m_iMobilUnvanSec25 = -1, m_iMobilUnvanSayfa25;

    // The title that the player has tapped, 0 for none. It stays selected when a newly earned one comes before it.
    private int _tappedTitle;

    // The colour that each row has in the layout. In English: "colour".
    private readonly Dictionary<int, uint> m_UnvanRenk83 = [];

    // Copied rows. In English: "added titles".
    private readonly List<CQ7UIBase> m_UnvanEk25 = [];

    private bool HasTitlePages => m_MobilUnvan25.Count > MOBIL_UNVAN_EN25;

    // With several pages the last row turns them.
    private int TitlesAPage => HasTitlePages ? MOBIL_UNVAN_EN25 - 1 : MOBIL_UNVAN_EN25;

    private int SelectedAchievement => m_iMobilUnvanSec25 >= 0 && m_iMobilUnvanSec25 < m_MobilUnvan25.Count ? m_MobilUnvan25[m_iMobilUnvanSec25] : 0;

    private static __InfoPlayerMySelf? Own => CGameBase.s_pPlayer?.m_InfoExt;

    // In English: "write the titles".
    private void MobilUnvanYaz25(CGameProcMain pm)
    {
        FindTitles(pm);
        if (_tappedTitle != 0)
            m_iMobilUnvanSec25 = m_MobilUnvan25.FindIndex(achievement => CUIAchieve25.TitleOf(achievement) == _tappedTitle);
        var total = m_MobilUnvan25.Count;
        if (m_iMobilUnvanSec25 >= total)
            m_iMobilUnvanSec25 = total > 0 ? 0 : -1;
        if (!IsNews(TitleSignature()))
            return;

        Yaz25("txt_unvan_baslik", Q7Lang.Fill(Q7Lang.L("Titles · Earned {0} / {1}", "Unvanlar · Kazanılan {0} / {1}"), m_MobilUnvanKazan83.Count, total));
        MobilUnvanDuzen25();
        var pages = Math.Max(1, (total + TitlesAPage - 1) / TitlesAPage);
        if (m_iMobilUnvanSayfa25 >= pages)
            m_iMobilUnvanSayfa25 = 0;
        for (var r = 0; r < MOBIL_UNVAN_EN25; r++)
            WriteTitleRow(r, pages);
        DescribeTitle();
    }

    // Each title once: by the first achievement that has earned it, or else by the first that gives it.
    private void FindTitles(CGameProcMain pm)
    {
        m_MobilUnvan25.Clear();
        m_MobilUnvanKazan83.Clear();
        _listedTitles.Clear();
        foreach (var (id, row) in CUIAchieve25.s_Main)
        {
            if (row.sTitleID < 1 || pm.m_pUIAchieve25 is not { } achievements || !AchieveState.IsCompleted(achievements.m_Status.GetValueOrDefault(id).State) || !_listedTitles.Add(row.sTitleID))
                continue;
            m_MobilUnvan25.Add(id);
            m_MobilUnvanKazan83.Add(id);
        }
        foreach (var (id, row) in CUIAchieve25.s_Main)
        {
            if (row.sTitleID >= 1 && _listedTitles.Add(row.sTitleID))
                m_MobilUnvan25.Add(id);
        }
    }

    private HashCode TitleSignature()
    {
        var shown = Signature();
        shown.Add((m_iMobilUnvanSec25, m_iMobilUnvanSayfa25, m_MobilUnvanKazan83.Count));
        shown.Add((Own?.iCoverTitle ?? 0, Own?.iSkillTitle ?? 0));
        foreach (var achievement in m_MobilUnvan25)
            shown.Add(achievement);
        return shown;
    }

    private void WriteTitleRow(int r, int pages)
    {
        var index = m_iMobilUnvanSayfa25 * TitlesAPage + r;
        var turnsPage = HasTitlePages && r == MOBIL_UNVAN_EN25 - 1;
        var isNeeded = turnsPage || r < TitlesAPage && index < m_MobilUnvan25.Count;
        var row = UnvanSatir25(r, isNeeded);
        Goster25(row, isNeeded);
        if (row == null || !isNeeded)
            return;
        PutIntoColumn(row, r);
        CMobilDugme25.Yazi(row, turnsPage
            ? Q7Lang.Fill(Q7Lang.L("Next page ({0}/{1})", "Sonraki sayfa ({0}/{1})"), m_iMobilUnvanSayfa25 + 1, pages)
            : CUIAchieve25.TitleName(CUIAchieve25.TitleOf(m_MobilUnvan25[index])));
        if (row.m_Children.OfType<CQ7UIString>().FirstOrDefault() is not { } text)
            return;
        m_UnvanRenk83.TryAdd(r, text.m_Color);
        var color = turnsPage ? m_UnvanRenk83[r] : ColorOf(m_MobilUnvan25[index], m_UnvanRenk83[r]);
        if (text.m_Color != color)
            text.SetColor(color);
    }

    private uint ColorOf(int achievement, uint normal)
    {
        var title = CUIAchieve25.TitleOf(achievement);
        return !m_MobilUnvanKazan83.Contains(achievement) ? LockedColor
            : Own is { } own && (own.iSkillTitle == title || own.iCoverTitle == title) ? AppliedColor
            : normal;
    }

    // As far apart as the first two rows.
    private void PutIntoColumn(CQ7UIBase row, int r)
    {
        const float least = 0.01f;
        if (r < 2 || UnvanSatir25(0, false) is not { } first || UnvanSatir25(1, false) is not { } second)
            return;
        var lower = CMobilYerli25.Aralik(first, row) - r * CMobilYerli25.Aralik(first, second);
        if (Math.Abs(lower) > least)
            CMobilYerli25.Asagi(row, lower);
    }

    private void DescribeTitle()
    {
        var achievement = SelectedAchievement;
        var title = CUIAchieve25.TitleOf(achievement);
        var isEarned = m_MobilUnvanKazan83.Contains(achievement);
        Yaz25("txt_unvan_secili", achievement > 0 ? CUIAchieve25.TitleName(title) : "");
        Yaz25("txt_unvan_aciklama", CUIAchieve25.s_Main.TryGetValue(achievement, out var row) ? StateOf(title, isEarned) + row.szDesc : "");
        if (CMobilVeri25.Yerli(COfflineUI.Find(this, ApplyTitle)) is { } apply)
            UiNative25.Nodes!.Fade(apply, isEarned ? 1 : 0.4f);
        Yaz25("txt_unvan_etki", CUIAchieve25.TitleEffects25(title) is { Length: > 0 } effects ? Q7Lang.L("Effect: ", "Etki: ") + effects : "");
        MobilUnvanAyrinti25();
    }

    private static string StateOf(int title, bool isEarned)
    {
        if (Own is not { } own)
            return "";
        if (!isEarned)
            return Q7Lang.L("Locked. To earn it: ", "Kilitli. Kazanmak için: ");
        return (own.iSkillTitle == title, own.iCoverTitle == title) switch
        {
            (true, true) => Q7Lang.L("[Effect + Tag active] ", "[Etkisi + Tag açık] "),
            (true, false) => Q7Lang.L("[Effect active] ", "[Etkisi açık] "),
            (false, true) => Q7Lang.L("[Tag active] ", "[Tag açık] "),
            _ => "",
        };
    }

    // A press on a row selects its title, or turns the page.
    private void PressTitleRow(int r)
    {
        if (SatirSira25(TitleRow, MOBIL_UNVAN25, m_UnvanEk25) is >= 0 and var pressed)
            r = pressed;
        if (HasTitlePages && r == MOBIL_UNVAN_EN25 - 1)
            m_iMobilUnvanSayfa25++;
        else if (m_iMobilUnvanSayfa25 * TitlesAPage + r is >= 0 and var index && index < m_MobilUnvan25.Count)
            (m_iMobilUnvanSec25, _tappedTitle) = (index, CUIAchieve25.TitleOf(m_MobilUnvan25[index]));
        else
            return;
        m_iMobilImza25 = NothingDrawn;
        MobilSekmeYaz25();
    }

    // A title can add its bonuses, stand before the name, or both.
    private void ChooseTitle(CGameProcMain pm)
    {
        if (SelectedAchievement is not (> 0 and var achievement))
            return;
        var title = CUIAchieve25.TitleOf(achievement);
        if (!m_MobilUnvanKazan83.Contains(achievement))
        {
            pm.MsgOutput(Q7Lang.L("You have not earned this title yet.", "Bu unvanı henüz kazanmadın."), RefusalColor);
            return;
        }
        var (effect, tag) = (Own?.iSkillTitle == title, Own?.iCoverTitle == title);
        if (CMobilSecim83.TikSor is not { } ask)
        {
            Apply([true, true]);
            return;
        }
        var name = CUIAchieve25.TitleName(title);
        ask(Q7Lang.L("Title", "Unvan"), Q7Lang.Fill(Q7Lang.L("Apply \"{0}\"?", "\"{0}\" unvanı uygulansın mı?"), name),
            [Q7Lang.L("Effect (the title's bonuses)", "Etkisi (unvanın özellikleri)"), Q7Lang.Fill(Q7Lang.L("Tag ([{0}] before your name)", "Tag (adının solunda [{0}])"), name)],
            [effect || !tag, tag], Apply);

        void Apply(bool[] ticks)
        {
            if (ticks.Length < 2)
                return;
            if (ticks[0] != effect)
                pm.MsgSend_AchieveSkillTitle25(ticks[0] ? achievement : 0, ticks[0] ? title : 0);
            if (ticks[1] != tag)
                pm.MsgSend_AchieveTitle25(ticks[1] ? achievement : 0, 0);
            m_iMobilImza25 = NothingDrawn;
        }
    }

    // In English: "title's row".
    private CQ7UIBase? UnvanSatir25(int i, bool gerek) => EkSatir25(TitleRow, MOBIL_UNVAN25, m_UnvanEk25, UNVAN_ADIM25, i, gerek);
}

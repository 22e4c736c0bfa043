namespace Velquor.Core;

// On small screens the tracker is a strip of three larger rows, which is dragged in place of paged.
public sealed partial class COffline2622QuestMiniTip
{
    /// <summary>The step and the height (boy) of the rows.</summary>
    public const float MOBIL_ROW_H25 = 88, MOBIL_ROW_BOY25 = 82;

    private const int MobileRows = 3;

    /// <summary>Lays out the engine's objects of a row: the row, the template that it is a copy of, and its number.</summary>
    public static Action<CQ7UIBase, CQ7UIBase, int>? HostPlaceRow;

    // The status that each row (satır) shows
    private readonly string?[] m_szMobilSatir25 = new string?[ROWS];

    // The count (sayı) of what is done, which only the design for small screens has, and the engine's object (yerli) that it was looked up in
    private CQ7UIString? m_pMobilSayi25;
    private object? m_pMobilYerli25;
    private int m_iMobilSayi25 = -1;

    // The first entry that shows (kay: slide), and when the rows are written next (sonraki)
    private int m_iKay81;
    private float m_fMobilSonraki25;

    // What the rows were last written for, null once something else has written into them
    private int? _mobileRowsFor;

    private bool IsMobile => m_pMobilSayi25 != null;

    private int VisibleRows => IsMobile ? MobileRows : ROWS;

    /// <summary>In English: "renew the language".</summary>
    public static void DilYenile85()
    {
        s_pInstance?.ForgetRowTexts();
        if (s_pInstance != null)
            Refresh25();
    }

    public override void RenewTableTexts() => DilYenile85();

    /// <summary>Moves the strip by some entries; false when it cannot go on. In English: "scroll".</summary>
    public static bool Kaydir81(int step)
    {
        if (s_pInstance is not { IsMobile: true } tracker || step == 0)
            return false;
        var offset = Math.Max(0, Math.Min(tracker.m_iKay81 + step, tracker.m_Quests.Count - MobileRows));
        if (offset == tracker.m_iKay81)
            return false;
        tracker.m_iKay81 = offset;
        tracker.Fill();
        tracker.ForgetRowTexts();
        return true;
    }

    public override bool MobilButton25(string? id, string? act)
    {
        if (id != "btn_gorev_git")
            return base.MobilButton25(id, act);
        if (FirstShown >= m_Quests.Count)
            SystemMsg(Q7Lang.L("No quest in progress.", "Sürdürülen görev yok."));
        else if (m_Quests[FirstShown] < 0)
            IpucuDokun79(m_Quests[FirstShown]);
        else
            COffline2622QuestMap.ShowByQuest(m_Quests[FirstShown]);
        return true;
    }

    public override void MobilGuncelle25()
    {
        FollowDesign();
        if (m_pMobilSayi25 == null)
            return;
        if (DoneCount() is var done && done != m_iMobilSayi25)
            m_pMobilSayi25.SetString($"({m_iMobilSayi25 = done})");
        for (var k = 0; k < m_Rows.Count; k++)
            HostPlaceRow?.Invoke(m_Rows[k], m_pListTpl!, k);

        var now = (float)Utilities.RealTime();
        if (now < m_fMobilSonraki25)
            return;
        m_fMobilSonraki25 = now + LookEvery;
        if (StateOfRows() is var state && state == _mobileRowsFor)
            return;
        _mobileRowsFor = state;
        for (var k = 0; k < m_Rows.Count; k++)
        {
            if (m_Rows[k].m_bVisible && FirstShown + k < m_Quests.Count)
                WriteMobileRow(k, m_Quests[FirstShown + k]);
            else
                m_szMobilSatir25[k] = null;
        }
    }

    private static string MobileTitle(int id)
    {
        if (id < 0)
            return IpucuAd79(id);
        var name = CMobilVeri25.GorevAdi25(id);
        if (CGameBase.QuestGuide25(id) is not { iMinLevel: var lowest, iMaxLevel: var highest } || lowest <= 0 && highest <= 0)
            return name;
        return $"<size=77%><color=#CBBD9F>Lv.{lowest}{(lowest < highest ? $"–{highest}" : "")}</color></size> {name}";
    }

    private static string MobileStatus(int id)
    {
        if (id < 0)
            return IpucuDurum79(id);
        if (IsDone(id))
            return Q7Lang.L("Ready to turn in", "Teslime hazır");
        var wants = QuestTexts.Wants(id);
        var (done, needed) = QuestTexts.Total(wants);
        if (needed == 0)
            return Q7Lang.L("In progress", "Sürüyor");
        return $"{(done == needed ? Q7Lang.L("Completed", "Tamamlandı") : Q7Lang.L("Progress", "İlerleme"))} ({QuestTexts.Counts(wants)})";
    }

    // Another number tells that a row has something else to say.
    private int StateOfRows()
    {
        var state = new HashCode();
        for (var k = 0; k < VisibleRows && FirstShown + k < m_Quests.Count; k++)
        {
            state.Add(m_Quests[FirstShown + k]);
            state.Add(StandOf(m_Quests[FirstShown + k]));
        }
        return state.ToHashCode();
    }

    private void ForgetRowTexts()
    {
        Array.Clear(m_szMobilSatir25);
        _mobileRowsFor = null;
        m_fMobilSonraki25 = 0;
    }

    private void FollowDesign()
    {
        if (!CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
            return;
        var wasMobile = IsMobile;
        (m_pMobilSayi25, m_iMobilSayi25) = (Str("txt_gorev_sayisi"), -1);
        if (wasMobile != IsMobile && !s_bClosed25)
            Fill();
    }

    // Fill writes the desktop's text into the row, so the title is compared too.
    private void WriteMobileRow(int k, int id)
    {
        var (title, status, label) = (MobileTitle(id), MobileStatus(id), Str(m_Rows[k], "szText"));
        if (status == m_szMobilSatir25[k] && label?.m_szString == title)
            return;
        m_szMobilSatir25[k] = status;
        label?.m_bTags25 = true;
        label?.SetString(title);
        CMobilVeri25.YerliKisalt(label);
        CMobilVeri25.DizgiYaz(m_Rows[k], "txt_durum", status);
    }

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostPlaceRow = null;
}

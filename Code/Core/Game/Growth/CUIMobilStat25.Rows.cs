using System.Globalization;

namespace Velquor.Core;

// The rows: what they are called, what they hold, and which of them show.
public sealed partial class CUIMobilStat25
{
    private const uint Recommended = 0xff4fb3ff;
    private const string Green = "#4CE64C";

    // The colour that each row has in the layout. In English: "colour".
    private readonly Dictionary<int, uint> m_Renk79 = [];

    /// <summary>The free points of the stats. In English: "free stats".</summary>
    public static int StatSerbest => Math.Max(0, CGameBase.s_pPlayer?.m_InfoExt.iBonusPointRemain ?? 0);

    /// <summary>The free points of the skills. In English: "free skills".</summary>
    public static int BeceriSerbest => Math.Max(0, Agac?.m_iSkillInfo[0] ?? 0);

    // In English: "tree".
    private static CUISkillTreeDlg? Agac => PM?.m_pUISkillTreeDlg;

    /// <summary>Whether a row is one of the two stats that matter most to a class. In English: "recommended".</summary>
    public static bool Onerilen79(int eClass, int iSatir) => (eClass % 100) switch
    {
        1 or 5 or 6 => iSatir is 0 or 1,
        2 or 7 or 8 => iSatir is 1 or 2,
        3 or 9 or 10 => iSatir is 3 or 4,
        4 or 11 or 12 => iSatir is 0 or 4,
        _ => false,
    };

    /// <summary>Whether the player's class has the tree of a row. In English: "skill row open".</summary>
    public static bool BeceriSatirAcik(int i)
    {
        if (i > MasterRow || CGameBase.s_pPlayer is not { } me)
            return false;
        return CUISkillTreeDlg.MobilKademe25(me.m_InfoBase.eClass) >= (i == MasterRow ? CUISkillTreeDlg.TierMaster : CUISkillTreeDlg.TierPromoted);
    }

    /// <summary>What a row has without the collected points. In English: "present value".</summary>
    public int SimdikiDeger83(int i) => m_bBeceri ? Agac?.m_iSkillInfo.ElementAtOrDefault(FirstTree + i) ?? 0 : CUIState.StatAt(i);

    protected override void Ciz()
    {
        Txt(this, "txt_kalan_puan", Kalan.ToString(CultureInfo.InvariantCulture));
        for (var row = 0; row < Rows; row++)
        {
            var shows = !m_bBeceri || BeceriSatirAcik(row);
            if (Find<CQ7UIButton>(s_Dugme[row]) is not { } button)
                continue;
            if (button.m_bVisible != shows)
                button.SetVisible(shows);
            if (shows)
                Write(row, button);
        }
        Enable(Undo);
        Enable(Confirm);
        m_fCizAn = TimeGet() + CheckEvery;

        // Only when it changes: a button that is pressed would let go.
        void Enable(string id)
        {
            if (Find(id) is { } button && Toplam > 0 == (button.m_eState == Q7UIDef.UI_STATE_BUTTON_DISABLE))
                Etkin(id, Toplam > 0);
        }
    }

    private void Write(int row, CQ7UIButton button)
    {
        var job = CGameBase.s_pPlayer?.m_InfoBase.eClass ?? 0;
        var name = !m_bBeceri ? s_Ad[row] : job == 0 ? "" : CUISkillTreeDlg.MobilAgacAdi25(job, row);
        int value = SimdikiDeger83(row), waiting = m_Bekleyen[row];
        var caption = waiting < 1
            ? string.Create(CultureInfo.InvariantCulture, $"{name} ({value})")
            : string.Create(CultureInfo.InvariantCulture, $"{name} (<color={Green}>{value + waiting}</color>)");
        if (button.m_Children.OfType<CQ7UIString>().FirstOrDefault() is not { } text)
            return;
        text.m_bTags25 = true;
        m_Renk79.TryAdd(row, text.m_Color);
        var color = !m_bBeceri && Onerilen79(job, row) ? Recommended : m_Renk79[row];
        if (text.m_Color != color)
            text.SetColor(color);
        if (text.m_szString != caption)
            CMobilDugme25.Yazi(button, caption);
    }
}

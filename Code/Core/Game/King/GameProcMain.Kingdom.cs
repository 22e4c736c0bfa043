namespace Velquor.Core;

// The state of the kingdom, which the server tells on the zone map's channel. Kral: king.
public partial class CGameProcMain
{
    public string m_szOfflineKingName = "";
    public int m_iOfflineKingTreasury, m_iKingCrellEvent25, m_iKingExpEvent25;

    /// <summary>The stage (asama) of the election; -1 until the server has told.</summary>
    public int m_iKralAsama25 = -1;

    /// <summary>When the election (secim) is held.</summary>
    public DateTime m_KralSecim25;

    /// <summary>Azil: impeachment; aday: candidate; oneri: proposals; gereken: required.</summary>
    public int m_iKralAzil25, m_iKralAday25, m_iKralAzilOneri25, m_iKralAzilGereken25;

    public bool m_bKralSenator25;
}

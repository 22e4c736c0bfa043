namespace Velquor.Core;

// What the rest of the game knows of the king. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public CUIOfflineMenu? m_pUIOfflineKingMain, m_pUIOfflineKingNominate, m_pUIOfflineKingList, m_pUIOfflineKingBoard, m_pUIOfflineKingRegist;
    public CUIKingVote25? m_pUIKingVote25;

    /// <summary>The candidate that the player was asked about last.</summary>
    public string? m_szOfflineKingPending;

    /// <summary>The place of the chosen candidate in the list, -1 for none.</summary>
    public int m_iOfflineKingSelected = -1;

    /// <summary>The candidates, and the clan of each, "" for none.</summary>
    public readonly List<string> m_OfflineKingNominees = [], m_OfflineKingNomineeClans25 = [];

    /// <summary>Whose pledges the board lists; none while it shows one of them.</summary>
    public readonly List<string> m_OfflineKingBoardNames = [];

    /// <summary>Whose pledge was asked for last.</summary>
    public string? m_szKingBoardReading25;

    /// <summary>The pledge that the player has written, until the server has taken it.</summary>
    public string m_szOwnPledge25 = "";

    /// <summary>Whether the player writes how he introduces himself, and not his pledge.</summary>
    public bool m_bKingIntroMode25;

    public string m_szOfflineKingName = "";
    public int m_iOfflineKingTreasury, m_iKingCrellEvent25, m_iKingExpEvent25;

    /// <summary>The stage (asama) of the election; -1 until the server has told.</summary>
    public int m_iKralAsama25 = -1;

    /// <summary>When the election (secim) is held.</summary>
    public DateTime m_KralSecim25;

    /// <summary>Azil: impeachment; aday: candidate; oneri: proposals; gereken: required.</summary>
    public int m_iKralAzil25, m_iKralAday25, m_iKralAzilOneri25, m_iKralAzilGereken25;

    public bool m_bKralSenator25;

    /// <summary>The last thing that the player was told about the king.</summary>
    public string m_szKingLastMsg25 = "";

    /// <summary>The page that the menu shows.</summary>
    public int m_iOfflineKingMenu;

    public CUIOfflineMenu? m_pUIOfflineNationTax, m_pUIOfflineNationTaxRate;

    /// <summary>What the king may collect; 0 for everybody else.</summary>
    public int m_iOfflineKingTribute;

    /// <summary>The tax rate, as far as the server has told it.</summary>
    public int m_iOfflineKingTariff;

    /// <summary>The rate that the king has in his window, and may still change.</summary>
    internal int m_iTariffInWindow25;

    public void InitKingVote25(__TABLE_UI_RESRC row) => m_pUIKingVote25 = Track25(LoadNpcWnd25<CUIKingVote25>(row.szUiReKingElectionVote)?.Idle());

    internal void ForgetCandidates()
    {
        m_OfflineKingNominees.Clear();
        m_OfflineKingNomineeClans25.Clear();
    }

    public void OfflineInitKingUI(__TABLE_UI_RESRC row, int width, int height) => ElectionWindows.Load(row, width, height);

    public void KingVote25(int candidate, bool readsPledge) => ElectionWindows.Vote(candidate, readsPledge);

    /// <summary>Whether the player's character is the king. In English: "am I the king".</summary>
    public bool BenKral25() => s_pPlayer is { } me && m_szOfflineKingName.Length > 0 && Q7Lang.SameText(m_szOfflineKingName, me.IDString());

    public static void MsgSend_KingBoardWrite(string text) =>
        MsgSend_King(KingCode.Election, KingCode.Board, body => body.U8(KingCode.WritePledge).Text16(text));

    public static void MsgSend_King(byte operation, byte subCode, Action<PacketWriter>? extra = null) =>
        KingRequests.Ask(operation, subCode, extra);

    public void KingNominate25(string? name) => KingRequests.Nominate(name);

    public void KingExpEvent25(int percent) => KingRequests.RaiseExperience(percent);

    public void KingRoyalOrder25(string? text) => KingRequests.Proclaim(text);

    public void OfflineKingMsgBox(int behaviour, bool yes) => KingRequests.TakeAnswer(behaviour, yes);

    public bool OfflineKingCommand(byte command, string[] words) => RoyalCommands.Run(command, words);

    public void OfflineKingShowMenu(int page) => KingMenu.Show(page);
}

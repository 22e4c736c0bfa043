/*
 * Handles the nation's treasury window and the smaller window for the tax rate. TakeTaxButton and
 * TakeTaxRateButton turn a button's id into a local message, a question or a request to the
 * server, and ReadTax takes the answers. ShowTreasury keeps the figures of a treasury answer in
 * fields, from which the buttons later print. ShowTariff keeps the rate in the same way, and
 * "btn_ok" sends whatever it kept last.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The nation's treasury, and what its king may do there.
public partial class CGameProcMain
{
    private const uint KingNotAllowedText = 11300, RateRefusedText = 11304, RateSetText = 11359;
    private const uint TreasuryText = 11405, AskTributeText = 11406, TributeText = 11407;

    /// <summary>
    /// ShowTreasury shows these for the king and hides them for others; "btn_close" and
    /// "btn_checktax" are left out and stay as they are.
    /// </summary>
    private static readonly string[] s_kingsTaxButtons = ["btn_taxcollection", "btn_tribute", "btn_taxchange", "btn_introduce"];

    public CUIOfflineMenu? m_pUIOfflineNationTax, m_pUIOfflineNationTaxRate;

    /// <summary>What the king may collect; 0 for everybody else.</summary>
    public int m_iOfflineKingTribute;

    /// <summary>The tax rate that the window shows.</summary>
    public int m_iOfflineKingTariff;

    // As the player's system groups digits
    private static string Grouped(int money) => money.ToString("N0", CultureInfo.CurrentCulture);

    private void TakeTaxButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_close": OfflineClose(window); break;
            case "btn_checktax": MsgOutput(OfflineUI.Text(TreasuryText, Grouped(m_iOfflineKingTreasury)), LineColor.Yellow); break;
            case "btn_taxcollection":
                // Nothing is sent yet: the behaviour code comes back with the answer, and a yes
                // makes KingRequests ask for the tribute.
                MessageBoxPost(OfflineUI.Text(AskTributeText, Grouped(m_iOfflineKingTribute)), "", MB_YESNO, BEHAVIOR_OFFLINE_KING_FUND);
                break;
            case "btn_tribute": MsgSend_King(KingCode.Tax, KingCode.GiveTribute); break;
            case "btn_taxchange":
                OfflineClose(window);
                MsgSend_King(KingCode.Tax, KingCode.AskRate);
                break;
            case "btn_introduce":
                OfflineClose(window);
                MsgSend_King(KingCode.Introduction, KingCode.AskIntroduction);
                break;
        }
    }

    private void TakeTaxRateButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_cancel": OfflineClose(window); break;
            case "btn_ok":
                OfflineClose(window);
                MsgSend_King(KingCode.Tax, KingCode.SetRate, body => body.U8((byte)m_iOfflineKingTariff));
                break;
            // Moves one step and stays within 0 and HighestRate: "btn_down" at 0 gives -1, which
            // is clamped back to 0.
            case "btn_up" or "btn_down": ShowTariff(Math.Clamp(m_iOfflineKingTariff + (id == "btn_up" ? 1 : -1), 0, KingCode.HighestRate)); break;
        }
    }

    private void ShowTariff(int rate)
    {
        m_iOfflineKingTariff = rate;
        OfflineUI.Child<CQ7UIString>(m_pUIOfflineNationTaxRate, "text_money")?.SetStringAsInt(rate);
    }

    private void ReadTax(byte subCode, Packet pkt)
    {
        // The result stands before the rest of each answer, so it is read before the sub-code
        // decides what follows.
        var result = pkt.read_short();
        // Two answers are let through with -1: the treasury still carries a figure for those who
        // are not king, and GiveTribute has its own text.
        if (result == -1 && subCode is not (KingCode.Treasury or KingCode.GiveTribute))
        {
            MsgOutput(OfflineUI.Text(KingNotAllowedText), LineColor.Loss);
            return;
        }
        switch (subCode)
        {
            case KingCode.Treasury: ShowTreasury(result == KingCode.Done, pkt.read_int(), pkt.read_int()); break;
            case KingCode.CollectTribute: MsgOutput(OfflineUI.Text(TributeText, Grouped(pkt.read_int())), LineColor.Yellow); break;
            case KingCode.AskRate:
                var rate = pkt.read_int();
                // A negative rate counts down from the highest: -3 shows as HighestRate - 3.
                ShowTariff(rate < 0 ? rate + KingCode.HighestRate : rate);
                OfflineOpen(m_pUIOfflineNationTaxRate);
                break;
            case KingCode.SetRate when result == KingCode.Done: KingMsg25(OfflineUI.Text(RateSetText, pkt.read_byte()), LineColor.Yellow); break;
            case KingCode.SetRate: MsgOutput(OfflineUI.Text(RateRefusedText), LineColor.Loss); break;
            case KingCode.GiveTribute: MsgOutput(OfflineUI.Text(result switch { 1 => 11411, -1 => 11410, _ => 11409 }), ColorOf(result)); break;
        }
    }

    /// <summary>
    /// What the numbers mean depends on isKing. For the king, 500 and 9000 are tribute and
    /// treasury; for others the first is the treasury, the second is dropped and the tribute
    /// becomes 0.
    /// </summary>
    private void ShowTreasury(bool isKing, int first, int second)
    {
        (m_iOfflineKingTribute, m_iOfflineKingTreasury) = isKing ? (first, second) : (0, first);
        foreach (var id in s_kingsTaxButtons)
            ShowInMenu(m_pUIOfflineNationTax, id, isKing);
        // Without a player this is false, so the notice for the other nation is chosen.
        var isDorvask = s_pPlayer?.Nation() == GameDef.NATION_DORVASK;
        SetMenuText(m_pUIOfflineNationTax, "str_notice", OfflineUI.Text((isKing, isDorvask) switch
        {
            (true, true) => 11399,
            (true, false) => 11400,
            (false, true) => 11403,
            (false, false) => 11404,
        }));
        OfflineOpen(m_pUIOfflineNationTax);
    }
}

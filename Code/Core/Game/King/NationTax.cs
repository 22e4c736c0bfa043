/*
 * Runs the treasury window and the window for the tax rate, from the click to the server's answer.
 * TakeButton and TakeRateButton send requests through KingRequests, and Take reads what comes
 * back. Two rates are kept apart: m_iOfflineKingTariff is the one the server told,
 * m_iTariffInWindow25 the one being edited. The tribute and treasury fields are filled by
 * ShowTreasury and kept up to date by later answers, so that the buttons can decide and print
 * without asking again.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The nation's treasury, and what its king may do there.</summary>
internal static class NationTax
{
    public const uint KingNotAllowedText = 11300;

    private const uint TreasuryText = 11405, AskTributeText = 11406, TributeText = 11407, NoTributeText = 11410;
    private const uint RateRefusedText = 11304, RateSetText = 11359;

    private static readonly string[] s_kingsButtons = ["btn_taxcollection", "btn_tribute", "btn_taxchange", "btn_introduce"];

    private static CGameProcMain Main => s_pProcMain!;

    public static void TakeButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_close": OfflineClose(window); break;
            case "btn_checktax": Main.MsgOutput(OfflineUI.Text(TreasuryText, Q7Lang.Number(Main.m_iOfflineKingTreasury)), LineColor.Yellow); break;
            // Stands before the plain case, so that a tribute of 0 is answered here and no
            // question about an empty sum is put.
            case "btn_taxcollection" when Main.m_iOfflineKingTribute == 0:
                Main.MsgOutput(OfflineUI.Text(NoTributeText), LineColor.Loss);
                break;
            case "btn_taxcollection":
                MessageBoxPost(OfflineUI.Text(AskTributeText, Q7Lang.Number(Main.m_iOfflineKingTribute)), "", MB_YESNO, BEHAVIOR_OFFLINE_KING_FUND);
                break;
            case "btn_tribute" when Main.m_iOfflineKingTribute == 0: GiveTribute(); break; // the server says so
            case "btn_tribute":
                // Leaving the tribute gives it away, so a sum above 0 needs a yes first. The null
                // means that a no does nothing.
                COffline2622Prompt.Choose(Q7Lang.L("Tribute", "Haraç"), Q7Lang.Fill(Q7Lang.L("Leave your tribute of {0} Crell to the nation?",
                    "{0} Crell'lik haracın ulusa kalsın mı?"), Q7Lang.Number(Main.m_iOfflineKingTribute)), GiveTribute, null);
                break;
            case "btn_taxchange":
                OfflineClose(window);
                KingRequests.Ask(KingCode.Tax, KingCode.AskRate);
                break;
            case "btn_introduce":
                OfflineClose(window);
                KingRequests.Ask(KingCode.Introduction, KingCode.AskIntroduction);
                break;
        }
    }

    public static void TakeRateButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_cancel": OfflineClose(window); break;
            case "btn_ok":
                OfflineClose(window);
                // Sends the edited rate. The server's rate stays unchanged until the answer to
                // SetRate confirms it, so a refusal or "btn_cancel" leaves it as it was.
                KingRequests.Ask(KingCode.Tax, KingCode.SetRate, body => body.U8((byte)Main.m_iTariffInWindow25));
                break;
            case "btn_up" or "btn_down":
                ShowTariff(Math.Clamp(Main.m_iTariffInWindow25 + (id == "btn_up" ? 1 : -1), 0, KingCode.HighestRate));
                break;
        }
    }

    public static void Take(byte subCode, Packet pkt)
    {
        var result = pkt.read_short();
        // For most sub-codes -1 refuses someone who is not king. The treasury answer goes on to
        // its figures even so, and for GiveTribute -1 means that there is no tribute.
        if (result == -1 && subCode is not (KingCode.Treasury or KingCode.GiveTribute))
        {
            Main.MsgOutput(OfflineUI.Text(KingNotAllowedText), LineColor.Loss);
            return;
        }
        switch (subCode)
        {
            // Arguments are evaluated from left to right, so the first number in the packet
            // becomes "first". ReadMoney caps what an int cannot hold: 3,000,000,000 becomes
            // 2,147,483,647.
            case KingCode.Treasury: ShowTreasury(result == KingCode.Done, ReadMoney(pkt), ReadMoney(pkt)); break;
            case KingCode.CollectTribute:
                // Set to 0 whatever sum follows, so another click on "btn_taxcollection" is
                // answered without the server.
                Main.m_iOfflineKingTribute = 0;
                var tribute = ReadMoney(pkt);
                Main.MsgOutput(tribute == 0 ? OfflineUI.Text(NoTributeText) : OfflineUI.Text(TributeText, Q7Lang.Number(tribute)), LineColor.Yellow);
                break;
            case KingCode.AskRate:
                var rate = pkt.read_int();
                // Below 0 the rate is counted back from the highest, so -2 becomes HighestRate -
                // 2.
                Main.m_iOfflineKingTariff = rate < 0 ? rate + KingCode.HighestRate : rate;
                // If the other panel takes the rate, this window stays closed and its edited rate
                // is not touched.
                if (CUIMobilKrallik25.TakeRate(Main.m_iOfflineKingTariff))
                    break;
                ShowTariff(Main.m_iOfflineKingTariff);
                OfflineOpen(Main.m_pUIOfflineNationTaxRate);
                break;
            case KingCode.SetRate when result == KingCode.Done:
                Main.m_iOfflineKingTariff = pkt.read_byte();
                Elections.Tell(OfflineUI.Text(RateSetText, Main.m_iOfflineKingTariff), LineColor.Yellow);
                break;
            case KingCode.SetRate: Main.MsgOutput(OfflineUI.Text(RateRefusedText), LineColor.Loss); break;
            case KingCode.GiveTribute:
                // The sum is made as a long and then capped: 2,000,000,000 and 500,000,000 give
                // 2,147,483,647, where an int would wrap to a negative number. Both old values are
                // read before either field is written, so the 0 does not spoil the sum.
                if (result == KingCode.Done)
                    (Main.m_iOfflineKingTreasury, Main.m_iOfflineKingTribute) = (int.CreateSaturating((long)Main.m_iOfflineKingTreasury + Main.m_iOfflineKingTribute), 0);
                Main.MsgOutput(OfflineUI.Text(result switch { 1 => 11411, -1 => NoTributeText, _ => 11409 }), Elections.ColorOf(result));
                break;
        }
    }

    private static void GiveTribute() => KingRequests.Ask(KingCode.Tax, KingCode.GiveTribute);

    // A nation may have more than any player.
    private static int ReadMoney(Packet pkt) => int.CreateSaturating(pkt.read_uint());

    /// <summary>
    /// Changes the edited rate alone; the field is set even when the window or its text is missing.
    /// </summary>
    private static void ShowTariff(int rate)
    {
        Main.m_iTariffInWindow25 = rate;
        OfflineUI.Child<CQ7UIString>(Main.m_pUIOfflineNationTaxRate, "text_money")?.SetStringAsInt(rate);
    }

    /// <summary>
    /// The king's answer holds tribute, then treasury; for others the treasury comes first and the
    /// second number is not used. Clearing the tribute to 0 for them also steers the guarded cases
    /// in TakeButton.
    /// </summary>
    private static void ShowTreasury(bool isKing, int first, int second)
    {
        (Main.m_iOfflineKingTribute, Main.m_iOfflineKingTreasury) = isKing ? (first, second) : (0, first);
        foreach (var id in s_kingsButtons)
            ShowInMenu(Main.m_pUIOfflineNationTax, id, isKing);
        var isDorvask = s_pPlayer?.Nation() == GameDef.NATION_DORVASK;
        SetMenuText(Main.m_pUIOfflineNationTax, "str_notice", OfflineUI.Text((isKing, isDorvask) switch
        {
            (true, true) => 11399,
            (true, false) => 11400,
            (false, true) => 11403,
            (false, false) => 11404,
        }));
        OfflineOpen(Main.m_pUIOfflineNationTax);
    }
}

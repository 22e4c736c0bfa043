/*
 * Opens the siege officials' windows and turns their buttons into requests to the server. Load
 * makes each window with its own button handler; a handler closes its window, swaps it through
 * Replace, or sends a request with Ask. The rate editor works on a type and a value kept on Main:
 * OpenRate sets both, ShowRate displays them, and TakeRateButton changes or sends them, so
 * OpenRate has to come before the other two. Load must have run before these windows can open.
 */
using static System.FormattableString;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The windows of the siege's officials: who attacks the castle and when, and what its owner levies.</summary>
internal static class SiegeMenus
{
    /// <summary>
    /// Used here just to fill in the sum in the question about cancelling; the requests do not
    /// carry it.
    /// </summary>
    public const int ApplicationFee = 1_000_000;
    public const uint SiegeText = 10101, NoSiegeNowText = 10211;

    private const int FeeStep = 10_000;
    private const uint AskCancellationText = 10236;

    /// <summary>
    /// Not checked for null, so the main procedure must exist before anything here is called.
    /// </summary>
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void Load(__TABLE_UI_RESRC row, int width, int height)
    {
        // The fields can stay null, as Menu may give no window; Replace and OpenRate pass such a
        // null on to OfflineOpen.
        Main.m_pUIOfflineSiegeNpc = Menu(row.szCSWNpc, TakeSiegeButton);
        Main.m_pUIOfflineSiegePetition = Menu(row.szKCSWPetition, TakePetitionButton);
        Main.m_pUIOfflineSiegeUnion = Menu(row.szCSWAlly, TakeOwnerButton);
        Main.m_pUIOfflineSiegeSchedule = Menu(row.szCSWSchedule, TakeScheduleButton);
        Main.m_pUIOfflineSiegeAdmin = Menu(row.szCSWAdmin, TakeCastleButton);
        Main.m_pUIOfflineSiegeTariff = Menu(row.szCSWTax, TakeTariffButton);
        Main.m_pUIOfflineSiegeCollect = Menu(row.szCSWTaxCollection, TakeLevyButton);
        Main.m_pUIOfflineSiegeRate = Menu(row.szCSWTaxRate, TakeRateButton);

        CUIOfflineMenu? Menu(string layout, Action<CUIOfflineMenu, string> onButton) =>
            Main.Track25(OfflineLoadMenu(layout, width, height, onButton));
    }

    /// <summary>Sends one of the operations of <see cref="SiegeCode"/> with its type. A fee takes more room than the other values.</summary>
    public static void Ask(byte operation, byte type, int value = 0)
    {
        // A short ends at 32,767, so a fee of 40,000 would arrive as -25,536. A fee therefore
        // leaves 0 in the short and follows it as a full int, while a tax of 5 is just the short.
        var hasFee = operation == SiegeCode.Taxes && type == SiegeCode.DungeonFee;
        var request = SiegeCode.Of(operation, type).I16(hasFee ? (short)0 : (short)value);
        Send(hasFee ? request.I32(value) : request);
    }

    /// <summary>Takes the answer to a message box about a siege.</summary>
    public static void TakeAnswer(int behaviour, bool yes)
    {
        // Compares the low byte alone, so higher bits in the behaviour make no difference. A yes
        // brings up a message and sends nothing.
        if ((byte)behaviour == BEHAVIOR_OFFLINE_SIEGE_CANCEL && yes)
            Main.MsgOutput(SiegeClosedText25(), LineColor.Loss);
    }

    /// <summary>Opens the editor for a tax or for the dungeon's fee.</summary>
    public static void OpenRate(int type)
    {
        (Main.m_iOfflineRateType, Main.m_iOfflineRateValue) = (type, type switch
        {
            SiegeCode.PellisarTax => Main.m_iOfflinePellisarTariff,
            SiegeCode.MirvaneTax => Main.m_iOfflineMirvaneTariff,
            _ => Main.m_iOfflineDungeonFee,
        });
        // Needs the type and value set above, and fills in the texts before the window is opened.
        ShowRate();
        OfflineOpen(Main.m_pUIOfflineSiegeRate);
    }

    /// <summary>
    /// Rewrites both texts from the type and value on Main and sends nothing, so it has to run
    /// after each change to them. A tax of 5 reads "5%", a fee is written as a plain number.
    /// </summary>
    public static void ShowRate()
    {
        // The last case takes whatever is not one of the two taxes, as in OpenRate; another tax
        // would need its own case in both.
        var question = Main.m_iOfflineRateType switch { SiegeCode.PellisarTax => 10223u, SiegeCode.MirvaneTax => 10225u, _ => 10227u };
        SetMenuText(Main.m_pUIOfflineSiegeRate, "text_message", OfflineUI.Text(question, Main.m_iOfflineRateValue));
        var isFee = Main.m_iOfflineRateType == SiegeCode.DungeonFee;
        SetMenuText(Main.m_pUIOfflineSiegeRate, "text_money",
            isFee ? COffline2622Window.Num(Main.m_iOfflineRateValue) : Invariant($"{Main.m_iOfflineRateValue}%"));
    }

    public static void AskForOwner() => Ask(SiegeCode.Information, SiegeCode.Owner);

    /// <summary>
    /// The petition window needs two answers, the terms and the list of applicants, so two requests
    /// go out each time it opens.
    /// </summary>
    private static void AskForTerms()
    {
        Ask(SiegeCode.Information, SiegeCode.Terms);
        Ask(SiegeCode.Application, SiegeCode.Applicants);
    }

    // The answer also has the rates.
    private static void AskForTaxes() => Ask(SiegeCode.Taxes, SiegeCode.Collected);

    private static void AskForSchedule() => Ask(SiegeCode.Information, SiegeCode.Schedule);

    // One window gives way to another, which the server then fills.
    private static void Replace(CUIOfflineMenu window, CUIOfflineMenu? next, Action ask)
    {
        // The next window opens before its answer arrives, so until then it shows what it last
        // held. The request goes out even when there is no next window.
        OfflineClose(window);
        OfflineOpen(next);
        ask();
    }

    private static void TakeSiegeButton(CUIOfflineMenu window, string id)
    {
        // Closes for any button, including ids without a case below. Replace then closes the same
        // window once more before it opens the next.
        OfflineClose(window);
        switch (id)
        {
            case "btn_request": Replace(window, Main.m_pUIOfflineSiegePetition, AskForTerms); break;
            case "btn_schedule": Replace(window, Main.m_pUIOfflineSiegeSchedule, AskForSchedule); break;
            case "btn_sudden": Main.MsgOutput(OfflineUI.Text(NoSiegeNowText), LineColor.Loss); break;
        }
    }

    private static void TakePetitionButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_close": OfflineClose(window); break;
            // Sent at once and with the window left open, unlike the cancellation below.
            case "btn_application": Ask(SiegeCode.Application, SiegeCode.Apply); break;
            case "btn_application_cancel":
                // The request sits in the callback, so nothing is sent until the player has
                // answered the prompt.
                COffline2622Prompt.Choose(OfflineUI.Text(SiegeText), OfflineUI.Text(AskCancellationText, ApplicationFee),
                    () => Ask(SiegeCode.Application, SiegeCode.Cancel), null);
                break;
            case "btn_castlekeep": Replace(window, Main.m_pUIOfflineSiegeUnion, AskForOwner); break;
        }
    }

    private static void TakeOwnerButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_close": OfflineClose(window); break;
            case "btn_refresh": AskForOwner(); break;
            case "btn_application": Replace(window, Main.m_pUIOfflineSiegePetition, AskForTerms); break;
        }
    }

    private static void TakeScheduleButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            // Only these two close the window; a refresh keeps it open and asks for the schedule
            // again.
            case "btn_close" or "btn_ok": OfflineClose(window); break;
            case "btn_refresh": AskForSchedule(); break;
        }
    }

    private static void TakeCastleButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_close": OfflineClose(window); break;
            case "btn_taxcollection":
                Replace(window, Main.m_pUIOfflineSiegeCollect, AskForTaxes);
                break;
            case "btn_taxchange":
                Replace(window, Main.m_pUIOfflineSiegeTariff, AskForTaxes); // or a change would begin at 0 percent
                break;
        }
    }

    private static void TakeTariffButton(CUIOfflineMenu window, string id)
    {
        // Closes first, as the rate editor takes its place; an unknown id does no more than close.
        // The ids of the two taxes must match exactly, while the dungeon's may differ in case.
        OfflineClose(window);
        if (id == "btn_pellisar")
            OpenRate(SiegeCode.PellisarTax);
        else if (id == "btn_mirvane")
            OpenRate(SiegeCode.MirvaneTax);
        else if (id.Equals("btn_Dungeon", StringComparison.OrdinalIgnoreCase))
            OpenRate(SiegeCode.DungeonFee);
    }

    private static void TakeLevyButton(CUIOfflineMenu window, string id)
    {
        // Other ids must leave the window open, so they are turned away before the close.
        if (id is not ("btn_cancel" or "btn_levy"))
            return;
        OfflineClose(window);
        if (id == "btn_levy")
            Ask(SiegeCode.Taxes, SiegeCode.Levy);
    }

    private static void TakeRateButton(CUIOfflineMenu window, string id)
    {
        var isFee = Main.m_iOfflineRateType == SiegeCode.DungeonFee;
        switch (id)
        {
            case "btn_cancel": OfflineClose(window); break;
            case "btn_ok":
                // A fee ends in a message and is not sent. A tax goes out with its type as the
                // operation's type and the percentage as the value.
                OfflineClose(window);
                if (isFee)
                    Main.MsgOutput(SiegeClosedText25(), LineColor.Loss);
                else
                    Ask(SiegeCode.Taxes, (byte)Main.m_iOfflineRateType, Main.m_iOfflineRateValue);
                break;
            case "btn_up" or "btn_down":
                // A tax moves by 1 percent, a fee by 10,000. The clamp cuts a step short at the
                // ends: a fee of 5,000 goes down to 0, not to -5,000, and the next step up gives
                // 10,000.
                var step = (isFee ? FeeStep : 1) * (id == "btn_up" ? 1 : -1);
                Main.m_iOfflineRateValue = Math.Clamp(Main.m_iOfflineRateValue + step, 0, isFee ? SiegeCode.HighestFee : SiegeCode.HighestTax);
                ShowRate();
                break;
        }
    }
}

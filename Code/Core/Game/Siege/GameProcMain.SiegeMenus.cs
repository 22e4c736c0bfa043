/*
 * Loads the eight windows of the siege's officials and turns their buttons into requests.
 * OfflineInitSiegeUI ties each layout to one handler, which closes its window, swaps it for
 * another through Replace, or sends through MsgSend_Siege. The answers are read by SiegeAnswers,
 * which fills the windows and stores the tariffs. One rate editor serves both taxes and the
 * dungeon's fee, so OfflineOpenRate has to set type and value before OfflineUpdateRate draws them
 * and TakeRateButton changes or sends them.
 */
using static System.FormattableString;

namespace Velquor.Core;

// The windows of the siege's officials: who attacks the castle and when, and what its owner levies.
public partial class CGameProcMain
{
    private const int ApplicationFee = 1_000_000, FeeStep = 10_000;
    private const uint SiegeText = 10101, AskCancellationText = 10236, NoSiegeNowText = 10211;

    public CUIOfflineMenu? m_pUIOfflineSiegeNpc, m_pUIOfflineSiegePetition, m_pUIOfflineSiegeUnion, m_pUIOfflineSiegeSchedule;
    public CUIOfflineMenu? m_pUIOfflineSiegeAdmin, m_pUIOfflineSiegeTariff, m_pUIOfflineSiegeCollect, m_pUIOfflineSiegeRate;

    /// <summary>What the editor changes: one of the last types of <see cref="SiegeCode.Taxes"/>.</summary>
    public int m_iOfflineRateType;

    /// <summary>
    /// The value being edited, a percentage for a tax and an amount for the fee. It is apart from
    /// the stored tariffs, so cancelling changes none of them.
    /// </summary>
    public int m_iOfflineRateValue;

    /// <summary>What the castle's owner levies, as the server told last.</summary>
    public int m_iOfflinePellisarTariff, m_iOfflineMirvaneTariff, m_iOfflineDungeonFee;

    public void OfflineInitSiegeUI(__TABLE_UI_RESRC row, int width, int height)
    {
        m_pUIOfflineSiegeNpc = Menu(row.szCSWNpc, TakeSiegeButton);
        m_pUIOfflineSiegePetition = Menu(row.szKCSWPetition, TakePetitionButton);
        m_pUIOfflineSiegeUnion = Menu(row.szCSWAlly, TakeOwnerButton);
        m_pUIOfflineSiegeSchedule = Menu(row.szCSWSchedule, TakeScheduleButton);
        m_pUIOfflineSiegeAdmin = Menu(row.szCSWAdmin, TakeCastleButton);
        m_pUIOfflineSiegeTariff = Menu(row.szCSWTax, TakeTariffButton);
        m_pUIOfflineSiegeCollect = Menu(row.szCSWTaxCollection, TakeLevyButton);
        m_pUIOfflineSiegeRate = Menu(row.szCSWTaxRate, TakeRateButton);

        // The result may be null, so code that uses these fields has to cope with a missing
        // window.
        CUIOfflineMenu? Menu(string layout, Action<CUIOfflineMenu, string> onButton) => Track25(OfflineLoadMenu(layout, width, height, onButton));
    }

    /// <summary>Sends one of the operations of <see cref="SiegeCode"/> with its type. A fee takes more room than the other values.</summary>
    public static void MsgSend_Siege(byte operation, byte type, int value = 0)
    {
        // For the fee the 16-bit slot is sent as 0 and the amount follows in 32 bits, because a
        // fee of 250,000 exceeds the 32,767 a short can hold. Other values are cast to short, so
        // callers must keep them in that range.
        var hasFee = operation == SiegeCode.Taxes && type == SiegeCode.DungeonFee;
        var request = SiegeCode.Of(operation, type).I16(hasFee ? (short)0 : (short)value);
        Send(hasFee ? request.I32(value) : request);
    }

    public static string SiegeClosedText25() => Q7Lang.L("Castle siege applications and the dungeon fee are not available on this server.",
        "Kuşatma başvurusu ve zindan ücreti bu sunucuda kullanılamıyor.");

    /// <summary>Takes the answer to a message box about a siege.</summary>
    public void OfflineSiegeMsgBox(int behaviour, bool yes)
    {
        // Only the low byte of the behaviour is compared. Agreeing prints the notice that
        // applications are closed and sends nothing; declining does nothing.
        if ((byte)behaviour == BEHAVIOR_OFFLINE_SIEGE_CANCEL && yes)
            MsgOutput(SiegeClosedText25(), LineColor.Loss);
    }

    /// <summary>Opens the editor for a tax or for the dungeon's fee.</summary>
    public void OfflineOpenRate(int type)
    {
        (m_iOfflineRateType, m_iOfflineRateValue) = (type, type switch
        {
            SiegeCode.PellisarTax => m_iOfflinePellisarTariff,
            SiegeCode.MirvaneTax => m_iOfflineMirvaneTariff,
            _ => m_iOfflineDungeonFee,
        });
        // Drawn before the window opens, so it does not appear with the text of the rate edited
        // before.
        OfflineUpdateRate();
        OfflineOpen(m_pUIOfflineSiegeRate);
    }

    /// <summary>
    /// Has to run after each change of type or value, since the window does not follow the fields
    /// by itself. A tax of 5 reads "5%", while a fee is formatted by Num without a sign.
    /// </summary>
    public void OfflineUpdateRate()
    {
        var question = m_iOfflineRateType switch { SiegeCode.PellisarTax => 10223u, SiegeCode.MirvaneTax => 10225u, _ => 10227u };
        SetMenuText(m_pUIOfflineSiegeRate, "text_message", OfflineUI.Text(question, m_iOfflineRateValue));
        SetMenuText(m_pUIOfflineSiegeRate, "text_money",
            m_iOfflineRateType == SiegeCode.DungeonFee ? COffline2622Window.Num(m_iOfflineRateValue) : Invariant($"{m_iOfflineRateValue}%"));
    }

    /// <summary>
    /// Terms and applicants come as two separate answers, and both fill the petition window.
    /// </summary>
    private static void AskForTerms()
    {
        MsgSend_Siege(SiegeCode.Information, SiegeCode.Terms);
        MsgSend_Siege(SiegeCode.Application, SiegeCode.Applicants);
    }

    /// <summary>
    /// The answer serves twice: SiegeAnswers.ShowOwner puts it in the union window and passes the
    /// name on to CastleOwner.
    /// </summary>
    private static void AskForOwner() => MsgSend_Siege(SiegeCode.Information, SiegeCode.Owner);

    private static void AskForSchedule() => MsgSend_Siege(SiegeCode.Information, SiegeCode.Schedule);

    // One window gives way to another, which the server then fills.
    private static void Replace(CUIOfflineMenu window, CUIOfflineMenu? next, Action ask)
    {
        OfflineClose(window);
        OfflineOpen(next);
        // Runs even when the next window is null, so the request goes out regardless.
        ask();
    }

    private void TakeSiegeButton(CUIOfflineMenu window, string id)
    {
        // Closes for any id, so a button that should do no more than close needs no case below.
        OfflineClose(window);
        switch (id)
        {
            case "btn_request": Replace(window, m_pUIOfflineSiegePetition, AskForTerms); break;
            case "btn_schedule": Replace(window, m_pUIOfflineSiegeSchedule, AskForSchedule); break;
            case "btn_sudden": MsgOutput(OfflineUI.Text(NoSiegeNowText), LineColor.Loss); break;
        }
    }

    private void TakePetitionButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_close": OfflineClose(window); break;
            case "btn_application": MsgSend_Siege(SiegeCode.Application, SiegeCode.Apply); break;
            case "btn_application_cancel":
                // The request sits in the callback given to the prompt, so pressing the button
                // alone cancels nothing. The question receives the fee of 1,000,000 for its text.
                COffline2622Prompt.Choose(OfflineUI.Text(SiegeText), OfflineUI.Text(AskCancellationText, ApplicationFee),
                    () => MsgSend_Siege(SiegeCode.Application, SiegeCode.Cancel), null);
                break;
            case "btn_castlekeep": Replace(window, m_pUIOfflineSiegeUnion, AskForOwner); break;
        }
    }

    private void TakeOwnerButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_close": OfflineClose(window); break;
            // The window stays open here, and the answer replaces its rows.
            case "btn_refresh": AskForOwner(); break;
            case "btn_application": Replace(window, m_pUIOfflineSiegePetition, AskForTerms); break;
        }
    }

    private static void TakeScheduleButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_close" or "btn_ok": OfflineClose(window); break;
            case "btn_refresh": AskForSchedule(); break;
        }
    }

    private void TakeCastleButton(CUIOfflineMenu window, string id)
    {
        switch (id)
        {
            case "btn_close": OfflineClose(window); break;
            case "btn_taxcollection":
                // The answer also carries both tax rates, which the rate editor later starts from.
                Replace(window, m_pUIOfflineSiegeCollect, () => MsgSend_Siege(SiegeCode.Taxes, SiegeCode.Collected));
                break;
            case "btn_taxchange":
                // No request is needed: the next window only offers a choice of rate, and the
                // editor begins with the stored values.
                OfflineClose(window);
                OfflineOpen(m_pUIOfflineSiegeTariff);
                break;
        }
    }

    private void TakeTariffButton(CUIOfflineMenu window, string id)
    {
        // Any button ends the choice, including one that opens no editor. The fee's id is compared
        // without regard to case, unlike those of the taxes.
        OfflineClose(window);
        if (id == "btn_pellisar")
            OfflineOpenRate(SiegeCode.PellisarTax);
        else if (id == "btn_mirvane")
            OfflineOpenRate(SiegeCode.MirvaneTax);
        else if (id.Equals("btn_Dungeon", StringComparison.OrdinalIgnoreCase))
            OfflineOpenRate(SiegeCode.DungeonFee);
    }

    private static void TakeLevyButton(CUIOfflineMenu window, string id)
    {
        // Other ids leave the window open and send nothing.
        if (id is not ("btn_cancel" or "btn_levy"))
            return;
        OfflineClose(window);
        if (id == "btn_levy")
            MsgSend_Siege(SiegeCode.Taxes, SiegeCode.Levy);
    }

    private void TakeRateButton(CUIOfflineMenu window, string id)
    {
        // Decides the step, the upper limit, and whether OK sends anything.
        var isFee = m_iOfflineRateType == SiegeCode.DungeonFee;
        switch (id)
        {
            case "btn_cancel": OfflineClose(window); break;
            case "btn_ok":
                OfflineClose(window);
                // The fee is not sent; the player reads the closed notice instead. A tax is sent,
                // but its stored tariff changes only once SiegeAnswers.TakeTaxResult sees success.
                if (isFee)
                    MsgOutput(SiegeClosedText25(), LineColor.Loss);
                else
                    MsgSend_Siege(SiegeCode.Taxes, (byte)m_iOfflineRateType, m_iOfflineRateValue);
                break;
            case "btn_up" or "btn_down":
                // The sign comes from the button: lowering the fee gives -10,000, raising a tax
                // gives 1.
                var step = (isFee ? FeeStep : 1) * (id == "btn_up" ? 1 : -1);
                // Keeps the value between 0 and the limit of its kind; a fee of 5,000 lowered by
                // one step would be -5,000 and becomes 0.
                m_iOfflineRateValue = Math.Clamp(m_iOfflineRateValue + step, 0, isFee ? SiegeCode.HighestFee : SiegeCode.HighestTax);
                OfflineUpdateRate();
                break;
        }
    }
}

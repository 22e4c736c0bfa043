/*
 * Handles the buttons with which the king rules: events, tax and announcement. Rule picks the
 * order by the button's id, and the prompt's answer sends the message or calls the main procedure.
 * Changing the tax rate takes two steps: AskAboutTax sets _asksForRate and asks for the current
 * rate, and TakeRate opens the number prompt once that rate is handed to it. IsKing is checked
 * when a prompt is about to open, not again when it is answered.
 */
using System.Globalization;

namespace Velquor.Core;

// What the king orders.
public sealed partial class CUIMobilKrallik25
{
    private const int HighestStep = 3;

    // The king is to change the tax rate as soon as the server has told it.
    private bool _asksForRate;

    /// <summary>Has the king change the tax rate that the server has told, unless he has closed the panel since; false when he has not asked for it here.</summary>
    internal static bool TakeRate(int rate)
    {
        // Without a panel or an open request the rate is not taken, and false leaves it to the
        // caller.
        if (s_p is not { _asksForRate: true } panel)
            return false;
        // Cleared before the look at IsShown, so one request takes one rate at most. A panel
        // closed in the meantime opens no prompt, but the rate still counts as taken.
        panel._asksForRate = false;
        if (panel.IsShown)
        {
            panel.AskForNumber(Q7Lang.L("Tax rate (0-10):", "Vergi oranı (0-10):"), rate.ToString(CultureInfo.InvariantCulture), 0, KingCode.HighestRate,
                static chosen => CGameProcMain.MsgSend_King(KingCode.Tax, KingCode.SetRate, body => body.U8((byte)chosen)));
        }
        return true;
    }

    // In English: "captions of the management".
    private void YonetimYazilari25()
    {
        DugmeYazi25("btn_km_exp", Q7Lang.L("EXP event", "EXP etkinliği aç"), Q7Lang.L("10 / 30 / 50 % · 30 min", "%10 / 30 / 50 · 30 dk · kasadan"));
        DugmeYazi25("btn_km_wp", Q7Lang.L("Crell event", "Crell etkinliği aç"), Q7Lang.L("+10/20/30 % · 30 min", "+%10/20/30 · 30 dk · kasadan"));
        DugmeYazi25("btn_km_crell", Q7Lang.L("Tax", "Vergi"), Q7Lang.L("Rate 0-10 · collect income", "Oran 0-10 · geliri topla"));
        DugmeYazi25("btn_km_duyuru", Q7Lang.L("Announcement", "Duyuru gönder"), Q7Lang.L("To the whole nation", "Bütün ulusa"));
        Etkin("btn_km_wp", true);
        Etkin("btn_km_crell", true);
    }

    // In English: "button text".
    private void DugmeYazi25(string id, string title, string below)
    {
        // Without the button, or while no hook is set, nothing is written.
        if (Find(id) is { } button)
            HostCaption25?.Invoke(button, title, below);
    }

    // False for a button that is none of the king's.
    private bool Rule(CGameProcMain main, string id)
    {
        // The king's ids give true even if the player is not the king and nothing opens, so the
        // click counts as handled. AskForNumber checks the crown itself; the other two cases do it
        // here.
        switch (id)
        {
            case "btn_km_exp":
                // int.MaxValue stands for "no upper limit" and also chooses the wording of the
                // refusal.
                AskForNumber(Q7Lang.L("EXP event rate (%):", "EXP etkinliği oranı (%):"), "50", 1, int.MaxValue, main.KingExpEvent25);
                return true;
            case "btn_km_wp":
                // The step is sent, not the percentage: 2 stands for +20 % and, by the question's
                // text, costs 60,000,000 Crell.
                AskForNumber(Q7Lang.L("Crell event (1-3 = +10/20/30 % Crell from monsters, 30 min; 30,000,000 Crell per step from the treasury):",
                    "Crell etkinliği (1-3 = canavardan +%10/20/30 Crell, 30 dk; adım başına kasadan 30.000.000 Crell):"), "1", 1, HighestStep,
                    static step => CGameProcMain.MsgSend_King(KingCode.Command, KingCode.DropRate, body => body.U8((byte)step)));
                return true;
            case "btn_km_duyuru":
                if (IsKing)
                    COffline2622Prompt.Ask(Baslik, Q7Lang.L("Announcement to the whole nation:", "Bütün ulusa duyuru:"), "", main.KingRoyalOrder25);
                return true;
            case "btn_km_crell":
                if (IsKing)
                    AskAboutTax();
                return true;
            default:
                return false;
        }
    }

    private void AskAboutTax() => COffline2622Prompt.Pick(Baslik,
        Q7Lang.L("Rate: change the tax rate (0-10)\nCollect: take the tax income into your Crell", "Oran: vergi oranını değiştir (0-10)\nTopla: biriken vergiyi Crell'ine al"),
        (Q7Lang.L("Rate", "Oran"), () =>
        {
            // Set before the request goes out, so that TakeRate finds it whenever the rate comes.
            _asksForRate = true;
            CGameProcMain.MsgSend_King(KingCode.Tax, KingCode.AskRate);
        }),
        (Q7Lang.L("Collect", "Topla"), static () => CGameProcMain.MsgSend_King(KingCode.Tax, KingCode.CollectTribute)));

    private void AskForNumber(string question, string preset, int least, int most, Action<int> order)
    {
        if (!IsKing)
            return;
        COffline2622Prompt.Ask(Baslik, question, preset, answer =>
        {
            // Both bounds are included. For 0 to 10, "10" is ordered, while "11" or text that is
            // no number gets the message and orders nothing. The number has passed this test
            // before an order casts it to a byte.
            if (TypedAmount.TryRead(answer, out var number) && number >= least && number <= most)
                order(number);
            else
                CGameProcedure.s_pProcMain?.MsgOutput(most == int.MaxValue
                    ? Q7Lang.Fill(Q7Lang.L("Enter a number of at least {0}.", "En az {0} olan bir sayı gir."), least)
                    : Q7Lang.Fill(Q7Lang.L("Enter a number from {0} to {1}.", "{0} ile {1} arasında bir sayı gir."), least, most), LineColor.Refusal);
        });
    }
}

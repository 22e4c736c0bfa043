/*
 * Presses buttons that need a choice in windows where nothing is chosen, and checks that each
 * press tells the player one given line. A table pairs a way to open a window with button ids and
 * the line expected; the test walks through it in a single running client, hiding each window
 * before the next opens. The two helpers at the end bring a window to the state its row needs. Not
 * every row expects a refusal: the two with saved settings expect a report.
 */
namespace Velquor.Tests.Practice;

/// <summary>Buttons that work on something chosen, while nothing is.</summary>
public sealed class MissingChoiceTests
{
    [Fact]
    public void A_button_that_lacks_something_says_what()
    {
        (Func<WholeClient, CQ7UIBase> Open, string[] Buttons, string Line)[] cases =
        [
            (ClanExhibits.Window, ["btn_clan_whisper", "btn_Clan_party"], "Select a member in the list first."),
            (PartyExhibits.Board, ["btn_whisper", "btn_party"], "Choose somebody in the list first."),
            (PlayerExhibits.Friends, ["btn_add"], "Select the player to add first."),
            (KingExhibits.Board, ["btn_ok"], "Choose a candidate first."),
            (StallExhibits.List, ["btn_msg_ok"], "Choose a stall first."),
            (AnvilExhibits.Gear, ["btn_review"], "Put an item in first."),
            (AnvilExhibits.Accessories, ["btn_review"], "Put an item in first."),
            (AnvilExhibits.Dividing, ["btn_start"], "Put an item in first."),
            (AnvilExhibits.Combining, ["btn_ok"], "Put in first what is to be combined."),
            (UnchosenTitles, ["btn_apply"], "Choose a title first."),
            (UnchosenTitles, ["btn_take_off"], "You wear no title."),
            (UntickedLetters, ["btn_remove_delete"], "Tick the letters to delete first."),
            (StorageExhibits.ClanName, ["btn_yes"], "Type a name for the clan first."),
            (_ => Shop(), ["btn_buy"], "The cart is empty."),
            (HelpExhibits.Options, ["btn_save"], "Your settings are saved."),
            (RankExhibits.Voices, ["btn_assi_aply", "btn_kill_aply"], "Your settings are saved."),
        ];
        using var client = new WholeClient().Start();
        client.EnterWorld();
        foreach (var (open, buttons, line) in cases)
        {
            var window = open(client);
            client.Wait(0.5f);
            foreach (var button in buttons)
            {
                // Counted before the press, because the client gathers lines over the whole run
                // and several rows share one: three windows answer "Put an item in first." Only
                // the difference shows that this press spoke.
                var (told, control) = (Told(), window.GetChildByID(button) ?? COfflineUI.Find(window, button));
                Assert.True(control is { m_bVisible: true }, $"{window} has no {button}.");
                // Sent straight to the control's parent and not clicked with the pointer, so it
                // does not matter where the window lies.
                control.NotifyParent25(Q7UIDef.UIMSG_BUTTON_CLICK);
                // Exactly one more is wanted, so a line told twice fails like one not told. The
                // button stands on both sides only to be named when the test fails.
                Assert.Equal((button, told + 1), (button, Told()));
            }
            window.SetVisible(false);

            int Told() => client.InfoLines.Concat(client.ChatLines).Count(shown => shown == line);
        }
    }

    private static CQ7UIBase UnchosenTitles(WholeClient client)
    {
        var titles = (CUITitle25)AchievementExhibits.Titles(client);
        titles.Show();
        return titles;
    }

    private static CQ7UIBase UntickedLetters(WholeClient client)
    {
        var box = (CUIMailBox25)MailExhibits.ReadLetters(client);
        box.Tab25(CUIMailBox25.TAB_READ);
        return box;
    }

    private static CUITransactionDlg Shop()
    {
        CGameProcedure.s_pProcMain!.DoCommercialTransaction(101000);
        return CGameProcedure.s_pProcMain!.m_pUITransactionDlg;
    }
}

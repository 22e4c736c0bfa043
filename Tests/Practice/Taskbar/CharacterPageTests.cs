/*
 * Checks where the taskbar's character button and the key U lead when the character window, one of
 * its tabs or the clan's page is already open. The button goes to the character's own page first
 * and closes the window only from there, while the key closes at once. Both tests run for the PC
 * and the mobile windows and wait a second after each press before they look.
 */
namespace Velquor.Tests.Practice;

public sealed class CharacterPageTests
{
    private static (bool Character, bool Clan) Shown => (CGameProcedure.s_pProcMain!.m_pUIVar.m_bVisible, CGameProcedure.s_pProcMain.m_pUIClan25.m_bVisible);

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void The_button_leads_there_from_the_clans_page_which_the_key_closes(UiSet set)
    {
        using var talk = new Talk(ClientSetup.On(set));
        var client = talk.Client;
        // Founded on the server directly, since this test needs a clan but not the way to one.
        client.Server.World.Clans.Found(talk.Own, "Eelers");
        client.Answer("The clan is founded.");
        OpenClan();
        // The first press swaps the clan's page for the character's, the second closes that.
        client.Click("btn_05");
        client.Wait(1);
        client.Picture($"taskbar/from-clan-{set}");
        Assert.Equal((true, false), Shown);
        client.Click("btn_05");
        client.Wait(1);
        Assert.Equal((false, false), Shown);

        OpenClan();
        client.Strike(Key.U);
        client.Wait(1);
        Assert.Equal((false, false), Shown);

        // Checks its own result, so that a page that never opened is not taken for one that was
        // closed.
        void OpenClan()
        {
            Assert.True(CGameProcedure.s_pProcMain!.MobilPencere25("clan"));
            client.Wait(1);
            Assert.Equal((false, true), Shown);
        }
    }

    [Theory]
    [InlineData(UiSet.PC, "btn_friends")]
    [InlineData(UiSet.Mobil, "btn_knights", "btn_friends", "btn_title")]
    public void The_button_leads_there_from_the_windows_other_tabs_too_which_the_key_closes(UiSet set, params string[] tabs)
    {
        using var client = new WholeClient(ClientSetup.On(set)).Start();
        var character = client.EnterWorld().m_pUIVar;
        foreach (var tab in tabs)
        {
            client.Click("btn_05");
            client.Wait(1);
            client.Click(character.GetChildByID(tab)!);
            client.Wait(1);
            // The tab must have replaced the character's page, or the next press would prove
            // nothing.
            Assert.False(character.m_pPageState.m_bVisible, tab);
            client.Click("btn_05");
            client.Wait(1);
            client.Picture($"taskbar/from-{tab}-{set}");
            Assert.Equal((true, true), (character.m_bVisible, character.m_pPageState.m_bVisible));

            client.Click(character.GetChildByID(tab)!);
            client.Wait(1);
            client.Strike(Key.U);
            client.Wait(1);
            Assert.False(character.m_bVisible, tab);

            // Three presses: open with the old tab, go to the character's page, close. The window
            // is shut again for the next tab of the loop.
            client.Click("btn_05"); // it opens with the tab that it closed with
            client.Wait(1);
            client.Click("btn_05");
            client.Wait(1);
            client.Click("btn_05");
            client.Wait(1);
            Assert.False(character.m_bVisible, tab);
        }
    }
}

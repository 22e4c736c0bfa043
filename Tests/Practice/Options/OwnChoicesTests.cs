/*
 * Lets one character change three choices, enters with another after a restart and then with the
 * first again, to show that each finds its own.
 */
namespace Velquor.Tests.Practice;

public sealed class OwnChoicesTests
{
    private const byte Shout = GameDef.Q7_CHAT_SHOUT;

    [Fact]
    public void What_a_character_listens_to_and_wants_to_see_stays_with_it()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        Assert.Equal((true, false, false), Chosen());
        client.Click("btn_filter");
        client.Click("btn_check_shout");
        client.Click("btn_filter");
        client.Click("Btn_WarMap");
        // The field is static, so the false expected for the other character shows that entering
        // the world sets it anew.
        COffline2622WantedList.s_bNever = true;
        Assert.Equal((false, true, true), Chosen());

        client.Restart();
        client.EnterWorld("Borg", "borg");
        Assert.Equal((true, false, false), Chosen());
        client.Restart();
        client.EnterWorld();
        Assert.Equal((false, true, true), Chosen());
        // The reset must also bring back the news that this character had turned off.
        client.Say("/hudreset");
        client.Wait(0.5f);
        Assert.False(COffline2622WantedList.s_bNever);

        static (bool Listens, bool HasCompass, bool WantsNoNews) Chosen()
        {
            var main = CGameProcedure.s_pProcMain!;
            return (main.m_pUIChatDlg.Listens(Shout), COfflineUI.Find(main.m_pUIMiniMap25, "Group_WarMap")!.m_bVisible, COffline2622WantedList.s_bNever);
        }
    }
}

/*
 * Opens the battle standings from the phone menu, first where no battle is held and then in zone
 * 85, by the same two taps.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class PhoneBattleTests
{
    [Fact]
    public void A_row_of_the_menu_shows_how_the_battle_stands()
    {
        using var play = new BagPlay(ClientSetup.Phone with { IsLively = true });
        var client = play.Client;
        TapRow();
        Assert.Null(COffline2622Ladder.s_pInstance);
        Assert.Contains("There is no battle in this zone.", client.InfoLines);

        client.Say("+zone 85");
        // The client keeps ten times the zone number, hence 850, and the server must be Playing
        // too before the menu is tried again.
        client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == 850 && play.OnServer.Stage == Stage.Playing);
        client.Wait(1);
        TapRow();
        client.Until(() => COffline2622Ladder.s_pInstance is { } window && window.Control("grp_user_0").m_bVisible);
        client.Wait(0.5f);
        client.Picture("ranks/battle-phone");
        client.Tap("btn_close");
        Assert.False(COffline2622Ladder.s_pInstance!.m_bVisible);

        void TapRow()
        {
            client.Tap("btn_menu");
            client.Wait(0.5f);
            client.Picture("ranks/menu-phone");
            client.Tap("btn_m_savas");
            client.Step(2);
        }
    }
}

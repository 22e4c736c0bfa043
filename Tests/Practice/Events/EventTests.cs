using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The events of the server as a player goes through them, from the word that starts each to the empty screen after it.</summary>
public sealed class EventTests : IDisposable
{
    private readonly BagPlay _play = new(new ClientSetup { Size = (1024, 768), IsLively = true });

    private WholeClient Client => _play.Client;

    private CGameProcMain Main => _play.Main;

    private CUITempleEnter25 Entry => Main.m_pUIBdwEnter25!;

    // Every window that an event may leave behind.
    private IEnumerable<CQ7UIBase> Shown => new CQ7UIBase?[]
    {
        Main.m_pUITimer25, Main.m_pUIBdwEnter25, Main.m_pUIChaosEnter25, Main.m_pUIBorderScore25, Main.m_pUITorvekRank25, Main.m_pUITorvekChapter25,
        Main.m_pUIScore25, Main.m_pUILunaScore25, Main.m_pUIBattleScore25, Main.m_pUIFullMoon25, COffline2622TorvekRank.s_pInstance,
        COffline2622TorvekChapter.s_pInstance, COffline2622TorvekFloor.s_pInstance, COffline2622NestIndun.s_pInstance, COffline2622Anger.s_pInstance,
        COffline2622Ladder.s_pInstance,
    }.OfType<CQ7UIBase>().Where(window => window.m_bVisible);

    public void Dispose() => _play.Dispose();

    [Fact]
    public void The_border_war_is_announced_joined_scored_and_leaves_nothing()
    {
        Client.Say("+event");
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("+event border", StringComparison.Ordinal)));
        Client.Say("+level 40");
        Client.Until(() => BagPlay.Me.m_InfoBase.iLevel == 40);
        Client.Say("+event border");
        Client.Until(() => Entry.m_bVisible && Entry.TextOf("txt_vant_0") == "0");
        Assert.Equal("Border Defense War", Entry.TextOf("str_title"));
        Client.Wait(1);
        Client.Picture("events/border_announced");

        Client.Click(Entry.Control("btn_enter"));
        Client.Until(() => Entry.Control("btn_cancel").m_bVisible && Entry.TextOf("txt_vant_0") == "1");
        Assert.Equal("Border Defense War: registered.", _play.LastLine);
        Client.Click(Entry.Control("btn_cancel"));
        Client.Until(() => Entry.Control("btn_enter").m_bVisible && Entry.TextOf("txt_vant_0") == "0");
        Client.Click(Entry.Control("btn_enter"));
        Client.Until(() => Entry.m_bJoined);
        Client.Picture("events/border_joined");

        Client.Wait(Temples.SecondsToJoin);
        ArriveIn(840);
        Assert.False(Entry.m_bVisible);
        var score = Main.m_pUIBorderScore25!;
        Client.Until(() => score.m_bVisible && score.TextOf("str_endTime").Length > 0);
        Client.Until(() => score.TextOf("str_dvscore") == "10" || score.TextOf("str_vnscore") == "10");
        Client.Strike(Key.LeftAlt);
        Client.Until(() => COffline2622Ladder.s_pInstance is { } ladder && ladder.TextOf("txt_title") == "Dorvask 10 : 0 Vantiel");
        Client.Picture("events/border_scored");
        Client.Strike(Key.LeftAlt);
        Client.Until(() => score.TextOf("str_time").Length > 0);
        Client.Wait(1);
        Client.Picture("events/border_altar_waits");

        Client.Wait(ZoneEvent.Seconds);
        ArriveIn(210);
        Assert.Contains(Client.InfoLines, line => line is "Border Defense War: Dorvask" or "Border Defense War: Vantiel" or "Border Defense War: Draw");
        AssertNothingLeft();
        Assert.Equal((0, "0", "0"), (Main.m_iTempleEvent25, score.TextOf("str_dvscore"), score.TextOf("str_vnscore")));
    }

    private void ArriveIn(int zone)
    {
        Client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == zone && _play.OnServer.Stage == Stage.Playing);
        Client.Step(5);
    }

    private void AssertNothingLeft()
    {
        Client.Wait(1);
        Assert.Empty(Shown.Select(window => window.GetType().Name));
        Assert.Equal("", COffline2622InfoColumn.EventText25);
    }
}

/*
 * Drives the question that a monster stone raises on a touch screen, in two languages, and checks
 * which zone numbers count as its dungeons. The long test uses one stone three times: cancelled,
 * refused for low health, then accepted. The first two must leave the stone in the bag, or the
 * next use would have nothing to tap.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A monster stone, used with a finger.</summary>
public sealed class PhoneStoneTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void The_stone_asks_and_its_dungeon_tells_the_time(string language)
    {
        using var play = new BagPlay(ClientSetup.Phone with { Language = language });
        var (client, main) = (play.Client, play.Main);
        play.Give(MonsterStones.Stone);
        Use();
        client.Picture($"events/phone-stone-{language}");
        client.Tap("btn_cancel");
        client.Wait(1);
        Assert.Equal(1, play.CountOf(MonsterStones.Stone));

        var health = play.OnServer.Health;
        // One point is below the half that the stone asks for. The old value is put back before
        // the third use, which would otherwise be refused too.
        play.OnServer.Health = 1;
        Use();
        client.Tap("btn_ok");
        var refusal = language == "EN" ? "Your HP must be above half to use the Monster Stone." : "Canavar Taşı için canınız yarıdan fazla olmalı.";
        client.Until(() => client.InfoLines.Any(line => Q7Lang.Plain(line) == refusal));
        play.OnServer.Health = health;
        Use();
        client.Tap("btn_ok");
        // The zone number alone is not enough: the main procedure must be active again before its
        // windows can be looked at.
        client.Until(() => CUIMonsterStone25.MsBolgesi(COffline2622Window.PlayerZone()) && CGameProcedure.s_pProcActive == main);
        client.Until(() => client.Shows("txt_sure"));
        client.Wait(2);
        client.Picture($"events/phone-stone-time-{language}");
        // The pattern takes times below ten minutes, such as 04 : 59, but not 10 : 00.
        Assert.Matches("^0[0-9] : [0-5][0-9]$", client.Shown("txt_sure").Down<GuiText>()!.Text);
        Assert.False(main.m_pUITimer25!.m_bVisible);

        client.Wait(StoneDungeon.Lasts);
        client.Until(() => !CUIMonsterStone25.MsBolgesi(COffline2622Window.PlayerZone()));
        client.Wait(1);
        Assert.False(client.Shows("txt_sure"));

        void Use()
        {
            if (!play.Inventory.m_bVisible)
                client.Tap("btn_06");
            client.Wait(0.5f);
            client.Click(play.At(play.SlotOf(MonsterStones.Stone))!.pUIIcon!);
            client.Wait(0.2f);
            client.Tap("btn_kusan");
            client.Until(() => client.Shows("text_msg"));
            client.Wait(0.3f);
        }
    }

    /// <summary>
    /// Both numberings are tried at their edges: 81 to 83 as the server counts, and 810 to 839,
    /// where the tenfold number has a last digit of its own.
    /// </summary>
    [Theory]
    [InlineData(80, false)]
    [InlineData(81, true)]
    [InlineData(83, true)]
    [InlineData(84, false)]
    [InlineData(809, false)]
    [InlineData(810, true)]
    [InlineData(839, true)]
    [InlineData(840, false)]
    public void Its_dungeons_have_their_own_zones(int zone, bool isDungeon) => Assert.Equal(isDungeon, CUIMonsterStone25.MsBolgesi(zone));
}

/*
 * Plays the border war with a real client against its server, at times on both the PC and the
 * phone layout. Each test joins through EventPlay, waits for the client to arrive, then moves the
 * hero or strikes foes directly in the server's world and waits until the client's panels show the
 * result. The score panel is the common measure: its texts tell who holds the fragment, what the
 * nation has scored and when something has changed. TakeAltar and Use do the part that several
 * tests need, and leave the hero holding the fragment.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The border war as one player finds it who comes alone.</summary>
public sealed class BorderWarTests
{
    /// <summary>
    /// Compared with Origin.Prototype to find the altar in the zone. The client looks it up by the
    /// creature's own Id instead.
    /// </summary>
    private const short Altar = 14003;

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void An_enemy_is_beaten_the_altar_taken_and_its_fragment_brought_home(UiSet set)
    {
        using var play = new EventPlay(set);
        var (client, hero, score) = (play.Client, play.Hero, play.Main.m_pUIBorderScore25!);
        play.Join("border");
        // ArriveIn and iZoneCur count in tens of the server's zone number: 840 is zone 84, 210 is
        // zone 21.
        play.ArriveIn(840);
        // The panel can be up before its texts are filled, so both are awaited.
        client.Until(() => score.m_bVisible && score.TextOf("str_endTime").Length > 0);
        client.Wait(2);
        client.Picture($"{play.Folder}/border-camp");
        COffline2622GlobalMap.Open(false);
        client.Until(() => COffline2622GlobalMap.s_BolgeNpc25.Exists(static place => place is { IsGoal: true, Ad: "Altar", X: 128, Z: 138 }));
        client.Wait(0.5f);
        client.Picture($"{play.Folder}/border-map");
        COffline2622GlobalMap.s_pInstance!.Close();
        // Read before the first fight, so that the comparison at the end covers whatever the whole
        // war has earned.
        var honour = hero.Character.Honour;

        var enemy = hero.Zone.Players.First(other => other.Nation != hero.Nation);
        play.World.Travel.Send(hero, hero.Zone, enemy.Place with { X = enemy.Place.X - 4 });
        client.Wait(2);
        client.Picture($"{play.Folder}/border-fight");
        play.Beat(enemy);
        client.Until(() => score.TextOf("str_vnscore") != "0");

        TakeAltar(play, score);
        client.Wait(1);
        client.Picture($"{play.Folder}/border-fragment");
        // Read only once the fragment is held, so that earlier points don't count towards what it
        // brings.
        var before = int.Parse(score.TextOf("str_vnscore"));
        // Jump moves him within the zone and the fragment still counts at home. With Travel.Send,
        // as in the next test, it is lost.
        play.World.Travel.Jump(hero, hero.Zone.Plan.HomeOf(hero.Nation));
        // At least, not exactly, since the nation's score may also rise by other deeds in the
        // meantime.
        client.Until(() => int.Parse(score.TextOf("str_vnscore")) >= before + BorderBattle.ForFragment);
        client.Until(() => score.TextOf("str_time").Length > 0);
        client.Wait(1);
        client.Picture($"{play.Folder}/border-home");

        // Nothing more is done to end the war; it has up to 300 to run out and bring the client
        // home.
        client.Within(300, () => BagPlay.Me.m_InfoExt.iZoneCur == 210);
        play.ArriveIn(210);
        // Either side may win, so the client's own message decides whether one chest or none is
        // right. Honour must have grown in both cases.
        var hasWon = client.InfoLines.Contains("Border Defense War: Vantiel");
        Assert.Equal(hasWon ? 1 : 0, play.CountOf(EventPay.VictorsChest));
        Assert.True(hero.Character.Honour > honour);
        client.Wait(2);
        client.Picture($"{play.Folder}/border-reward");
        Assert.DoesNotContain(play.World.Players.InWorld, other => other.Zone.Number == 84);
    }

    [Fact]
    public void Whoever_is_carried_home_loses_the_fragment()
    {
        using var play = new EventPlay(UiSet.PC);
        var (hero, score) = (play.Hero, play.Main.m_pUIBorderScore25!);
        play.Join("border");
        play.ArriveIn(840);
        TakeAltar(play, score);
        var before = int.Parse(score.TextOf("str_vnscore"));
        play.World.Travel.Send(hero, hero.Zone, hero.Zone.Plan.HomeOf(hero.Nation));
        play.Client.Until(() => score.TextOf("str_time").Length > 0);
        // One point below the fragment's worth is still allowed for other deeds; a fragment paid
        // in full would reach before + ForFragment and fail.
        Assert.InRange(int.Parse(score.TextOf("str_vnscore")), before, before + BorderBattle.ForFragment - 1);
        Assert.Contains(play.Client.ChatLines, line => line.Contains("carried on foot", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Who_reaches_the_level_meanwhile_or_closes_the_entry_can_still_join(UiSet set)
    {
        using var play = new EventPlay(set);
        var (client, hero, entry) = (play.Client, play.Hero, play.Main.m_pUIBdwEnter25!);
        client.Say("+level 34");
        client.Until(() => BagPlay.Me.m_InfoBase.iLevel == 34);
        client.Say("+event border");
        // The client must have heard of the event first, or the hidden panel would prove nothing.
        client.Until(() => play.Main.m_iTempleEvent25 == CGameProcMain.EVENT_BDW25);
        Assert.False(entry.m_bVisible);
        // Gives what level 34 needs for the next one while registration runs. The panel must then
        // open without a new announcement.
        play.World.Growth.Gain(hero, Growth.Needed(34));
        client.Until(() => entry.m_bVisible);

        Press("btn_enter");
        client.Until(() => entry.m_bJoined);
        // Closing only hides the panel. When it opens again he is still joined and counted once;
        // only btn_cancel takes the entry back.
        Press("btn_close");
        client.Until(() => !entry.m_bVisible);
        client.Picture($"{play.Folder}/border-closed");
        Assert.Contains(client.InfoLines, line => line.StartsWith("While registration is open, ", StringComparison.Ordinal));
        if (set == UiSet.PC)
        {
            client.Say("/join");
        }
        else
        {
            PanelKeys.Run("events");
            client.Wait(1); // its list has come
            Press("btn_katilim");
        }
        client.Until(() => entry is { m_bVisible: true, m_bJoined: true });
        Assert.Equal("1", entry.TextOf("txt_vant_0"));
        client.Picture($"{play.Folder}/border-again");
        Press("btn_cancel");
        client.Until(() => !entry.m_bJoined);

        // In the chaos dungeon no sign of a nation covers the number of all.
        entry.Show(CGameProcMain.EVENT_CHAOS25, 60, "Chaos Dungeon");
        client.Wait(1);
        client.Picture($"{play.Folder}/chaos-entry");
        Assert.Single(entry.Control("grp_maximum").m_Children.OfType<CQ7UIImage>(), image => image is { m_szID: "", m_bVisible: true });

        // A tap goes by id alone and so also reaches buttons outside the entry panel, such as
        // btn_katilim. A click needs a control of the entry panel.
        void Press(string id)
        {
            client.Wait(1);
            if (client.Setup.Touch)
                client.Tap(id);
            else
                client.Click(entry.Control(id));
        }
    }

    [Theory]
    [InlineData("+event tournament", 96)]
    [InlineData("+siege", Sieges.CastleZone)]
    public void On_a_phone_the_entry_is_an_icon_while_another_fight_shows_its_score(string word, int zone)
    {
        using var play = new EventPlay(UiSet.Mobil);
        var (client, entry) = (play.Client, play.Main.m_pUIBdwEnter25!);
        client.Say(word);
        client.Wait(1);
        // If the command alone has not brought him to the zone, he is sent to his nation's start
        // there.
        if (play.Hero.Zone.Number != zone)
            play.World.Travel.Send(play.Hero, play.World.ZoneOf((ushort)zone)!, play.World.ZoneOf((ushort)zone)!.Plan.HomeOf(play.Hero.Nation));
        play.ArriveIn(10 * zone);
        // One condition serves both cases: the tournament shows a score panel, the siege sets
        // Active.
        client.Until(() => play.Main.m_pUIScore25!.m_bVisible || COffline2622Siege.Active);
        client.Say("+event border");
        client.Until(() => entry.SimgeGor79);
        Assert.False(entry.m_bVisible);
        client.Wait(1);
        client.Picture($"{play.Folder}/entry-in-{zone}");
        play.World.Events.SendHome(play.Hero);
        play.ArriveIn(210);
        client.Until(() => entry is { m_bVisible: true, SimgeGor79: false });
    }

    [Fact]
    public void Who_only_looks_on_does_not_keep_the_altar_from_his_nation()
    {
        using var play = new EventPlay(UiSet.PC);
        var (hero, score) = (play.Hero, play.Main.m_pUIBorderScore25!);
        play.Join("border");
        play.ArriveIn(840);
        var altar = hero.Zone.Creatures.Find(thing => thing.Origin.Prototype == Altar)!;
        play.World.Travel.Send(hero, hero.Zone, altar.Place with { X = altar.Place.X + 3 });
        // The condition also acts: each time it is asked it strikes down all living foes, so that
        // only the hero's own side is left to take the altar while he stands by.
        play.Client.Within(200, () =>
        {
            hero.Zone.Players.FindAll(foe => foe.Nation != hero.Nation && foe.IsAlive).ForEach(foe => play.World.Fights.Damage(hero, foe, foe.Health));
            return score.TextOf("str_name").Length > 0;
        });
        Assert.Contains(hero.Zone.Players, friend => friend != hero && friend.Nation == hero.Nation && friend.Character.Name == score.TextOf("str_name"));
    }

    // As often as somebody disturbs it.
    private static void TakeAltar(EventPlay play, CUIBorderScore25 score)
    {
        var hero = play.Hero;
        var altar = hero.Zone.Creatures.Find(thing => thing.Origin.Prototype == Altar)!;
        for (var tries = 0; score.TextOf("str_name") != "Tilda"; tries++)
        {
            Assert.True(tries < 20, "The altar was never left in peace.");
            // Looked up anew after each fight, because another foe may have come within 12 by
            // then.
            while (hero.Zone.Players.Find(other => other.Nation != hero.Nation && other.IsAlive && other.DistanceTo(altar) < 12) is { } foe)
                play.Beat(foe);
            play.World.Travel.Send(hero, hero.Zone, altar.Place with { X = altar.Place.X + 3 });
            play.Client.Wait(1);
            play.Main.TargetSelect(null);
            play.Client.Picture($"{play.Folder}/border-altar");
            Use(play, CGameBase.s_pOPMgr!.NPCGetByID(altar.Id, true)!);
            // One second more than the taking needs, so that the name can reach the panel before
            // the loop looks at it.
            play.Client.Wait(BorderBattle.SecondsToTake + 1);
        }
    }

    // A finger has a button for it, which comes with the place.
    private static void Use(EventPlay play, CPlayerNPC altar)
    {
        if (play.Client.Setup.Touch)
            play.Client.Tap(play.Client.TalkButton(altar));
        else
            play.Main.TalkTo(altar);
    }
}

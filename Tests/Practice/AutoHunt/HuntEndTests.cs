/*
 * Checks when the helper breaks off a hunt for town, when it must wait because the hunter is too
 * weak, and when it has to hunt on. Most tests follow one path: they make the reason true, turn on
 * its option in Genie.m_bEtc, call Start, and let UntilInTown wait for the trip and the text that
 * names the reason. Text 31015 marks a trip put off for low health; the tests then restore the
 * health on the server, send it to the client and expect the trip after all. Client and server run
 * side by side, so a test waits until the client has heard of a change before it relies on it.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;
using static Velquor.Tests.Practice.HuntSteps;
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>What takes the hunter to town or ends the hunt, and what does not.</summary>
public sealed class HuntEndTests
{
    private const uint Mend = 204003, Dew = 389165000;

    /// <summary>
    /// Two hunts in one: the first ends because a member of the party dies, the second because the
    /// party itself is gone. Turning PartyDead off in between leaves PartyEnded as the only reason
    /// for the second trip.
    /// </summary>
    [Fact]
    public void A_priest_heals_the_weakest_of_its_party_and_goes_to_town_when_left_alone()
    {
        using var talk = new Talk();
        var client = talk.Client;
        var bob = talk.Bob;
        var healed = new List<uint>();
        talk.FoundParty();
        Become(client, 204);
        talk.Own.Hears = packet =>
        {
            if (packet is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_EFFECTING, ..] && BitConverter.ToUInt32(packet, 2) == Mend)
                healed.Add(BitConverter.ToUInt32(packet, 10));
        };
        Genie.SetSlot(FirstHeal, Mend);
        Genie.m_bAutoRecovery = Genie.m_bEtc[PartyEnded] = Genie.m_bEtc[PartyDead] = true;
        Start(client);
        client.Wait(3);
        // Nobody has been hurt yet, so a heal here would mean that it is cast without need.
        Assert.Empty(healed);

        // A fifth of his health calls for a heal, and the wait ends only when he is back to at
        // least half. The first entry in the list must be his, not the priest's own.
        bob.Health = bob.MaxHealth / 5;
        Vitals.SendHealth(bob);
        client.Until(() => healed.Count > 0 && bob.Health >= bob.MaxHealth / 2);
        Assert.Equal(bob.Id, healed[0]);

        // Damage as high as his whole health kills him, which is the reason behind text 31004.
        client.Server.World.Fights.Damage(talk.Own.Zone.Creatures[^1], bob, bob.Health);
        UntilInTown(client, 31004);

        // Who is too weak to leave when the party ends leaves later.
        Genie.m_bEtc[PartyDead] = Genie.m_bAutoRecovery = false;
        Start(client);
        talk.Own.WeakenTo(1);
        // The client must know of the 1 health before the party ends. Otherwise it could still
        // count him as healthy and leave at once, and text 31015 would not come.
        client.Until(() => Me.iHP == 1);
        talk.Other.Dispose();
        client.Until(() => client.InfoLines.Contains(fmt.format_text_resource(31015)));
        talk.Own.Health = talk.Own.MaxHealth;
        Vitals.SendHealth(talk.Own);
        client.Wait(9);
        UntilInTown(client, 31003);
    }

    [Fact]
    public void An_invitation_that_is_turned_down_is_no_party_that_ended()
    {
        using var talk = new Talk();
        Genie.m_bEtc[PartyEnded] = Genie.m_bEtc[PartyDead] = true;
        Start(talk.Client);
        PartyMessages.Invite(Talk.OtherName);
        talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_PERMIT);
        talk.Client.Wait(1);
        // The answer 0 turns the invitation down. PartyEnded and PartyDead are both on, so taking
        // the invitation for a party would end the hunt here.
        talk.Other.Send(Party.Message(Packets.PARTY_PERMIT).U8(0));
        talk.UntilParty();
        talk.Client.Wait(1);
        Assert.True(Genie.m_bRunning);
    }

    /// <summary>
    /// Both reasons are prepared in either case, worn-out gear and a potion slot for mana, but only
    /// the option under test is turned on. The text at the end therefore shows which one took him
    /// to town.
    /// </summary>
    [Theory]
    [InlineData(FewMpPotions, 31001)]
    [InlineData(WeaponBroken, 31005)]
    public void It_goes_to_town_for_a_reason_but_not_with_less_than_half_its_health(int option, uint text)
    {
        using var pupil = new Pupil();
        var (client, hero) = (pupil.Client, pupil.Hero);
        Stand(client, new Spot(816, 565));
        pupil.World.Wear.SetAll(hero, 0);
        Genie.SetSlot(FirstPotion + MpPotion, Dew);
        // With 1 health he is far below half, so the first answer must be text 31015 while the
        // hunt goes on.
        hero.Health = 1;
        Vitals.SendHealth(hero);
        pupil.Settle();
        Genie.m_bEtc[option] = true;
        Start(client);
        client.Until(() => client.InfoLines.Contains(fmt.format_text_resource(31015)));
        Assert.True(Genie.m_bRunning);

        hero.Health = hero.MaxHealth;
        Vitals.SendHealth(hero);
        client.Wait(9);
        UntilInTown(client, text);
        // The text alone would not prove the trip, so his place is checked as well.
        Assert.True(hero.Place.DistanceTo(new Spot(816, 565)) > 5);
    }

    /// <summary>
    /// He starts at 35 percent, above the 30 at which he would drink but below the half that he
    /// needs to leave. The limit is one more than the potions he has, so he wants to go from the
    /// start. He must drink beyond his own setting to get away, and 1 to 3 potions are enough for
    /// that.
    /// </summary>
    [Fact]
    public void Who_drinks_only_far_below_half_his_health_comes_to_town_with_some_potions_left()
    {
        using var field = new Field(Field.Warrior, "EN", (20, BagPlay.Broth, 9));
        var (hero, potions) = (field.Hero, field.CountOf(BagPlay.Broth).Kept);
        Genie.SetSlot(FirstPotion, BagPlay.Broth);
        Genie.m_bPotionOn[HpPotion] = Genie.m_bEtc[FewHpPotions] = true;
        (Genie.m_iPotionRate[HpPotion], Genie.m_iHpCount) = (30, potions + 1);
        hero.WeakenTo(hero.MaxHealth * 35 / 100);
        field.Settle();
        Start(field.Client);
        field.Client.Within(15, () => !Genie.m_bRunning);
        UntilInTown(field.Client, 31000);
        Assert.Contains(field.Client.InfoLines, static line => line.EndsWith("what is in his slot: Nettle Broth.", StringComparison.Ordinal));
        Assert.InRange(potions - field.CountOf(BagPlay.Broth).Kept, 1, 3);
    }

    [Fact]
    public void An_archer_goes_to_town_when_his_bow_has_broken()
    {
        using var field = Field.Archer();
        field.World.Wear.SetAll(field.Hero, 0);
        field.Settle();
        Genie.m_bEtc[WeaponBroken] = true;
        Start(field.Client);
        UntilInTown(field.Client, 31005);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_rogue_goes_to_town_for_arrows_only_with_a_bow(bool hasBow)
    {
        using var field = hasBow ? Field.Archer(arrows: 1) : new Field(Field.Rogue);
        // The bow case was given a single arrow, and this takes it, so he starts with none.
        field.World.Bags.Take(field.Hero, Field.Arrow);
        field.Settle();
        Genie.m_bEtc[NoArrows] = true;
        Start(field.Client);
        field.Client.Wait(4);
        // With a bow the hunt has to end and text 31002 appear; without one neither may happen,
        // although the same option is on.
        Assert.Equal(!hasBow, Genie.m_bRunning);
        Assert.Equal(hasBow, field.Client.InfoLines.Contains(fmt.format_text_resource(31002)));
    }

    [Theory]
    [InlineData(Field.Warrior)]
    [InlineData(Field.Rogue)]
    public void What_it_fights_does_not_follow_it_to_town(ushort job)
    {
        using var field = job == Field.Rogue ? Field.Archer() : new Field(job);
        var (client, home) = (field.Client, field.Zone.Plan.HomeOf(field.Hero.Nation));
        // He stands 14 from the point where he will arrive, so the boar is still close by after
        // the trip and could easily go on chasing him.
        Stand(client, home with { Z = home.Z - 14 });
        var boar = field.Spawn(Field.Boar, 3);
        boar.Health = 100_000;
        Start(client);
        // Both must be fighting before there is a reason to leave. That is why the potion limit is
        // set only afterwards; 9999 is more than he carries, so it works at once.
        client.Until(() => boar.Enemy == field.Hero && boar.Health < 100_000);
        Genie.SetSlot(FirstPotion, BagPlay.Broth);
        (Genie.m_bEtc[FewHpPotions], Genie.m_iHpCount) = (true, 9999);
        UntilInTown(client, 31000);
        client.Wait(5);
        Assert.Null(boar.Enemy);
    }

    [Fact]
    public void A_blow_on_the_way_to_town_does_not_end_the_hunt()
    {
        using var field = new Field(Field.Warrior);
        var (client, hero) = (field.Client, field.Hero);
        Genie.SetSlot(FirstPotion + MpPotion, Dew);
        Genie.m_bEtc[FewMpPotions] = true;
        var blows = 0;
        // The door sees each request before the server does. At the first WIZ_HOME it takes two
        // thirds of the hero's health, so the server judges the trip with about a third left,
        // below the half that is needed.
        client.Server.Door = (request, answer) =>
        {
            // The count rises only for WIZ_HOME, because the right side is skipped for other
            // requests. The second try makes it 2 and does no harm to him.
            if (request[0] == Packets.WIZ_HOME && blows++ == 0)
                field.World.Fights.Damage(hero, hero, hero.Health * 2 / 3);
            // Every request is passed on, also the one with the blow; without this the server
            // would not handle it.
            answer();
        };
        Start(client);
        client.Until(() => blows == 1);
        client.Wait(3);
        Assert.True(Genie.m_bRunning && hero.IsHunting);

        hero.Health = hero.MaxHealth;
        Vitals.SendHealth(hero);
        UntilInTown(client, 31001);
        // One try that the blow spoiled and one that succeeded: he neither gives up nor asks over
        // and over.
        Assert.Equal(2, blows);
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Who_looks_at_the_stall_goes_on_hunting_afterwards_and_who_opens_it_does_not(UiSet set)
    {
        using var field = new Field(Field.Warrior, ClientSetup.On(set), (20, BagPlay.Broth, 9));
        var (client, hero, stall) = (field.Client, field.Hero, field.Main.m_pUIOfflineMerchant!);
        var boar = field.Spawn(Field.Boar, 5);
        Genie.SetSlot(FirstPotion, BagPlay.Broth);
        Genie.m_bPotionOn[HpPotion] = true;
        Start(client);
        Open();
        client.Wait(1);
        // Noted a second after the stall has opened, so that a blow already under way is not
        // counted against the pause.
        var health = boar.Health;
        hero.WeakenTo(hero.MaxHealth / 4);
        client.Until(() => hero.Health > hero.MaxHealth / 3); // he still drinks
        client.Wait(3);
        // The boar has lost nothing in the meantime, while client and server both still count him
        // as hunting: the hunt rests but has not ended.
        Assert.Equal((true, true, health), (Genie.m_bRunning, hero.IsHunting, boar.Health));
        client.Picture($"hunt/stall-{set}");
        client.Click(stall.m_pBtn_Cancel!);
        client.Until(() => boar.Health < health);

        Open();
        // AddToSlot counts from the first place of the bag, while 20 is the slot among all that
        // the hero has, hence the subtraction.
        stall.AddToSlot(20 - ItemSlot.Bag, 1, 25);
        client.Until(() => stall.m_Confirmed25[0]);
        client.Click("btn_ok");
        client.Until(() => field.Main.m_bOfflineMerchant && !Genie.m_bRunning && !hero.IsHunting);
        Assert.Contains("Ridod cannot be used while your stall is open.", client.InfoLines);

        void Open()
        {
            client.Say("/stall");
            // On the PC set the command is followed by a click on btn_sell before the stall shows;
            // the other set needs no click.
            if (set == UiSet.PC)
                client.Click("btn_sell");
            client.Until(() => stall.m_bVisible);
        }
    }

    [Fact]
    public void Whoever_is_carried_elsewhere_is_not_led_back_nor_takes_his_party_for_ended()
    {
        const ushort colony = 71;
        using var talk = new Talk();
        var (client, hero, world) = (talk.Client, talk.Own, talk.Client.Server.World);
        talk.FoundParty();
        var home = hero.Zone.Plan.HomeOf(hero.Nation);
        // About 20 from home, so a hunter who were led back to his old ground would be well away
        // from home after the five seconds below.
        Stand(client, new Spot(home.X - 13, home.Z - 15));
        Genie.m_bEtc[PartyEnded] = true;
        Start(client);
        client.Wait(1);
        client.Say("/town");
        client.Until(() => hero.Place == home);
        client.Wait(5);
        Assert.True(Genie.m_bRunning);
        Assert.InRange(hero.Place.DistanceTo(home), 0, 1);

        var there = world.ZoneOf(colony)!;
        // Going to another zone is the second way of being carried off. PartyEnded is still on, so
        // the hunt would stop if the change of zone passed for the end of the party.
        world.Travel.Send(hero, there, there.Plan.HomeOf(hero.Nation));
        client.Until(() => there.Players.Contains(hero));
        client.Wait(3);
        Assert.True(Genie.m_bRunning);
    }

    [Fact]
    public void It_hunts_on_in_an_event_which_only_the_player_himself_leaves()
    {
        using var pupil = new Pupil();
        var (client, hero, mountain) = (pupil.Client, pupil.Hero, pupil.World.ZoneOf(87)!);
        pupil.World.Travel.Send(hero, mountain, mountain.Plan.HomeOf(hero.Nation));
        // The client calls the zone 870 where the server has 87. Both sides must have arrived
        // before the hunt starts.
        client.Until(() => Hunter.m_InfoExt.iZoneCur == 870 && hero.Stage == Stage.Playing);
        client.UntilInWorld();
        Genie.SetSlot(FirstPotion + MpPotion, Dew);
        Genie.m_bEtc[FewMpPotions] = true;
        Start(client);
        client.Wait(4);
        // The reason for town is there and turned on, yet he hunts on, and no message box has
        // opened either.
        Assert.Equal((true, null), (Genie.m_bRunning, client.Message));
    }

    [Fact]
    public void Whom_an_event_fetches_hunts_no_more_until_he_wants_to()
    {
        const ushort moonWar = 64;
        using var pupil = new Pupil();
        var client = pupil.Client;
        Start(client);
        pupil.World.ZoneOf(moonWar)!.Event!.Open(pupil.Hero);
        // All three are needed: time is left, so the hunt did not simply run out, and both client
        // and server have stopped it.
        client.Until(() => Main.m_iGenieHours25 > 0 && !Genie.m_bRunning && !pupil.Hero.IsHunting);
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("Ridod has stopped", StringComparison.Ordinal)));
        client.Wait(1);
        // Being fetched ends this hunt only; a start by hand inside the event has to last.
        Start(client);
        client.Wait(2);
        Assert.True(Genie.m_bRunning && pupil.Hero.IsHunting);
    }
}

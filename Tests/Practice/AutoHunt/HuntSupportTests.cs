/*
 * Shows what Ridod does with heals, support skills, scrolls and potions, mostly with a priest or
 * warrior and one friend in a HuntingPair. A test fills slots and flags, starts Ridod and then
 * watches buffs, mana, health or the count of scrolls within a span of time. The spans carry the
 * meaning: many lie just beyond a recast of 30 seconds or a lasting time of 60. Take and
 * Effects.Apply put an effect on somebody without a cast, and the recast times are set by hand
 * where only one cause should be left.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;
using static Velquor.Tests.Practice.HuntSteps;
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>Heals, support skills and scrolls, for the hunter himself and for his friends.</summary>
public sealed class HuntSupportTests
{
    private const uint Mend = 204003, Ward = 204005, LaterMend = 211003, Poultice = 211510, HotSoup = 211520;

    /// <summary>
    /// A wound of 50 is met by the first slot, one of 300 only by the third, for himself as for a
    /// friend.
    /// </summary>
    [Theory]
    [InlineData(false, 300, HotSoup)]
    [InlineData(true, 300, HotSoup)]
    [InlineData(true, 50, LaterMend)]
    public void Of_several_heals_a_priest_uses_the_first_that_is_enough(bool isForFriend, int wound, uint heal)
    {
        using var pair = new HuntingPair(Field.LaterPriest, Field.Warrior);
        var (field, client, hero, friend) = pair;
        foreach (var (slot, skill) in ((uint[])[LaterMend, Poultice, HotSoup]).Index()) // in the order of the tree
            Genie.SetSlot(FirstHeal + slot, skill);
        (Genie.m_bAutoRecovery, Genie.m_iSkillRate) = (true, 90);
        field.World.Fights.Damage(field.Spawn(Field.Boar, 20), isForFriend ? friend : hero, wound);
        Start(client);
        // The cast is looked at, not the healing: it already tells which heal was chosen.
        client.Within(5, () => hero.Skills.Cast != null);
        Assert.Equal(heal, hero.Skills.Cast!.Value.Skill.Id);
    }

    [Fact]
    public void A_support_skill_that_is_ticked_for_the_party_reaches_its_members()
    {
        using var talk = new Talk();
        talk.FoundParty();
        Become(talk.Client, 204);
        // Kept before Ridod starts, so that any rise comes from the skill.
        var (own, other) = (talk.Own.Guard, talk.Bob.Guard);
        Genie.SetSlot(FirstAssist, Ward);
        // The index counts from FirstAssist, so 0 belongs to the slot filled above.
        Genie.m_bAssistParty[0] = true;
        Start(talk.Client);
        talk.Client.Until(() => talk.Own.Guard > own);
        // He serves himself first, and the skill has to recover before Bob can have it.
        talk.Client.Wait(29); // Nearly its recast
        talk.Client.Until(() => talk.Bob.Guard > other);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_priest_keeps_the_mana_for_his_friends_support_and_strikes_with_his_weapon_if_he_may(bool onlyWithSkills)
    {
        const uint bellStroke = 204001;
        using var pair = new HuntingPair(Field.Priest, Field.Warrior);
        var (field, client, hero, friend) = pair;
        Take(Ward, hero, field); // he needs none himself
        Genie.SetSlot(FirstAttack, bellStroke);
        Genie.SetSlot(FirstAssist, Ward);
        (Genie.m_bAssistParty[0], Genie.m_bNoBasicAttack) = (true, onlyWithSkills);
        var boar = field.Spawn(Field.Boar, 2);
        // So much health that the boar outlives the test and the blows go on.
        boar.Health = 1_000_000;
        // Leaves him 15 short of the skill's cost. If it cost 60 and he had 200, the change would
        // be -155 and leave 45.
        Vitals.ChangeMana(hero, Field.Row(Ward).iExhaustMSP - 15 - hero.Mana);
        field.Settle();
        Start(client);
        client.Within(3, () => boar.Health < 1_000_000);
        // Allowed only skills, he spends the mana on his attack, which the server's recast shows.
        // Otherwise his weapon does the fighting, and the mana grows until the friend can be
        // served.
        if (onlyWithSkills)
            client.Within(6, () => hero.Skills.ReadyAt.ContainsKey(bellStroke));
        else
            client.Within(20, () => friend.Skills.Buffs.Count > 0);
    }

    [Fact]
    public void A_lasting_heal_among_the_support_skills_is_for_those_who_lack_health()
    {
        const uint warmHands = 204004;
        using var pair = new HuntingPair(Field.Priest, Field.Warrior);
        var (field, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, warmHands);
        Genie.m_bAssistParty[0] = true;
        Start(client);
        client.Wait(10);
        // Full mana after 10 seconds shows that nothing was cast while both were well.
        Assert.Equal(hero.MaxMana, hero.Mana);
        foreach (var hurt in (Visitor[])[friend, hero])
        {
            // The hurt one is his own attacker, so no monster joins in.
            field.World.Fights.Damage(hurt, hurt, 150);
            client.Within(7, () => hurt.Skills.Doses.Count > 0);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_badly_hurt_does_not_wait_for_his_next_turn_of_a_lasting_heal(bool isFriend)
    {
        const uint warmHands = 204004;
        using var pair = new HuntingPair(Field.Priest, Field.Warrior);
        var (field, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, warmHands);
        Genie.m_bAssistParty[0] = true;
        Start(client);
        var hurt = isFriend ? friend : hero;
        // The second wound comes soon after the first heal, when it would not be his turn yet.
        for (var wound = 0; wound < 2; wound++)
        {
            // Leaves exactly 20 health, so 120 means that 100 have come back.
            field.World.Fights.Damage(hurt, hurt, hurt.Health - 20);
            client.Within(8, () => hurt.Health >= 120);
        }
    }

    [Fact]
    public void A_lasting_heal_is_not_wasted_when_a_friend_falls()
    {
        const uint warmHands = 204004;
        using var pair = new HuntingPair(Field.Priest, Field.Warrior);
        var (field, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, warmHands);
        Genie.m_bAssistParty[0] = true;
        Start(client);
        client.Wait(2);
        // Damage of his whole health kills him at once, and a dead friend must cost no mana.
        field.World.Fights.Damage(field.Spawn(Field.Boar, 20), friend, friend.Health);
        client.Wait(5);
        Assert.Equal(hero.MaxMana, hero.Mana);
    }

    [Fact]
    public void Who_is_out_of_reach_when_his_turn_comes_gets_the_support_skill_when_he_is_back()
    {
        using var pair = new HuntingPair(Field.Priest, Field.Warrior);
        var (_, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, Ward);
        Genie.m_bAssistParty[0] = true;
        Start(client);
        // His own turn comes first. Only then is the friend moved away, so that the friend's turn
        // falls into his absence.
        client.Until(() => hero.Skills.Buffs.Count > 0);
        var place = friend.Place;
        GoTo(place with { X = place.X - 30 });
        // The skill is ready again before the friend returns, so only the distance has kept it
        // from him.
        client.Wait(35); // its recast takes 30
        GoTo(place);
        client.Within(5, () => friend.Skills.Buffs.Count > 0);

        void GoTo(Spot spot)
        {
            // The place is set on the server and told to the client by hand, as the friend does
            // not walk.
            friend.Place = spot;
            client.Hear(Moves.Placing(friend));
        }
    }

    [Fact]
    public void A_support_skill_for_a_friend_that_a_stun_breaks_off_is_tried_again_before_the_next_round()
    {
        const uint shove = 201003;
        using var pair = new HuntingPair(Field.Priest, Field.Warrior);
        var (field, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, Ward);
        Genie.m_bAssistParty[0] = true;
        Start(client);
        // Waits for the cast on the friend, not the one on himself, so that the stun breaks off
        // the right one.
        client.Within(40, () => hero.Skills.Cast?.Target == friend.Id); // its recast takes 30
        Take(shove, hero, field);
        // Far less than the two minutes between rounds, so only a second try can bring the buff in
        // time.
        client.Within(30, () => friend.Skills.Buffs.Count > 0); // the next round is two minutes after the first
    }

    [Fact]
    public void Who_joins_the_party_or_rises_or_was_in_another_zone_gets_the_support_skill_that_the_others_have()
    {
        using var pair = new HuntingPair(Field.Priest, Field.Warrior, isParty: false);
        var (field, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, Ward);
        Genie.m_bAssistParty[0] = true;
        Start(client);
        client.Until(() => hero.Skills.Buffs.Count > 0);
        // Three cases follow on the same pair, and each needs the buff of the one before: joining,
        // rising from death, and coming back from another zone.
        Assert.True(field.World.Parties.TryJoin(hero, friend));
        client.Within(40, () => friend.Skills.Buffs.Count > 0); // its recast takes 30, and it lasts 120

        field.World.Fights.Damage(friend, friend, friend.Health);
        // The old buff must be gone, or the wait after the revival would be met by it.
        client.Until(() => friend.Skills.Buffs.Count == 0);
        client.Wait(1);
        field.World.Vitals.Revive(friend, friend.Place);
        client.Within(40, () => friend.Skills.Buffs.Count > 0);

        var place = friend.Place;
        TravelTo(field.World.ZoneOf(71)!, new Spot(129, 78));
        client.Wait(2);
        SkillEffects.EndAll(friend); // else it comes back with him
        TravelTo(field.Zone, place);
        client.Within(40, () => friend.Skills.Buffs.Count > 0);

        void TravelTo(Zone zone, Spot spot)
        {
            field.World.Travel.Send(friend, zone, spot);
            // The friend has no client that loads a zone, so the packet that ends the loading is
            // sent for him.
            pair.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
            client.Until(() => friend.Stage == Stage.Playing);
        }
    }

    [Fact]
    public void What_a_priest_has_himself_does_not_keep_his_support_from_his_friends()
    {
        const uint oilskin = 211610, ward = 211005;
        using var pair = new HuntingPair(Field.LaterPriest, Field.Warrior);
        var (_, client, _, friend) = pair;
        // Only the second slot is ticked for the party, so the friend can get the ward alone,
        // though the priest himself carries the better one.
        Genie.SetSlot(FirstAssist, oilskin); // the better one is for himself
        Genie.SetSlot(FirstAssist + 1, ward);
        Genie.m_bAssistParty[1] = true;
        Start(client);
        // 40 seconds cover the recast but not the 300 of his own buff: the friend is not served
        // merely because that has ended.
        client.Within(40, () => friend.Skills.Buffs.Count > 0); // his own lasts 300
    }

    [Fact]
    public void A_weaker_support_skill_does_not_take_the_place_of_one_that_another_friend_has_given()
    {
        const uint oilskin = 211610, highGround = 212810;
        using var pair = new HuntingPair(Field.LaterPriest, Field.Warrior);
        var (field, client, _, friend) = pair;
        var given = field.World.Realm.Skills[highGround]!;
        client.Wait(1);
        // The friend has the stronger effect before Ridod starts.
        Take(highGround, friend, field);
        Genie.SetSlot(FirstAssist, oilskin);
        Genie.m_bAssistParty[0] = true;
        Start(client);
        client.Wait(45); // his own comes first, and its recast takes 30
        // Single also fails if both effects stand side by side.
        Assert.Equal(given.Buff, Assert.Single(friend.Skills.Buffs).Buff);
    }

    [Fact]
    public void Who_joins_the_party_does_not_get_a_weaker_skill_of_the_same_kind_on_top()
    {
        const uint oilskin = 211610, ward = 211005;
        using var pair = new HuntingPair(Field.LaterPriest, Field.Warrior, isParty: false);
        var (field, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, oilskin);
        Genie.SetSlot(FirstAssist + 1, ward);
        Genie.m_bAssistParty[0] = Genie.m_bAssistParty[1] = true;
        Start(client);
        // Only after the priest has served himself does the friend join, so he comes in as a
        // latecomer.
        client.Until(() => hero.Skills.Buffs.Count > 0);
        Assert.True(field.World.Parties.TryJoin(hero, friend));
        // Longer than one recast of 30, time enough for the first skill and for a wrong second
        // one.
        client.Wait(40);
        Assert.Equal(field.World.Realm.Skills[oilskin]!.Buff, Assert.Single(friend.Skills.Buffs).Buff);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Of_two_support_skills_of_a_kind_it_uses_the_better_one_if_that_is_ready(bool recovers)
    {
        const uint oilskin = 211610, ward = 211005;
        using var pair = new HuntingPair(Field.LaterPriest, Field.Warrior);
        var (field, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, ward); // in the order of the tree
        Genie.SetSlot(FirstAssist + 1, oilskin);
        Genie.m_bAssistParty[0] = Genie.m_bAssistParty[1] = true;
        // 20 seconds of recast are more than the 10 in which his buff must come, so he has to take
        // the weaker one.
        if (recovers)
            field.Skills.m_RecastTimes[oilskin] = 20;
        Start(client);
        client.Within(10, () => hero.Skills.Buffs.Count > 0);
        Assert.Equal(field.World.Realm.Skills[recovers ? ward : oilskin]!.Buff, hero.Skills.Buffs[0].Buff);
        client.Within(40, () => friend.Skills.Buffs.Count > 0); // the recast of either takes 30
        // By the friend's turn the better one is ready in both cases.
        Assert.Equal(field.World.Realm.Skills[oilskin]!.Buff, friend.Skills.Buffs[0].Buff);
    }

    [Theory]
    [InlineData(Field.LaterPriest, 211005u, 211610u, true)] // a friend has no better one
    [InlineData(Field.LaterPriest, 500032u, 211610u, false)] // this one has cost a scroll
    [InlineData(Field.LaterWarrior, 205710u, 205005u, true)] // a stun has broken off the one that is for all
    public void A_weaker_support_skill_that_got_in_makes_way_for_the_better_one(ushort job, uint weaker, uint better, bool makesWay)
    {
        using var pair = new HuntingPair(job, Field.Warrior);
        var (field, client, hero, _) = pair;
        // The weaker effect is there before the start. The third column of numbers is the skill in
        // the slot, the last one whether it may replace the effect.
        Take(weaker, hero, field);
        Genie.SetSlot(FirstAssist, better);
        Start(client);
        client.Wait(8);
        // Exactly one buff must be left: either the better one has replaced the weaker, or nothing
        // has changed.
        Assert.Equal(field.World.Realm.Skills[makesWay ? better : weaker]!.Buff, Assert.Single(hero.Skills.Buffs).Buff);
    }

    [Fact]
    public void A_support_skill_that_a_stun_breaks_off_is_used_after_it_and_no_weaker_one()
    {
        const uint shout = 205005, hotBlood = 205710, shove = 201003;
        using var pair = new HuntingPair(Field.LaterWarrior, Field.Priest);
        var (field, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, shout);
        Genie.SetSlot(FirstAssist + 1, hotBlood);
        Start(client);
        client.Within(5, () => hero.Skills.Cast != null);
        Take(shove, hero, field); // it lasts 3
        // A buff on the friend can only come from the shout, as the other skill strengthens the
        // hunter alone.
        client.Within(10, () => friend.Skills.Buffs.Count > 0);
    }

    [Fact]
    public void Who_lacks_the_mana_for_his_best_support_skill_gives_a_cheaper_one_until_he_has_it()
    {
        const uint oilskin = 211610, ward = 211005;
        using var pair = new HuntingPair(Field.LaterPriest, Field.Warrior);
        var (field, client, hero, friend) = pair;
        Take(oilskin, hero, field); // he needs nothing himself
        Genie.SetSlot(FirstAssist, ward);
        Genie.SetSlot(FirstAssist + 1, oilskin);
        Genie.m_bAssistParty[0] = Genie.m_bAssistParty[1] = true;
        hero.LastFight = double.MaxValue; // nothing comes back by itself
        // One point short of the better skill, so only the cheaper one can be paid.
        Vitals.ChangeMana(hero, Field.Row(oilskin).iExhaustMSP - 1 - hero.Mana);
        field.Settle();
        Start(client);
        client.Within(6, () => friend.Skills.Buffs.Count > 0);
        Assert.Equal(field.World.Realm.Skills[ward]!.Buff, friend.Skills.Buffs[0].Buff);

        Vitals.ChangeMana(hero, hero.MaxMana - hero.Mana);
        // With full mana the better one must replace the ward at once, without waiting for it to
        // end.
        client.Within(6, () => friend.Skills.Buffs[0].Buff == field.World.Realm.Skills[oilskin]!.Buff);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void When_a_friends_own_guard_has_ended_the_priest_who_gave_him_the_last_one_comes_first(bool isThatPriest)
    {
        const uint standFast = 201006;
        using var pair = new HuntingPair(Field.Priest, Field.Warrior);
        var (field, client, _, friend) = pair;
        Take(Ward, field.Hero, field); // he needs none himself
        Genie.SetSlot(FirstAssist, Ward);
        Genie.m_bAssistParty[0] = true;
        if (isThatPriest)
        {
            // Started before the friend's own guard, this priest has given him a buff already; in
            // the other case Ridod first meets him under that guard.
            Start(client);
            client.Within(6, () => friend.Skills.Buffs.Count > 0);
        }
        Take(standFast, friend, field); // it lasts 30
        client.Wait(1);
        if (!isThatPriest)
            Start(client);
        // With the second before it, 58.5 seconds after the guard was taken. By then the earlier
        // giver must have served the friend, and the other priest must not have.
        client.Wait(57.5f);
        Assert.Equal(isThatPriest, friend.Skills.Buffs.Count > 0);
        // The other one follows within 5 seconds more, so he only waits his turn.
        client.Within(5, () => friend.Skills.Buffs.Count > 0);
    }

    [Fact]
    public void A_scroll_is_not_used_up_in_the_seconds_before_a_friend_renews_what_is_as_good()
    {
        const uint shout = 201005, muscle = 500033, scroll = 810949000;
        using var pair = new HuntingPair(Field.Rogue, Field.Warrior, isParty: false, items: (20, scroll, 5));
        var (field, client, hero, friend) = pair;
        // The friend leads this party and the hunter joins it.
        Assert.True(field.World.Parties.TryJoin(friend, hero));
        Genie.SetSlot(FirstAssist, muscle);
        Shout();
        Start(client);
        // Shouted once before Ridod starts and once while it runs, so it can see the friend renew
        // it.
        Shout();
        client.Wait(67); // it lasts 60, and comes back a little later
        // The shout has run out by now, so the unused scrolls below are due to waiting and not to
        // an effect that still works.
        Assert.Empty(hero.Skills.Buffs);
        Assert.Equal((5, 5), field.CountOf(scroll));
        // The waiting has an end: if the friend stays silent, one scroll goes.
        client.Within(90, () => field.CountOf(scroll) == (4, 4)); // he does not come back at all

        void Shout()
        {
            field.World.Magic.Effects.Apply(friend, field.World.Realm.Skills[shout]!, new MagicRecord(shout, friend.Id, -1));
            field.Settle();
        }
    }

    [Fact]
    public void Whoever_comes_to_another_zone_loses_no_support_skill_on_the_way()
    {
        const uint standFast = 201006;
        using var field = new Field(Field.Warrior, new ClientSetup { FrameTime = 0.1f });
        var (client, hero, wood) = (field.Client, field.Hero, field.World.ZoneOf(71)!);
        Genie.SetSlot(FirstAssist, standFast);
        Start(client);
        client.Until(() => hero.Skills.Buffs.Count > 0);
        client.Wait(1);
        // Cleared for client and server, so that no recast explains a delay in the new zone.
        field.Skills.m_NonActionRecastTimes.Clear();
        hero.Skills.ReadyAt.Clear();
        var isLoaded = false;
        // Holds the zone in its loading until isLoaded is set, 4 seconds after the journey began.
        CGameProcMain.HostZoneContentReady25 = _ => isLoaded;
        field.World.Travel.Send(hero, wood, wood.Plan.HomeOf(hero.Nation));
        client.Wait(4);
        isLoaded = true;
        // A use that was lost during the loading would leave him without the buff here.
        client.Within(5, () => hero.Skills.Buffs.Count > 0);
    }

    [Fact]
    public void Whoever_leaves_his_friends_for_another_zone_uses_his_scroll_there()
    {
        const uint oilskin = 211610, hide = 500032, scroll = 810948000;
        using var pair = new HuntingPair(Field.Rogue, Field.Priest, isParty: false, items: (20, scroll, 5));
        var (field, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, hide);
        field.World.Magic.Effects.Apply(friend, field.World.Realm.Skills[oilskin]!, new MagicRecord(oilskin, friend.Id, hero.Id));
        field.Settle();
        Start(client);
        // Given once before the start and once after it, so Ridod has seen the friend renew the
        // effect.
        field.World.Magic.Effects.Apply(friend, field.World.Realm.Skills[oilskin]!, new MagicRecord(oilskin, friend.Id, hero.Id)); // it lasts 300
        field.Settle();
        var wood = field.World.ZoneOf(71)!;
        SkillEffects.EndAll(hero); // else that goes on there
        field.World.Travel.Send(hero, wood, wood.Plan.HomeOf(hero.Nation));
        client.Wait(60);
        Assert.Equal((5, 5), field.CountOf(scroll)); // the friend may have come along
        // Counted from the journey, the scroll must go after 60 and before 95 seconds.
        client.Within(35, () => field.CountOf(scroll) == (4, 4));
    }

    [Fact]
    public void A_scroll_that_still_works_is_not_followed_by_another_one_in_the_next_zone()
    {
        const uint hide = 500032, scroll = 810948000;
        using var field = new Field(Field.Warrior, items: (20, scroll, 5));
        Genie.SetSlot(FirstAssist, hide);
        Start(field.Client);
        // Waits for the first scroll, so that 4 is the count to keep from here on.
        field.Client.Until(() => field.CountOf(scroll) == (4, 4));
        // There and back, so the effect has to survive two journeys.
        foreach (var zone in (Zone[])[field.World.ZoneOf(71)!, field.Zone])
        {
            field.World.Travel.Send(field.Hero, zone, zone.Plan.HomeOf(field.Hero.Nation));
            field.Client.Wait(65); // longer than it takes to recover
            // If Ridod had stopped, the unchanged count would prove nothing.
            Assert.True(Genie.m_bRunning);
            Assert.Equal((4, 4), field.CountOf(scroll));
        }
    }

    [Fact]
    public void A_scroll_is_not_used_up_between_the_hunters_own_short_skill_and_that_of_a_friend()
    {
        const uint standFast = 201006, ottersEye = 207720, hide = 500032, scroll = 810948000; // more guard all three
        using var pair = new HuntingPair(Field.LaterRogue, Field.Priest, isParty: false, items: (20, scroll, 5));
        var (field, client, hero, friend) = pair;
        Genie.SetSlot(FirstAssist, hide);
        Guard();
        Start(client);
        Guard();
        // Filled only after the friend's guard is there, so his own skill follows it.
        Genie.SetSlot(FirstAssist + 1, ottersEye); // and this one 45
        // Longer than the friend's 30 and his own 45 together, so gaps without any guard fall into
        // this time.
        client.Wait(105);
        Assert.Equal((5, 5), field.CountOf(scroll));

        void Guard() // it lasts 30
        {
            field.World.Magic.Effects.Apply(friend, field.World.Realm.Skills[standFast]!, new MagicRecord(standFast, friend.Id, hero.Id));
            field.Settle();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scroll_does_not_take_the_place_of_the_hunters_own_skill(bool recovers)
    {
        const uint stoutHeart = 205720, breath = 500034, scroll = 810950000; // more health both
        using var field = new Field(Field.LaterWarrior, new ClientSetup { FrameTime = 0.1f }, (20, scroll, 5));
        var (client, hero) = (field.Client, field.Hero);
        Genie.SetSlot(FirstAssist, stoutHeart);
        Genie.SetSlot(FirstAssist + 1, breath);
        // His own skill is 4 seconds from ready while the scroll could be used at once: he must
        // wait for it.
        if (recovers)
            field.Skills.m_NonActionRecastTimes[stoutHeart] = 4;
        Start(client);
        client.Within(9, () => hero.Skills.Buffs.Count > 0);
        client.Wait(5);
        // After 5 more seconds there is still only his own buff, and no scroll has been spent
        // beside it.
        Assert.Equal(field.World.Realm.Skills[stoutHeart]!.Buff, Assert.Single(hero.Skills.Buffs).Buff);
        Assert.Equal((5, 5), field.CountOf(scroll));
    }

    [Fact]
    public void A_scroll_does_not_take_the_place_of_a_skill_that_has_just_been_used_and_does_not_show_yet()
    {
        const uint shout = 201005, muscle = 500033, scroll = 810949000;
        using var field = new Field(Field.Warrior, new ClientSetup { FrameTime = 0.1f }, (20, scroll, 5));
        Genie.SetSlot(FirstAssist, shout);
        Genie.SetSlot(FirstAssist + 1, muscle);
        // Sets the recast on the client alone. The skill looks used, but no buff has come from the
        // server yet.
        field.Skills.SetSkillCooldown(Field.Row(shout));
        Start(field.Client);
        field.Client.Wait(3);
        Assert.Equal((5, 5), field.CountOf(scroll));
    }

    [Fact]
    public void A_support_skill_that_lasts_a_few_seconds_is_used_again_as_soon_as_it_is_ready()
    {
        const uint sprint = 201002;
        using var field = new Field(Field.Warrior, new ClientSetup { FrameTime = 0.1f });
        var (client, hero) = (field.Client, field.Hero);
        Genie.SetSlot(FirstAssist, sprint);
        Start(client);
        client.Within(5, () => hero.Skills.Buffs.Count > 0);
        client.Wait(1);
        // With the recast gone on both sides, only the running effect can delay the next use.
        field.Skills.m_NonActionRecastTimes.Clear();
        hero.Skills.ReadyAt.Clear();
        // First the effect has to end, or the last wait would be met by the old buff.
        client.Within(12, () => hero.Skills.Buffs.Count == 0);
        client.Within(5, () => hero.Skills.Buffs.Count > 0);
    }

    [Fact]
    public void A_support_skill_waits_while_a_friend_has_given_another_of_its_kind()
    {
        const uint standFast = 201006;
        using var field = new Field(Field.Warrior);
        var (client, hero) = (field.Client, field.Hero);
        Take(Ward, hero, field);
        field.Settle();
        // It lives long enough for the fight to go on while the skill waits.
        field.Spawn(Field.Boar, 2).Health = 100_000;
        Genie.SetSlot(FirstAssist, standFast);
        Start(client);
        client.Wait(7);
        Assert.True(Hunter.m_bAttackContinous);
        // The refusal would be told if he tried the skill all the same.
        Assert.DoesNotContain("An effect of the same kind is already active.", client.InfoLines);

        SkillEffects.End(hero, hero.Skills.Buffs[0].Buff);
        // Once the other effect is gone, the waiting skill must come without a new start.
        client.Within(7, () => hero.Skills.Buffs.Exists(entry => entry.Buff == field.World.Realm.Skills[standFast]!.Buff));
    }

    [Fact]
    public void A_support_skill_that_reaches_the_whole_party_is_kept_up_in_a_larger_one_too()
    {
        const uint shout = 201005;
        using var field = new Field(Field.Warrior, new ClientSetup { FrameTime = 0.1f });
        using var joris = new Player(field.Client.Server);
        using var mara = new Player(field.Client.Server);
        var (client, hero) = (field.Client, field.Hero);
        mara.Enter("Mara", "Mara");
        // Both join the hunter, which makes a party of three.
        foreach (var friend in new[] { field.Join(joris, Field.Priest), field.World.Players.Named("Mara")! })
        {
            field.World.Growth.SetLevel(friend, 20);
            Assert.True(field.World.Parties.TryJoin(hero, friend));
        }
        Genie.SetSlot(FirstAssist, shout);
        Start(client);
        client.Until(() => hero.Skills.Buffs.Count > 0);
        var without = 0;
        for (var second = 0; second < 200; second++)
        {
            client.Wait(1);
            // Looks once a second for 200 seconds and counts the looks without the buff: at most
            // 20 may be, one in ten.
            without += hero.Skills.Buffs.Count == 0 ? 1 : 0;
        }
        Assert.InRange(without, 0, 20); // it lasts no longer than it needs to come back
    }

    [Fact]
    public void In_a_party_what_strengthens_all_comes_before_what_strengthens_the_hunter_alone()
    {
        const uint shout = 205005, hotBlood = 205710;
        using var pair = new HuntingPair(Field.LaterWarrior, Field.Priest);
        var (field, client, _, friend) = pair;
        Genie.SetSlot(FirstAssist, shout);
        Genie.SetSlot(FirstAssist + 1, hotBlood);
        field.Skills.m_fDelay = 3; // as after a cast: the second one needs no free hands
        Start(client);
        // The friend can only get the shout, so his buff shows that it came first although the
        // other skill was free to go during the delay.
        client.Within(10, () => friend.Skills.Buffs.Count > 0);
        client.Wait(63); // it lasts 60, and comes back then
        // Checks the same order again when the shout is due for renewal.
        client.Within(5, () => friend.Skills.Buffs.Count > 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_heals_in_the_slots_that_are_not_turned_on_hears_so_when_they_are_needed(bool byFriend)
    {
        using var pair = new HuntingPair(Field.Priest, Field.Warrior);
        var (field, client, hero, friend) = pair;
        // The slot is filled, but m_bAutoRecovery stays off.
        Genie.SetSlot(FirstHeal, Mend);
        Start(client);
        client.Wait(2);
        Assert.DoesNotContain(client.InfoLines, IsReminder);
        // Takes two thirds of the health: of 900 he keeps 300. The reminder must not come before
        // this.
        field.World.Fights.Damage(field.Spawn(Field.Boar, 20), byFriend ? friend : hero, (byFriend ? friend : hero).MaxHealth * 2 / 3);
        client.Within(3, () => client.InfoLines.Any(IsReminder));

        static bool IsReminder(string line) => line.StartsWith("Ridod does not use your healing skills", StringComparison.Ordinal);
    }

    [Fact]
    public void A_hurt_friend_beyond_the_reach_of_every_heal_is_left_alone_without_a_word()
    {
        using var pair = new HuntingPair(Field.Priest, Field.Warrior);
        var (field, _, hero, friend) = pair;
        // At 24 the heal does not reach, at 15 further down it does.
        friend.Place = hero.Place with { X = hero.Place.X - 24 };
        field.Client.Hear(Moves.Placing(friend));
        friend.WeakenTo(10);
        Genie.SetSlot(FirstHeal, Mend);
        Genie.m_bAutoRecovery = true;
        Start(field.Client);
        field.Client.Wait(4);
        // The line about the distance would show that the heal was tried in vain.
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_SOFAR, Field.Row(Mend).szName), field.Client.InfoLines);

        friend.Place = hero.Place with { X = hero.Place.X - 15 };
        field.Client.Hear(Moves.Placing(friend));
        // Shows that the heal itself works, so the silence before was due to the distance alone.
        field.Client.Within(5, () => friend.Health > 10);
    }

    [Fact]
    public void The_potion_for_the_pet_does_it_good()
    {
        const uint crab = 610001000;
        using var field = new Field(Field.Warrior, "EN", (20, BagPlay.Broth, 9));
        var (client, hero, pets) = (field.Client, field.Hero, field.World.Pets);
        // The pet belongs to an item that is worn in the cloak's slot, from which it is summoned.
        hero.Character.Items[WornSlot.Cloak] = field.World.Bags.Make(crab) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        pets.Summon(hero);
        client.Until(() => COffline2622PetHooks.PetHpPercent == 100);
        Genie.SetSlot(FirstPotion + PetPotion, BagPlay.Broth);
        Genie.m_bPotionOn[PetPotion] = true;
        Start(client);
        var (_, broth) = field.CountOf(BagPlay.Broth);
        pets.Of(hero)!.Health = 1;
        // The client must have seen the loss first, or the next wait would be met by the old 100
        // %.
        client.Until(() => COffline2622PetHooks.PetHpPercent < 50);
        client.Within(12, () => COffline2622PetHooks.PetHpPercent >= 50);
        client.Wait(5);
        // Up to 3 bowls may go: enough to do good, but not one after another without need.
        Assert.InRange(broth - field.CountOf(BagPlay.Broth).Kept, 1, 3);
    }

    [Fact]
    public void A_priest_heals_himself_on_the_way_back_to_his_hunting_ground()
    {
        using var field = new Field(Field.Priest);
        Genie.SetSlot(FirstHeal, Mend);
        (Genie.m_bAutoRecovery, Genie.m_iRange) = (true, 5);
        Start(field.Client);
        field.Hero.WeakenTo(10);
        // With a range of 5, the anchor moved by 40 puts him outside his ground, so he has to walk
        // back while he is hurt.
        Genie.m_vAnchor += new __Vector3(0, 0, 40);
        field.Client.Within(5, () => field.Hero.Health > 10);
    }

    /// <summary>
    /// Puts the effect on somebody as if he had cast it on himself, as source and target are the
    /// same. It goes straight to the server's effects, not through the client's skills.
    /// </summary>
    private static void Take(uint skill, Visitor who, Field field) =>
        field.World.Magic.Effects.Apply(who, field.World.Realm.Skills[skill]!, new MagicRecord(skill, who.Id, who.Id));
}

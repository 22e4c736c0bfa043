/*
 * Runs the automatic hunt against a practice server and checks which monster is fought, from what
 * distance and with which skill. Each test makes its own world with Field or Pupil, sets the
 * options on Genie, calls Start and then lets time pass with Wait, Until or Within. The result is
 * read on the server as lost health or heard packets, and on the client as Hunter's state or lines
 * of information. Where a test moves the anchor, the middle of the hunting ground, it does so only
 * after Start.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;
using static Velquor.Tests.Practice.HuntSteps;
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>Whom Ridod fights, from where and with what.</summary>
public sealed class HuntingWaysTests
{
    private const uint Flood = 203006, BellStroke = 204001;

    [Theory]
    [InlineData(Field.Warrior, 201004u, 201001u)]
    [InlineData(Field.Wizard, 203004u, 203001u)]
    public void A_skill_that_the_hunter_has_not_learned_keeps_him_from_no_other(ushort job, uint unlearned, uint learned)
    {
        using var field = new Field(job);
        var (client, boar, uses) = (field.Client, field.Spawn(Field.Boar, 5), 0);
        // So much health keeps the boar alive for the whole count; its death would end the uses
        // early.
        boar.Health = 100_000;
        field.World.Growth.SetLevel(field.Hero, 5);
        field.Settle();
        // The unlearned skill takes the slot before the learned one, so the hunt has to get past
        // it on each round.
        Genie.SetSlot(FirstAttack, unlearned);
        Genie.SetSlot(FirstAttack + 1, learned);
        Genie.m_bNoBasicAttack = true;
        // Counts only effects of the learned skill: two bytes name the packet and its kind, and
        // the skill's number follows from index 2.
        field.Hero.Hears = packet => uses += packet is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_EFFECTING, ..] && BitConverter.ToUInt32(packet, 2) == learned ? 1 : 0;
        Start(client);
        client.Wait(12);
        // In 12 seconds this allows one use a second at most and asks for one in three seconds at
        // least.
        Assert.InRange(uses, 4, 12);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_EFFECTING, Field.Row(unlearned).szName), client.InfoLines);
        // Single also fails on a repeated line, so the player must be told once and not at each
        // attempt.
        Assert.Single(client.InfoLines, line => line == $"Ridod cannot use {ContentText.SkillName(unlearned)} before you have learned it.");
    }

    [Fact]
    public void On_its_way_back_it_turns_to_what_comes_behind_it()
    {
        using var field = new Field(Field.Warrior);
        Genie.m_iRange = 30;
        Start(field.Client);
        // He now stands 29 from the anchor with a range of 30, still on his ground but with a long
        // way back to walk.
        Genie.m_vAnchor -= new __Vector3(0, 0, 29);
        field.Client.Until(Hunter.IsMovingNow);
        field.Client.Wait(0.5f);
        var boar = field.Spawn(Field.Boar, 3);
        field.Client.Within(4, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void An_archer_uses_his_skills_between_his_shots_and_heals_himself()
    {
        const uint threeArrows = 207005, bandage = 207007;
        using var field = Field.Archer(Field.LaterRogue);
        var (hero, volleys, isHealed) = (field.Hero, 0, false);
        field.Spawn(Field.Boar, 9).Health = 100_000;
        Genie.SetSlot(FirstAttack, threeArrows);
        Start(field.Client);
        hero.Hears = packet =>
        {
            if (packet is not [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_FLYING or Packets.MAGIC_EFFECTING, ..])
                return;
            var skill = BitConverter.ToUInt32(packet, 2);
            // Only the flight counts as a volley; counting the effect as well would take one use
            // for two.
            volleys += skill == threeArrows && packet[1] == Packets.MAGIC_FLYING ? 1 : 0;
            isHealed |= skill == bandage;
        };
        // Health and mana are filled up each second and sent to the client, so that neither a
        // wound nor a lack of mana lowers the number of volleys.
        for (var second = 0; second < 30; second++)
        {
            (hero.Health, hero.Mana) = (hero.MaxHealth, hero.MaxMana);
            Vitals.SendHealth(hero);
            Vitals.ChangeMana(hero, 0);
            field.Client.Wait(1);
        }
        // Uses at 0, 4, 8 and so on up to 28 seconds make 8, the upper bound.
        Assert.InRange(volleys, 5, 8); // one in four seconds at best

        // The bandage gets its slot only now, after the volleys are counted, so healing cannot
        // take time from them.
        Genie.SetSlot(FirstHeal, bandage);
        Genie.m_bAutoRecovery = true;
        // A quarter of his health is left, and the client has to be sent the new value before the
        // hunt there can act on it.
        hero.Health /= 4;
        Vitals.SendHealth(hero);
        field.Client.Within(6, () => isHealed);
    }

    [Fact]
    public void Without_any_range_it_still_fights_what_stands_next_to_it()
    {
        using var field = new Field(Field.Warrior);
        var boar = field.Spawn(Field.Boar, 2);
        Genie.m_iRange = 0;
        Start(field.Client);
        field.Client.Until(() => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void Without_arrows_for_the_one_skill_it_walks_up_for_the_other()
    {
        const uint strike = 205001, pubDart = 205007;
        using var field = new Field(Field.LaterWarrior);
        var boar = field.Spawn(Field.Boar, 9);
        // Without the basic attack, lost health can only come from a skill, here the one in the
        // second slot.
        Genie.m_bNoBasicAttack = true;
        Genie.SetSlot(FirstAttack, pubDart);
        Genie.SetSlot(FirstAttack + 1, strike);
        Start(field.Client);
        field.Client.Within(6, () => boar.Health < boar.MaxHealth);
        Assert.DoesNotContain(field.Client.InfoLines, static line => line.Contains("goes to town", StringComparison.Ordinal)); // only rogues can
    }

    [Fact]
    public void While_a_skill_for_afar_recovers_it_walks_up_for_the_others()
    {
        const uint openTheSluice = 205011, strike = 205001;
        using var field = new Field(Field.LaterWarrior);
        var boar = field.Spawn(Field.Boar, 9);
        boar.Health = 100_000;
        field.Stun(boar); // or it would come up itself
        Genie.m_bNoBasicAttack = true;
        Genie.SetSlot(FirstAttack, openTheSluice);
        Genie.SetSlot(FirstAttack + 1, strike);
        Start(field.Client);
        // Lost health would not tell which skill did it, so the test waits for the client's line
        // that names the strike.
        field.Client.Within(10, () => field.Client.InfoLines.Contains(fmt.format_text_resource(TextResources.IDS_SKILL_USE, Field.Row(strike).szName)));
    }

    [Theory]
    [InlineData(Field.Rogue, 202005u)]
    [InlineData(Field.Wizard, 203001u)]
    public void With_skills_only_it_fights_what_is_at_the_other_side_of_its_ground(ushort job, uint skill)
    {
        using var field = job == Field.Rogue ? Field.Archer() : new Field(job);
        var boar = field.Spawn(Field.Boar, 14);
        // The basic attack is off, so the hunter has to bring the boar within reach of the skill
        // alone.
        Genie.m_bNoBasicAttack = true;
        Genie.SetSlot(FirstAttack, skill);
        Start(field.Client);
        Genie.m_vAnchor += new __Vector3(0, 0, 7); // he stands at its edge, as after steps of the player's own
        field.Client.Within(6, () => boar.Health < boar.MaxHealth);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_goes_all_the_way_to_a_monster_at_the_far_end_of_a_wide_ground(bool isArcher)
    {
        using var field = isArcher ? Field.Archer() : new Field(Field.Warrior);
        var boar = field.Spawn(Field.Boar, 34);
        Genie.m_iRange = 40;
        Start(field.Client);
        field.Client.Until(Hunter.IsMovingNow);
        field.Client.Strike(Key.F9); // the player looks at it from somewhere else
        field.Client.Within(14, () => boar.Health < boar.MaxHealth);
        // The client's line about a target too far away must not appear: he has to come near
        // before he tries to strike.
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_SOFAR), field.Client.InfoLines);
    }

    [Fact]
    public void Who_can_strike_a_monster_of_his_ground_from_beyond_it_is_not_called_home_first()
    {
        using var field = new Field(Field.Warrior);
        field.Spawn(Field.Boar, 2).Health = 100_000;
        Genie.m_iRange = 5;
        Start(field.Client);
        field.Client.Until(() => Hunter.m_bAttackContinous);
        // With a range of 5 he stands 1.5 beyond his ground, while the boar, 2 in front of him, is
        // 4.5 from the anchor and so still on it.
        Genie.m_vAnchor = Hunter.Position() + new __Vector3(0, 0, 6.5f); // as at the end of a way round a wall
        // Twenty looks over two seconds catch a short break in the attack that one look at the end
        // would miss.
        for (var tenth = 0; tenth < 20; tenth++)
        {
            field.Client.Wait(0.1f);
            Assert.True(Hunter.m_bAttackContinous);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void On_its_way_to_a_far_monster_it_turns_to_one_that_it_can_strike_at_once(bool isArcher)
    {
        using var field = isArcher ? Field.Archer() : new Field(Field.Warrior);
        var far = field.Spawn(Field.Boar, 45);
        Genie.m_iRange = 50;
        Start(field.Client);
        field.Client.Until(Hunter.IsMovingNow);
        var near = field.Spawn(Field.Boar, 7);
        field.Client.Within(4, () => near.Health < near.MaxHealth);
        // The far boar must be unhurt, or he would have turned to the near one only after a first
        // blow.
        Assert.Equal(far.MaxHealth, far.Health);
    }

    [Fact]
    public void What_was_out_of_reach_is_fought_as_soon_as_it_bites()
    {
        using var field = new Field(Field.Warrior);
        var boar = field.Spawn(Field.Boar, 8);
        Genie.m_bHuntInPlace = true;
        Start(field.Client);
        // In these seconds the hunt can find that a boar 8 away is out of reach in place; only
        // then is it provoked.
        field.Client.Wait(7);
        field.World.Monsters.Provoke(boar, field.Hero);
        field.Client.Within(5, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void With_a_name_on_the_bar_it_still_fights_back_while_there_is_nothing_to_hunt()
    {
        using var field = new Field(Field.Warrior);
        // Both boars stand equally near and neither bears the name on the bar, so only the bite
        // tells them apart.
        var (biting, calm) = (field.Spawn(Field.Boar, 2), field.Spawn(Field.Boar, -2));
        (Genie.m_bTarget[0], Genie.m_szTarget[0]) = (true, "Great Wolf");
        Start(field.Client);
        field.World.Monsters.Provoke(biting, field.Hero);
        field.Client.Within(8, () => biting.Health < biting.MaxHealth);
        // Takes all the health that is left, so that from here on nothing bites and nothing is
        // there to hunt.
        field.World.Fights.Damage(field.Hero, biting, biting.Health);
        field.Client.Wait(5);
        // Fighting back must not open the hunt to other monsters whose name was not chosen.
        Assert.Equal(calm.MaxHealth, calm.Health);
    }

    [Fact]
    public void In_place_it_waits_for_no_monster_while_another_one_bites()
    {
        using var field = new Field(Field.Warrior);
        var far = field.Spawn(Field.Boar, 7);
        Genie.m_bHuntInPlace = true;
        Start(field.Client);
        // The far boar has to be the target before the near one appears, or the test would not
        // show a change of target.
        field.Client.Until(() => Hunter.m_iIDTarget == far.Id);
        var near = field.Spawn(Field.Boar, 1.8f);
        field.Client.Within(2, () => near.Health < near.MaxHealth);
    }

    [Fact]
    public void In_place_it_strikes_back_at_what_bites_it()
    {
        using var field = new Field(Field.Warrior);
        var (hero, toad) = (field.Hero, field.Spawn(Field.Toad, 2.3f));
        Genie.m_bHuntInPlace = true;
        Start(field.Client);
        field.World.Monsters.Provoke(toad, hero);
        // Waits for a bite that has really cost health, so that the blow after it is an answer.
        field.Client.Until(() => hero.Health < hero.MaxHealth);
        field.Client.Within(12, () => toad.Health < toad.MaxHealth); // it stuns him too
    }

    [Fact]
    public void What_bites_the_hunter_from_beyond_his_ground_is_fought_too()
    {
        using var field = new Field(Field.Warrior);
        var boar = field.Spawn(Field.Boar, 1.8f);
        (Genie.m_iRange, Genie.m_bStay) = (5, false);
        Start(field.Client);
        // The range is 5 and he stands 5.5 from the anchor; the boar, 1.8 further on, is 7.3 from
        // it.
        Genie.m_vAnchor = Hunter.Position() - new __Vector3(0, 0, 5.5f); // he stands at its edge
        field.Client.Within(5, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void It_lets_go_of_its_prey_when_the_player_chooses_another_kind()
    {
        using var field = new Field(Field.Warrior);
        var boar = field.Spawn(Field.Boar, 2);
        Genie.m_bStay = false;
        Start(field.Client);
        field.Client.Until(() => Hunter.m_bAttackContinous);
        (Genie.m_bTarget[0], Genie.m_szTarget[0]) = (true, "Great Wolf");
        field.Client.Wait(0.7f);
        // The boar must still live, since its death would end the attack as well.
        Assert.Equal((true, false), (boar.IsAlive, Hunter.m_bAttackContinous));
    }

    [Fact]
    public void In_place_it_stays_and_with_skills_only_it_leaves_the_basic_attack_and_death_ends_it()
    {
        using var pupil = new Pupil();
        var (client, hero) = (pupil.Client, pupil.Hero);
        Become(client, 204);
        Stand(client, new Spot(816, 552));
        var place = Hunter.Position();
        Genie.m_bHuntInPlace = true;
        Start(client);
        // A target has to be there first; standing still with nothing to walk to would prove
        // nothing.
        client.Until(() => Hunter.TargetPointerCheck(true) != null);
        client.Wait(12);
        Assert.InRange(Hunter.Distance(place), 0, 0.1f);

        // The end of a walk to a target starts the basic attack by itself; the hunt's next step ends it.
        (Genie.m_bHuntInPlace, Genie.m_bNoBasicAttack) = (false, true);
        var experience = hero.Character.Experience;
        var attacking = 0f;
        var longest = 0f;
        // Adds up the frames of unbroken basic attack and starts again at 0 when it stops, so
        // longest keeps the longest run: with frames of 0.1 seconds, five in a row give 0.5.
        client.Stepping += () => longest = Math.Max(longest, attacking = Hunter.m_bAttackContinous ? attacking + client.Setup.FrameTime : 0);
        Genie.SetSlot(FirstAttack, BellStroke);
        // Experience grows with a kill, which shows that the hunt goes on with the skill while the
        // basic attack is held back.
        client.Until(() => hero.Character.Experience > experience);
        Assert.InRange(longest, 0, 0.7f);

        pupil.World.Fights.Damage(hero.Zone.Creatures[^1], hero, hero.Health);
        // Death has to reach the hunt on the client, the hero on the server and the button in the
        // window.
        client.Until(() => !Genie.m_bRunning && !hero.IsHunting && !Main.m_bGenieOn25);
        Assert.Contains("Ridod stopped: you died.", client.InfoLines);
        // A new start is refused while he is dead, and the line below tells the player why.
        Assert.False(client.Sends(Packets.WIZ_GENIE, Genie.RequestStart));
        Assert.Contains("Ridod cannot hunt while you lie dead.", client.InfoLines);
    }

    [Fact]
    public void After_a_target_out_of_reach_the_next_one_has_its_own_time_to_come_near()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        Stand(client, new Spot(816, 552));
        client.Until(() => Enemies().Length > 1);
        (Genie.m_bHuntInPlace, Genie.m_iRange) = (true, 12);
        Start(client);
        // With the server silent, the two monsters stay where the steps below put them.
        client.IsServerSilent = true;
        var two = Enemies()[..2];
        // ToList gathers the numbers before the first removal, because removing from a collection
        // while it is being read would break the loop.
        CGameBase.s_pOPMgr!.m_NPCs.Keys.Where(id => two.All(npc => npc.IDNumber() != id)).ToList().ForEach(id => CGameBase.s_pOPMgr.NPCDelete(id));
        // Both distances lie within the range of 12 but too far for a blow from where he stands.
        float[] away = [6, 7];
        // Places both anew at each step, measured from the hunter, so a later change in away takes
        // effect at the next step.
        client.Stepping += () =>
        {
            two[0].PositionSet(Hunter.Position() + new __Vector3(away[0], 0, 0), true);
            two[1].PositionSet(Hunter.Position() + new __Vector3(0, 0, away[1]), true);
        };
        client.Wait(1);
        var first = Hunter.m_iIDTarget;
        client.Until(() => Hunter.m_iIDTarget != first);
        // The second target has now been waited for as well, without a blow and without losing its
        // turn.
        client.Wait(2);
        Assert.False(Hunter.m_bAttackContinous);
        // Brings up the monster that is the target now. Were neither of the two chosen, the index
        // would be -1 and the test would fail here.
        away[Array.FindIndex(two, npc => npc.IDNumber() == Hunter.m_iIDTarget)] = 1;
        client.Wait(1.5f);
        Assert.True(Hunter.m_bAttackContinous);

        CPlayerNPC[] Enemies() => [.. CGameBase.s_pOPMgr!.m_NPCs.Values.Where(Hunter.IsHostileTarget)];
    }

    [Theory]
    [InlineData(Field.Warrior, 0u)]
    [InlineData(Field.Rogue, 0u)]
    [InlineData(Field.Wizard, 203001u)]
    public void What_it_does_not_hurt_it_leaves_for_another_monster(ushort job, uint onlySkill)
    {
        using var field = job == Field.Rogue ? Field.Archer() : new Field(job);
        var (hero, near, far) = (field.Hero, field.Spawn(Field.Boar, 7), field.Spawn(Field.Boar, -9));
        (Genie.m_iRange, Genie.m_bNoBasicAttack) = (20, onlySkill != 0);
        Genie.SetSlot(FirstAttack, onlySkill);
        const double onTheWay = 1; // a blow at it that the server gets when he has chosen the other one is in vain too
        var leftAt = 0d;
        field.Client.Stepping += () =>
        {
            if (Hunter.m_iIDTarget == near.Id)
                leftAt = field.World.Now;
            // Holds back his blows while near is the target and for one second more: if he leaves
            // it at 8.0, they are in vain until 9.0.
            hero.NextBlow = IsInVain() ? double.MaxValue : 0;
        };
        // Arrows and spells already on their way are not stopped by NextBlow, so their flights are
        // removed before they can hit.
        hero.Hears = packet =>
        {
            if (packet is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_FLYING, ..] && IsInVain())
                hero.Skills.Flights.Clear();
        };
        Start(field.Client);
        // The nearer boar, 7 away against 9, has to be chosen first, or there would be nothing to
        // leave.
        field.Client.Until(() => Hunter.m_iIDTarget == near.Id);
        field.Client.Within(20, () => far.Health < far.MaxHealth);
        Assert.Equal(near.MaxHealth, near.Health);

        bool IsInVain() => field.World.Now < leftAt + onTheWay;
    }

    [Fact]
    public void An_area_skill_is_cast_where_the_enemy_stands()
    {
        using var pupil = new Pupil();
        var (client, hero) = (pupil.Client, pupil.Hero);
        Become(client, 203);
        Stand(client, new Spot(816, 552));
        var isCast = false;
        // The effect of this very skill is the proof; a cast that is only begun does not count.
        hero.Hears = packet => isCast |= packet is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_EFFECTING, ..] && BitConverter.ToUInt32(packet, 2) == Flood;
        Genie.m_bNoBasicAttack = true;
        Genie.SetSlot(FirstAttack, Flood);
        Start(client);
        client.Until(() => isCast);
        // No choice of a place may stay open on the client, as it would if the player still had to
        // point at the ground.
        Assert.Equal(CMagicSkillMng.NotAiming, Main.m_pMagicSkillMng.m_dwRegionMagicState);
    }
}

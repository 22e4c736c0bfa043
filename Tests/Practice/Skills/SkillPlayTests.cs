/*
 * Plays skills, plain blows and drinks from start to end on a whole client and server, and checks
 * that health, mana, arrows and effects come out alike on both sides. Each test sets up a Field,
 * starts an action through the client, the server or a second player's connection, and waits with
 * Until for the moment it wants to look at. A large part deals with timing: a death, a flight or a
 * posture that arrives while something else is still playing. Settle is called where the client
 * and the server must have caught up with each other before values are compared.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class SkillPlayTests
{
    private const uint Bow = 700001000, Broth = 389160000;

    [Theory]
    [InlineData(Warrior, 201001)]
    [InlineData(Rogue, 202001)]
    [InlineData(Priest, 204001)]
    public void A_blow_hurts_at_once_costs_mana_and_has_to_wait(ushort job, uint skill)
    {
        using var field = new Field(job);
        var boar = field.Spawn(Boar, 1.5f, 1.5f);
        Assert.True(field.Use(skill, boar));
        // The same skill is refused right after its first use.
        Assert.False(field.Use(skill, boar));
        // The mana is waited for first, because the exact value lasts only until the recovery
        // begins.
        field.Client.Until(() => Me.m_InfoExt.iMSP == field.Hero.MaxMana - Row(skill).iExhaustMSP); // soon it recovers
        field.Client.Until(() => Playing(Row(skill).iTargetFX).Count == 1);
        Assert.True(boar.Health < boar.MaxHealth);
        field.Picture($"blow-{job}", 0.15f);
        // The animation has to be the first one that the client's table gives for this skill, not
        // an ordinary blow.
        Assert.Equal(field.Skills.m_pTbl_Type_1.Find(skill)!.iAct[0], Me.m_Chr.AniIndexCur());
    }

    /// <summary>
    /// The fall is shown in step with the killer's blow. Being struck replaces that movement, and
    /// the monster still has to fall in the client within 1.2 s after the server has let it die.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_monster_falls_under_the_last_blow_also_when_its_killer_is_disturbed(bool disturbed)
    {
        using var field = new Field(Warrior);
        var monster = field.Spawn(Crab, 1.5f);
        field.Client.Strike(Key.Z);
        field.Client.Strike(Key.R);
        field.Client.Until(() => !monster.IsAlive);
        field.Client.Step(2);
        if (disturbed)
            Me.Action(GameDef.PSA_STRUCK, false, null, true);
        field.Client.Within(1.2f, () => CGameBase.CharacterGetByID(monster.Id, false)?.IsDead() == true);
    }

    [Theory]
    [InlineData("stops")]
    [InlineData("turns")]
    [InlineData("casts")]
    public void A_monster_falls_also_when_its_killer_does_something_else_before_he_sees_it(string what)
    {
        using var field = new Field(Warrior);
        var (monster, next) = (field.Spawn(Boar, 1.5f), field.Spawn(Boar, 4));
        // With one point of health the first blow that hits is the last one.
        monster.Health = 1;
        field.Main.TargetSelect(monster.Id, true);
        field.Client.Strike(Key.R);
        var victim = CGameBase.CharacterGetByID(monster.Id, true)!;
        // The client knows of the death by now, but the figure still stands and waits for the blow
        // to land. What follows happens in just this gap.
        field.Client.Until(() => victim.m_fTimeAfterDeath > 0);
        Assert.True(victim.IsAlive()); // the blow has not landed yet
        if (what == "turns")
            field.Main.ChooseTarget(next.Id);
        else if (what == "casts")
            Assert.True(field.Use(201005));
        else
            field.Main.ToggleAttack();
        // Once the killer has turned to something else, the fall may no longer wait for his blow,
        // so it must come within 0.2 s.
        field.Client.Within(0.2f, victim.IsDead);
    }

    [Fact]
    public void A_monster_falls_also_when_its_killer_has_walked_on_before_he_hears_of_it()
    {
        using var field = new Field(Warrior);
        var monster = field.Spawn(Boar, 1.5f);
        monster.Health = 1;
        field.Main.TargetSelect(monster.Id, true);
        field.Client.Strike(Key.R);
        var victim = CGameBase.CharacterGetByID(monster.Id, true)!;
        // Watches the server's creature, not the client's figure, so the step back can begin
        // before the client has learned of the death.
        field.Client.Until(() => !monster.IsAlive);
        field.Client.Hold(Key.S);
        field.Client.Within(1, victim.IsDead);
    }

    [Fact]
    public void Who_is_struck_down_by_a_player_falls_also_when_that_one_is_at_something_else_already()
    {
        const uint doubleStrike = 201004;
        using var field = new Field(Warrior);
        using var player = new Player(field.Client.Server);
        var (hero, killer) = (field.Hero, field.Join(player, Warrior));
        hero.Health = 1;
        while (hero.IsAlive) // he may miss
            field.World.Fights.Strike(killer, hero);
        // The client does not run between the deadly strike and this message, so it gets both
        // together. The failed skill must not make it forget that the hero has to fall.
        field.Zone.Tell((new MagicRecord(doubleStrike, killer.Id, hero.Id) with { Data3 = MagicRecord.Failed }).Write(Packets.MAGIC_FAIL)); // it came too late
        field.Client.Within(1, Me.IsDead);
    }

    [Fact]
    public void A_monster_that_is_struck_down_falls_once_and_is_struck_no_more()
    {
        using var field = new Field(Warrior);
        var monster = field.Spawn(Boar, 1.5f);
        monster.Health = 1;
        field.Client.Strike(Key.Z);
        field.Client.Strike(Key.R);
        var victim = CGameBase.CharacterGetByID(monster.Id, true)!;
        field.Client.Until(() => victim.State() == GameDef.PSA_DYING);
        field.Client.Step();
        // The attack has to end with the death of its target, or the player would go on striking
        // the body.
        Assert.False(Me.m_bAttackContinous);
        // Holds the time of dying from the step before. The time may only grow while the monster
        // is dying; a smaller value would mean that the fall has started afresh.
        for (var fallen = 0f; victim.State() == GameDef.PSA_DYING; fallen = victim.m_fTimeDying)
        {
            field.Client.Step();
            Assert.True(victim.m_fTimeDying >= fallen, $"It has risen again after {fallen} s.");
        }
    }

    [Fact]
    public void A_player_who_rises_at_home_leaves_his_body_and_one_who_is_raised_does_not_stand_over_it()
    {
        using var field = new Field(Priest);
        using var player = new Player(field.Client.Server);
        var (friend, boar) = (field.Join(player, Warrior), field.Spawn(Boar, 30));
        // The first round gives no place, so the friend rises at home and his body stays where he
        // fell. The second revives him on the spot, and no body may be left under his number.
        foreach (var isRaised in new[] { false, true })
        {
            field.World.Fights.Damage(boar, friend, friend.Health);
            field.Client.Until(() => CGameBase.CharacterGetByID(friend.Id, false)!.State() == GameDef.PSA_DEATH);
            field.World.Vitals.Revive(friend, isRaised ? friend.Place : null);
            field.Client.Until(() => CGameBase.CharacterGetByID(friend.Id, true) != null);
            field.Client.Step(2);
            Assert.Equal(isRaised, CGameBase.s_pOPMgr!.CorpseGetByID(friend.Id) == null);
        }
    }

    [Fact]
    public void Who_sits_down_in_the_middle_of_a_blow_is_seen_sitting()
    {
        using var field = new Field(Warrior);
        using var player = new Player(field.Client.Server);
        var (other, boar) = (field.Join(player, Warrior), field.Spawn(Boar, 1.2f));
        // The hero's blow is played in the client alone, while the other's comes from the server.
        // Both are thus in the middle of a blow when they sit down, one by command and one by a
        // message from his connection.
        Me.Action(GameDef.PSA_ATTACK, false, CGameBase.CharacterGetByID(boar.Id, true));
        field.World.Fights.Strike(other, boar);
        field.Client.Until(() => CGameBase.CharacterGetByID(other.Id, true)!.State() == GameDef.PSA_ATTACK);
        field.Main.CommandSitDown(false, true, false);
        player.Send(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U8(1).U32(PlayerStates.PostureSitting));
        field.Client.Wait(2);
        // Both must be sitting after 2 s, so the end of the blow has not put them back on their
        // feet.
        Assert.Equal((GameDef.PSA_SITDOWN, GameDef.PSA_SITDOWN), (Me.State(), CGameBase.CharacterGetByID(other.Id, true)!.State()));
    }

    [Theory]
    [InlineData(202003, 1)]
    [InlineData(202005, 3)]
    public void Arrows_are_used_up_and_each_hits_what_is_in_its_way(uint skill, int arrows)
    {
        // Slot 6 is emptied by its count of 0, and the bow goes into slot 8. The ten arrows are
        // split into 2 and 8, so the first stack alone is not enough for a shot of three.
        using var field = new Field(Rogue, "EN", (6, 0, 0), (8, Bow, 1), (20, Arrow, 2), (23, Arrow, 8));
        // The boars stand side by side, 2.7 units apart, so that three arrows which spread can hit
        // one each, while a single arrow hits only one.
        Creature[] boars = [field.Spawn(Boar, 10), field.Spawn(Boar, 10, -2.7f), field.Spawn(Boar, 10, 2.7f)];
        Assert.True(field.Use(skill, boars[0]));
        field.Client.Until(() => Playing(23020).Count == arrows);
        field.Picture($"arrows-{arrows}", 0.1f);
        field.Client.Until(() => Playing(23020).Count == 0);
        field.Settle();
        Assert.Equal(arrows, boars.Count(boar => boar.Health < boar.MaxHealth));
        // One arrow leaves 9 and three leave 7, in the bag that the client shows as well as on the
        // server.
        Assert.Equal((10 - arrows, 10 - arrows), field.CountOf(Arrow));
        field.Client.Wait(6);
        Assert.Empty(field.Skills.m_MySelf);
    }

    [Fact]
    public void A_monster_shot_from_as_far_as_a_bow_reaches_keeps_its_wound_and_comes()
    {
        using var field = Archer(arrows: 10);
        var boar = field.Spawn(Boar, 27.5f);
        Assert.True(field.Use(202003, boar));
        field.Client.Until(() => boar.Health < boar.MaxHealth);
        field.Client.Wait(3);
        // The boar is neither dead nor healed again. It has also come from 27.5 to at most 22
        // units, so it has taken up the chase from that far away.
        Assert.InRange(boar.Health, 1, boar.MaxHealth - 1);
        Assert.InRange(boar.DistanceTo(field.Hero), 0, 22);
    }

    [Fact]
    public void An_arrow_leaves_though_a_long_frame_held_all_of_its_cast_but_no_second_one_with_it()
    {
        using var field = Archer(arrows: 10);
        var boar = field.Spawn(Boar, 10);
        // All three steps of both skills are sent at once, as after a long frame. The first skill
        // must go through although no time lay between its steps, and the second must not: 9
        // arrows of 10 are left, where the three of the second would have made it 6.
        foreach (var skill in new uint[] { 202003, 202005 })
        {
            foreach (var step in new[] { Packets.MAGIC_CASTING, Packets.MAGIC_FLYING, Packets.MAGIC_EFFECTING })
                new MagicRecord(skill, field.Hero.Id, boar.Id).Send(step);
        }
        field.Settle();
        Assert.True(boar.Health < boar.MaxHealth);
        Assert.Equal(9, Bags.CountOf(field.Hero.Character, Arrow));
    }

    [Fact]
    public void A_heal_and_a_potion_give_health_back()
    {
        using var field = new Field(Priest);
        // From 10 the heal leads to 70, which is 60 more, and the drink to 115, another 45. The
        // start has to be this low so that the maximum does not cut either of them short.
        field.Hero.WeakenTo(10);
        Assert.True(field.Use(204003));
        field.Client.Until(() => Me.m_InfoBase.iHP == 70);
        field.Picture("heal", 0.4f);
        Assert.True(field.Use(500010));
        Assert.InRange(field.Skills.GetCooldown(Row(500020)), 2, 2.5f); // the slots of the other drinks show that they wait, too
        field.Client.Until(() => Me.m_InfoBase.iHP == 115);
        Assert.False(field.Use(500010));
        Assert.Equal(9, field.Hero.Character.Items.Values.Single(item => item.Number == Broth).Count);
    }

    /// <summary>
    /// Two buffs of different length run together, one for speed and one for the guard. The end of
    /// the shorter must leave the longer untouched, and both must give back just what they had
    /// added.
    /// </summary>
    [Fact]
    public void Buffs_end_in_time_and_give_their_values_back()
    {
        using var field = new Field(Warrior);
        var (guard, delta) = (field.Hero.Guard, Me.m_InfoExt.iGuard_Delta);
        Assert.True(field.Use(201002) && field.Use(201006));
        field.Client.Until(() => field.Skills.m_ListBuffTypeID.Count == 2);
        field.Picture("buffs", 0.4f);
        Assert.Equal((1.5f, delta + 40, guard + 40), (Me.m_fMoveDelta, Me.m_InfoExt.iGuard_Delta, field.Hero.Guard));
        // Counted from the moment both are shown, about 9.4 s have passed here and the speed still
        // holds. After one more second it is gone, and after another 20 the guard is too.
        field.Client.Wait(9);
        Assert.Equal(1.5f, Me.m_fMoveDelta);
        field.Client.Wait(1);
        field.Settle();
        Assert.Equal((1, delta + 40), (Me.m_fMoveDelta, Me.m_InfoExt.iGuard_Delta));
        field.Client.Wait(20);
        field.Settle();
        Assert.Equal((delta, guard), (Me.m_InfoExt.iGuard_Delta, field.Hero.Guard));
    }

    [Theory]
    [InlineData(205720)]
    [InlineData(500035)]
    public void Who_rises_while_a_buff_gives_him_more_is_filled_up_to_the_last_point(uint skill)
    {
        using var field = new Field(LaterWarrior);
        var hero = field.Hero;
        var before = (hero.MaxHealth, hero.MaxMana);
        field.World.Magic.Effects.Apply(hero, field.World.Realm.Skills[skill]!, new MagicRecord(skill, hero.Id, hero.Id));
        // Makes sure that the buff really raises one of the two maxima, since otherwise the test
        // would prove nothing.
        Assert.NotEqual(before, (hero.MaxHealth, hero.MaxMana));
        (hero.Health, hero.Mana, hero.LastFight) = (10, 10, double.MaxValue);
        field.World.Growth.SetLevel(hero, hero.Character.Level + 1);
        // Rising fills up to the maximum with the buff in it, not to the character's bare one. The
        // client is compared only after Settle, when it has taken the new values.
        Assert.Equal((hero.MaxHealth, hero.MaxMana), (hero.Health, hero.Mana));
        field.Settle();
        var own = Me.m_InfoExt;
        Assert.Equal((hero.MaxHealth, hero.Health, hero.MaxMana, hero.Mana), (Me.m_InfoBase.iHPMax, Me.m_InfoBase.iHP, own.iMSPMax, own.iMSP));
    }

    [Fact]
    public void A_stunned_monster_does_not_strike_and_a_stunned_player_cannot_act()
    {
        using var field = new Field(Warrior);
        var boar = field.Spawn(Boar, 2);
        Assert.True(field.Use(201003, boar));
        field.Client.Until(() => boar.Skills.IsStunned);
        field.Client.Wait(2.5f);
        // Heard holds all that the server has sent to the hero since he entered, so this covers
        // the whole time in which the boar stood 2 units away from him.
        Assert.DoesNotContain(field.Heard, packet => packet[0] == Packets.WIZ_ATTACK);

        field.World.Monsters.Provoke(field.Spawn(Toad, 6, 2), field.Hero);
        field.Client.Until(() => Me.m_bStun);
        field.Picture("stun", 0.2f);
        Assert.False(field.Use(201001, boar));
        // Both sides must have ended the stun: the client checks its own flag before it sends, and
        // the server keeps its own account.
        field.Client.Until(() => !Me.m_bStun && !field.Hero.Skills.IsStunned);
        Assert.True(field.Use(201001, boar));
    }

    [Fact]
    public void A_buff_of_the_attack_grows_with_the_level()
    {
        const uint muscle = 500033;
        using var field = new Field(Warrior);
        var hero = field.Hero;
        field.World.Magic.Effects.Apply(hero, field.World.Realm.Skills[muscle]!, new MagicRecord(muscle, hero.Id, hero.Id));
        field.World.Growth.SetLevel(hero, 30);
        field.Settle();
        // The client keeps the attack in two parts, its own and what buffs add. The sum must
        // follow the rise from level 20 to 30, so an addition that was reckoned once at level 20
        // would not be enough.
        Assert.Equal(hero.Attack, Me.m_InfoExt.iAttack + Me.m_InfoExt.iAttack_Delta);
    }

    [Fact]
    public void A_monsters_bolt_is_reported_by_its_target()
    {
        using var field = new Field(Priest);
        var wisp = field.Spawn(Wisp, 12, 4);
        field.World.Monsters.Provoke(wisp, field.Hero);
        field.Client.Until(() => Playing(23031).Count == 1);
        field.Picture("monster-bolt", 0.25f);
        field.Client.Until(() => Playing(23032).Count == 1);
        // The bolt takes 30 points, and the client has the new health by the time the hit is seen.
        Assert.Equal(field.Hero.MaxHealth - 30, Me.m_InfoBase.iHP);
    }

    [Fact]
    public void Another_player_casts_at_a_monster_and_leaves_while_the_next_bolt_flies()
    {
        using var field = new Field(Warrior);
        using var player = new Player(field.Client.Server);
        var (other, boar) = (field.Join(player, Wizard), field.Spawn(Boar, 16, 2));
        var use = new MagicRecord(203001, other.Id, boar.Id);
        // Plays the part of the other's client, which has to send each step itself: first the
        // cast, which shows two glows, then the flight, which shows one bolt.
        void Shoot()
        {
            player.Send(use.Write(Packets.MAGIC_CASTING));
            field.Client.Until(() => Playing(23030).Count == 2);
            field.Picture("other-casts", 0.9f);
            player.Send(use.Write(Packets.MAGIC_FLYING));
            field.Client.Until(() => Playing(23031).Count == 1);
        }

        Shoot();
        // The hit and the end of the flight are two messages. The first hurts the boar and the
        // second takes the bolt away.
        player.Send(use.Write(Packets.MAGIC_EFFECTING));
        player.Send((use with { Data3 = MagicRecord.FlightEnded }).Write(Packets.MAGIC_FAIL));
        field.Client.Until(() => Playing(23032).Count == 1);
        Assert.Equal((0, boar.MaxHealth - field.HurtBy(use.Skill, boar, other)), (Playing(23031).Count, boar.Health));

        field.Client.Wait(2);
        Shoot();
        // The caster is taken out of the client in the middle of the flight, and his bolt must be
        // gone one step later.
        CGameBase.s_pOPMgr!.UPCDelete(other.Id);
        field.Client.Step();
        Assert.Empty(Playing(23031));
    }

    [Fact]
    public void A_bolt_whose_target_leaves_flies_on_and_ends()
    {
        using var field = new Field(Wizard);
        var boar = field.Spawn(Boar, 18);
        field.Use(203001, boar);
        field.Client.Until(() => Playing(23031).Count == 1);
        // The boar is removed on the server, and the client is told, while the bolt is on its way.
        // The bolt must then end by itself, the skill must not stay in progress, and the boar must
        // not be hurt any more.
        field.Zone.Creatures.Remove(boar);
        field.Zone.Tell(Surroundings.Leaving(boar));
        field.Client.Until(() => Playing(23031).Count == 0 && field.Skills.m_MySelf.Count == 0);
        Assert.Equal(boar.MaxHealth, boar.Health);
    }
}

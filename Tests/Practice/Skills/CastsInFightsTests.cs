/*
 * Puts a second order into the middle of a cast and checks what becomes of both: the cast ends as
 * begun, and the order waits, goes to whom it was given for, or is dropped. Client and server run
 * in one process, so a test gives orders at the client and reads health, ReadyAt and Cast on the
 * server, or kills, heals and moves somebody there before the client knows. Waits of 0.3 seconds
 * place the next order inside the cast. SkillSlots.Use goes by whom the player has chosen, while
 * field.Use can be given a target.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>Casts in the middle of a fight, where one thing comes before the other has ended.</summary>
public sealed class CastsInFightsTests
{
    /// <summary>
    /// Shout, Fog and the broth are used without an enemy, Lantern and the two blows need one, and
    /// Mend and WarmHands heal whoever is chosen. The jobs in the tests are picked to match.
    /// </summary>
    private const uint Shout = 201005, Bandage = 207007, Fog = 203005, Lantern = 203004, Spring = 207010, Mend = 204003, WarmHands = 204004, BrothSkill = 500010, DoubleStrike = 201004, Pommel = 207008;
    private const int LanternBolt = 23031;

    [Theory]
    [InlineData(Warrior, Shout)]
    [InlineData(LaterRogue, Bandage)]
    [InlineData(Wizard, Fog)]
    public void Who_attacks_casts_for_himself_or_his_party_and_goes_on_with_his_enemy(ushort job, uint skill)
    {
        using var field = new Field(job);
        var boar = field.Spawn(Boar, 1.5f);
        boar.Health = 1000;
        field.Stun(boar);
        field.Client.Strike(Key.Z);
        field.Client.Strike(Key.R);
        field.Client.Until(() => boar.Health < 1000);
        Assert.True(field.Use(skill, boar));
        // The server sets the time in ReadyAt when it has accepted the skill; until then the
        // client may only believe that it was cast.
        field.Client.Within(4, () => field.Hero.Skills.ReadyAt.ContainsKey(skill));
        // Taken as soon as the skill has worked, to be compared when its movement ends: in between
        // neither the boar's health nor the count of blow effects may change.
        var (health, blows) = (boar.Health, CPlayerBase.s_iVurusEfekti25);
        field.Client.Until(() => Me.State() != GameDef.PSA_SPELLMAGIC);
        Assert.Equal((health, blows), (boar.Health, CPlayerBase.s_iVurusEfekti25)); // it looks like no blow either
        // Nobody orders the attack a second time, so a lower health shows that it went on by
        // itself.
        field.Client.Within(4, () => boar.Health < health);
        Assert.DoesNotContain("You stop attacking.", field.Client.InfoLines);
    }

    [Theory]
    [InlineData(1.5f)]
    [InlineData(12)]
    public void Who_orders_an_attack_in_the_middle_of_a_spell_attacks_after_it(float away)
    {
        using var field = new Field(Wizard);
        var boar = field.Spawn(Boar, away);
        boar.Health = 1000;
        field.Client.Strike(Key.Z);
        Assert.True(field.Use(Lantern, boar));
        field.Client.Wait(0.3f);
        field.Client.Strike(Key.R);
        field.Client.Within(4, () => boar.Health < 1000);
        // Exactly the damage of the spell is missing, so no blow was struck while it lasted.
        Assert.Equal(1000 - field.HurtBy(Lantern, boar), boar.Health);
        var health = boar.Health;
        field.Client.Within(10, () => boar.Health < health);
    }

    [Fact]
    public void A_cast_goes_on_when_the_thumb_gives_up_the_enemy()
    {
        using var thumbs = new Thumbs(Warrior, 1920, [Shout]);
        var (client, field) = (thumbs.Client, thumbs.Field);
        var boar = field.Spawn(Boar, 1.5f);
        thumbs.Tap("btn_saldir");
        client.Until(() => boar.Health < boar.MaxHealth);
        thumbs.Tap("0");
        client.Until(() => Me.m_dwMagicID == Shout);
        // Gives up the enemy while the shout is being cast; as the shout needs none, it must still
        // reach the server.
        thumbs.Tap("btn_hedef_iptal");
        client.Within(3, () => field.Hero.Skills.ReadyAt.ContainsKey(Shout));
    }

    [Fact]
    public void Whom_a_priest_chooses_in_the_middle_of_a_spell_gets_the_next_one()
    {
        using var field = new Field(Priest);
        using var player = new Player(field.Client.Server);
        var (client, (hero, friend)) = (field.Client, WeakParty(field, player));
        // Row 0 is the priest himself and row 1 his friend.
        ChooseMember(field, 0);
        Assert.True(SkillSlots.Use(Row(Mend)));
        client.Wait(0.3f);
        ChooseMember(field, 1);
        // The new choice neither breaks the spell nor turns it to the friend: the hero is healed
        // first.
        Assert.Equal(Mend, Me.m_dwMagicID);
        client.Until(() => hero.Health > 10);
        // Tried until it is taken, since the same spell has to recover before it can be used
        // again.
        client.Within(5, () => SkillSlots.Use(Row(Mend)));
        client.Within(5, () => friend.Health > 10);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Whom_a_priest_asks_to_heal_after_a_spell_is_healed_though_he_has_chosen_the_next_one(int member)
    {
        using var field = new Field(Priest);
        using var player = new Player(field.Client.Server);
        var (hero, friend) = WeakParty(field, player);
        // With member 0 the order is: choose the friend and cast, choose himself and ask for the
        // second spell, then choose the friend again. The second spell must remember whom it was
        // asked for and not look at the choice when it starts.
        ChooseMember(field, 1 - member);
        Assert.True(SkillSlots.Use(Row(Mend)));
        field.Client.Wait(0.3f);
        ChooseMember(field, member);
        // The result is not checked, as the spell can only be noted down while the first one runs.
        SkillSlots.Use(Row(WarmHands));
        ChooseMember(field, 1 - member);
        field.Client.Within(6, () => (member == 0 ? hero : friend).Health > 100);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_priest_asks_for_a_friend_who_falls_or_goes_before_it_begins_does_not_go_to_himself(bool goesAway)
    {
        using var field = new Field(Priest);
        using var player = new Player(field.Client.Server);
        var (hero, friend) = WeakParty(field, player);
        // Nobody has been chosen yet, so this one heals the priest and keeps him busy while the
        // friend is lost.
        Assert.True(SkillSlots.Use(Row(Mend)));
        field.Client.Wait(0.3f);
        ChooseMember(field, 1);
        SkillSlots.Use(Row(WarmHands));
        // The friend either leaves for another zone or dies where he stands; either way the noted
        // spell has lost its target before it begins.
        if (goesAway)
            field.World.Travel.Send(friend, field.World.ZoneOf(71)!, new Spot(129, 133));
        else
            field.World.Fights.Damage(hero, friend, friend.Health);
        field.Client.Wait(5);
        // Mend alone was cast. WarmHands falling back on the priest would have left its own key
        // here.
        Assert.Equal([Mend], hero.Skills.ReadyAt.Keys);
    }

    [Fact]
    public void A_blow_that_a_journey_forestalls_does_not_have_to_recover()
    {
        using var field = new Field(LaterRogue);
        var boar = field.Spawn(Boar, 1.5f);
        Assert.True(field.Use(Pommel, boar));
        // The client starts to count as soon as the blow is asked for, before the server has done
        // anything with it.
        Assert.True(field.Skills.GetCooldown(Row(Pommel)) > 10);
        field.GoToWood(new Spot(129, 78));
        Assert.Empty(field.Hero.Skills.ReadyAt);
        // The server never carried the blow out, so the client has to take its count back; -1
        // means that none is running.
        Assert.Equal(-1, field.Skills.GetCooldown(Row(Pommel)));
    }

    [Fact]
    public void An_attack_that_a_thumb_orders_in_the_middle_of_a_spell_finds_its_enemy()
    {
        using var thumbs = new Thumbs(Wizard, 1920, [Fog]);
        var boar = thumbs.Field.Spawn(Boar, 1.5f);
        thumbs.Tap("0");
        thumbs.Client.Until(() => Me.m_dwMagicID == Fog);
        thumbs.Tap("btn_saldir");
        thumbs.Client.Within(6, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void A_wizard_who_casts_for_himself_keeps_his_enemy_and_sees_how_that_one_is()
    {
        using var field = new Field(Wizard);
        var boar = field.Spawn(Boar, 12);
        // Half of its health, so that the bar of the enemy has to read 50 and can't be mistaken
        // for a full or fresh one.
        boar.Health /= 2;
        field.Client.Strike(Key.Z);
        field.Client.Until(() => Me.m_iIDTarget == boar.Id);
        Assert.True(SkillSlots.Use(Row(Fog)));
        field.Client.Until(() => Me.State() != GameDef.PSA_SPELLMAGIC);
        field.Client.Wait(3);
        Assert.Equal(50, field.Main.m_pUITargetBar.m_iPct25);
        // Works only if the boar is still the chosen enemy after the spell for himself.
        Assert.True(SkillSlots.Use(Row(Lantern)));
    }

    [Fact]
    public void Late_news_of_a_broken_cast_or_a_refused_drink_leave_the_next_cast_alone()
    {
        using var field = new Field(Wizard);
        var boar = field.Spawn(Boar, 12, 4);
        Assert.True(field.Use(Lantern, boar));
        field.Client.Wait(0.3f);
        field.Client.Hold(Key.W);
        // Walking breaks the cast on the client at once; the server's word on it comes later and
        // may by then meet the next cast.
        field.Client.Until(() => Me.m_dwMagicID == CPlayerBase.NoSkill);
        Assert.Empty(Playing(23030)); // who enters his zone anew never hears the server's word on it
        field.Client.LetGo(Key.W);
        field.Client.Until(() => !Me.IsMovingNow());
        Assert.True(field.Use(Lantern, boar)); // the server has not answered yet
        // Makes the server refuse the drink, while the client takes it to be ready and sends it.
        field.Hero.Skills.ReadyAt[BrothSkill] = double.MaxValue;
        Assert.True(field.Use(BrothSkill));
        field.Client.Wait(0.7f);
        // One cast plays effect 23030 twice at a time, so 2 means that the new cast stands and
        // nothing of the broken one is left. Neither the late news nor the refusal has touched it.
        Assert.Equal((Lantern, 2), (Me.m_dwMagicID, Playing(23030).Count));
        // A refused drink gives back the cooldown that the client had started by itself.
        field.Client.Within(0.5f, () => field.Skills.GetCooldown(Row(BrothSkill)) <= 0); // nothing was drunk
        field.Client.Until(() => Playing(LanternBolt).Count == 1);
        field.Client.Until(() => boar.Health < boar.MaxHealth);
        Assert.Empty(Playing(23030));
    }

    [Fact]
    public void Who_is_taken_away_in_the_middle_of_a_cast_does_not_run_back_into_the_fight()
    {
        using var field = new Field(Warrior);
        var (client, hero, boar) = (field.Client, field.Hero, field.Spawn(Boar, 1.5f));
        boar.Health = 1000;
        field.Stun(boar);
        client.Strike(Key.Z);
        client.Strike(Key.R);
        client.Until(() => boar.Health < 1000);
        Assert.True(field.Use(Shout));
        client.Until(() => Me.HasCastUnderWay);
        // A copy of his place, moved 60 to the side, far out of reach of the boar.
        var place = hero.Place with { X = hero.Place.X - 60 };
        field.World.Travel.Send(hero, hero.Zone, place);
        // Waits until the client stands at the new place as well, so that the five seconds after
        // it measure what he does there.
        client.Until(() => Me.Position().x < place.X + 1);
        client.Wait(5);
        Assert.Equal((-1, false), (Me.m_iIDTarget, Me.m_bAttackContinous));
        // Still standing within half a unit: he would have run back if the order to attack had
        // outlived the journey.
        Assert.InRange(hero.Place.DistanceTo(place), 0, 0.5f);
    }

    [Theory]
    [InlineData(UICmdListDef.CMD_PARTY, Packets.WIZ_PARTY)]
    [InlineData(UICmdListDef.CMD_TRADE, Packets.WIZ_EXCHANGE)]
    public void The_menu_of_a_player_asks_him_in_the_middle_of_a_shot(int command, byte question)
    {
        using var field = Archer(LaterRogue);
        using var player = new Player(field.Client.Server);
        var (client, friend, boar) = (field.Client, field.Join(player, Warrior), field.Spawn(Boar, 10));
        boar.Health = 1000;
        client.Strike(Key.Z);
        client.Strike(Key.R);
        client.Until(() => boar.Health < 1000 && Me.State() == GameDef.PSA_SPELLMAGIC);
        field.Main.MiniMenuCommand25(friend.Character.Name, command);
        // Reads the other player's packets up to the question, which shows that it really arrived
        // there.
        player.SkipTo(question);
        // The menu chooses the friend as well, but the boar stays the target for as long as the
        // shot lasts.
        client.Until(() => Me.m_iIDTarget == friend.Id);
    }

    [Fact]
    public void Who_walks_away_from_a_spell_gives_up_the_attack_that_was_to_follow_it()
    {
        using var field = new Field(Wizard);
        var boar = field.Spawn(Boar, 12);
        Assert.True(field.Use(Fog));
        field.Client.Wait(0.3f);
        field.Client.Strike(Key.Z);
        field.Client.Strike(Key.R);
        // The order to attack is only noted while the fog is being cast.
        Assert.True(field.Main.AwaitsTarget);
        field.Client.Hold(Key.S);
        field.Client.Wait(1);
        field.Client.LetGo(Key.S);
        field.Client.Wait(2);
        // Walking away ends the spell and the noted order with it, but the choice of the enemy
        // stays.
        Assert.Equal((boar.Id, false), (Me.m_iIDTarget, Me.m_bAttackContinous));
    }

    [Fact]
    public void A_priest_who_has_talked_to_somebody_of_the_town_heals_himself()
    {
        using var field = new Field(Priest);
        var (hero, place) = (field.Hero, field.Hero.Place);
        var guard = field.World.Monsters.Spawn(field.Zone, new CreaturePlace(NpcSteps.Guard, place.X, place.Z + 2, hero.Nation));
        field.Client.Until(() => CGameBase.CharacterGetByID(guard.Id, true) != null);
        field.Main.TargetSelect((int)guard.Id, true);
        hero.WeakenTo(10);
        Assert.True(SkillSlots.Use(Row(Mend)));
        field.Client.Within(5, () => hero.Health > 10);
        // The spell goes to himself because the guard can't be healed; his choice is not changed
        // for that.
        Assert.Equal(guard.Id, Me.m_iIDTarget);
    }

    [Fact]
    public void A_priest_whose_friend_has_fallen_heals_himself()
    {
        using var field = new Field(Priest);
        using var player = new Player(field.Client.Server);
        var (client, hero, friend, boar) = (field.Client, field.Hero, field.Join(player, Warrior), field.Spawn(Boar, 30));
        field.Main.TargetSelect(friend.Id, true);
        field.World.Fights.Damage(boar, friend, friend.Health);
        // The client must know of the death first, or the spell would still be meant for the
        // friend.
        client.Until(() => CGameBase.CharacterGetByID(friend.Id, false)!.State() == GameDef.PSA_DEATH);
        hero.WeakenTo(10);
        Assert.True(SkillSlots.Use(Row(Mend)));
        client.Within(5, () => hero.Health > 10);
        Assert.Equal(friend.Id, Me.m_iIDTarget); // whom he may want to raise
    }

    [Fact]
    public void Who_leads_a_party_and_heals_himself_can_still_leave_it()
    {
        using var field = new Field(Priest);
        using var player = new Player(field.Client.Server);
        var (client, hero, friend) = (field.Client, field.Hero, field.Join(player, Warrior));
        Assert.True(field.World.Parties.TryJoin(hero, friend));
        client.Until(() => field.Main.m_pUIPartyOrForce.MemberCount() == 2);
        hero.WeakenTo(10);
        Assert.True(SkillSlots.Use(Row(Mend)));
        client.Within(5, () => hero.Health > 10);
        // The word comes from the table of the commands, so the test holds in whatever language
        // the client has loaded.
        client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_LEAVEPARTY]);
        client.Click("Btn_Yes");
        // Leaving goes by who is in the party, so the choice of himself that the heal may have
        // made must not stand in its way.
        client.Until(() => field.Main.m_pUIPartyOrForce.MemberCount() == 0);
    }

    [Fact]
    public void A_finger_that_returns_to_its_enemy_in_the_middle_of_a_spell_keeps_him()
    {
        using var thumbs = new Thumbs(Wizard, 1920, [Fog]);
        var (client, field) = (thumbs.Client, thumbs.Field);
        var (enemy, other) = (field.Spawn(Boar, 5, -2), field.Spawn(Boar, 5, 2));
        field.Main.TargetSelect((int)enemy.Id, true);
        // The point on the screen is taken before the spell, while the boar is the target.
        var (x, y) = client.PointOn(CGameBase.s_pOPMgr!.NPCGetByID(enemy.Id, true));
        thumbs.Tap("0");
        client.Until(() => Me.m_dwMagicID == Fog);
        field.Main.ChooseTarget((int)other.Id);
        var taps = CGameProcMain.s_iMobilSecim25;
        client.Click(x, y);
        // The counter shows that the click was taken as a choice of somebody and not lost, and the
        // fog is still being cast.
        Assert.Equal((taps + 1, Fog), (CGameProcMain.s_iMobilSecim25, Me.m_dwMagicID));
        client.Until(() => Me.State() != GameDef.PSA_SPELLMAGIC);
        client.Wait(0.3f);
        // The last choice counts after the spell: first one, then the other, then the first again.
        Assert.Equal(enemy.Id, Me.m_iIDTarget);
    }

    [Fact]
    public void Who_would_raise_somebody_that_rises_by_himself_can_raise_the_next_one()
    {
        const uint getUp = 204006, lifeStone = 379006000;
        using var field = new Field(Priest, "EN", (20, lifeStone, 1));
        using var player = new Player(field.Client.Server);
        var (client, friend) = (field.Client, field.Join(player, Warrior));
        field.World.Fights.Damage(friend, friend, friend.Health);
        client.Until(() => CGameBase.CharacterGetByID(friend.Id, false)?.IsDead() == true);
        Assert.True(field.Use(getUp, friend));
        client.Wait(1);
        // He rises by himself after a second, while the spell is still being cast, so it ends
        // without anybody to raise.
        field.World.Vitals.Revive(friend, friend.Place);
        client.Until(() => Me.State() != GameDef.PSA_SPELLMAGIC);
        client.Wait(0.5f);
        // A spell that raised nobody must not have to recover, or the second try below would be
        // refused.
        Assert.True(field.Skills.GetCooldown(Row(getUp)) <= 0);

        field.World.Fights.Damage(friend, friend, friend.Health);
        client.Until(() => CGameBase.CharacterGetByID(friend.Id, false)?.IsDead() == true);
        Assert.True(field.Use(getUp, friend));
        client.Until(() => friend.IsAlive);
    }

    [Fact]
    public void Who_has_killed_a_monster_can_drink_before_he_sees_it_fall()
    {
        using var field = new Field(Warrior);
        var (client, hero, boar) = (field.Client, field.Hero, field.Spawn(Boar, 1.5f));
        (hero.Health, boar.Health) = (10, 1);
        client.Strike(Key.Z);
        client.Strike(Key.R);
        // The client has noted the death, but the boar has not been seen to fall yet; in this
        // short time the dead enemy must not get in the way of the drink.
        client.Until(() => CGameBase.s_pOPMgr!.NPCGetByID(boar.Id, true) is { m_fTimeAfterDeath: > 0 });
        Assert.True(SkillSlots.Use(Row(BrothSkill)));
        client.Within(2, () => hero.Health > 10);
    }

    [Fact]
    public void Who_drinks_while_he_aims_at_the_ground_goes_on_aiming()
    {
        using var field = new Field(LaterRogue, ClientSetup.Phone);
        Assert.True(field.Skills.MobilAlanBasla25(Row(Spring)));
        // A drink is a cast of its own, but it must leave the aim as it is, so that the aim can
        // still be ended with a shot at the ground.
        Assert.True(field.Use(BrothSkill));
        field.Client.Wait(0.3f);
        field.Skills.MobilAlanBitir25(true);
        field.Client.Within(4, () => field.Hero.Skills.ReadyAt.ContainsKey(Spring));
    }

    [Fact]
    public void A_spell_that_is_asked_for_in_the_middle_of_another_one_follows_it()
    {
        using var field = new Field(Wizard);
        field.Spawn(Boar, 12);
        Assert.True(field.Use(Fog));
        field.Client.Wait(0.3f);
        field.Client.Strike(Key.Z);
        // Falls into the fog and is only noted; its result is therefore not checked.
        SkillSlots.Use(Row(Lantern));
        field.Client.Strike(Key.R); // which would lead him there
        field.Client.Within(3, () => Me.m_dwMagicID == Lantern);
    }

    [Fact]
    public void A_spell_that_is_asked_for_right_after_another_one_follows_it_too()
    {
        const uint spark = 203001;
        using var field = new Field(Wizard);
        field.Spawn(Boar, 12);
        field.Client.Strike(Key.Z);
        SkillSlots.Use(Row(Lantern));
        // The moment in which the next skill may be asked for already though the first one has
        // only just stopped casting. Asked too early for the server, it would come back as failed.
        field.Client.Until(() => field.Skills.KomboErken82(Row(spark)) && !field.Skills.IsCasting());
        SkillSlots.Use(Row(spark));
        field.Client.Within(3, () => Me.m_dwMagicID == spark);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_EFFECTING), field.Client.InfoLines);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_blow_that_comes_too_late_for_one_of_the_two_is_no_news(bool hasStrikerFallen)
    {
        using var field = new Field(Warrior);
        var boar = field.Spawn(Boar, 1.5f);
        Fighter fallen = hasStrikerFallen ? field.Hero : boar;
        // The death happens on the server alone, and the blow that follows in the next line is
        // sent by a client that still sees both alive.
        field.World.Fights.Damage(boar, fallen, fallen.Health);
        Assert.True(field.Use(DoubleStrike, boar)); // the client has not heard of the death
        field.Settle();
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_EFFECTING), field.Client.InfoLines);
    }

    [Fact]
    public void A_spell_that_comes_too_late_for_one_enemy_can_be_cast_at_the_next_one()
    {
        using var field = new Field(Wizard);
        var (client, first, second) = (field.Client, field.Spawn(Boar, 12, -3), field.Spawn(Boar, 12, 3));
        Assert.True(field.Use(Lantern, first));
        // Kills the boar only when the server has begun the cast, so that it is this cast which
        // fails and not the request for it.
        client.Until(() => field.Hero.Skills.Cast != null);
        field.World.Fights.Damage(second, first, first.Health); // as by a friend
        client.Until(() => !Me.HasCastUnderWay);
        client.Within(3, () => field.Use(Lantern, second));
        // Built by hand to come surely after the second cast has begun. Skill and caster are the
        // same in both, so only the target tells that this failure belongs to the first.
        client.Hear((new MagicRecord(Lantern, field.Hero.Id, first.Id) with { Data3 = MagicRecord.Failed }).Write(Packets.MAGIC_FAIL)); // still of the first
        client.Within(5, () => second.Health < second.MaxHealth);
    }

    [Fact]
    public void A_priest_who_has_chosen_somebody_of_the_other_nation_in_peace_heals_himself()
    {
        using var field = new Field(Priest);
        using var player = new Player(field.Client.Server);
        var (hero, stranger) = (field.Hero, field.Join(player, Warrior));
        // Changed in the client's own record only; for the server both remain of one nation.
        CGameBase.CharacterGetByID(stranger.Id, true)!.m_InfoBase.eNation = GameDef.NATION_DORVASK;
        field.Main.TargetSelect(stranger.Id, true);
        hero.WeakenTo(10);
        Assert.True(SkillSlots.Use(Row(Mend)));
        field.Client.Within(5, () => hero.Health > 10);
    }

    [Fact]
    public void Who_leads_marks_the_enemy_that_he_has_chosen_in_the_middle_of_a_spell()
    {
        using var field = new Field(Wizard);
        using var player = new Player(field.Client.Server);
        var (client, enemy, other) = (field.Client, field.Spawn(Boar, 12, -3), field.Spawn(Boar, 12, 3));
        Assert.True(field.World.Parties.TryJoin(field.Hero, field.Join(player, Warrior)));
        client.Until(COffline2622Commander.IAmCommander);
        Assert.True(field.Use(Lantern, enemy));
        client.Until(() => Me.HasCastUnderWay);
        // Chosen in the middle of the spell, so the first enemy is still its target. The mark has
        // to go by the new choice.
        field.Main.ChooseTarget(other.Id);
        COffline2622Commander.Use(COffline2622Commander.SKILL_MARK);
        client.Until(() => COffline2622Commander.s_iMarked >= 0);
        Assert.Equal(other.Id, COffline2622Commander.s_iMarked);
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void The_partys_list_marks_only_whom_the_next_heal_goes_to(UiSet set)
    {
        using var field = new Field(Priest, ClientSetup.On(set));
        using var player = new Player(field.Client.Server);
        var (client, party, boar) = (field.Client, field.Main.m_pUIPartyOrForce, field.Spawn(Boar, 6));
        Assert.True(field.World.Parties.TryJoin(field.Hero, field.Join(player, Warrior)));
        client.Until(() => party.MemberCount() == 2);
        // The second row is the friend, so his mark alone must show.
        client.Click(party.GetChildByPath("Base_Party1", "area")!);
        Assert.Equal((false, true), Marks());
        TargetFights.Press(client, Key.Z, "btn_sonraki_hedef");
        client.Until(() => Me.m_iIDTarget == boar.Id);
        // The list sets its marks when the client goes on by a step, not when the target changes.
        client.Step();
        // With an enemy as the target a heal would go to nobody in the list by choice, so no row
        // is marked.
        Assert.Equal((false, false), Marks());
        field.World.Fights.Damage(field.Hero, boar, boar.Health);
        client.Until(() => Me.m_iIDTarget == -1);
        client.Step();
        // The death of the boar clears the target, and the friend who was chosen before it must
        // not be marked again.
        Assert.Equal((false, false), Marks());
        client.Click(party.GetChildByPath("Base_Party0", "area")!);
        Assert.Equal((true, false), Marks());

        (bool, bool) Marks() => (party.GetChildByPath("Base_Party0", "base_choice")!.m_bVisible, party.GetChildByPath("Base_Party1", "base_choice")!.m_bVisible);
    }

    // The priest and a friend, whose health does not come back by itself
    private static (Visitor Hero, Visitor Friend) WeakParty(Field field, Player player)
    {
        var (hero, friend) = (field.Hero, field.Join(player, Warrior));
        Assert.True(field.World.Parties.TryJoin(hero, friend));
        field.Client.Until(() => field.Main.m_pUIPartyOrForce.MemberCount() == 2);
        // Weakened last, when the client shows both in its list, so that as little as possible
        // happens between this and the test. The 10 is what the tests compare with to see who was
        // healed.
        hero.WeakenTo(10);
        friend.WeakenTo(10);
        return (hero, friend);
    }

    private static void ChooseMember(Field field, int row) => field.Client.Click(field.Main.m_pUIPartyOrForce.GetChildByPath($"Base_Party{row}", "area")!);
}

/*
 * Checks that the automatic hunt gives way to what the player does himself, and takes up its work
 * again afterwards. A test usually builds a Field, spawns monsters or joins a second player, sets
 * the slots and switches of Genie, and calls Start before the player steps in. Hunter is the
 * character as the client sees it, while field.Hero is the same one on the server; health is set
 * and read there. A monster with 100,000 health is one that must outlive the test. BeginDuel and
 * HealHurt hold the openings that several tests share.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;
using static Velquor.Tests.Practice.HuntSteps;
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>What the player does himself while Ridod hunts, or only looks after him.</summary>
public sealed class BesideTheHuntTests
{
    private const uint Mend = 204003, StandFast = 201006, Flood = 203006;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_runs_from_the_fight_by_key_gets_away(bool isSeenFromBehind)
    {
        using var field = new Field(Field.Warrior);
        var client = field.Client;
        if (isSeenFromBehind)
            CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_BACKWARD);
        field.Spawn(Field.Boar, 2).Health = 100_000;
        Start(client);
        client.Until(() => Hunter.m_bAttackContinous);
        client.Hold(Key.W);
        client.Wait(4);
        client.LetGo(Key.W);
        // Four seconds of running must take him at least 12 away from the anchor of the hunt; if
        // the fight pulled him back, he would stay near it. Once the key is up, the hunt has 15
        // seconds to be fighting again.
        Assert.InRange(Hunter.Distance(Genie.m_vAnchor), 12, 25);
        client.Within(15, () => Hunter.m_bAttackContinous);
    }

    /// <summary>
    /// E keeps him running with no key held. The fight he leaves is Ridod's in one case and his own
    /// attack, begun with R, in the other; neither may hold him.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_runs_on_without_a_key_gets_away_too(bool isHunting)
    {
        using var field = new Field(Field.Warrior);
        var (client, place) = (field.Client, Hunter.Position());
        field.Spawn(Field.Boar, 2).Health = 100_000;
        client.Strike(Key.Z);
        if (isHunting)
            Start(client);
        else
            client.Strike(Key.R);
        client.Until(() => Hunter.m_bAttackContinous);
        client.Strike(Key.E);
        client.Wait(4);
        Assert.InRange(Hunter.Distance(place), 12, 25);
    }

    [Fact]
    public void What_it_ran_up_to_is_fought_at_once_when_the_player_lets_go_again()
    {
        using var field = new Field(Field.Warrior);
        var client = field.Client;
        field.Spawn(Field.Boar, 9).Health = 100_000;
        // The boar stands 9 away, so the hunter has to run up to it, and the range of 20 makes
        // sure that it is prey.
        Genie.m_iRange = 20;
        Start(client);
        client.Until(Hunter.IsMovingNow);
        client.Wait(0.7f);
        // The player takes over in the middle of the approach and keeps hold for ten seconds. The
        // three seconds allowed after that leave little room for a wait left over from the broken
        // approach.
        client.Hold(Key.S);
        client.Wait(10);
        client.LetGo(Key.S);
        client.Within(3, () => Hunter.m_bAttackContinous);
    }

    /// <summary>
    /// On the phone he walks by the stick, on the desktop by W. HealHurt has left him at 10 health
    /// with a heal in the slot, so Ridod wants to cast during the whole walk.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_walks_is_healed_when_he_stands(bool isPhone)
    {
        using var field = new Field(Field.Priest, isPhone ? ClientSetup.Phone : new ClientSetup { Size = (1280, 720), Language = "EN" });
        var (client, place) = (field.Client, Hunter.Position());
        HealHurt(field);
        if (isPhone)
            client.Steer(0, 1);
        else
            client.Hold(Key.W);
        client.Wait(4);
        // At least 14 in four seconds shows that no cast has stopped him on the way.
        Assert.InRange(Hunter.Distance(place), 14, 25);
        Assert.InRange(client.InfoLines.Count(line => line == "The spell was broken."), 0, 1); // that with which he began
        if (isPhone)
            client.Steer(0, 0);
        else
            client.LetGo(Key.W);
        // More than the 10 health that he was weakened to means that the heal came through once he
        // stood.
        client.Within(5, () => field.Hero.Health > 10);
    }

    [Fact]
    public void A_heal_does_not_end_the_way_to_a_clicked_place()
    {
        using var field = new Field(Field.Priest);
        // The goal lies 15 away, and he is weak from the start, so the heal is wanted before he
        // sets out. He must still arrive within five seconds and then be healed within five more.
        var goal = Hunter.Position() + new __Vector3(0, 0, 15);
        HealHurt(field);
        field.Main.HeadOnFor(goal); // as a click on the ground
        field.Client.Within(5, () => Hunter.Distance(goal) < 1);
        field.Client.Within(5, () => field.Hero.Health > 10);
    }

    [Fact]
    public void A_support_skill_does_not_end_an_attack_of_the_players_own()
    {
        using var field = new Field(Field.Warrior);
        var (client, boar) = (field.Client, field.Spawn(Field.Boar, 2));
        boar.Health = 100_000;
        // With Ridod's own attack off, the attack under test is the player's alone.
        Genie.m_bAutoAttack = false;
        Start(client);
        field.Main.ChooseTarget(boar.Id);
        field.Main.TryStartAttack();
        // Filled only after the attack has begun, so that the support skill falls into the middle
        // of it. The second after the buff gives a lost attack time to show.
        Genie.SetSlot(FirstAssist, StandFast);
        client.Within(5, () => field.Hero.Skills.Buffs.Count > 0);
        client.Wait(1);
        Assert.True(Hunter.m_bAttackContinous);
    }

    [Fact]
    public void Whom_Ridod_only_looks_after_is_asked_for_a_trade()
    {
        using var field = new Field(Field.Warrior);
        using var joris = new Player(field.Client.Server);
        field.Join(joris, Field.Priest);
        // Without the attack Ridod does not count as hunting, so the request opens the trade at
        // once; a hunter would get just a line of text.
        Genie.m_bAutoAttack = false;
        Start(field.Client);
        joris.Send(Trades.Message(Packets.EXCHANGE_REQ).U16(field.Hero.Id));
        field.Client.Within(2, () => field.Main.IsTradingWithPlayer);
    }

    [Fact]
    public void Who_duels_with_a_friend_of_his_party_is_not_told_all_the_time_that_he_cannot_heal_him()
    {
        using var field = new Field(Field.Priest);
        using var joris = new Player(field.Client.Server);
        var (client, friend) = (field.Client, field.Join(joris, Field.Warrior));
        Assert.True(field.World.Parties.TryJoin(field.Hero, friend));
        friend.WeakenTo(10);
        joris.Send(Challenge.Of(Challenge.Ask).Text8("Tilda"));
        client.Answer("Joris challenges you", "Btn_Yes");
        client.Until(() => field.Hero.Opponent == friend);
        // Joris has no client of his own here, so the test reports for him that the zone is
        // loaded. After that the client can see him as an enemy.
        joris.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
        client.Until(() => Hunter.IsHostileTarget(CGameBase.CharacterGetByID(friend.Id, true)));
        // The friend is in the party and at 10 health, so Ridod has reason to heal him, yet the
        // duel makes him an enemy. In three seconds the refusal may not appear even once.
        Genie.SetSlot(FirstHeal, Mend);
        (Genie.m_bAutoAttack, Genie.m_bAutoRecovery) = (false, true);
        Start(client);
        client.Wait(3);
        Assert.DoesNotContain(client.InfoLines, line => line.StartsWith("This skill is not for enemies", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_monster_that_Ridod_leaves_alone_can_be_put_on_his_list(bool isFar)
    {
        using var field = new Field(Field.Warrior);
        var (client, boar, toad) = (field.Client, field.Spawn(Field.Boar, 2), field.Spawn(Field.Toad, isFar ? 16 : 6));
        boar.Health = 100_000;
        Start(client);
        client.Until(() => Hunter.m_bAttackContinous);
        // The near toad would be prey itself, so the list is first narrowed to boars and given a
        // second row. The far one, at 16, goes into the first row of an empty list.
        if (!isFar)
        {
            client.Click("btn_TargetOneOn"); // only boars
            client.Click("btn_TargetOneAdd");
        }
        field.Main.ChooseTarget(toad.Id);
        // Ridod picks targets of his own while he fights; the player's choice must last long
        // enough to reach the button.
        client.Wait(2);
        client.Click(isFar ? "btn_TargetOneOn" : "btn_TargetTwoOn");
        Assert.Equal(CGameBase.CharacterGetByID(toad.Id, false)!.IDString(), Genie.m_szTarget[isFar ? 0 : 1]);
    }

    [Fact]
    public void The_plus_beside_an_empty_row_puts_the_chosen_monster_there()
    {
        using var field = new Field(Field.Warrior);
        var toad = field.Spawn(Field.Toad, 6);
        field.Main.ChooseTarget(toad.Id);
        field.Client.Click("btn_TargetOneAdd");
        // One row, not two: the plus fills the empty first row before it adds another.
        Assert.Equal((CGameBase.CharacterGetByID(toad.Id, false)!.IDString(), 1), (Genie.m_szTarget[0], Genie.m_iPresetRows));
    }

    [Fact]
    public void A_monster_chosen_in_the_middle_of_a_cast_can_be_put_on_his_list()
    {
        using var field = new Field(Field.Wizard);
        field.Spawn(Field.Boar, 6).Health = 100_000;
        var toad = field.Spawn(Field.Toad, 16);
        Genie.SetSlot(FirstAttack, 203001);
        Start(field.Client);
        // The toad is chosen while a spell at the boar is under way, and the list must take the
        // toad, not the target of the spell.
        field.Client.Until(() => Hunter.State() == GameDef.PSA_SPELLMAGIC);
        field.Main.ChooseTarget(toad.Id);
        field.Client.Click("btn_TargetOneOn");
        Assert.Equal(CGameBase.CharacterGetByID(toad.Id, false)!.IDString(), Genie.m_szTarget[0]);
    }

    [Fact]
    public void A_far_monster_that_the_player_has_chosen_is_fought_before_those_on_the_way_to_it()
    {
        using var field = new Field(Field.Warrior);
        var (far, near) = (field.Spawn(Field.Boar, 38), field.Spawn(Field.Boar, 8, 1));
        // The range of 40 takes in the far boar at 38, or it could not be fought at all.
        Genie.m_iRange = 40;
        Start(field.Client);
        field.Client.Until(Hunter.IsMovingNow);
        // By now he is on his way to the near boar, so the choice has to turn him round a target
        // already taken. The near one must end with full health.
        field.Client.Wait(0.7f);
        field.Main.ChooseTarget(far.Id);
        field.Client.Within(14, () => far.Health < far.MaxHealth);
        Assert.Equal(near.MaxHealth, near.Health);
    }

    [Fact]
    public void Who_has_only_some_monsters_hunted_can_fight_a_duel()
    {
        using var field = new Field(Field.Warrior);
        using var joris = new Player(field.Client.Server);
        var (client, opponent) = (field.Client, field.Join(joris, Field.Priest));
        BeginDuel(field, joris);
        var boar = field.Spawn(Field.Boar, 2);
        boar.Health = opponent.Health = 100_000;
        (Genie.m_bTarget[0], Genie.m_szTarget[0]) = (true, CGameBase.CharacterGetByID(boar.Id, true)!.IDString());
        Start(client);
        // Ridod must first have chosen the boar, so that the player's choice really replaces one
        // of his.
        client.Until(() => Hunter.m_iIDTarget == boar.Id);
        field.Main.ChooseTarget(opponent.Id);
        client.Wait(7);
        Assert.Equal(opponent.Id, Hunter.m_iIDTarget);
        // Below 100,000 shows that the opponent has been hit and not just chosen; above zero, that
        // the duel is not over.
        Assert.InRange(opponent.Health, 1, 99_999);
    }

    [Fact]
    public void Nobody_is_taken_to_town_out_of_a_duel()
    {
        const uint dew = 389165000;
        using var field = new Field(Field.Warrior);
        using var joris = new Player(field.Client.Server);
        var opponent = field.Join(joris, Field.Priest);
        BeginDuel(field, joris);
        // A mana potion in the slot together with the ticked option is the reason to leave for
        // town; in the duel it must not be followed.
        Genie.SetSlot(FirstPotion + MpPotion, dew);
        Genie.m_bEtc[FewMpPotions] = true;
        Start(field.Client);
        field.Client.Wait(3);
        Assert.Same(opponent, field.Hero.Opponent);
        // The opponent's death ends the duel, and Ridod then stops within five seconds. That shows
        // the reason to leave was there all along and was merely held back.
        field.World.Fights.Damage(field.Hero, opponent, opponent.Health);
        field.Client.Within(5, () => !Genie.m_bRunning);
    }

    [Fact]
    public void Whoever_aims_a_skill_of_his_own_is_given_his_potions()
    {
        using var field = new Field(Field.Wizard, "EN", (20, BagPlay.Broth, 9));
        Genie.SetSlot(FirstPotion, BagPlay.Broth);
        (Genie.m_bPotionOn[HpPotion], Genie.m_bAutoAttack) = (true, false);
        Start(field.Client);
        // Asked again on each try until the skill is accepted, which leaves him aiming at a place
        // on the ground.
        field.Client.Until(() => field.Use(Flood));
        field.Hero.WeakenTo(10);
        field.Client.Within(3, () => field.Hero.Health > 10);
        // The potion must work beside the aiming and not end it.
        Assert.Equal(CMagicSkillMng.Aiming, field.Skills.m_dwRegionMagicState);
    }

    [Fact]
    public void A_heal_of_the_players_own_is_for_himself_also_after_Ridod_has_healed_a_friend()
    {
        using var field = new Field(Field.Priest);
        using var joris = new Player(field.Client.Server);
        var (client, hero, friend) = (field.Client, field.Hero, field.Join(joris, Field.Warrior));
        Assert.True(field.World.Parties.TryJoin(hero, friend));
        friend.WeakenTo(friend.MaxHealth / 3);
        Genie.SetSlot(FirstHeal, Mend);
        (Genie.m_bAutoAttack, Genie.m_bAutoRecovery) = (false, true);
        Start(client);
        // From a third to half of his health, the friend can have come only by Ridod's heal, so
        // the last heal was aimed at him.
        client.Until(() => friend.Health >= friend.MaxHealth / 2);
        client.Click("btn_genie_stop");
        // Gives Ridod's last cast time to end, so that the player's own heal does not fail for
        // that reason.
        client.Wait(3);
        hero.WeakenTo(10);
        // Nobody has been chosen by hand, so the heal belongs to the player, not to the friend
        // whom Ridod aimed at last.
        Assert.True(SkillSlots.Use(Field.Row(Mend)));
        client.Within(5, () => hero.Health > 10);
    }

    [Fact]
    public void A_priest_heals_himself_by_hand_though_Ridod_keeps_choosing_enemies()
    {
        using var field = new Field(Field.Priest);
        field.Spawn(Field.Boar, 2).Health = 100_000;
        Start(field.Client);
        field.Client.Until(() => Hunter.m_bAttackContinous);
        // The boar is the target at this moment, and a heal cannot go to an enemy. The press must
        // still lead to the cast of Mend within five seconds.
        SkillSlots.Use(Field.Row(Mend));
        field.Client.Within(5, () => Hunter.m_dwMagicID == Mend);
    }

    [Fact]
    public void A_heal_pressed_during_a_cast_of_Ridod_goes_to_the_friend_who_was_chosen_meanwhile()
    {
        const uint ward = 204005;
        using var field = new Field(Field.Priest);
        using var joris = new Player(field.Client.Server);
        var (client, friend) = (field.Client, field.Join(joris, Field.Warrior));
        Genie.SetSlot(FirstAssist, ward);
        Start(client);
        // The friend is chosen and the heal pressed only after the ward has begun, so the press
        // has to wait for the end of that cast and then use the new target.
        client.Until(() => Hunter.m_dwMagicID == ward);
        field.Main.ChooseTarget(friend.Id);
        SkillSlots.Use(Field.Row(Mend));
        client.Within(5, () => Hunter.m_dwMagicID == Mend);
        Assert.Equal(friend.Id, field.Skills.m_iTarget);
    }

    /// <summary>
    /// Ridod has two spells in turn and would fill each gap himself. One press is made during a
    /// cast and one between two casts; both times it must be remembered and come before his next
    /// spell.
    /// </summary>
    [Fact]
    public void One_press_is_enough_for_a_skill_of_the_players_own_between_those_of_Ridod()
    {
        const uint spark = 203001, coldHand = 203003, lantern = 203004;
        using var field = new Field(Field.Wizard);
        var client = field.Client;
        field.Spawn(Field.Boar, 6).Health = 100_000;
        Genie.SetSlot(FirstAttack, lantern);
        Genie.SetSlot(FirstAttack + 1, spark);
        Start(client);
        client.Until(() => Hunter.m_dwMagicID == lantern);
        SkillSlots.Use(Field.Row(coldHand));
        client.Within(5, () => Hunter.m_dwMagicID == coldHand);

        client.Until(() => Hunter.m_dwMagicID == lantern);
        client.Until(() => !field.Skills.IsCasting()); // but his last spell still counts
        // The skill itself is ready again, so what can still delay it is the spell cast just
        // before.
        client.Until(() => field.Skills.GetCooldown(Field.Row(coldHand)) <= 0);
        SkillSlots.Use(Field.Row(coldHand));
        client.Within(5, () => Hunter.m_dwMagicID == coldHand);
    }

    /// <summary>
    /// The same promise for the other half of Ridod's work: here he heals the weakened friend, with
    /// the attack switched off.
    /// </summary>
    [Fact]
    public void One_press_is_enough_too_while_Ridod_only_heals_the_party()
    {
        const uint ward = 204005;
        using var field = new Field(Field.Priest);
        using var joris = new Player(field.Client.Server);
        var (client, friend) = (field.Client, field.Join(joris, Field.Warrior));
        Assert.True(field.World.Parties.TryJoin(field.Hero, friend));
        friend.WeakenTo(10);
        Genie.SetSlot(FirstHeal, Mend);
        (Genie.m_bAutoAttack, Genie.m_bAutoRecovery) = (false, true);
        Start(client);
        client.Until(() => Hunter.m_dwMagicID == Mend);
        SkillSlots.Use(Field.Row(ward));
        client.Within(5, () => Hunter.m_dwMagicID == ward);
    }

    [Fact]
    public void Whoever_asks_a_hunter_to_trade_does_not_hold_him_up()
    {
        using var field = new Field(Field.Warrior);
        using var joris = new Player(field.Client.Server);
        field.Join(joris, Field.Priest);
        Start(field.Client);
        joris.Send(Trades.Message(Packets.EXCHANGE_REQ).U16(field.Hero.Id));
        // A hunter gets the request as a line of text and no trade opens, so the fight goes on.
        field.Client.Within(2, () => field.Client.InfoLines.Contains("Joris wants to trade with you. Ask in turn after the fight."));
        Assert.False(field.Main.IsTradingWithPlayer);
    }

    [Fact]
    public void The_player_has_time_to_aim_a_skill_of_his_own_but_not_for_ever()
    {
        const uint spark = 203001;
        using var field = new Field(Field.Wizard);
        field.Spawn(Field.Boar, 8).Health = 100_000;
        Genie.SetSlot(FirstAttack, spark);
        Start(field.Client);
        field.Client.Until(() => field.Skills.IsCasting());
        field.Client.Until(() => field.Use(Flood));
        field.Client.Wait(3.5f);
        // After 3.5 seconds the aim still stands, and Ridod's spell must come within six more. So
        // he gives the player more than 3.5 and at most 9.5 seconds.
        Assert.Equal(CMagicSkillMng.Aiming, field.Skills.m_dwRegionMagicState);
        field.Client.Within(6, () => Hunter.m_dwMagicID == spark);
    }

    [Fact]
    public void A_hunter_can_choose_another_player_and_ask_him_to_trade()
    {
        using var field = new Field(Field.Warrior, ClientSetup.Phone);
        using var joris = new Player(field.Client.Server);
        var (client, friend) = (field.Client, field.Join(joris, Field.Priest));
        field.Spawn(Field.Boar, 3).Health = 100_000;
        Start(client);
        client.Until(() => Hunter.m_bAttackContinous);
        client.ChoosePlayer("Joris");
        // Ridod has a second in which to choose the boar again; the trade from the menu must
        // nevertheless go to Joris.
        client.Wait(1);
        client.Tap("btn_menu");
        client.Wait(0.5f);
        client.Tap("btn_m_takas");
        // Asked of the server, which knows a side for the friend only when the request has reached
        // it.
        client.Within(3, () => field.World.Trades.SideOf(friend) != null);
    }

    [Fact]
    public void Whoever_sets_out_by_the_map_gets_there_and_is_not_led_back()
    {
        using var pupil = new Pupil();
        var (client, hero) = (pupil.Client, pupil.Hero);
        Stand(client, new Spot(816, 552));
        Start(client);
        client.Until(() => Hunter.m_bAttackContinous);
        var home = hero.Zone.Plan.HomeOf(hero.Nation);
        // The height is the hunter's own, since the plan gives just X and Z.
        var goal = new __Vector3(home.X, Hunter.Position().y, home.Z);
        COffline2622GlobalMap.WalkTo(goal, isMonster: false);
        client.Within(30, () => WayFinder.Away(Hunter.Position(), goal) < 2);
        // Ridod is still running, and five seconds give him time to lead the hunter back to his
        // old ground. He must stay within 2 of the goal, with the hunt still on.
        client.Wait(5);
        Assert.InRange(WayFinder.Away(Hunter.Position(), goal), 0, 2);
        Assert.True(Genie.m_bRunning);
    }

    [Fact]
    public void Whoever_follows_a_friend_stays_with_him()
    {
        using var talk = new Talk();
        var (client, menu) = (talk.Client, Main.m_pUIMiniMenu25!);
        Stand(client, new Spot(816, 552));
        var bob = talk.See(talk.Bob);
        Start(client);
        client.Until(() => Hunter.m_bAttackContinous);
        menu.OpenFor(bob, 300, 200);
        menu.MobilButton25("btn_takip", null);
        client.Within(30, () => Hunter.Distance(bob.Position()) < 2.5f);
        // Three more seconds show that he stays beside his friend and has not just passed him on
        // the way to a monster.
        client.Wait(3);
        Assert.InRange(Hunter.Distance(bob.Position()), 0, 2.5f);
    }

    [Fact]
    public void Letters_achievements_and_the_clans_page_can_be_read_while_it_walks_about()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        // The page of the clan needs a clan to show, so one is founded and its message answered
        // before the hunt begins.
        pupil.World.Clans.Found(pupil.Hero, "Eelers");
        client.Answer("The clan is founded.");
        Stand(client, new Spot(816, 552));
        Start(client);
        client.Until(() => Hunter.m_bAttackContinous);
        CQ7UIBase[] windows = [Main.m_pUIMailBox25!, Main.m_pUIAchieve25!, Main.m_pUIClan25];
        foreach (var window in windows)
        {
            window.SetVisible(true);
            var place = Hunter.Position();
            // Ridod has to walk at least 2 further with each window newly opened, and those opened
            // before stay open too.
            client.Within(30, () => Hunter.Distance(place) > 2);
        }
        Assert.All(windows, window => Assert.True(window.m_bVisible));
        // A step by the player's own key closes the windows, which Ridod's steps did not.
        client.Hold(Key.W);
        client.Step(3);
        client.LetGo(Key.W);
        Assert.All(windows, window => Assert.False(window.m_bVisible));
    }

    [Fact]
    public void Who_leaves_the_game_on_the_hunt_gets_out_when_the_fight_is_over()
    {
        using var field = new Field(Field.Warrior);
        var (client, prey) = (field.Client, field.Spawn(Field.Boar, 2));
        // A second boar within reach, which Ridod would turn to next if the wish to leave did not
        // hold him back.
        var next = field.Spawn(Field.Boar, 7);
        prey.Health = 100_000;
        Start(client);
        client.Until(() => field.Main.IsInFight);
        field.Main.RequestExit();
        client.Step(3);
        client.Click("btn_chr");
        client.Wait(5);
        // Five seconds after the click he is still in the game, because the prey lives and the
        // fight goes on.
        Assert.False(CGameProcedure.s_bIsRestarting);
        // The next blow ends the fight. The client must then restart within 20 seconds, with the
        // second boar unhurt.
        prey.Health = 1;
        client.Within(20, () => CGameProcedure.s_bIsRestarting);
        Assert.Equal(next.MaxHealth, next.Health);
    }

    private static void BeginDuel(Field field, Player opponent)
    {
        field.Main.MsgSend_Challenge(Challenge.Ask, "Joris");
        // The challenge has to have reached the opponent before he accepts it, so what was sent to
        // him earlier is skipped first.
        opponent.SkipTo(Packets.WIZ_CHALLENGE);
        opponent.Send(Challenge.Of(Challenge.Accept));
        // An opponent alone is not enough: the hero must also be back in play before a test goes
        // on.
        field.Client.Until(() => field.Hero is { Opponent: not null, Stage: Stage.Playing });
    }

    private static void HealHurt(Field field)
    {
        Genie.SetSlot(FirstHeal, Mend);
        (Genie.m_bAutoAttack, Genie.m_bAutoRecovery) = (false, true);
        // Callers compare with this 10: any health above it means that the heal has worked. The
        // slot and the switches are set before Start, so Ridod begins with a reason to heal.
        field.Hero.WeakenTo(10);
        field.Settle();
        Start(field.Client);
    }
}

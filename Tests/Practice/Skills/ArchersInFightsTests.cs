/*
 * Lets an archer shoot while he aims, runs, changes his enemy or runs out of arrows, and checks
 * that the attack goes on or ends as ordered and without needless messages. Each test sets its own
 * Field with client and server in one process: orders go in at the client, by key, touch or call,
 * while damage, deaths and recovery are read or caused directly on the server. Many boars get 1000
 * health so that they outlive the arrows, and Until picks the moment in a shot at which the next
 * order falls.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>Bows and arrows in the middle of a fight.</summary>
public sealed class ArchersInFightsTests
{
    private const uint Spring = 207010;

    [Fact]
    public void An_archer_who_aims_at_the_ground_holds_his_next_arrow_back()
    {
        using var field = Archer(LaterRogue, setup: ClientSetup.Phone);
        var boar = field.Spawn(Boar, 10);
        boar.Health = 1000;
        field.Main.TargetSelect(boar.Id, true);
        field.Main.TryStartAttack();
        field.Client.Until(() => boar.Health < 1000);
        // Asked again and again, because aiming may be refused while a shot is under way.
        field.Client.Until(() => field.Skills.MobilAlanBasla25(Row(Spring)));
        // Long enough for another arrow; one that was shot now would end the aiming.
        field.Client.Wait(2);
        Assert.Equal(CMagicSkillMng.Aiming, field.Skills.m_dwRegionMagicState);
        field.Skills.MobilAlanBitir25(true);
        // The server notes when a skill is ready again only if it took the cast, so the key in
        // ReadyAt proves that the skill was really used.
        field.Client.Within(4, () => field.Hero.Skills.ReadyAt.ContainsKey(Spring));
    }

    [Fact]
    public void An_archer_who_is_ordered_to_attack_puts_the_aim_of_his_mouse_away()
    {
        using var field = Archer(LaterRogue);
        var boar = field.Spawn(Boar, 10);
        field.Client.Strike(Key.Z);
        Assert.True(field.Use(Spring));
        Assert.Equal(CMagicSkillMng.Aiming, field.Skills.m_dwRegionMagicState);
        field.Client.Strike(Key.R);
        field.Client.Within(4, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void A_wolf_shoots_with_the_bow_that_he_had_in_his_hand()
    {
        const uint wolf = 500050, threeArrows = 202005;
        using var field = Archer();
        var (hero, boar) = (field.Hero, field.Spawn(Boar, 10));
        boar.Health = 1000;
        field.Stun(boar);
        // The effect is laid on the hero by the server itself; the client learns of it a little
        // later, which the next line waits for.
        field.World.Magic.Effects.Apply(hero, field.World.Realm.Skills[wolf]!, new MagicRecord(wolf, hero.Id, hero.Id));
        field.Client.Until(() => Me.m_iOfflineTransformSkill == wolf);
        Assert.True(field.Use(threeArrows, boar));
        field.Client.Within(4, () => boar.Health < 1000);
        field.Client.Wait(2);

        // Read after two seconds, when the arrows of the skill have landed, so that only the plain
        // attack can lower it further.
        var health = boar.Health;
        field.Client.Strike(Key.Z);
        field.Client.Strike(Key.R);
        field.Client.Within(4, () => boar.Health < health);
        field.Picture("wolf-with-a-bow");
        field.Client.Wait(10);
        // The boar stood 10 away and is stunned. Had the wolf gone over to biting, he would have
        // run up to it.
        Assert.True(hero.DistanceTo(boar) > 8);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_CASTING), field.Client.InfoLines);
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void An_archer_who_attacks_presses_another_skill_once_and_shoots_it_next(UiSet set)
    {
        const uint threeArrows = 202005;
        using var field = Archer(setup: ClientSetup.On(set));
        var boar = field.Spawn(Boar, 10);
        boar.Health = 1000;
        // The answer of the server fills the bar and would wipe out a skill that was laid there
        // earlier.
        field.Client.Until(() => field.Main.m_pUIHotKeyDlg.m_bLoaded25);
        field.Main.m_pUIHotKeyDlg.OfflineSetSkillAt(0, 3, threeArrows);
        field.Main.TargetSelect(boar.Id, true);
        field.Main.TryStartAttack();
        // One arrow has hit and the next is being shot, so the press falls into the middle of a
        // cast and has to be remembered.
        field.Client.Until(() => boar.Health < 1000 && Me.HasCastUnderWay);
        field.Client.Wait(0.7f);
        // Slot 3 is digit 4 on the keyboard and button 3 on the touch screen.
        TargetFights.Press(field.Client, Key.Digit4, "3");
        field.Client.Within(2, () => field.Hero.Skills.ReadyAt.ContainsKey(threeArrows));
        field.Client.Within(0.9f, () => Me.HasCastUnderWay); // and goes on
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_arrow_hits_whom_it_was_meant_for_among_monsters_in_one_place(bool isLater)
    {
        using var field = Archer();
        Creature[] boars = [field.Spawn(Boar, 1.5f), field.Spawn(Boar, 1.5f, 0.3f)];
        Array.ForEach(boars, static boar => boar.Health = 1000);
        // Both orders are tried, so a choice of the first or the last boar in the list can't pass
        // by luck.
        var (meant, other) = isLater ? (boars[1], boars[0]) : (boars[0], boars[1]);
        field.Main.TargetSelect(meant.Id, true);
        field.Client.Strike(Key.R);
        // Both together start at 2000, so this waits for more than 150 damage; with the other boar
        // still at 1000, all of it fell on the one that was meant.
        field.Client.Until(() => boars.Sum(static boar => boar.Health) < 1850);
        Assert.Equal(1000, other.Health);
    }

    [Fact]
    public void An_archer_without_arrows_is_told_once_and_stops()
    {
        using var field = Archer(arrows: 2);
        var boar = field.Spawn(Boar, 10);
        boar.Health = 1000;
        field.Client.Strike(Key.Z);
        field.Client.Strike(Key.R);
        field.Client.Until(() => field.CountOf(Arrow) == (0, 0));
        // Eight more seconds give a repeated attempt time to bring a second message, which Single
        // would refuse.
        field.Client.Wait(8);
        Assert.Single(field.Client.InfoLines, line => line == fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_LACK_ITEM));
        Assert.False(Me.m_bAttackContinous);
    }

    [Fact]
    public void A_tap_beside_everybody_gives_up_the_enemy_in_the_middle_of_a_shot_too()
    {
        using var field = Archer(setup: ClientSetup.Phone);
        var boar = field.Spawn(Boar, 10);
        boar.Health = 1000;
        field.Main.TargetSelect(boar.Id, true);
        field.Main.TryStartAttack();
        field.Client.Until(() => boar.Health < 1000 && Me.HasCastUnderWay);
        field.Main.MobilDunyaDokunus25(5, 5, true);
        field.Client.Wait(2);
        Assert.Equal((-1, false), (Me.m_iIDTarget, Me.m_bAttackContinous));
    }

    [Fact]
    public void An_archer_does_not_read_that_the_shot_after_the_last_one_has_failed()
    {
        using var field = Archer();
        var boar = field.Spawn(Boar, -10);
        boar.Health = 1000;
        field.Client.Strike(Key.Z);
        field.Client.Strike(Key.R);
        // The server has a cast open when the boar dies in the next line, so this shot loses its
        // enemy before it is done.
        field.Client.Until(() => boar.Health < 1000 && field.Hero.Skills.Cast != null);
        field.World.Fights.Damage(field.Hero, boar, boar.Health);
        field.Client.Wait(2);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_EFFECTING), field.Client.InfoLines);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_MSG_ATTACK_DISABLE), field.Client.InfoLines); // he has turned by himself
    }

    [Fact]
    public void An_archer_beside_his_enemy_reads_that_one_does_not_stab_with_a_bow()
    {
        const uint stab = 202001;
        using var field = Archer();
        Assert.False(field.Use(stab, field.Spawn(Boar, 1.5f)));
        Assert.Equal(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_INVALID_ITEM), field.LastLine);
    }

    [Fact]
    public void An_archer_who_runs_on_while_he_attacks_shoots_when_he_stands()
    {
        using var field = Archer(setup: ClientSetup.Phone);
        var boar = field.Spawn(Boar, 12);
        field.Main.TargetSelect(boar.Id, true);
        field.Client.Steer(1, 0);
        field.Client.Tap("btn_saldir");
        field.Client.Wait(2.5f);
        // He keeps the order but can't shoot as he runs; the attack must neither end nor try and
        // fail.
        Assert.True(Me is { m_bAttackContinous: true } && Me.IsMovingNow());
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_CASTING), field.Client.InfoLines);
        field.Client.Steer(0, 0);
        field.Client.Within(2, () => boar.Health < boar.MaxHealth);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_archer_who_attacks_from_afar_reads_of_no_refused_shots_on_his_way(bool hasItRunAway)
    {
        using var field = Archer();
        // Far out of range and behind him, so he has to turn and come closer before the first
        // shot.
        var boar = field.Spawn(Boar, -45);
        field.Main.TargetSelect(boar.Id, true);
        if (hasItRunAway)
            field.Main.CommandEnableAttackContinous(true, CGameBase.CharacterGetByID(boar.Id, true)); // this does not set out by itself
        else
            field.Client.Strike(Key.R);
        field.Client.Within(8, () => boar.Health < boar.MaxHealth);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_SOFAR), field.Client.InfoLines);
    }

    [Fact]
    public void An_archer_who_clicks_his_enemy_again_in_the_middle_of_a_shot_can_stop_at_once()
    {
        using var field = Archer();
        var boar = field.Spawn(Boar, 10);
        boar.Health = 1000;
        field.Client.Strike(Key.Z);
        field.Client.Strike(Key.R);
        // Just after a shot has begun, so that both the choice and the key fall well inside it.
        field.Client.Until(() => boar.Health < 1000 && Me is { HasCastUnderWay: true, m_fCastingTime: < 0.1f });
        field.Main.ChooseTarget(boar.Id);
        // The key stops a running attack. Choosing the same enemy again must not leave a new order
        // waiting, or this stroke would be taken for something else and the attack go on.
        field.Client.Strike(Key.R);
        Assert.False(Me.m_bAttackContinous);
    }
}

/*
 * Checks what becomes of attacks, skills, drinks and walking orders that a player gives around a
 * stun: which of them wait and are carried out when he is free, and which a later order replaces.
 * Each test opens a Field, lets StunBeside put a chosen monster next to the hero and stun him, and
 * then waits for Me.m_bStun to turn false. Results are read on both sides: Me holds the client's
 * state, while the server's Hero holds health and ReadyAt, whose entry for a skill serves as the
 * sign that it was carried out.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>What a fighter orders while he is stunned.</summary>
public sealed class StunsInFightsTests
{
    private const uint BrothSkill = 500010, DoubleStrike = 201004;

    [Fact]
    public void What_a_stunned_warrior_tries_in_vain_is_there_for_him_afterwards()
    {
        const uint standFast = 201006;
        using var field = new Field(Warrior);
        var (client, hero) = (field.Client, field.Hero);
        hero.WeakenTo(10);
        StunBeside(field, Toad);
        field.Use(standFast);
        field.Use(BrothSkill);
        // Client and server keep the stun separately, so both must have ended it before the orders
        // are tried again.
        client.Until(() => !Me.m_bStun && !hero.Skills.IsStunned);
        // Still exactly 10, so the broth tried in the stun was neither drunk nor kept for later.
        // This relies on WeakenTo, after which no health comes back by itself.
        Assert.Equal(10, hero.Health);
        // A use that failed in the stun must leave no waiting time behind, or these two would be
        // refused.
        Assert.True(field.Use(standFast));
        Assert.True(field.Use(BrothSkill));
        client.Within(2, () => hero.Health > 10 && hero.Skills.Guard > 0);
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void What_a_stunned_warrior_orders_once_happens_when_he_is_free(UiSet set)
    {
        using var field = new Field(Warrior, ClientSetup.On(set));
        field.Client.Until(() => field.Main.m_pUIHotKeyDlg.m_bLoaded25);
        // Places are counted from 0, so place 3 is the one that Digit4 presses below.
        field.Main.m_pUIHotKeyDlg.OfflineSetSkillAt(0, 3, DoubleStrike);
        StunBeside(field, Boar);
        field.Main.HeadOnFor(Me.Position() - new __Vector3(5, 0, 0)); // first he wanted to flee
        TargetFights.Press(field.Client, Key.R, "btn_saldir");
        TargetFights.Press(field.Client, Key.Digit4, "3");
        TargetFights.Press(field.Client, Key.Z, "btn_sonraki_hedef"); // the same again
        // Both must hold at once: neither choosing the same target again nor the earlier wish to
        // flee may drop the attack or the blow.
        field.Client.Within(4, () => Me.m_bAttackContinous && field.Hero.Skills.ReadyAt.ContainsKey(DoubleStrike));
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Who_orders_an_attack_again_just_when_the_stun_is_over_does_not_end_it(UiSet set)
    {
        using var field = new Field(Warrior, ClientSetup.On(set));
        StunBeside(field, Boar);
        field.Main.HeadOnFor(Me.Position() - new __Vector3(5, 0, 0)); // first he wanted to flee
        TargetFights.Press(field.Client, Key.R, "btn_saldir"); // nothing seems to happen
        field.Client.Until(() => Me.m_bAttackContinous);
        // R normally ends a running attack, as the last press here shows. This one comes in the
        // very moment when the remembered attack starts, so it must count as a repeated order; 1.2
        // seconds later the same key ends the attack.
        TargetFights.Press(field.Client, Key.R, "btn_saldir");
        field.Client.Wait(1.2f);
        Assert.True(Me.m_bAttackContinous);
        TargetFights.Press(field.Client, Key.R, "btn_saldir");
        field.Client.Within(1, () => !Me.m_bAttackContinous);
    }

    [Fact]
    public void An_attack_that_a_stun_breaks_off_goes_on_when_he_is_free()
    {
        using var field = new Field(Warrior);
        StunBeside(field, Boar, attacks: true);
        // The stun has ended the attack that StunBeside began. No further order follows, so what
        // starts again below comes from the client's own memory.
        Assert.False(Me.m_bAttackContinous);
        field.Client.Until(() => !Me.m_bStun);
        field.Client.Within(1, () => Me.m_bAttackContinous);
    }

    [Fact]
    public void A_stunned_warrior_who_then_wants_to_run_drinks_and_no_longer_wants_to_fight()
    {
        using var field = new Field(Warrior);
        field.Hero.WeakenTo(10);
        StunBeside(field, Boar);
        SkillSlots.Use(Row(BrothSkill));
        field.Client.Strike(Key.R);
        SkillSlots.Use(Row(DoubleStrike));
        field.Client.Hold(Key.W);
        // Two frames of running are order enough. The key is released while he is still stunned,
        // so it cannot be a held key that keeps the attack from starting.
        field.Client.Step(2);
        field.Client.LetGo(Key.W);
        field.Client.Until(() => !Me.m_bStun);
        // Leaves the time in which a remembered attack would have started again.
        field.Client.Wait(1);
        Assert.False(Me.m_bAttackContinous || field.Hero.Skills.ReadyAt.ContainsKey(DoubleStrike));
        Assert.True(field.Hero.Health > 10, "He still wants to drink.");
    }

    [Fact]
    public void A_stunned_warrior_who_wants_to_run_does_so_though_he_also_tries_a_blow_at_nobody()
    {
        using var field = new Field(Warrior);
        StunBeside(field, Boar);
        var goal = Me.Position() - new __Vector3(5, 0, 0);
        // Without a target the blow has nobody to hit, so it must not replace the walking order
        // given next.
        field.Main.ChooseTarget(-1); // as a click on the ground does
        field.Main.HeadOnFor(goal);
        SkillSlots.Use(Row(DoubleStrike));
        field.Client.Until(() => !Me.m_bStun);
        field.Client.Within(2, () => Me.Distance(goal) < 1);
    }

    [Fact]
    public void A_stunned_warrior_who_asks_for_all_that_may_save_him_gets_all_of_it()
    {
        const uint standFast = 201006, dew = 389165000, dewSkill = 500020;
        using var field = new Field(Warrior, "EN", (20, dew, 5));
        field.Hero.WeakenTo(10);
        StunBeside(field, Boar);
        foreach (var skill in (uint[])[dewSkill, standFast, BrothSkill])
            SkillSlots.Use(Row(skill));
        field.Client.Until(() => !Me.m_bStun);
        // He has five of dew and uses one, which leaves 4.
        field.Client.Within(1, () => field.CountOf(dew).Kept == 4 && field.Hero.Skills.ReadyAt.ContainsKey(standFast));
        field.Client.Within(3, () => field.Hero.Health > 10); // one drink at a time
    }

    [Fact]
    public void A_drink_that_a_stun_overtakes_on_its_way_is_drunk_once_when_the_stun_is_over()
    {
        using var field = new Field(Warrior);
        var broths = field.CountOf(BagPlay.Broth).Kept;
        field.Hero.WeakenTo(10);
        // The drink is ordered before the stun, but the server applies the stun before the client
        // takes another step.
        StunBeside(field, Boar, pressedBefore: BrothSkill);
        field.Client.Until(() => !Me.m_bStun);
        field.Client.Within(1, () => field.Hero.Health > 10);
        // Long enough for a second drink to show: both counts must be down by just one, and no
        // line may tell of a refused repetition.
        field.Client.Wait(4);
        Assert.Equal((broths - 1, broths - 1), field.CountOf(BagPlay.Broth));
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_EFFECTING), field.Client.InfoLines);
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_skill_whose_place_is_chosen_in_a_stun_strikes_there_when_he_is_free(UiSet set)
    {
        const uint area = 203006;
        using var field = new Field(Wizard, ClientSetup.On(set));
        var skills = field.Skills;
        // Only starts the aiming, by the way that each interface has for it. The place is settled
        // further down, in the stun.
        Assert.True(set == UiSet.PC ? field.Use(area) : skills.MobilAlanBasla25(Row(area)));
        field.Client.Step(2);
        StunBeside(field, Boar);
        skills.MobilAlanBitir25(at: true);
        field.Client.Step(3);
        field.Client.Picture($"skills/aimed-in-a-stun-{set}");
        // The place is chosen, yet the skill must not have been carried out while he cannot act.
        Assert.True(Me.m_bStun && !field.Hero.Skills.ReadyAt.ContainsKey(area));
        field.Client.Until(() => !Me.m_bStun);
        field.Client.Within(4, () => field.Hero.Skills.ReadyAt.ContainsKey(area));
        Assert.DoesNotContain("The spell was broken.", field.Client.InfoLines);
    }

    // By a monster that he has chosen, and that does nothing else.
    private static void StunBeside(Field field, short kind, uint pressedBefore = 0, bool attacks = false)
    {
        const uint stare = 300106;
        var monster = field.Spawn(kind, 1.5f);
        monster.Health = 1000;
        // The monster is stunned too, so that it does not strike and change the hero's health.
        field.Stun(monster);
        field.Main.TargetSelect(monster.Id, true);
        // Needs the target chosen just before.
        if (attacks)
            field.Main.TryStartAttack();
        if (pressedBefore != 0)
            Assert.True(SkillSlots.Use(Row(pressedBefore)));
        // Applied straight to the server's world, so the monster's own stun does not hinder it.
        field.World.Magic.Effects.Apply(monster, field.World.Realm.Skills[stare]!, new MagicRecord(stare, monster.Id, field.Hero.Id));
        // Returns only when the client knows of the stun; what a test orders next is therefore
        // ordered in it.
        field.Client.Until(() => Me.m_bStun);
    }
}

/*
 * Checks the lines that the helper writes for the player: that each useful reminder comes, names
 * the right thing and is not repeated, and that failures which are part of normal play stay
 * silent. A test brings about one lack, such as no arrows, no mana or potions turned off, calls
 * Field.Settle or Pupil.Settle where the client has to learn of it first, then starts the hunt and
 * reads client.InfoLines. Assert.Single stands for "told once", and Within sets how soon the line
 * must come.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;
using static Velquor.Tests.Practice.HuntSteps;
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>What the hunter is told while Ridod plays, and what he is spared.</summary>
public sealed class HuntRemindersTests
{
    private const uint Dew = 389165000;

    /// <summary>
    /// Four lacks at once, each with its own line. The health potion is turned on with nothing in
    /// its slot, the mana slot names Dew that he does not have, the skill hide needs a scroll, and
    /// the gear is worn out.
    /// </summary>
    [Fact]
    public void It_tells_once_what_is_broken_and_which_potions_and_scrolls_it_lacks()
    {
        const uint hide = 500032, scroll = 810948000;
        using var pupil = new Pupil();
        var (client, hero) = (pupil.Client, pupil.Hero);
        pupil.World.Wear.SetAll(hero, 0);
        Genie.SetSlot(FirstPotion + MpPotion, Dew);
        Genie.SetSlot(FirstAssist, hide);
        Genie.m_bPotionOn[HpPotion] = Genie.m_bPotionOn[MpPotion] = true;
        Genie.m_iPotionRate[HpPotion] = Genie.m_iPotionRate[MpPotion] = 90;
        hero.WeakenTo(hero.MaxHealth / 2);
        // Adding 1 minus his mana leaves exactly 1. With health at half and both rates at 90, he
        // wants both potions from the start.
        Vitals.ChangeMana(hero, 1 - hero.Mana);
        pupil.Settle();
        Start(client);
        client.Wait(20);
        var weapon = ContentText.ItemName(Main.m_pUIInventory.m_pMySlot[GameDef.ITEM_SLOT_HAND_RIGHT]!.GetItemID());
        // The lacks last for the whole 20 seconds, so a reminder that came back would be found
        // twice and fail.
        Assert.All([$"{weapon} is worn out, and Ridod fights on. Have it repaired.", "Ridod has no potion to use. Put one into the slot, or turn potions off.",
            $"You have no {ContentText.ItemName(Dew)} left for Ridod to use.", $"You have no {ContentText.ItemName(scroll)} left for Ridod to use."], line => Assert.Single(client.InfoLines, said => said == line));
    }

    /// <summary>
    /// The last value divides his health: 3 leaves him a third, 5 a fifth. A heal of 0 leaves the
    /// healing slot empty.
    /// </summary>
    [Theory]
    [InlineData(false, 0u, 3)]
    [InlineData(true, 0u, 3)] // he has no healing skill, and thinks that this is enough
    [InlineData(true, 205008u, 5)] // his gives back too little
    public void Whose_potions_are_not_turned_on_hears_so_before_he_dies_with_them(bool usesHealingSkills, uint heal, int shareLeft)
    {
        using var field = new Field(Field.LaterWarrior, "EN", (20, BagPlay.Broth, 9));
        Genie.SetSlot(FirstHeal, heal);
        Genie.m_bAutoRecovery = usesHealingSkills;
        field.Hero.WeakenTo(field.Hero.MaxHealth / shareLeft);
        field.Settle();
        Start(field.Client);
        field.Client.Within(3, () => field.Client.InfoLines.Any(line => line.Contains("Ridod does not use your Nettle Broth", StringComparison.Ordinal)));

        // Once potions are on, the advice must change to the next obstacle, the empty slot,
        // instead of ending with the first one.
        Genie.m_bPotionOn[HpPotion] = true; // as he has read, but the slot is empty
        field.Client.Within(3, () => field.Client.InfoLines.Any(line => line.StartsWith("Ridod has no potion to use", StringComparison.Ordinal)));
    }

    /// <summary>
    /// Two kinds of broth lie in the bag, and the one in the slot is the second. The line must name
    /// that one and not the first that a search of the bag would find.
    /// </summary>
    [Fact]
    public void A_potion_that_lies_in_its_slot_turned_off_is_the_one_he_hears_of()
    {
        const uint pikeBroth = 389163000;
        using var field = new Field(Field.LaterWarrior, "EN", (20, BagPlay.Broth, 9), (21, pikeBroth, 9));
        Genie.SetSlot(FirstPotion, pikeBroth);
        field.Hero.WeakenTo(field.Hero.MaxHealth / 3);
        field.Settle();
        Start(field.Client);
        field.Client.Within(3, () => field.Client.InfoLines.Any(line => line.Contains("Ridod does not use your Pike Broth", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_caster_without_mana_hears_that_his_potions_are_not_turned_on()
    {
        const uint lantern = 203004;
        using var field = new Field(Field.Wizard, "EN", (20, Dew, 9));
        // The boar gives him something to cast at and has enough health to outlast the test. With
        // the basic attack off, 1 mana leaves him nothing to fight with.
        field.Spawn(Field.Boar, 6).Health = 100_000;
        Genie.SetSlot(FirstAttack, lantern);
        Genie.m_bNoBasicAttack = true;
        Vitals.ChangeMana(field.Hero, 1 - field.Hero.Mana);
        field.Settle();
        Start(field.Client);
        field.Client.Within(3, () => field.Client.InfoLines.Any(line => line.Contains("Ridod does not use your Morning Dew", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_hunter_with_several_skills_is_not_told_of_each_that_has_to_wait()
    {
        const uint spark = 203001, coldHand = 203003, lantern = 203004;
        using var field = new Field(Field.Wizard);
        field.Spawn(Field.Boar, 6).Health = 100_000;
        // Index pairs each skill with 0, 1 and 2, so they fill the first three attack slots in
        // this order.
        foreach (var (slot, skill) in new[] { spark, coldHand, lantern }.Index())
            Genie.SetSlot(FirstAttack + slot, skill);
        Start(field.Client);
        field.Client.Wait(20);
        // Spark must have been used at least once, or the missing failure line below would prove
        // nothing.
        Assert.Contains(fmt.format_text_resource(TextResources.IDS_SKILL_USE, Field.Row(spark).szName), field.Client.InfoLines);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_EFFECTING, Field.Row(spark).szName), field.Client.InfoLines);
    }

    [Fact]
    public void A_skill_that_comes_too_late_for_its_prey_is_no_news()
    {
        const uint strike = 201001;
        using var field = new Field(Field.Warrior);
        field.Hero.Character.HuntSeconds = AutoHunts.Hour;
        Genie.m_bAutoAttack = false;
        Start(field.Client);
        var boar = field.Spawn(Field.Boar, 2);
        // The order matters: the boar dies on the server first, and the blow is sent before Settle
        // lets the client hear of it. The server then has to refuse a blow that the client thought
        // possible.
        field.World.Fights.Damage(field.Hero, boar, boar.Health);
        Assert.True(field.Use(strike, boar)); // the client has not heard of its death
        field.Settle();
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_EFFECTING, Field.Row(strike).szName), field.Client.InfoLines);
    }

    [Fact]
    public void An_archer_hears_once_that_his_arrows_are_gone_and_shoots_on_when_he_has_new_ones()
    {
        using var field = Field.Archer(arrows: 1);
        var (client, boar) = (field.Client, field.Spawn(Field.Boar, 9));
        boar.Health = 100_000;
        field.Stun(boar);
        Start(client);
        client.Until(() => field.CountOf(Field.Arrow) == (0, 0));
        client.Wait(12);
        // The client's own line may come once, from the shot that first finds the quiver empty.
        // More would mean that he keeps trying without arrows.
        Assert.InRange(client.InfoLines.Count(line => line == fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_LACK_ITEM)), 0, 1);
        Assert.Single(client.InfoLines, static line => line.StartsWith("Reed Arrow: too few are left, and Ridod cannot shoot.", StringComparison.Ordinal));

        field.World.Bags.Give(field.Hero, Field.Arrow, 20);
        // Fewer than 20 shows that he shoots again without a new start, and more than 0 that the
        // new arrows have arrived.
        client.Within(5, () => field.CountOf(Field.Arrow).Kept is > 0 and < 20);
    }

    /// <summary>
    /// He holds a bow, so neither Stab nor Pike Bite can be used, and with the basic attack off he
    /// would stand there without a word.
    /// </summary>
    [Fact]
    public void Who_hunts_with_skills_alone_hears_what_they_lack()
    {
        const uint threeArrows = 207005, stab = 207001, pikeBite = 207610;
        using var field = Field.Archer(Field.LaterRogue, 2);
        field.Spawn(Field.Boar, 6);
        Genie.m_bNoBasicAttack = true;
        Genie.SetSlot(FirstAttack, stab);
        Genie.SetSlot(FirstAttack + 1, pikeBite);
        Start(field.Client);
        string[] reminders = ["Ridod cannot use Stab with what you hold.", "Ridod cannot use Pike Bite with what you hold."];
        // Except leaves the reminders not yet said, so this waits until both have come, in
        // whatever order.
        field.Client.Within(8, () => !reminders.Except(field.Client.InfoLines).Any());
        // Changing the slot during the hunt must bring the fitting line: he has 2 arrows, too few
        // for this skill.
        Genie.SetSlot(FirstAttack, threeArrows);
        field.Client.Within(3, () => field.Client.InfoLines.Any(static line => line.StartsWith("Reed Arrow: too few are left", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_heal_that_has_to_wait_for_a_spell_does_not_lack_a_weapon()
    {
        const uint spark = 209001, hearth = 209009;
        using var field = new Field(Field.LaterWizard);
        field.Spawn(Field.Boar, 6).Health = 100_000;
        Genie.SetSlot(FirstAttack, spark);
        Genie.SetSlot(FirstHeal, hearth);
        Genie.m_bAutoRecovery = Genie.m_bNoBasicAttack = true;
        Start(field.Client);
        // The attack spell has to be under way before his health drops to a quarter. Only then
        // does the heal have to wait, which must not be mistaken for a wrong weapon.
        field.Client.Until(() => Hunter.m_dwMagicID == spark);
        field.Hero.Health /= 4;
        Vitals.SendHealth(field.Hero);
        field.Client.Within(6, () => Hunter.m_dwMagicID == hearth);
        Assert.DoesNotContain(field.Client.InfoLines, static line => line.EndsWith("with what you hold.", StringComparison.Ordinal));
    }

    /// <summary>
    /// With a range of 10, the boar at 14 is too far away, while the one at 5 is near enough but
    /// does not bear the name on the bar. The two causes have different lines.
    /// </summary>
    [Theory]
    [InlineData(14, "", "Ridod finds nothing to hunt within 10 m. Start him nearer to monsters, or widen his range.")]
    [InlineData(5, "Great Wolf", "Ridod hunts only those named on his bar, and none of them is within 10 m.")]
    public void Whoever_starts_it_where_there_is_nothing_to_hunt_is_told_so_once(float away, string name, string line)
    {
        using var field = new Field(Field.Warrior);
        field.Spawn(Field.Boar, away);
        (Genie.m_bTarget[0], Genie.m_szTarget[0], Genie.m_iRange) = (name.Length > 0, name, 10);
        Start(field.Client);
        field.Client.Wait(7);
        Assert.Single(field.Client.InfoLines, line);
    }

    [Fact]
    public void Whoever_comes_to_other_monsters_is_not_told_that_there_are_none()
    {
        using var field = new Field(Field.Warrior);
        var client = field.Client;
        Start(client);
        client.Wait(5);
        // The line has come once at the empty first place. After the move he fights a new monster,
        // and the count must still be one.
        field.GoToWood(new Spot(129, 78), new Spot(129, 83)).Health = 100_000;
        client.Until(() => Hunter.m_bAttackContinous);
        Assert.Single(client.InfoLines, static line => line.StartsWith("Ridod finds nothing to hunt", StringComparison.Ordinal));
    }
}

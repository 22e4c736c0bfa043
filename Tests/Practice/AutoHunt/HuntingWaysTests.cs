using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>What the settings make of the hunt, and what ends it.</summary>
public sealed partial class HuntingWaysTests
{
    private const uint Flood = 203006, BellStroke = 204001, Mend = 204003, Ward = 204005, Dew = 389165000;
    private const uint LaterMend = 211003, Poultice = 211510, HotSoup = 211520;

    private static COffline2622Genie Genie => s_pInstance!;

    private static CPlayerMySelf Hunter => CGameBase.s_pPlayer!;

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
        Assert.Empty(healed);

        bob.Health = bob.MaxHealth / 5;
        Vitals.SendHealth(bob);
        client.Until(() => healed.Count > 0 && bob.Health >= bob.MaxHealth / 2);
        Assert.Equal(bob.Id, healed[0]);

        client.Server.World.Fights.Damage(talk.Own.Zone.Creatures[^1], bob, bob.Health);
        UntilInTown(client, 31004);

        // Who is too weak to leave when the party ends leaves later.
        Genie.m_bEtc[PartyDead] = Genie.m_bAutoRecovery = false;
        Start(client);
        (talk.Own.Health, talk.Own.LastFight) = (1, double.MaxValue);
        Vitals.SendHealth(talk.Own);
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
        talk.Other.Send(Party.Message(Packets.PARTY_PERMIT).U8(0));
        talk.UntilParty();
        talk.Client.Wait(1);
        Assert.True(Genie.m_bRunning);
    }

    [Theory]
    [InlineData(Field.Warrior, 201004u, 201001u)]
    [InlineData(Field.Wizard, 203004u, 203001u)]
    public void A_skill_that_the_hunter_has_not_learned_keeps_him_from_no_other(ushort job, uint unlearned, uint learned)
    {
        using var field = new Field(job);
        var (client, boar, uses) = (field.Client, field.Spawn(Field.Boar, 5), 0);
        boar.Health = 100_000;
        field.World.Growth.SetLevel(field.Hero, 5);
        field.Settle();
        Genie.SetSlot(FirstAttack, unlearned);
        Genie.SetSlot(FirstAttack + 1, learned);
        Genie.m_bNoBasicAttack = true;
        field.Hero.Hears = packet => uses += packet is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_EFFECTING, ..] && BitConverter.ToUInt32(packet, 2) == learned ? 1 : 0;
        Start(client);
        client.Wait(12);
        Assert.InRange(uses, 4, 12);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_EFFECTING, Field.Row(unlearned).szName), client.InfoLines);
        Assert.Single(client.InfoLines, line => line == $"Ridod cannot use {ContentText.SkillName(unlearned)} before you have learned it.");
    }

    [Fact]
    public void On_its_way_back_it_turns_to_what_comes_behind_it()
    {
        using var field = new Field(Field.Warrior);
        Genie.m_iRange = 30;
        Start(field.Client);
        Genie.m_vAnchor -= new __Vector3(0, 0, 29);
        field.Client.Until(Hunter.IsMovingNow);
        field.Client.Wait(0.5f);
        var boar = field.Spawn(Field.Boar, 3);
        field.Client.Within(4, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void The_potion_for_the_pet_does_it_good()
    {
        const uint crab = 610001000;
        using var field = new Field(Field.Warrior, "EN", (20, BagPlay.Broth, 9));
        var (client, hero, pets) = (field.Client, field.Hero, field.World.Pets);
        hero.Character.Items[WornSlot.Cloak] = field.World.Bags.Make(crab) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        pets.Summon(hero);
        client.Until(() => COffline2622PetHooks.PetHpPercent == 100);
        Genie.SetSlot(FirstPotion + PetPotion, BagPlay.Broth);
        Genie.m_bPotionOn[PetPotion] = true;
        Start(client);
        var (_, broth) = field.CountOf(BagPlay.Broth);
        pets.Of(hero)!.Health = 1;
        client.Until(() => COffline2622PetHooks.PetHpPercent < 50);
        client.Within(12, () => COffline2622PetHooks.PetHpPercent >= 50);
        client.Wait(5);
        Assert.InRange(broth - field.CountOf(BagPlay.Broth).Kept, 1, 3);
    }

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
        Assert.True(hero.Place.DistanceTo(new Spot(816, 565)) > 5);
    }

    [Fact]
    public void Who_drinks_only_far_below_half_his_health_comes_to_town_with_some_potions_left()
    {
        using var field = new Field(Field.Warrior, "EN", (20, BagPlay.Broth, 9));
        var (hero, potions) = (field.Hero, field.CountOf(BagPlay.Broth).Kept);
        Genie.SetSlot(FirstPotion, BagPlay.Broth);
        Genie.m_bPotionOn[HpPotion] = Genie.m_bEtc[FewHpPotions] = true;
        (Genie.m_iPotionRate[HpPotion], Genie.m_iHpCount) = (30, potions + 1);
        (hero.Health, hero.LastFight) = (hero.MaxHealth * 35 / 100, double.MaxValue); // nothing comes back by itself
        Vitals.SendHealth(hero);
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
        const uint arrow = 392000000;
        using var field = hasBow ? Field.Archer(arrows: 1) : new Field(Field.Rogue);
        field.World.Bags.Take(field.Hero, arrow);
        field.Settle();
        Genie.m_bEtc[NoArrows] = true;
        Start(field.Client);
        field.Client.Wait(4);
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
        Stand(client, home with { Z = home.Z - 14 });
        var boar = field.Spawn(Field.Boar, 3);
        boar.Health = 100_000;
        Start(client);
        client.Until(() => boar.Enemy == field.Hero && boar.Health < 100_000);
        Genie.SetSlot(FirstPotion, BagPlay.Broth);
        (Genie.m_bEtc[FewHpPotions], Genie.m_iHpCount) = (true, 9999);
        UntilInTown(client, 31000);
        client.Wait(5);
        Assert.Null(boar.Enemy);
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
            volleys += skill == threeArrows && packet[1] == Packets.MAGIC_FLYING ? 1 : 0;
            isHealed |= skill == bandage;
        };
        for (var second = 0; second < 30; second++)
        {
            (hero.Health, hero.Mana) = (hero.MaxHealth, hero.MaxMana);
            Vitals.SendHealth(hero);
            Vitals.ChangeMana(hero, 0);
            field.Client.Wait(1);
        }
        Assert.InRange(volleys, 5, 8); // one in four seconds at best

        Genie.SetSlot(FirstHeal, bandage);
        Genie.m_bAutoRecovery = true;
        hero.Health /= 4;
        Vitals.SendHealth(hero);
        field.Client.Within(6, () => isHealed);
    }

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
        (hero.Health, hero.LastFight) = (hero.MaxHealth / 2, double.MaxValue); // nothing comes back by itself
        Vitals.SendHealth(hero);
        Vitals.ChangeMana(hero, 1 - hero.Mana);
        pupil.Settle();
        Start(client);
        client.Wait(20);
        var weapon = ContentText.ItemName(Main.m_pUIInventory.m_pMySlot[GameDef.ITEM_SLOT_HAND_RIGHT]!.GetItemID());
        Assert.All([$"{weapon} is broken, and Ridod fights on. Have it repaired.", "Ridod has no potion to use. Put one into the slot, or turn it off.",
            $"You have no {ContentText.ItemName(Dew)} left for Ridod to use.", $"You have no {ContentText.ItemName(scroll)} left for Ridod to use."], line => Assert.Single(client.InfoLines, said => said == line));
    }

    [Theory]
    [InlineData(false, 0u, 3)]
    [InlineData(true, 0u, 3)] // he has no healing skill, and thinks that this is enough
    [InlineData(true, 205008u, 5)] // his gives back too little
    public void Whose_potions_are_not_turned_on_hears_so_before_he_dies_with_them(bool usesHealingSkills, uint heal, int shareLeft)
    {
        using var field = new Field(Field.LaterWarrior, "EN", (20, BagPlay.Broth, 9));
        Genie.SetSlot(FirstHeal, heal);
        Genie.m_bAutoRecovery = usesHealingSkills;
        (field.Hero.Health, field.Hero.LastFight) = (field.Hero.MaxHealth / shareLeft, double.MaxValue); // nothing comes back by itself
        Vitals.SendHealth(field.Hero);
        field.Settle();
        Start(field.Client);
        field.Client.Within(3, () => field.Client.InfoLines.Any(line => line.Contains("Ridod does not use your Nettle Broth", StringComparison.Ordinal)));

        Genie.m_bPotionOn[HpPotion] = true; // as he has read, but the slot is empty
        field.Client.Within(3, () => field.Client.InfoLines.Any(line => line.StartsWith("Ridod has no potion to use", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_potion_that_lies_in_its_slot_turned_off_is_the_one_he_hears_of()
    {
        const uint pikeBroth = 389163000;
        using var field = new Field(Field.LaterWarrior, "EN", (20, BagPlay.Broth, 9), (21, pikeBroth, 9));
        Genie.SetSlot(FirstPotion, pikeBroth);
        (field.Hero.Health, field.Hero.LastFight) = (field.Hero.MaxHealth / 3, double.MaxValue);
        Vitals.SendHealth(field.Hero);
        field.Settle();
        Start(field.Client);
        field.Client.Within(3, () => field.Client.InfoLines.Any(line => line.Contains("Ridod does not use your Pike Broth", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_caster_without_mana_hears_that_his_potions_are_not_turned_on()
    {
        const uint lantern = 203004;
        using var field = new Field(Field.Wizard, "EN", (20, Dew, 9));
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
        foreach (var (slot, skill) in new[] { spark, coldHand, lantern }.Index())
            Genie.SetSlot(FirstAttack + slot, skill);
        Start(field.Client);
        field.Client.Wait(20);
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
        field.World.Fights.Damage(field.Hero, boar, boar.Health);
        Assert.True(field.Use(strike, boar)); // the client has not heard of its death
        field.Settle();
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_EFFECTING, Field.Row(strike).szName), field.Client.InfoLines);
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
        const uint openTheSluice = 205011, strike = 205001, shove = 201003;
        using var field = new Field(Field.LaterWarrior);
        var boar = field.Spawn(Field.Boar, 9);
        boar.Health = 100_000;
        boar.Skills.Buffs.Add((field.World.Realm.Skills[shove]!.Buff!, double.MaxValue)); // it does not come up itself
        Genie.m_bNoBasicAttack = true;
        Genie.SetSlot(FirstAttack, openTheSluice);
        Genie.SetSlot(FirstAttack + 1, strike);
        Start(field.Client);
        field.Client.Within(10, () => field.Client.InfoLines.Contains(fmt.format_text_resource(TextResources.IDS_SKILL_USE, Field.Row(strike).szName)));
    }

    [Fact]
    public void Whoever_asks_a_hunter_to_trade_does_not_hold_him_up()
    {
        using var field = new Field(Field.Warrior);
        using var joris = new Player(field.Client.Server);
        field.Join(joris, Field.Priest);
        Start(field.Client);
        joris.Send(Trades.Message(Packets.EXCHANGE_REQ).U16(field.Hero.Id));
        field.Client.Within(2, () => field.Client.InfoLines.Contains("Joris wants to trade with you. Ask in turn after the fight."));
        Assert.False(field.Main.IsTradingWithPlayer);
    }

    [Fact]
    public void A_blow_on_the_way_to_town_does_not_end_the_hunt()
    {
        using var field = new Field(Field.Warrior);
        var (client, hero) = (field.Client, field.Hero);
        Genie.SetSlot(FirstPotion + MpPotion, Dew);
        Genie.m_bEtc[FewMpPotions] = true;
        var blows = 0;
        client.Server.Door = (request, answer) =>
        {
            if (request[0] == Packets.WIZ_HOME && blows++ == 0)
                field.World.Fights.Damage(hero, hero, hero.Health * 2 / 3);
            answer();
        };
        Start(client);
        client.Until(() => blows == 1);
        client.Wait(3);
        Assert.True(Genie.m_bRunning && hero.IsHunting);

        hero.Health = hero.MaxHealth;
        Vitals.SendHealth(hero);
        UntilInTown(client, 31001);
        Assert.Equal(2, blows);
    }

    [Fact]
    public void An_archer_hears_once_that_his_arrows_are_gone_and_shoots_on_when_he_has_new_ones()
    {
        const uint arrow = 392000000, shove = 201003;
        using var field = Field.Archer(arrows: 1);
        var (client, boar) = (field.Client, field.Spawn(Field.Boar, 9));
        boar.Health = 100_000;
        boar.Skills.Buffs.Add((field.World.Realm.Skills[shove]!.Buff!, double.MaxValue)); // it does not strike back
        Start(client);
        client.Until(() => field.CountOf(arrow) == (0, 0));
        client.Wait(12);
        Assert.InRange(client.InfoLines.Count(line => line == fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_LACK_ITEM)), 0, 1);
        Assert.Single(client.InfoLines, static line => line.StartsWith("Reed Arrow: too few are left, and Ridod cannot shoot.", StringComparison.Ordinal));

        field.World.Bags.Give(field.Hero, arrow, 20);
        client.Within(5, () => field.CountOf(arrow).Kept is > 0 and < 20);
    }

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
        field.Client.Within(8, () => !reminders.Except(field.Client.InfoLines).Any());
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
        field.Client.Until(() => Hunter.m_dwMagicID == spark);
        field.Hero.Health /= 4;
        Vitals.SendHealth(field.Hero);
        field.Client.Within(6, () => Hunter.m_dwMagicID == hearth);
        Assert.DoesNotContain(field.Client.InfoLines, static line => line.EndsWith("with what you hold.", StringComparison.Ordinal));
    }

    [Fact]
    public void An_archer_turns_from_a_monster_behind_a_wall_to_one_that_he_can_hit()
    {
        using var field = Field.Archer();
        var client = field.Client;
        Stand(client, new Spot(771.5f, 606));
        var (hidden, seen) = (field.Spawn(Field.Boar, 13), field.Spawn(Field.Boar, -14));
        seen.Health = 100_000;
        Genie.m_iRange = 20;
        Start(client);
        client.Within(5, () => seen.Health < 100_000);

        field.Main.TargetSelect(hidden.Id, true);
        client.Within(8, () => Hunter.m_iIDTarget == seen.Id);

        // When that is the only one left, he goes round the wall.
        field.World.Fights.Damage(field.Hero, seen, seen.Health);
        client.Within(15, () => hidden.Health < hidden.MaxHealth);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_OBJECT_BLOCK), client.InfoLines);
    }

    [Theory]
    [InlineData(Field.Rogue, 202005u)]
    [InlineData(Field.Wizard, 203001u)]
    public void With_skills_only_it_fights_what_is_at_the_other_side_of_its_ground(ushort job, uint skill)
    {
        using var field = job == Field.Rogue ? Field.Archer() : new Field(job);
        var boar = field.Spawn(Field.Boar, 14);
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
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_SOFAR), field.Client.InfoLines);
    }

    [Theory]
    [InlineData(false, 130, 135)]
    [InlineData(true, 130, 135)]
    [InlineData(true, 129.9f, 135.2f)] // from where a pillar stands close to his way
    public void It_goes_all_the_way_round_a_wall_with_a_closed_gate(bool isArcher, float x, float z)
    {
        using var field = isArcher ? Field.Archer() : new Field(Field.Warrior);
        var boar = SpawnBehindGate(field, new Spot(x, z));
        Hunter.m_bRunning = false; // the way takes its time
        Genie.m_iRange = 30;
        Start(field.Client);
        field.Client.Within(30, () => boar.Health < boar.MaxHealth);
    }

    [Theory]
    [InlineData(Field.Rogue, 0u)]
    [InlineData(Field.Wizard, 203001u)]
    public void Who_shoots_also_goes_round_the_rail_right_before_him(ushort job, uint onlySkill)
    {
        using var field = job == Field.Rogue ? Field.Archer() : new Field(job);
        var (client, wood) = (field.Client, field.World.ZoneOf(71)!);
        wood.Creatures.RemoveAll(static creature => creature.Breed.IsMonster);
        var boar = field.World.Monsters.Spawn(wood, new CreaturePlace(Field.Boar, 126.7f, 100.8f)); // on the bridge
        boar.NextStep = double.MaxValue;
        field.World.Travel.Send(field.Hero, wood, new Spot(125, 100.6f));
        client.Until(() => wood.Players.Contains(field.Hero) && CGameBase.CharacterGetByID(boar.Id, true) != null);
        client.Wait(3);
        Genie.m_bNoBasicAttack = onlySkill != 0;
        Genie.SetSlot(FirstAttack, onlySkill);
        Start(client);
        client.Within(12, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void It_goes_round_a_wall_also_where_that_way_leads_beyond_its_ground()
    {
        using var field = new Field(Field.Warrior);
        var boar = SpawnBehindGate(field, new Spot(134, 136));
        Genie.m_iRange = 17;
        Start(field.Client);
        Genie.m_vAnchor = new __Vector3(119, Hunter.Position().y, 141);
        field.Client.Within(15, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void Who_can_strike_a_monster_of_his_ground_from_beyond_it_is_not_called_home_first()
    {
        using var field = new Field(Field.Warrior);
        field.Spawn(Field.Boar, 2).Health = 100_000;
        Genie.m_iRange = 5;
        Start(field.Client);
        field.Client.Until(() => Hunter.m_bAttackContinous);
        Genie.m_vAnchor = Hunter.Position() + new __Vector3(0, 0, 6.5f); // as at the end of a way round a wall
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
        Assert.Equal(far.MaxHealth, far.Health);
    }

    [Fact]
    public void An_archer_goes_to_one_of_two_hidden_monsters_and_not_to_and_fro_between_them()
    {
        using var field = Field.Archer();
        var left = SpawnBehindGate(field, new Spot(130, 135), 108);
        var right = field.World.Monsters.Spawn(field.Hero.Zone, new CreaturePlace(Field.Boar, 150, 154));
        right.NextStep = double.MaxValue;
        Genie.m_iRange = 45;
        Start(field.Client);
        field.Client.Within(20, () => left.Health < left.MaxHealth || right.Health < right.MaxHealth);
    }

    [Fact]
    public void An_archer_who_gets_nowhere_on_his_way_round_a_wall_turns_to_another_monster()
    {
        using var field = Field.Archer();
        var left = SpawnBehindGate(field, new Spot(130, 135), 120);
        var right = field.World.Monsters.Spawn(field.Hero.Zone, new CreaturePlace(Field.Boar, 140, 154));
        right.NextStep = double.MaxValue;
        Genie.m_iRange = 45;
        Start(field.Client);
        field.Client.Until(() => WayRound.IsLeading);
        var (place, first) = (Hunter.Position(), Hunter.m_iIDTarget);
        field.Client.Stepping += () => Hunter.PositionSet(place, true);
        field.Client.Within(15, () => Hunter.m_iIDTarget == left.Id + right.Id - first);
    }

    [Fact]
    public void An_archer_does_not_stop_where_his_arrows_graze_the_pillar_that_he_goes_round()
    {
        const float x = 140.8f, z = 144.83f;
        using var field = Field.Archer();
        var (client, hero, wood) = (field.Client, field.Hero, field.World.ZoneOf(71)!);
        wood.Creatures.RemoveAll(static creature => creature.Breed.IsMonster);
        var boar = field.World.Monsters.Spawn(wood, new CreaturePlace(Field.Boar, 128, 154));
        boar.NextStep = double.MaxValue;
        field.World.Travel.Send(hero, wood, new Spot(x, z));
        client.Until(() => wood.Players.Contains(hero) && CGameBase.CharacterGetByID(boar.Id, true) != null);
        client.Wait(3);
        Hunter.PositionSet(x, Hunter.Position().y, z, true); // to the centimetre
        Genie.m_iRange = 30;
        Start(client);
        client.Within(12, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void What_was_out_of_reach_is_fought_as_soon_as_it_bites()
    {
        using var field = new Field(Field.Warrior);
        var boar = field.Spawn(Field.Boar, 8);
        Genie.m_bHuntInPlace = true;
        Start(field.Client);
        field.Client.Wait(7);
        field.World.Monsters.Provoke(boar, field.Hero);
        field.Client.Within(5, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void With_a_name_on_the_bar_it_still_fights_back_while_there_is_nothing_to_hunt()
    {
        using var field = new Field(Field.Warrior);
        var (biting, calm) = (field.Spawn(Field.Boar, 2), field.Spawn(Field.Boar, -2));
        (Genie.m_bTarget[0], Genie.m_szTarget[0]) = (true, "Great Wolf");
        Start(field.Client);
        field.World.Monsters.Provoke(biting, field.Hero);
        field.Client.Within(8, () => biting.Health < biting.MaxHealth);
        field.World.Fights.Damage(field.Hero, biting, biting.Health);
        field.Client.Wait(5);
        Assert.Equal(calm.MaxHealth, calm.Health);
    }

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
        var (client, hero, wood) = (field.Client, field.Hero, field.World.ZoneOf(71)!);
        Start(client);
        client.Wait(5);
        wood.Creatures.RemoveAll(static creature => creature.Breed.IsMonster);
        field.World.Monsters.Spawn(wood, new CreaturePlace(Field.Boar, 129, 83)).NextStep = double.MaxValue;
        field.World.Travel.Send(hero, wood, new Spot(129, 78));
        client.Until(() => wood.Players.Contains(hero) && Hunter.m_bAttackContinous);
        Assert.Single(client.InfoLines, static line => line.StartsWith("Ridod finds nothing to hunt", StringComparison.Ordinal));
    }

    [Fact]
    public void In_place_it_waits_for_no_monster_while_another_one_bites()
    {
        using var field = new Field(Field.Warrior);
        var far = field.Spawn(Field.Boar, 7);
        Genie.m_bHuntInPlace = true;
        Start(field.Client);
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
        field.Client.Until(() => hero.Health < hero.MaxHealth);
        field.Client.Within(12, () => toad.Health < toad.MaxHealth); // it stuns him too
    }

    [Theory]
    [InlineData(Field.Warrior, 0u)]
    [InlineData(Field.Warrior, 201001u)]
    [InlineData(Field.Rogue, 0u)]
    [InlineData(Field.Wizard, 203001u)]
    public void In_place_it_strikes_back_at_what_bites_it_past_a_tree(ushort job, uint onlySkill)
    {
        using var field = job == Field.Rogue ? Field.Archer() : new Field(job);
        var (client, hero, wood) = (field.Client, field.Hero, field.World.ZoneOf(71)!);
        wood.Creatures.RemoveAll(static creature => creature.Breed.IsMonster);
        field.World.Travel.Send(hero, wood, new Spot(129, 78));
        client.Until(() => wood.Players.Contains(hero));
        client.Wait(3);
        var (near, beyond) = SidesOfTree(wood);
        Stand(client, near);
        Hunter.PositionSet(near.X, Hunter.Position().y, near.Z, true); // to the centimetre
        var boar = field.World.Monsters.Spawn(wood, new CreaturePlace(Field.Boar, beyond.X, beyond.Z));
        (Genie.m_bHuntInPlace, Genie.m_bNoBasicAttack) = (true, onlySkill != 0);
        Genie.SetSlot(FirstAttack, onlySkill);
        Start(client);
        field.World.Monsters.Provoke(boar, hero);
        client.Within(8, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void A_wizard_without_a_basic_attack_goes_round_what_hides_his_prey()
    {
        const uint spark = 203001;
        using var field = new Field(Field.Wizard);
        Stand(field.Client, new Spot(771.5f, 606));
        field.Spawn(Field.Boar, 13).Health = 100_000;
        (Genie.m_iRange, Genie.m_bNoBasicAttack) = (20, true);
        Genie.SetSlot(FirstAttack, spark);
        Start(field.Client);
        field.Client.Within(12, () => field.Client.InfoLines.Contains(fmt.format_text_resource(TextResources.IDS_SKILL_USE, Field.Row(spark).szName)));
    }

    [Fact]
    public void A_wizard_in_the_river_comes_nearer_when_the_bank_stops_his_bolts()
    {
        const uint spark = 203001;
        const short crab = 101;
        using var field = new Field(Field.Wizard);
        Stand(field.Client, new Spot(829, 546));
        var prey = field.Spawn(crab, -6, -14);
        (Genie.m_iRange, Genie.m_bNoBasicAttack) = (25, true);
        Genie.SetSlot(FirstAttack, spark);
        Start(field.Client);
        field.Client.Within(12, () => prey.Health < prey.MaxHealth);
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
        Assert.Equal(CMagicSkillMng.Aiming, field.Skills.m_dwRegionMagicState);
        field.Client.Within(6, () => Hunter.m_dwMagicID == spark);
    }

    [Fact]
    public void What_bites_the_hunter_from_beyond_his_ground_is_fought_too()
    {
        using var field = new Field(Field.Warrior);
        var boar = field.Spawn(Field.Boar, 1.8f);
        (Genie.m_iRange, Genie.m_bStay) = (5, false);
        Start(field.Client);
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
        client.Until(() => Hunter.TargetPointerCheck(true) != null);
        client.Wait(12);
        Assert.InRange(Hunter.Distance(place), 0, 0.1f);

        // The end of a walk to a target starts the basic attack by itself; the hunt's next step ends it.
        (Genie.m_bHuntInPlace, Genie.m_bNoBasicAttack) = (false, true);
        var experience = hero.Character.Experience;
        var attacking = 0f;
        var longest = 0f;
        client.Stepping += () => longest = Math.Max(longest, attacking = Hunter.m_bAttackContinous ? attacking + client.Setup.FrameTime : 0);
        Genie.SetSlot(FirstAttack, BellStroke);
        client.Until(() => hero.Character.Experience > experience);
        Assert.InRange(longest, 0, 0.7f);

        pupil.World.Fights.Damage(hero.Zone.Creatures[^1], hero, hero.Health);
        client.Until(() => !Genie.m_bRunning && !hero.IsHunting && !Main.m_bGenieOn25);
        Assert.Contains("Ridod stopped: you died.", client.InfoLines);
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
        client.IsServerSilent = true;
        var two = Enemies()[..2];
        CGameBase.s_pOPMgr!.m_NPCs.Keys.Where(id => two.All(npc => npc.IDNumber() != id)).ToList().ForEach(id => CGameBase.s_pOPMgr.NPCDelete(id));
        float[] away = [6, 7];
        client.Stepping += () =>
        {
            two[0].PositionSet(Hunter.Position() + new __Vector3(away[0], 0, 0), true);
            two[1].PositionSet(Hunter.Position() + new __Vector3(0, 0, away[1]), true);
        };
        client.Wait(1);
        var first = Hunter.m_iIDTarget;
        client.Until(() => Hunter.m_iIDTarget != first);
        client.Wait(2);
        Assert.False(Hunter.m_bAttackContinous);
        away[Array.FindIndex(two, npc => npc.IDNumber() == Hunter.m_iIDTarget)] = 1;
        client.Wait(1.5f);
        Assert.True(Hunter.m_bAttackContinous);

        CPlayerNPC[] Enemies() => [.. CGameBase.s_pOPMgr!.m_NPCs.Values.Where(Hunter.IsHostileTarget)];
    }

    [Fact]
    public void An_area_skill_is_cast_where_the_enemy_stands()
    {
        using var pupil = new Pupil();
        var (client, hero) = (pupil.Client, pupil.Hero);
        Become(client, 203);
        Stand(client, new Spot(816, 552));
        var isCast = false;
        hero.Hears = packet => isCast |= packet is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_EFFECTING, ..] && BitConverter.ToUInt32(packet, 2) == Flood;
        Genie.m_bNoBasicAttack = true;
        Genie.SetSlot(FirstAttack, Flood);
        Start(client);
        client.Until(() => isCast);
        Assert.Equal(CMagicSkillMng.NotAiming, Main.m_pMagicSkillMng.m_dwRegionMagicState);
    }

    [Fact]
    public void Who_opens_a_stall_hunts_no_more()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        Start(client);
        client.Say("/stall");
        client.Click("btn_sell");
        client.Until(() => !Genie.m_bRunning && !pupil.Hero.IsHunting);
        Assert.True(Main.m_pUIOfflineMerchant!.m_bVisible);
        Assert.Contains("Ridod cannot be used while your stall is open.", client.InfoLines);
    }

    [Fact]
    public void Whoever_is_carried_elsewhere_is_not_led_back_nor_takes_his_party_for_ended()
    {
        const ushort colony = 71;
        using var talk = new Talk();
        var (client, hero, world) = (talk.Client, talk.Own, talk.Client.Server.World);
        talk.FoundParty();
        var home = hero.Zone.Plan.HomeOf(hero.Nation);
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
        world.Travel.Send(hero, there, there.Plan.HomeOf(hero.Nation));
        client.Until(() => there.Players.Contains(hero));
        client.Wait(3);
        Assert.True(Genie.m_bRunning);
    }

    [Fact]
    public void Who_has_a_wall_between_him_and_his_hunting_ground_goes_round_it()
    {
        using var field = new Field(Field.Warrior);
        Stand(field.Client, new Spot(771.5f, 606));
        Genie.m_iRange = 5;
        Start(field.Client);
        var ground = Hunter.Position() + new __Vector3(0, 0, 10);
        Genie.m_vAnchor = ground; // as after steps of the player's own
        field.Client.Within(20, () => Hunter.Distance(ground) < 3);
    }

    [Fact]
    public void A_priest_heals_himself_on_the_way_back_to_his_hunting_ground()
    {
        using var field = new Field(Field.Priest);
        Genie.SetSlot(FirstHeal, Mend);
        (Genie.m_bAutoRecovery, Genie.m_iRange) = (true, 5);
        Start(field.Client);
        (field.Hero.Health, field.Hero.LastFight) = (10, double.MaxValue); // nothing comes back by itself
        Vitals.SendHealth(field.Hero);
        Genie.m_vAnchor += new __Vector3(0, 0, 40);
        field.Client.Within(5, () => field.Hero.Health > 10);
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
        client.Wait(1);
        client.Tap("btn_menu");
        client.Wait(0.5f);
        client.Tap("btn_m_takas");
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
        var goal = new __Vector3(home.X, Hunter.Position().y, home.Z);
        COffline2622GlobalMap.WalkTo(goal, isMonster: false);
        client.Within(30, () => WayFinder.Away(Hunter.Position(), goal) < 2);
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
        client.Wait(3);
        Assert.InRange(Hunter.Distance(bob.Position()), 0, 2.5f);
    }

    [Fact]
    public void Letters_achievements_and_the_clans_page_can_be_read_while_it_walks_about()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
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
            client.Within(30, () => Hunter.Distance(place) > 2);
        }
        Assert.All(windows, window => Assert.True(window.m_bVisible));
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
        var next = field.Spawn(Field.Boar, 7);
        prey.Health = 100_000;
        Start(client);
        client.Until(() => field.Main.IsInFight);
        field.Main.RequestExit();
        client.Step(3);
        client.Click("btn_chr");
        client.Wait(5);
        Assert.False(CGameProcedure.s_bIsRestarting);
        prey.Health = 1;
        client.Within(20, () => CGameProcedure.s_bIsRestarting);
        Assert.Equal(next.MaxHealth, next.Health);
    }

    [Fact]
    public void It_hunts_on_in_an_event_which_only_the_player_himself_leaves()
    {
        using var pupil = new Pupil();
        var (client, hero, mountain) = (pupil.Client, pupil.Hero, pupil.World.ZoneOf(87)!);
        pupil.World.Travel.Send(hero, mountain, mountain.Plan.HomeOf(hero.Nation));
        client.Until(() => Hunter.m_InfoExt.iZoneCur == 870 && hero.Stage == Stage.Playing);
        client.UntilInWorld();
        Genie.SetSlot(FirstPotion + MpPotion, Dew);
        Genie.m_bEtc[FewMpPotions] = true;
        Start(client);
        client.Wait(4);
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
        client.Until(() => Main.m_iGenieHours25 > 0 && !Genie.m_bRunning && !pupil.Hero.IsHunting);
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("Ridod has stopped", StringComparison.Ordinal)));
        client.Wait(1);
        Start(client);
        client.Wait(2);
        Assert.True(Genie.m_bRunning && pupil.Hero.IsHunting);
    }

    private static void Take(uint skill, Visitor who, Field field) =>
        field.World.Magic.Effects.Apply(who, field.World.Realm.Skills[skill]!, new MagicRecord(skill, who.Id, who.Id));

    // In the Drowned Wood, where he stands before the gate.
    private static Creature SpawnBehindGate(Field field, Spot place, float x = 128)
    {
        var (hero, wood) = (field.Hero, field.World.ZoneOf(71)!);
        wood.Creatures.RemoveAll(static creature => creature.Breed.IsMonster);
        var boar = field.World.Monsters.Spawn(wood, new CreaturePlace(Field.Boar, x, 154));
        boar.NextStep = double.MaxValue;
        field.World.Travel.Send(hero, wood, place);
        field.Client.Until(() => wood.Players.Contains(hero) && CGameBase.CharacterGetByID(boar.Id, true) != null);
        field.Client.Wait(3);
        return boar;
    }

    private static void Become(WholeClient client, int kind)
    {
        var hero = client.OnServer;
        hero.Character.Class = (ushort)kind;
        client.Hear(PacketWriter.Of(Packets.WIZ_CLASS_CHANGE).U8(Packets.CLASS_PROMOTION_REQ).U16((ushort)kind).U16((ushort)hero.Id));
        client.Server.World.Growth.SetLevel(hero, 20);
        client.Until(() => Me.iLevel == 20 && !VelquorPerfStats.ZoneLoading);
    }

    private static void Stand(WholeClient client, Spot place)
    {
        client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, place);
        client.Until(() => Hunter.Distance(place.X, Hunter.Position().y, place.Z) < 0.2f && !VelquorPerfStats.ZoneLoading);
    }

    private static void Start(WholeClient client)
    {
        client.Click("btn_genie_start");
        client.Until(() => Genie.m_bRunning);
    }

    private static void UntilInTown(WholeClient client, uint reason)
    {
        client.Until(() => !Genie.m_bRunning && !client.OnServer.IsHunting && !Main.m_bGenieOn25);
        Assert.Contains(client.InfoLines, line => line.StartsWith(fmt.format_text_resource(reason), StringComparison.Ordinal));
    }

    // Two places that a trunk hides from each other. The server knows nothing of what is sown.
    private static (Spot Near, Spot Beyond) SidesOfTree(Zone zone)
    {
        const float apart = 1.5f, chest = 1;
        return (from x in Enumerable.Range(96, 64)
                from z in Enumerable.Range(76, 84)
                let sides = (Near: new Spot(x, z), Beyond: new Spot(x, z + apart))
                where IsHidden(sides.Near, 1) && IsHidden(sides.Beyond, -1) && zone.IsClear(sides.Near, sides.Beyond) && zone.IsClear(sides.Beyond, sides.Near)
                select sides).First();

        static bool IsHidden(Spot from, float north)
        {
            var world = CGameBase.ACT_WORLD!;
            return world.CheckCollisionWithShape(new(from.X, world.GetHeightWithTerrain(from.X, from.Z) + chest, from.Z), new(0, 0, north), apart);
        }
    }
}

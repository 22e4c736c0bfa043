/*
 * Checks on the practice server, without a client, how a pet fights, fetches, obeys, learns and
 * finds its way. Most tests put an item with a PetLife into the cloak's slot, summon the pet, and
 * then send requests or set its fields directly. Time stands still until Pass moves the clock and
 * polls the server, so what depends on time happens only there. What the owner reads is caught
 * through Hero.Hears or ReadDuring. Several tests first assert with IsClear that a wall stands
 * where they need one, so that a changed map fails there and not further down.
 */
using System.Text;
using System.Text.RegularExpressions;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class PetGrowthTests : RequestTest
{
    /// <summary>
    /// Numbers of monsters for CreaturePlace, not of the items that hold pets.
    /// </summary>
    private const short Crab = 101, Boar = 103;

    [Fact]
    public void A_pet_keeps_its_mode_fells_for_its_owner_and_fetches_what_he_wants()
    {
        // The pet lives in the item worn in the cloak's slot. Any kind will do here, so the first
        // of the plan is taken.
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        World.Pets.Summon(Hero);
        World.Pets.Of(Hero)!.Mode = PetMode.Attack;
        World.Pets.Summon(Hero); // a second whistle
        // Read again after the second call, since that may have put another pet in place of the
        // one whose mode was set.
        var pet = World.Pets.Of(Hero)!;
        Assert.Equal(PetMode.Attack, pet.Mode);

        var before = Own.Deeds.MonstersKilled;
        var crab = World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Crab, Hero.Place.X + 2, Hero.Place.Z));
        // The pet deals all the health that the crab has left, and the kill must count for its
        // owner, both in his deeds and in a daily hunt.
        World.Fights.Damage(pet, crab, crab.Health);
        Assert.Equal(before + 1, Own.Deeds.MonstersKilled);
        Assert.Contains(Own.DailyHunts.Values, hunt => hunt.Kills == 1);

        // Only the first flag is switched off and the others stay as in Everything. The axe falls
        // under that flag and is left lying, while the helmet is brought.
        byte[] withoutWeapons = [0, .. LootFilter.Everything.Flags[1..]];
        Own.LootFilter = new LootFilter(withoutWeapons, 0);
        World.Loot.Drop(crab, Hero, [(BagPlay.Axe, 1), (BagPlay.Helmet, 1)]);
        World.Loot.Fetch(Hero);
        Assert.Equal((0, 1), (Bags.CountOf(Own, BagPlay.Axe), Bags.CountOf(Own, BagPlay.Helmet)));
    }

    [Fact]
    public void A_pet_attacks_its_owners_target_only_when_that_is_near_and_through_no_wall()
    {
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        World.Pets.Summon(Hero);
        var pet = World.Pets.Of(Hero)!;
        pet.Mode = PetMode.Attack;
        var number = pet.Id;
        // At 45 the target is too far, so the pet must stay by its owner. An unchanged number
        // proves that it never ran off and had to be replaced.
        Choose(away: 45);
        Pass(15);
        Assert.Equal(number, pet.Id); // it has not been fetched back
        Assert.InRange(pet.DistanceTo(Hero), 0, 5);

        var boar = Choose(away: 4);
        Pass(5);
        Assert.True(boar.Health < boar.MaxHealth);

        // The first boar is felled, so that the last part has only the one behind the wall as its
        // target.
        World.Fights.Damage(Hero, boar, boar.Health);
        // Owner and pet are moved together, so that the pet starts at the same side of the wall.
        Hero.Place = pet.Place = new Spot(771.5f, 609.7f);
        boar = Choose(away: 0, ahead: 2.1f);
        // Only 2.1 away, so the wall and not the distance must be what holds the pet back.
        Assert.False(Hero.Zone.IsClear(pet.Place, boar.Place));
        Pass(5);
        Assert.Equal(boar.MaxHealth, boar.Health);

        Creature Choose(float away, float ahead = 0)
        {
            var monster = World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Boar, Hero.Place.X + away, Hero.Place.Z + ahead));
            // The monster never takes a step, so the distance and the wall stay as the test has
            // set them.
            monster.NextStep = double.MaxValue;
            LookAt(monster);
            return monster;
        }
    }

    [Fact]
    public void A_pet_turns_to_the_monster_that_its_owner_looks_at_now_and_to_none_that_he_has_turned_away_from()
    {
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        World.Pets.Summon(Hero);
        var pet = World.Pets.Of(Hero)!;
        var (near, far) = (Spawn(15), Spawn(20));
        LookAt(near);
        // Five seconds without another look make the choice stale. The mode is set only after
        // that, so the pet must get no order from it.
        Pass(5);
        pet.Mode = PetMode.Attack;
        Pass(1);
        Assert.Null(pet.Order);
        // A fresh look gives the order, and a look at the other boar must replace an order that is
        // already running.
        foreach (var chosen in new[] { near, far })
        {
            LookAt(chosen);
            Pass(1);
            Assert.Equal(chosen, pet.Order?.Target);
        }

        Creature Spawn(float away) => World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Boar, Hero.Place.X + away, Hero.Place.Z));
    }

    [Fact]
    public void The_poison_of_a_pet_does_not_lead_monsters_to_its_owner_who_was_carried_off()
    {
        const uint foulBreath = 301003;
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        World.Pets.Summon(Hero);
        var (pet, boar) = (World.Pets.Of(Hero)!, World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Boar, Hero.Place.X + 2, Hero.Place.Z)));
        // The pet is the caster in the record, yet the boar must turn on the owner, as is asserted
        // after two seconds.
        World.Magic.Effects.Apply(pet, World.Realm.Skills[foulBreath]!, new MagicRecord(foulBreath, pet.Id, boar.Id));
        Pass(2);
        Assert.Equal(Hero, boar.Enemy);
        // The owner is carried 20 away while the poison is still at work. Its further bites must
        // not make him the enemy again.
        World.Travel.Send(Hero, Hero.Zone, Hero.Place with { X = Hero.Place.X + 20 });
        Pass(3);
        Assert.Null(boar.Enemy);
    }

    [Fact]
    public void A_player_reads_once_a_minute_why_his_pet_leaves_loot_lying()
    {
        var told = 0;
        // Counts the packets that hold the sentence, so that a repeated message shows as a higher
        // number.
        Hero.Hears = packet => told += Encoding.ASCII.GetString(packet).Contains("has no room for Peat Axe.", StringComparison.Ordinal) ? 1 : 0;
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        World.Pets.Summon(Hero);
        World.Pets.Of(Hero)!.Mode = PetMode.Looting;
        // Fills each slot of the bag, so that no axe finds room.
        for (var slot = 0; slot < Bags.Slots; slot++)
            Put(slot, new Prize(BagPlay.Hat));
        var body = World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Crab, Hero.Place.X + 2, Hero.Place.Z));
        Leave(BagPlay.Axe, BagPlay.Axe);
        // Two axes lie there for 55 seconds, yet the reason is told once. Ten seconds later the
        // minute is over, and the third axe brings the second message.
        Pass(55);
        Assert.Equal(1, told);
        Leave(BagPlay.Axe);
        Pass(10);
        Assert.Equal(2, told);

        void Leave(params uint[] items) => World.Loot.Drop(body, Hero, [.. items.Select(item => (item, (ushort)1))]);
    }

    [Fact]
    public void Of_what_a_party_finds_each_pet_that_fetches_brings_its_owner_a_part()
    {
        // Level and place are made equal to the hero's below, so that neither stands in the way of
        // the party or of its shares.
        var friend = Hero.Zone.Players.First(one => one.IsResident && one.Nation == Hero.Nation && World.Stalls.Of(one) == null);
        (friend.Character.Level, friend.Place) = (Own.Level, Hero.Place);
        Assert.True(World.Parties.TryJoin(Hero, friend));
        Visitor[] owners = [Hero, friend];
        foreach (var owner in owners)
        {
            // The owner's number serves as the number of the pet, which keeps the two pets apart.
            owner.Character.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = new PetLife { Id = owner.Id, Name = "Clicker" } };
            World.Pets.Summon(owner);
            World.Pets.Of(owner)!.Mode = PetMode.Looting;
        }
        var body = World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Crab, Hero.Place.X + 2, Hero.Place.Z));
        // The boxes come one by one with a second between them, so that each is shared out on its
        // own. Four boxes with one axe each must make two for each owner.
        for (var box = 0; box < 4; box++)
        {
            World.Loot.Drop(body, Hero, [(BagPlay.Axe, 1)]);
            Pass(1);
        }
        Assert.Equal([2, 2], owners.Select(owner => Bags.CountOf(owner.Character, BagPlay.Axe)));
    }

    [Fact]
    public void A_player_reads_why_his_pet_does_not_come_and_why_it_does_not_obey()
    {
        const uint whistle = 381003000, goForIt = 301000;
        StringBuilder told = new();
        // Only chat counts, since other packets could hold bytes that happen to read like text.
        Hero.Hears = packet => told.Append(packet[0] == Packets.WIZ_CHAT ? Encoding.ASCII.GetString(packet) : "");
        Put(3, new Prize(whistle, 2));
        Blow();
        Assert.Contains("Wear your pet first.", told.ToString(), StringComparison.Ordinal);
        // A whistle that calls nobody is not used up: both are still there.
        Assert.Equal(2, Bags.CountOf(Own, whistle));

        var life = new PetLife { Id = 1, Name = "Clicker", Satisfaction = 0 };
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = life };
        // A hungry pet does come, but its owner is told that it will not obey.
        Blow();
        Assert.Contains("too hungry to obey.", told.ToString(), StringComparison.Ordinal);
        var (pet, boar) = (World.Pets.Of(Hero)!, World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Boar, Hero.Place.X + 2, Hero.Place.Z)));
        told.Clear();
        Attack();
        Assert.Contains("too hungry to obey.", told.ToString(), StringComparison.Ordinal);
        Assert.Null(pet.Order);

        // A satisfaction of 1 is just enough: the order is taken and nothing is said. Within the
        // six seconds of the next Pass it runs out, and the owner reads of the hunger again.
        life.Satisfaction = 1;
        told.Clear();
        Attack();
        Assert.Equal(("", boar), (told.ToString(), pet.Order?.Target));
        Pass(6);
        Assert.Contains("too hungry to obey.", told.ToString(), StringComparison.Ordinal);

        void Blow() => Send(new MagicRecord(Pets.SummonSkill, Hero.Id, Hero.Id).Write(Packets.MAGIC_EFFECTING));

        void Attack() => Send(PacketWriter.Of(Packets.WIZ_PET).U8(PetMessage.Skills).U8(PetMessage.UseSkill).U32(goForIt).U32(pet.Id).U32(boar.Id));
    }

    [Fact]
    public void A_pet_that_cannot_do_what_it_is_told_stays_and_its_owner_reads_why()
    {
        const string hungry = "too hungry to obey.";
        var life = new PetLife { Id = 1, Name = "Clicker", Satisfaction = 0 };
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = life };
        // Both the summoning and the client's request for a mode could tell of the hunger. The
        // owner must read it exactly once.
        Assert.Single(Regex.Matches(ReadDuring(() =>
        {
            World.Pets.Summon(Hero);
            Send(Mode(PetMode.Looting)); // as a client does when its pet has come
        }), hungry));
        // After a pause the same refusal is told again, so a later request does not go unanswered.
        Pass(3);
        Assert.Contains(hungry, ReadDuring(() => Send(Mode(PetMode.Attack))), StringComparison.Ordinal);

        // The worn item holds this same object, so the change feeds the pet that is already out.
        life.Satisfaction = 5000;
        Assert.Equal("", ReadDuring(() => Send(Mode(PetMode.Defence))));
        var pet = World.Pets.Of(Hero)!;
        var boar = World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Boar, Hero.Place.X + 40, Hero.Place.Z));
        Refuses(boar, "too far for your pet.");
        // The pet is itself among the zone's creatures, so it is left out of the search for
        // something that is no monster.
        Refuses(Hero.Zone.Creatures.First(creature => creature != pet && !creature.Breed.IsMonster), "attacks only living monsters.");

        // On the same spot as the hero the boar is a fair target, which gives the order that his
        // death must end.
        boar.Place = Hero.Place;
        Assert.Equal("", ReadDuring(() => Attack(boar)));
        // The boar deals all the health that the hero has. The running order must be gone after a
        // second, and a new one is refused until he stands again.
        World.Fights.Damage(boar, Hero, Hero.Health);
        Pass(1);
        Assert.Null(pet.Order);
        Refuses(boar, "until you stand again.");

        static PacketWriter Mode(PetMode mode) => PetMessage.Of(PetMessage.State).U8((byte)mode);

        void Attack(Creature target) =>
            Send(PacketWriter.Of(Packets.WIZ_PET).U8(PetMessage.Skills).U8(PetMessage.UseSkill).U32(301000).U32(pet.Id).U32(target.Id));

        // A refusal has two sides: the owner reads the reason, and the pet is left without an
        // order.
        void Refuses(Creature target, string why)
        {
            Assert.Contains(why, ReadDuring(() => Attack(target)), StringComparison.Ordinal);
            Assert.Null(pet.Order);
        }
    }

    [Fact]
    public void What_is_learnt_beyond_a_level_counts_for_the_next_one()
    {
        // What the first level needs plus 5 must give level 2 with those 5 kept.
        World.Growth.Add(Hero, Growth.Needed(1) + 5);
        Assert.Equal((2, 5ul), (Own.Level, Own.Experience));

        var life = new PetLife { Id = 1, Name = "Clicker" };
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = life };
        World.Pets.Summon(Hero);
        Fell();
        var learnt = life.Experience;
        // At least 2, so that something is left after the level below, and less than a full level,
        // so that one kill cannot bring a level by itself.
        Assert.InRange(learnt, 2, PetLife.FullExperience - 1);
        // One point short of the level, the next kill uses one point and keeps the rest: if a boar
        // teaches 50, then 49 remain at level 2.
        life.Experience = PetLife.FullExperience - 1;
        Fell();
        Assert.Equal((2, learnt - 1), (life.Level, life.Experience));

        void Fell()
        {
            var boar = World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Boar, Hero.Place.X + 2, Hero.Place.Z));
            World.Fights.Damage(Hero, boar, boar.Health);
        }
    }

    [Fact]
    public void The_item_of_a_pet_never_tells_a_smaller_attack_after_a_new_level()
    {
        var told = Enumerable.Range(1, Growth.HighestLevel).Select(level => new PetLife { Id = 1, Name = "Clicker", Level = (byte)level }.Unique.Attack).ToArray();
        // Sorting must change nothing, so the attack may stay equal from one level to the next but
        // never fall.
        Assert.Equal(told.Order(), told);
    }

    [Fact]
    public void A_pet_that_is_called_beside_a_wall_appears_on_its_owners_side()
    {
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        Hero.Place = new Spot(826, 555);
        // Makes sure that there is a wall close to the owner. A pet that appeared behind it could
        // not reach the boar, which stands on the owner's side.
        Assert.False(Hero.Zone.IsClear(Hero.Place, new Spot(827.3f, 556.3f)));
        World.Pets.Summon(Hero);
        World.Pets.Of(Hero)!.Mode = PetMode.Attack;
        var boar = World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Boar, 824, 555));
        boar.NextStep = double.MaxValue;
        LookAt(boar);
        Pass(3);
        Assert.True(boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void A_pet_that_finds_no_way_round_a_wall_is_soon_beside_its_owner_again_and_stays_there()
    {
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        Hero.Place = new Spot(828, 545);
        World.Pets.Summon(Hero);
        var pet = World.Pets.Of(Hero)!;
        // Puts the pet behind the wall. Step holds a place of its own, so it is set along with
        // Place.
        pet.Place = new Spot(823.5f, 553.1f);
        pet.Step = (pet.Place, 0);
        Pass(7);
        Assert.True(Hero.Zone.IsClear(pet.Place, Hero.Place));
        // Read only now, because coming back to the owner may have given the pet another number.
        // From here on it must stay the same, or the pet would be fetched again and again.
        var number = pet.Id;
        Pass(7);
        Assert.Equal(number, pet.Id);
    }

    /// <summary>
    /// With false the pet has no order and must choose the near boar by itself. With true it
    /// already goes for the one behind the wall and must let go of it.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_pet_goes_for_the_monster_that_bites_its_owner_and_not_for_one_that_a_wall_keeps_from_him(bool isAtTheOther)
    {
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        Hero.Place = new Spot(826, 555);
        World.Pets.Summon(Hero);
        // Both monsters are set on the hero, the one behind the wall first, so that being first
        // does not help the near one.
        var (behind, near) = (Attack(828.5f, 557.5f), Attack(823, 555));
        Assert.False(Hero.Zone.IsClear(Hero.Place, behind.Place));
        if (isAtTheOther)
            World.Pets.Of(Hero)!.Order = (null, behind);
        Pass(5);
        Assert.True(near.Health < near.MaxHealth);

        Creature Attack(float x, float z)
        {
            var boar = World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Boar, x, z));
            World.Monsters.Provoke(boar, Hero);
            boar.NextStep = double.MaxValue;
            return boar;
        }
    }

    /// <summary>
    /// Moves the clock in quarters of a second and polls after each, so Pass(5) makes 20 polls. One
    /// big jump would give the server a single poll for the whole time.
    /// </summary>
    private void Pass(int seconds)
    {
        for (var tick = 0; tick < 4 * seconds; tick++)
        {
            Clock.Now += TimeSpan.FromSeconds(0.25);
            Server.Poll();
        }
    }

    /// <summary>
    /// Sends the request of a client that looks at a monster, so the choice takes the same way
    /// through the server as in play.
    /// </summary>
    private void LookAt(Creature monster) => Send(PacketWriter.Of(Packets.WIZ_TARGET_HP).U32(monster.Id).U8(1));
}

/*
 * Plays fights, loot, magic, movement and death on a server host and checks the outcome in the
 * world's own objects or in the packets that come back. xUnit makes a new instance for each test
 * case, so each begins with its own server, which Ada has already entered. Time stands still
 * unless Pass or a test moves the clock. What a client sends counts as handled only after Settle
 * or an awaited answer, while direct calls on World need neither.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The rules of the server's world, asked over the wire.</summary>
public sealed class FightTests : IDisposable
{
    private const short Crab = 101, Wolf = 102, Smith = 11001;

    private readonly StoppedClock _clock = new();
    private readonly ServerHost _server;
    private readonly Player _ada;

    public FightTests()
    {
        _server = new ServerHost(clock: _clock);
        _ada = new Player(_server);
        Enter(_ada, "Ada");
    }

    private GameWorld World => _server.World;

    /// <summary>
    /// Looked up at each use and not kept, because a stop and start of the server in the middle of
    /// a test may put another Visitor in the world. Single throws while Ada is not in it.
    /// </summary>
    private Visitor Ada => World.Players.InWorld.Single(visitor => visitor.Character.Name == "Ada");

    public void Dispose()
    {
        _ada.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Blows_from_afar_at_friends_of_the_dead_and_in_a_hail_are_refused()
    {
        using var bob = new Player(_server);
        var countryman = Enter(bob, "Bob");
        var (crab, smith) = (First(Crab), First(Smith));
        // Bob is refused as a countryman, the crab because it is out of reach, and the smith as a
        // friend even when Ada stands beside him.
        Strike(countryman);
        Strike(crab);
        World.Travel.Put(Ada, smith.Place);
        Strike(smith);
        World.Travel.Put(Ada, crab.Place);
        // Now the crab is within reach, so only her death can be the reason for the refusal.
        Ada.Health = 0;
        Strike(crab);
        // LastFight is infinite for one who has not fought yet, so a refused blow must leave no
        // trace at all, not merely do no damage.
        Assert.All<Fighter>([countryman, crab, smith], spared => Assert.True(double.IsInfinity(spared.LastFight)));

        Ada.Health = 1;
        crab.Health = 10_000;
        Pass(5);
        Ada.Place = crab.Place;
        // All fifty arrive at one moment of the stopped clock, so the server has to limit them by
        // time.
        for (var i = 0; i < 50; i++)
            _ada.Send(Attack(crab));
        Settle(_ada);
        Assert.Same(Ada, crab.Enemy);
        // The crab may lose at most 3.6 times Ada's attack, which is 180 for an attack of 50. Zero
        // is allowed because a blow can miss.
        Assert.InRange(10_000 - crab.Health, 0, 6 * Ada.Attack * 6 / 10);
    }

    /// <summary>What a blow or spell does on average, or how often one is hit.</summary>
    [Fact]
    public void Dexterity_magic_power_level_and_resistances_count()
    {
        using var bob = new Player(_server);
        var target = Enter(bob, "Bob");
        const int fire = 1, poison = 6;
        // Each spell starts from 100. At level 1, 150 more magic adds 150. A flame resistance of
        // 100 halves the 330 of level 80 to 165, but leaves the poison spell at 330.
        Assert.Equal([100, 250, 330, 165, 330], new[]
        {
            Spell(level: 1, magic: 50), Spell(level: 1, magic: 200), Spell(level: 80, magic: 200 + 1),
            Spell(level: 80, magic: 200 + 1, resistance: 100), Spell(level: 80, magic: 200 + 1, resistance: 100, element: poison),
        });
        // Chance decides each blow, hence the ranges: 6 to 10 percent miss at equal dexterity, 15
        // to 21 against three times one's own, and 1 to 3 with four times his.
        Assert.InRange(Misses(own: 50, his: 50), 60, 100);
        Assert.InRange(Misses(own: 50, his: 150), 150, 210);
        Assert.InRange(Misses(own: 200, his: 50), 10, 30);
        Assert.InRange(Misses(own: 50, his: 150, weapon: 210003901), 60, 100); // the Lost Boathook hits a tenth more often

        int Spell(int level, int magic, int resistance = 0, int element = fire)
        {
            Ada.Character.Level = (byte)level;
            Ada.Values = Ada.Values with { Magic = magic };
            var worn = new TableFile.Row(["siFlame"], [$"{resistance}"]);
            target.Values = target.Values with { Bonuses = new ItemBonuses([], [worn], new byte[5]) };
            return Fights.Strengthen(Ada, target, element, 100);
        }

        // Of a thousand blows
        int Misses(int own, int his, uint weapon = 0)
        {
            // An item put straight into the slot changes nothing until Refresh works out the
            // values of its wearer.
            if (weapon != 0)
                Ada.Character.Items[WornSlot.RightHand] = new Item(weapon, 1, 3000);
            World.Sheet.Refresh(Ada);
            var misses = 0;
            for (var blow = 0; blow < 1000; blow++)
            {
                Ada.Values = Ada.Values with { Dexterity = own }; // wear works them out anew
                target.Values = target.Values with { Dexterity = his };
                // Full health before each blow makes a miss easy to tell, and keeps the damage
                // from adding up over the thousand.
                target.Health = target.MaxHealth;
                // Called directly, because a thousand attack packets at one moment would be
                // refused as a hail.
                World.Fights.Strike(Ada, target);
                misses += target.Health == target.MaxHealth ? 1 : 0;
            }
            return misses;
        }
    }

    /// <summary>What the grades add that swords are found with: fire, ice, and the health that a blow brings back.</summary>
    [Theory]
    [InlineData(11, 4 + 12, 0)]
    [InlineData(12, 4 + 12, 0)]
    [InlineData(13, 6, 4)]
    public void Fire_ice_and_stolen_health_of_a_found_weapon_work(uint grade, int damage, int stolen)
    {
        // The grade is added to the item number: grade 13 makes 210001013, which must add 6 to the
        // attack and bring back 4 health with a blow.
        const uint sword = 210001000;
        Hold(sword);
        // Half of her health leaves room for what a blow brings back.
        var (plain, health) = (Ada.Attack, Ada.Health = Ada.MaxHealth / 2);
        StrikeCrab();
        Assert.Equal(health, Ada.Health);
        Hold(sword + grade);
        Assert.Equal(plain + damage, Ada.Attack);
        StrikeCrab();
        Assert.Equal(health + stolen, Ada.Health);

        void Hold(uint weapon)
        {
            Ada.Character.Items[WornSlot.RightHand] = new Item(weapon, 1, 3000);
            World.Sheet.Refresh(Ada);
        }

        void StrikeCrab()
        {
            var crab = First(Crab);
            crab.Health = 1000;
            // The loop ends with the first blow that lands, so the stolen health is that of
            // exactly one. The 1000 health makes any loss visible.
            while (crab.Health == 1000) // or it missed
                World.Fights.Strike(Ada, crab);
        }
    }

    [Fact]
    public void Loot_goes_once_to_the_killer_and_is_on_disk_when_confirmed()
    {
        using var bob = new Player(_server);
        var crab = First(Crab);
        World.Travel.Put(Enter(bob, "Bob"), crab.Place);
        World.Travel.Put(Ada, crab.Place);
        // Both players are settled before the kill, so that nothing told earlier is taken for news
        // of the loot.
        Settle(_ada);
        Settle(bob);
        World.Fights.Damage(Ada, crab, crab.Health);
        var drop = _ada.NextOf(Packets.WIZ_ITEM_DROP);
        Assert.Equal(crab.Id, drop.read_uint());
        var bundle = drop.read_uint();

        _ada.Send(PacketWriter.Of(Packets.WIZ_BUNDLE_OPEN_REQ).U32(bundle));
        var opened = _ada.NextOf(Packets.WIZ_BUNDLE_OPEN_REQ); // a kill may be news of other things too
        // The 42 bytes are one, four for the bundle, one for the byte after it, and six places of
        // six bytes. The first place is read as an item number of four bytes and an amount of two.
        Assert.Equal((bundle, 1, Bags.Money, 1 + 4 + 1 + 6 * 6), (opened.read_uint(), opened.read_byte(), opened.read_uint(), opened.size));
        // A new character starts with 500, to which the amount in the box is added.
        var money = 500u + opened.read_ushort();
        var pick = PacketWriter.Of(Packets.WIZ_ITEM_GET).U32(bundle).U32(Bags.Money).U16(0);
        // Bob asks first and from the same spot, so neither lateness nor distance explains his 4.
        // Ada gets a 1, and then a 4 herself, because the money can be taken only once.
        bob.Send(pick);
        Assert.Equal(4, bob.NextOf(Packets.WIZ_ITEM_GET).read_byte());
        Assert.Equal(1, _ada.Ask(pick).read_byte());
        _ada.Send(pick);
        Assert.Equal(4, _ada.NextOf(Packets.WIZ_ITEM_GET).read_byte()); // behind the word that the box is empty

        // Read right after the answers and without moving the clock, so a save that waits for a
        // later moment would be noticed.
        var kept = _server.KeptAccounts.Find("Ada")!.Characters[0]!;
        Assert.Equal((money, 35ul), (kept.Money, kept.Experience));
    }

    [Fact]
    public void A_bag_stacks_what_is_countable_and_takes_nothing_beyond_its_room_or_weight()
    {
        const uint Broth = 389160000, Claw = 379001000, Sword = 210001000;
        // Add returns the slot it used, or null if it refuses. Broth joins the 10 already in slot
        // 0, which makes the 12 below, while two equal swords take slots 2 and 3.
        Assert.Equal((0, 1, 2, 3),
            (World.Bags.Add(Ada, Broth, 2), World.Bags.Add(Ada, Claw, 1), World.Bags.Add(Ada, Sword, 1), World.Bags.Add(Ada, Sword, 1)));
        Assert.Equal(12, Ada.Character.Items[WornSlot.Count].Count);
        // Broth has its slot already, so the refusal is not for want of a free one.
        Assert.Null(World.Bags.Add(Ada, Broth, 9000));
        // Slots 0 to 3 are taken by the calls above. The bag follows the worn items in the same
        // array, hence the offset of WornSlot.Count.
        for (var slot = 4; slot < Bags.Slots; slot++)
            Ada.Character.Items[WornSlot.Count + slot] = new Item(Claw, 1, 0);
        Assert.Null(World.Bags.Add(Ada, Sword, 1));
    }

    [Fact]
    public void A_wolf_attacks_by_itself_gives_up_far_from_home_and_returns_as_another_after_its_death()
    {
        var wolf = First(Wolf);
        // Ada only stands near the wolf's home and does not strike, so the fight must be its own
        // doing.
        World.Travel.Put(Ada, wolf.Home with { X = wolf.Home.X + 2 });
        Pass(3);
        Assert.Same(Ada, wolf.Enemy);
        Assert.True(Ada.LastFight > 0);

        // With 1 health left, the check below can tell that a wolf which gives up is healed as
        // well.
        wolf.Health = 1;
        World.Travel.Put(Ada, Ada.Zone.Plan.Vantiel);
        Pass(1);
        Assert.Equal((null, wolf.MaxHealth), (wolf.Enemy, wolf.Health));

        World.Fights.Damage(Ada, wolf, wolf.Health);
        // The dead wolf must still be in the zone after 15 seconds. Within 5 more, exactly one
        // living creature of its origin must be there, under a new Id.
        Pass(15);
        Assert.Contains(wolf, wolf.Zone.Creatures);
        Pass(5);
        Assert.NotEqual(wolf.Id, wolf.Zone.Creatures.Single(creature => creature.Origin == wolf.Origin && creature.IsAlive).Id);
    }

    [Fact]
    public void A_monster_that_loses_its_enemy_goes_on_against_the_others_and_rests_only_after_the_last()
    {
        using var bob = new Player(_server);
        var (crab, friend) = (First(Crab), Enter(bob, "Bob"));
        foreach (var hunter in (Visitor[])[Ada, friend])
        {
            // Both hunters stand 15 from the crab's home and take 1 health each, hence MaxHealth -
            // 2 below. Had the crab rested between its two enemies, it would be at MaxHealth
            // again.
            World.Travel.Put(hunter, crab.Home with { X = crab.Home.X + 15 });
            World.Fights.Damage(hunter, crab, 1);
        }
        World.Fights.Damage(crab, Ada, Ada.Health);
        Pass(0.5);
        Assert.Equal((friend, crab.MaxHealth - 2), (crab.Enemy, crab.Health));

        World.Travel.Put(friend, friend.Zone.Plan.Vantiel);
        Pass(0.5);
        Assert.Equal((null, crab.MaxHealth), (crab.Enemy, crab.Health));
    }

    [Fact]
    public void Whoever_is_carried_off_is_forgotten_however_near_he_arrives_and_so_is_his_poison()
    {
        const uint venom = 202006;
        var crab = First(Crab);
        // Enough health that the poison does not kill the crab before the test is over.
        crab.Health = 10_000;
        World.Travel.Put(Ada, crab.Home with { X = crab.Home.X + 5 });
        World.Magic.Effects.Apply(Ada, World.Realm.Skills[venom]!, new MagicRecord(venom, Ada.Id, crab.Id));
        Pass(1.5);
        Assert.Same(Ada, crab.Enemy);

        // At 15 from its home the crab of the test above keeps an enemy, so here it is the
        // carrying off that counts, not the distance. If the poison stayed, its next damage in the
        // three seconds could make Ada the enemy again.
        World.Travel.Send(Ada, Ada.Zone, crab.Home with { X = crab.Home.X + 15 });
        Pass(3);
        Assert.Null(crab.Enemy);
    }

    [Fact]
    public void One_who_is_raised_on_the_spot_keeps_the_height_and_rest_heals_and_the_weather_turns()
    {
        // The height is held by the character and not by the place given to Revive, so it has to
        // reach the packet separately.
        Ada.Character.Y = 17;
        World.Fights.Damage(First(Crab), Ada, Ada.Health);
        World.Vitals.Revive(Ada, Ada.Place);
        var risen = _ada.NextOf(Packets.WIZ_REGENE);
        Assert.Equal((Ada.Place.TenthsX, Ada.Place.TenthsZ, 17), (risen.read_ushort(), risen.read_ushort(), (int)risen.read_short()));

        Ada.Health = 1;
        // Rest must do nothing in the first 5 seconds. After 15 it must have given something, but
        // no more than a fifth of her health.
        Pass(5);
        Assert.Equal(1, Ada.Health);
        Pass(10);
        Assert.InRange(Ada.Health, 2, Ada.MaxHealth / 5);

        _clock.Now += TimeSpan.FromMinutes(20);
        Assert.Equal(Packets.WEATHER_SNOW, _ada.NextOf(Packets.WIZ_WEATHER).read_byte());
    }

    [Fact]
    public void A_player_is_told_when_an_ailment_begins_and_ends()
    {
        const uint StonyStare = 300106;
        const byte Stunned = 5;
        var crab = First(Crab);
        World.Magic.Effects.Apply(crab, World.Realm.Skills[StonyStare]!, new MagicRecord(StonyStare, crab.Id, Ada.Id));
        Pass(0.5);
        // The last byte is 1 when the ailment begins and 0 when it ends, which must be told within
        // the 2 seconds that follow.
        Assert.Equal((2, Stunned, 1), Next());
        Pass(2);
        Assert.Equal((2, Stunned, 0), Next());

        (byte, byte, byte) Next()
        {
            var told = _ada.NextOf(Packets.WIZ_ZONEABILITY);
            return (told.read_byte(), told.read_byte(), told.read_byte());
        }
    }

    [Fact]
    public void Nobody_jumps_grows_or_revives_on_its_own_word()
    {
        using var bob = new Player(_server);
        Enter(bob, "Bob");
        var place = Ada.Place;
        Ada.Health = 7;
        Settle(_ada);
        _ada.Send(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U8(3).U32(2));
        _ada.Send(PacketWriter.Of(Packets.WIZ_REGENE).U8(1));
        _ada.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
        // The packets of one player are answered in order, so once this correction is here, the
        // three claims before it have been handled too.
        var correction = _ada.Ask(PacketWriter.Of(Packets.WIZ_MOVE).U16(100).U16(100).U16(0).I16(45).U8(3).U16(100).U16(100).U16(0));
        bob.Send(PacketWriter.Of(Packets.WIZ_VERSION_CHECK)); // or he would wait for a correction that does not come
        // Ada and Bob both get her old place, with 255 as the last byte; otherwise Bob would see
        // her where she is not.
        foreach (var told in new[] { correction, bob.Next(Packets.WIZ_MOVE) })
            Assert.Equal((Ada.Id, place.TenthsX, byte.MaxValue), (told.read_uint(), told.read_ushort(), told.contents[^1]));
        Assert.Equal((place, 7), (Ada.Place, Ada.Health));
    }

    [Fact]
    public void Who_runs_on_after_a_jump_gets_as_far_as_he_is_fast()
    {
        const float runSpeed = 4.5f, seconds = 0.6f;
        var place = Ada.Place;
        // In 0.6 seconds a run of 4.5 covers 2.7, which is accepted, while 6.75 would cover 4.05
        // and is refused. With a buff of 150 percent 6.75 is allowed, and 11.25 is still too fast.
        Assert.Equal((true, false), (IsFollowed(runSpeed), IsFollowed(1.5f * runSpeed)));
        Ada.Skills.Buffs.Add((new Buff(0, 6, 10, SpeedPercent: 150, 0, 0, 0, 0), double.MaxValue));
        Assert.Equal((true, false), (IsFollowed(1.5f * runSpeed), IsFollowed(2.5f * runSpeed)));

        bool IsFollowed(float speed)
        {
            // Each try starts with a jump back to the same place, so the way of the last one does
            // not count.
            World.Travel.Jump(Ada, place);
            _clock.Now += TimeSpan.FromSeconds(seconds);
            var there = place with { X = place.X + seconds * speed };
            _ada.Send(PacketWriter.Of(Packets.WIZ_MOVE).U16(there.TenthsX).U16(there.TenthsZ).U16(0).I16(45).U8(3).U16(there.TenthsX).U16(there.TenthsZ).U16(0));
            Settle(_ada);
            return Ada.Place.TenthsX == there.TenthsX;
        }
    }

    [Fact]
    public void A_character_comes_back_as_it_left_and_a_dead_one_at_home()
    {
        // Level 1 takes 100 and level 2 takes 400, so Ada is at level 3 with 30 left over, and has
        // 6 points for the two levels gained. The Z of 100 comes back in tenths, as 1000.
        World.Growth.Gain(Ada, 100 + 400 + 30);
        World.Travel.Send(Ada, World.ZoneOf(71)!, new Spot(128, 100));
        Ada.Health = 50;
        var info = Return();
        Assert.Equal((71, 1000, 3, 30ul, 6, 50), (Ada.Zone.Number, info.Z, info.Level, info.Exp, info.Points, info.Hp));

        World.Fights.Damage(Ada.Zone.Creatures[^1], Ada, 50);
        info = Return();
        // Death has cost the 30 experience but not the level, and she stands at home with full
        // health.
        Assert.Equal((780, 3, 0ul, info.HpMax), (info.Z, info.Level, info.Exp, info.Hp));

        MyInfo Return()
        {
            // A stop and start makes the character come back from what the server kept, not from
            // the running world.
            _server.Stop();
            _server.Start();
            return _ada.Enter("Ada", "Ada");
        }
    }

    [Fact]
    public void Only_where_the_nations_fight_does_a_kill_move_national_points()
    {
        using var bob = new Player(_server);
        var enemy = Enter(bob, "Bob");
        // The nations are 1 and 2, so 3 minus one gives the other.
        enemy.Account.Nation = (byte)(3 - Ada.Nation);
        enemy.Character.Honour = 40;
        World.Premiums.Give(enemy, Premiums.ForWar, 1); // which is of no use to who falls
        // Zone 21 moves nothing. In zone 71 a kill brings 50 and costs the fallen 25, so 40
        // becomes 15, and the second time 0 instead of -10.
        foreach (var (zone, won, left) in ((int, uint, uint)[])[(21, 0, 40), (71, 50, 15), (71, 100, 0)])
        {
            World.Travel.Send(Ada, World.ZoneOf(zone)!, new Spot(128, 100));
            World.Travel.Send(enemy, World.ZoneOf(zone)!, new Spot(128, 100));
            enemy.Health = 1;
            World.Fights.Damage(Ada, enemy, 1);
            Assert.Equal((won, left), (Ada.Character.Honour, enemy.Character.Honour));
        }
        World.Premiums.Give(Ada, Premiums.ForWar, 1);
        enemy.Health = 1;
        World.Fights.Damage(Ada, enemy, 1);
        // With the premium the kill brings 65 instead of 50, so 100 becomes 165, though the fallen
        // has nothing left to lose.
        Assert.Equal(165u, Ada.Character.Honour);
    }

    [Fact]
    public void Whoever_has_just_risen_is_spared_by_enemies_until_he_strikes_or_some_seconds_later()
    {
        using var bob = new Player(_server);
        var enemy = Enter(bob, "Bob");
        enemy.Account.Nation = (byte)(3 - Ada.Nation);
        foreach (var visitor in (Visitor[])[Ada, enemy])
        {
            World.Travel.Send(visitor, World.ZoneOf(71)!, new Spot(128, 100));
            World.Vitals.Revive(visitor);
        }
        Assert.False(Fights.MayAttack(Ada, enemy));
        // The blow falls on a monster and not on Ada, and still ends the enemy's protection. Hers
        // lasts, as she has struck nobody.
        World.Fights.Damage(enemy, Ada.Zone.Creatures.First(creature => creature.Breed.IsMonster), 1);
        Assert.True(Fights.MayAttack(Ada, enemy));
        Assert.False(Fights.MayAttack(enemy, Ada));
        Pass(9);
        Assert.True(Fights.MayAttack(enemy, Ada));
    }

    private static PacketWriter Attack(Fighter target) => PacketWriter.Of(Packets.WIZ_ATTACK).U8(1).U8(1).U32(target.Id).I16(110).I16(5).U16(0);

    // Returns when the server has taken all that was sent, and drops its answers.
    private static void Settle(Player player)
    {
        // The answer to this packet comes after those to all sent before it, so once it is here
        // they have been handled.
        player.Send(PacketWriter.Of(Packets.WIZ_VERSION_CHECK));
        player.SkipTo(Packets.WIZ_VERSION_CHECK);
    }

    private Visitor Enter(Player player, string name)
    {
        var id = player.Enter(name, name).Id;
        Settle(player);
        // Searches the first zone only, where a new character arrives.
        return (Visitor)World.Zones[0].Find(id)!;
    }

    private Creature First(short prototype) => World.Zones[0].Creatures.First(creature => creature.Origin.Prototype == prototype);

    private void Strike(Fighter target)
    {
        _ada.Send(Attack(target));
        Settle(_ada);
    }

    private void Pass(double seconds)
    {
        // Small steps with a poll after each let the world live through the time instead of
        // leaping over it. An eighth is exact in binary, so Pass(0.5) polls exactly four times.
        for (var passed = 0d; passed < seconds; passed += 0.125)
        {
            _clock.Now += TimeSpan.FromSeconds(0.125);
            _server.Poll();
        }
    }
}

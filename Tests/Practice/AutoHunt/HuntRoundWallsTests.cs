/*
 * Checks that the hunter reaches or gives up monsters that something solid hides from him, in
 * close combat, with arrows and with spells. A test puts him at a chosen spot, with Stand or with
 * Field.GoToWood, which also gives the monster placed there, then calls Start and waits for that
 * monster to lose health. The spots are exact because walls, pillars and trees lie between them,
 * so moving one by a little may take the obstacle out of the test. Time limits matter as much as
 * the result, since a hunter who wavers or stands still would run past them.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;
using static Velquor.Tests.Practice.HuntSteps;

namespace Velquor.Tests.Practice;

/// <summary>Monsters and hunting grounds behind walls, gates, trees and banks.</summary>
public sealed class HuntRoundWallsTests
{
    [Fact]
    public void An_archer_turns_from_a_monster_behind_a_wall_to_one_that_he_can_hit()
    {
        using var field = Field.Archer();
        var client = field.Client;
        Stand(client, new Spot(771.5f, 606));
        // The two stand on opposite sides of him, and the hidden one is nearer, 13 against 14.
        // Going by distance alone would pick the wrong one; the range of 20 takes in both.
        var (hidden, seen) = (field.Spawn(Field.Boar, 13), field.Spawn(Field.Boar, -14));
        seen.Health = 100_000;
        Genie.m_iRange = 20;
        Start(client);
        client.Within(5, () => seen.Health < 100_000);

        // The player picks the hidden one by hand, and the hunter has to come back to the other by
        // himself.
        field.Main.TargetSelect(hidden.Id, true);
        client.Within(8, () => Hunter.m_iIDTarget == seen.Id);

        // When that is the only one left, he goes round the wall.
        field.World.Fights.Damage(field.Hero, seen, seen.Health);
        client.Within(15, () => hidden.Health < hidden.MaxHealth);
        // He may not learn of the wall by shooting at it again and again, as each failed shot
        // would leave this line.
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_OBJECT_BLOCK), client.InfoLines);
    }

    [Theory]
    [InlineData(false, 130, 135)]
    [InlineData(true, 130, 135)]
    [InlineData(true, 129.9f, 135.2f)] // from where a pillar stands close to his way
    public void It_goes_all_the_way_round_a_wall_with_a_closed_gate(bool isArcher, float x, float z)
    {
        using var field = isArcher ? Field.Archer() : new Field(Field.Warrior);
        var boar = field.GoToWood(new Spot(x, z), new Spot(128, 154));
        Hunter.m_bRunning = false; // the way takes its time
        // The boar is about 19 away from him, well inside the range, so only the wall keeps him
        // from it.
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
        // They are only about 1.7 apart, near enough to seem in reach, but the rail lies between
        // them.
        var boar = field.GoToWood(new Spot(125, 100.6f), new Spot(126.7f, 100.8f)); // on the bridge
        // A skill of 0 means that he fights with his basic attack; otherwise that is turned off
        // and the skill has to do all the work.
        Genie.m_bNoBasicAttack = onlySkill != 0;
        Genie.SetSlot(FirstAttack, onlySkill);
        Start(field.Client);
        field.Client.Within(12, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void It_goes_round_a_wall_also_where_that_way_leads_beyond_its_ground()
    {
        using var field = new Field(Field.Warrior);
        var boar = field.GoToWood(new Spot(134, 136), new Spot(128, 154));
        Genie.m_iRange = 17;
        Start(field.Client);
        // From this anchor both the hunter and the boar are about 15.8 away, just inside the range
        // of 17, while the way round the wall leads out of it. It is moved after Start, so that
        // the start cannot set it anew.
        Genie.m_vAnchor = new __Vector3(119, Hunter.Position().y, 141);
        field.Client.Within(15, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void An_archer_goes_to_one_of_two_hidden_monsters_and_not_to_and_fro_between_them()
    {
        using var field = Field.Archer();
        var left = field.GoToWood(new Spot(130, 135), new Spot(108, 154));
        var right = field.World.Monsters.Spawn(field.Hero.Zone, new CreaturePlace(Field.Boar, 150, 154));
        // The next step never comes due, so this one stays where it was put.
        right.NextStep = double.MaxValue;
        Genie.m_iRange = 45;
        Start(field.Client);
        // They are about 29 and 27.6 away, so a few steps to one side could make the other seem
        // the better choice. Either may be hit, but one of them within the time.
        field.Client.Within(20, () => left.Health < left.MaxHealth || right.Health < right.MaxHealth);
    }

    [Fact]
    public void An_archer_who_gets_nowhere_on_his_way_round_a_wall_turns_to_another_monster()
    {
        using var field = Field.Archer();
        var left = field.GoToWood(new Spot(130, 135), new Spot(120, 154));
        var right = field.World.Monsters.Spawn(field.Hero.Zone, new CreaturePlace(Field.Boar, 140, 154));
        right.NextStep = double.MaxValue;
        Genie.m_iRange = 45;
        Start(field.Client);
        field.Client.Until(() => WayRound.IsLeading);
        var (place, first) = (Hunter.Position(), Hunter.m_iIDTarget);
        // From the moment he is being led round the wall, each step puts him back to the same
        // place, so that he gets no nearer however long he walks.
        field.Client.Stepping += () => Hunter.PositionSet(place, true);
        // The sum of both numbers less the first target gives the other one: with 5 and 8, a first
        // target of 5 leaves 8.
        field.Client.Within(15, () => Hunter.m_iIDTarget == left.Id + right.Id - first);
    }

    [Fact]
    public void An_archer_does_not_stop_where_his_arrows_graze_the_pillar_that_he_goes_round()
    {
        const float x = 140.8f, z = 144.83f;
        using var field = Field.Archer();
        var boar = field.GoToWood(new Spot(x, z), new Spot(128, 154));
        Hunter.PositionSet(x, Hunter.Position().y, z, true); // to the centimetre
        Genie.m_iRange = 30;
        Start(field.Client);
        field.Client.Within(12, () => boar.Health < boar.MaxHealth);
    }

    /// <summary>
    /// He hunts in place and may not go round the tree. The boar can bite past it because the
    /// server knows no trees, so he must strike back from where he stands.
    /// </summary>
    [Theory]
    [InlineData(Field.Warrior, 0u)]
    [InlineData(Field.Warrior, 201001u)]
    [InlineData(Field.Rogue, 0u)]
    [InlineData(Field.Wizard, 203001u)]
    public void In_place_it_strikes_back_at_what_bites_it_past_a_tree(ushort job, uint onlySkill)
    {
        using var field = job == Field.Rogue ? Field.Archer() : new Field(job);
        var (client, wood) = (field.Client, field.GoToWood(new Spot(129, 78)));
        var (near, beyond) = SidesOfTree(wood);
        Stand(client, near);
        Hunter.PositionSet(near.X, Hunter.Position().y, near.Z, true); // to the centimetre
        var boar = field.World.Monsters.Spawn(wood, new CreaturePlace(Field.Boar, beyond.X, beyond.Z));
        (Genie.m_bHuntInPlace, Genie.m_bNoBasicAttack) = (true, onlySkill != 0);
        Genie.SetSlot(FirstAttack, onlySkill);
        Start(client);
        // Without this the boar might leave him alone, and there would be nothing to strike back
        // at.
        field.World.Monsters.Provoke(boar, field.Hero);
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
        // The line that the skill was used is enough: it shows that he has found a place from
        // which he can cast.
        field.Client.Within(12, () => field.Client.InfoLines.Contains(fmt.format_text_resource(TextResources.IDS_SKILL_USE, Field.Row(spark).szName)));
    }

    [Fact]
    public void A_wizard_in_the_river_comes_nearer_when_the_bank_stops_his_bolts()
    {
        const uint spark = 203001;
        const short crab = 101;
        using var field = new Field(Field.Wizard);
        Stand(field.Client, new Spot(829, 546));
        // The crab is about 15 away, well within the range of 25, so it is the bank and not the
        // distance that he has to overcome.
        var prey = field.Spawn(crab, -6, -14);
        (Genie.m_iRange, Genie.m_bNoBasicAttack) = (25, true);
        Genie.SetSlot(FirstAttack, spark);
        Start(field.Client);
        field.Client.Within(12, () => prey.Health < prey.MaxHealth);
    }

    [Fact]
    public void Who_has_a_wall_between_him_and_his_hunting_ground_goes_round_it()
    {
        using var field = new Field(Field.Warrior);
        Stand(field.Client, new Spot(771.5f, 606));
        Genie.m_iRange = 5;
        Start(field.Client);
        // The ground lies 10 away behind the wall, and with a range of 5 he is outside it. No
        // monster is placed here, so only the way back can move him.
        var ground = Hunter.Position() + new __Vector3(0, 0, 10);
        Genie.m_vAnchor = ground; // as after steps of the player's own
        field.Client.Within(20, () => Hunter.Distance(ground) < 3);
    }

    // Two places that a trunk hides from each other. The server knows nothing of what is sown.
    private static (Spot Near, Spot Beyond) SidesOfTree(Zone zone)
    {
        const float apart = 1.5f, chest = 1;
        // Tries whole-numbered places from 96 to 159 in x and 76 to 159 in z, with the second
        // place 1.5 further in z. The trunk must hide them in the client from both sides, while
        // the server finds the way clear in both directions. First throws if no such pair exists.
        return (from x in Enumerable.Range(96, 64)
                from z in Enumerable.Range(76, 84)
                let sides = (Near: new Spot(x, z), Beyond: new Spot(x, z + apart))
                where IsHidden(sides.Near, 1) && IsHidden(sides.Beyond, -1) && zone.IsClear(sides.Near, sides.Beyond) && zone.IsClear(sides.Beyond, sides.Near)
                select sides).First();

        static bool IsHidden(Spot from, float north)
        {
            // This asks the world that the client has loaded, so the hunter must already be in the
            // wood when it is called. The line runs at chest height, 1 above the terrain, to the
            // north for 1 and back for -1.
            var world = CGameBase.ACT_WORLD!;
            return world.CheckCollisionWithShape(new(from.X, world.GetHeightWithTerrain(from.X, from.Z) + chest, from.Z), new(0, 0, north), apart);
        }
    }
}

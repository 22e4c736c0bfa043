/*
 * Plays whole fights through a running client and server to keep the classes in balance at one
 * level. The first test sets each class against a monster and limits how long the win takes; the
 * second lets a rogue or wizard duel a warrior steered by Swordsman. Both dress the fighters from
 * Equipment and raise them with Train before the fight begins.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>What each class is worth at level 25, with its own skills and what the shops have for that level.</summary>
public sealed class ClassFightTests
{
    private const short OldPike = 108;
    private const byte Level = 25;
    private const uint Reedcutter = 210002000, MarshCaller = 700002000, FogPole = 180002000, TollCollector = 410002000;
    private const uint AnvilPlate = 291002000, DuskCoat = 301002000, MothCoat = 311002000, BellCoat = 321002000;
    private const uint Arrow = 392000000, Broth = 389162000, Dew = 389166000;

    [Theory]
    [InlineData(Warrior, Reedcutter, AnvilPlate)]
    [InlineData(Rogue, MarshCaller, DuskCoat)]
    [InlineData(Wizard, FogPole, MothCoat)]
    [InlineData(Priest, TollCollector, BellCoat)]
    public void Everybody_beats_Old_Pike_with_what_his_quest_advises(ushort job, uint weapon, uint coat)
    {
        // Measured on the world's clock. Both ends matter: a win that comes too quickly fails the
        // test just as a slow one does.
        const int shortest = 25, longest = 120;
        using var field = new Field(job, "EN", [.. Equipment(weapon, coat), (20, Arrow, 200), (21, Broth, 20), (22, Dew, 10)]);
        Train(field.World, field.Hero);
        var pike = field.World.Monsters.Spawn(field.Zone, new CreaturePlace(OldPike, field.Hero.Place.X + 2, field.Hero.Place.Z + 12));
        // The client has to know the monster before the fight can be led from there.
        field.Client.Until(() => CGameBase.CharacterGetByID(pike.Id, true) != null);
        var began = field.World.Now;
        field.Fight(pike);
        Assert.True(field.Hero.IsAlive);
        Assert.InRange(field.World.Now - began, shortest, longest);
    }

    /// <summary>Without a drink, and without a step aside.</summary>
    [Theory]
    [InlineData(Rogue, MarshCaller, DuskCoat)]
    [InlineData(Wizard, FogPole, MothCoat)]
    public void Who_fights_from_afar_costs_a_warrior_more_than_half_of_his_health(ushort job, uint weapon, uint coat)
    {
        using var field = new Field(job, "EN", [.. Equipment(weapon, coat), (20, Arrow, 200)]);
        using var player = new Player(field.Client.Server);
        var warrior = field.Join(player, Warrior);
        foreach (var (slot, item, count) in Equipment(Reedcutter, AnvilPlate))
            warrior.Character.Items[slot] = new Item(item, count, 1000);
        Train(field.World, field.Hero);
        Train(field.World, warrior);
        field.Main.MsgSend_Challenge(Challenge.Ask, warrior.Character.Name);
        player.SkipTo(Packets.WIZ_CHALLENGE);
        player.Send(Challenge.Of(Challenge.Accept));
        // The challenge passes between two clients, so the duel counts as begun only once the
        // server has given the hero an opponent and the playing stage.
        field.Client.Until(() => field.Hero is { Opponent: not null, Stage: Stage.Playing });
        field.Client.Wait(2);
        field.World.Travel.Jump(field.Hero, warrior.Place with { Z = warrior.Place.Z + 20 });
        field.Client.Wait(1);
        var swordsman = new Swordsman(field.World, player, warrior, field.Hero);
        var left = warrior.Health;
        field.Fight(warrior, () =>
        {
            // Read inside the fight, before the warrior's next move, so the check uses his health
            // as last seen during the duel and not whatever it is after Fight returns.
            left = warrior.Health;
            swordsman.GoOn();
        });
        Assert.InRange(left, 0, warrior.MaxHealth / 2);
    }

    /// <summary>
    /// The five pieces of a set lie 1,000,000 apart in item number: AnvilPlate 291002000 is the
    /// upper piece, 292002000 the lower, and so on to 295002000 for the shoes. MarshCaller goes in
    /// the left hand, and the right hand is emptied for it.
    /// </summary>
    private static IEnumerable<(int Slot, uint Item, ushort Count)> Equipment(uint weapon, uint coat)
    {
        const uint nextPiece = 1_000_000;
        foreach (var (piece, slot) in ((int[])[WornSlot.Upper, WornSlot.Lower, WornSlot.Head, WornSlot.Gloves, WornSlot.Shoes]).Index())
            yield return (slot, coat + (uint)piece * nextPiece, 1);
        if (weapon == MarshCaller)
            yield return (WornSlot.RightHand, 0, 0);
        yield return (weapon == MarshCaller ? WornSlot.LeftHand : WornSlot.RightHand, weapon, 1);
    }

    // All points on what the class fights with
    private static void Train(GameWorld world, Visitor player)
    {
        // The class picks the one stat that gets all points for the level: index 2 for a rogue, 4
        // for a wizard, 0 for the others. The sum has to fit in a byte.
        var stats = new byte[] { 50, 60, 60, 50, 50 };
        var own = player.Character.Class switch { Rogue => 2, Wizard => 4, _ => 0 };
        stats[own] += (byte)StatRules.PointsAt(Level);
        StatPoints.Set(player.Character, stats);
        world.Growth.SetLevel(player, Level);
    }
}

/*
 * Turns a new account into a fighter of a random class by writing to its character on the server.
 * FightShuffle calls Make for each player before they enter the world. The bar it fills has
 * exactly Slots entries, the range that CastFights presses and searches.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Who fights in the <see cref="FightShuffle"/>: somebody of each class, with his skills and drinks in the first slots of the bar.</summary>
internal static class Fighters
{
    public const int Slots = 8;
    public const uint Shove = 201003, Bow = 700001000, Arrow = 392000000;

    private const uint LifeStone = 379006000, Broth = 389160000, Dew = 389165000, DrinkBroth = 500010, DrinkDew = 500020;
    private const int FirstTree = 5, Trees = 3, Bag = 14;

    private static readonly Spot s_meadow = new(815, 537);

    /// <summary>
    /// A class may have at most six skills, because two of the eight slots are for drinks; a
    /// seventh would give the filler in Make a negative length, which throws.
    /// </summary>
    private static readonly (ushort Class, uint[] Skills)[] s_kinds =
    [
        (Field.Warrior, [201004, 201001, Shove, 201005, 201006, 201002]),
        (Field.Rogue, [202005, 202003, 202004, 202001, 202006]),
        (Field.Wizard, [203004, 203001, 203003, 203005, 203006]),
        (Field.Priest, [204001, 204003, 204004, 204005, 204006]),
        (Field.LaterWarrior, [205001, 205009, 205003, 205008, 205005, 205011]),
        (Field.LaterRogue, [207005, 207009, 207008, 207007, 207010, 207003]),
        (Field.MasterWizard, [210004, 210774, 210008, 210009, 210010, 210006]),
        (Field.LaterPriest, [211001, 211003, 211007, 211005, 211006, 211010]),
    ];

    /// <summary>Makes a character of some class, before he enters the world, and gives that class.</summary>
    public static ushort Make(ServerHost server, string name, Random dice)
    {
        // Prepare has to come first: the lookup below relies on the account and its first
        // character being there.
        using (var player = new Player(server))
            player.Prepare(name, name);
        var (job, skills) = s_kinds[dice.Next(s_kinds.Length)];
        var character = server.World.Players.Accounts.Find(name)!.Characters[0]!;
        (character.Class, character.Level, character.X, character.Z) = (job, 20, s_meadow.TenthsX, s_meadow.TenthsZ);
        character.Strength = character.Stamina = character.Dexterity = character.Intelligence = character.Magic = 70;
        // Relies on the later classes having higher numbers than Priest. Their entries 5 to 7 are
        // set to the level, 20.
        if (job > Field.Priest)
            character.Skills.AsSpan(FirstTree, Trees).Fill(character.Level);
        // Zeros fill the gap, so the drinks are always in slots 6 and 7: five skills leave one
        // empty slot, six leave none.
        character.SkillBar = [.. skills, .. new uint[Slots - 2 - skills.Length], DrinkBroth, DrinkDew];
        // The goods lie in the bag from slot 14 on, in this order: arrows in 14, the life stones
        // in 17.
        foreach (var (slot, (item, count)) in new[] { (Arrow, 9000), (Broth, 500), (Dew, 500), (LifeStone, 100) }.Index())
            character.Items[Bag + slot] = new Item(item, (ushort)count, 1);
        if (job is Field.Rogue or Field.LaterRogue)
        {
            // The bow goes into the left hand, so the right one is emptied.
            character.Items.Remove(WornSlot.RightHand);
            character.Items[WornSlot.LeftHand] = new Item(Bow, 1, 1000);
        }
        return job;
    }
}

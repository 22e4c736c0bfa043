namespace Velquor.Practice.Server;

/// <summary>What "anvil.json" says of the forgemasters' panels.</summary>
internal sealed record AnvilPlan(AnvilPlan.FastPlan Fast, AnvilPlan.TalismanPlan Talismans)
{
    public static AnvilPlan Of(Realm realm) => JsonFile.Read<AnvilPlan>(Path.Combine(realm.Folder, "anvil.json"));

    /// <param name="Cost">In Crell, also when it fails.</param>
    /// <param name="Chance">In percent.</param>
    internal sealed record Step(uint Cost, byte Chance);

    /// <param name="Limit">How many items a run takes.</param>
    /// <param name="Target">The grade to which they rise.</param>
    /// <param name="Steps">By the grade that an item has.</param>
    internal sealed record FastPlan(byte Limit, byte Target, Step[] Steps);

    /// <param name="Item">The talisman without a grade, whose number the others follow.</param>
    /// <param name="Boosters">The two items that make a success likelier.</param>
    /// <param name="Bonus">By how much, in percentage points.</param>
    /// <param name="Safe">A failure from this grade on leads back to it; below, nothing is lost.</param>
    /// <param name="Health">What each grade adds to the wearer's health, in percent.</param>
    /// <param name="Mana">And to the mana.</param>
    /// <param name="Steps">By the grade that a talisman has. There is none from the top.</param>
    internal sealed record TalismanPlan(uint Item, uint[] Boosters, byte Bonus, byte Safe, byte Health, byte Mana, Step[] Steps);
}

namespace Velquor.Practice.Server;

/// <summary>What "crafting.json" says.</summary>
/// <param name="Pieces">What each piece can be broken into.</param>
internal sealed record CraftingPlan(Dictionary<uint, Prize[]> Pieces, CraftingPlan.Recipe[] Recipes)
{
    public static CraftingPlan Of(Realm realm) => JsonFile.Read<CraftingPlan>(Path.Combine(realm.Folder, "crafting.json"));

    /// <param name="Rate">How often it succeeds, in percent.</param>
    /// <param name="Needs">How many of each material.</param>
    /// <param name="Cost">What the jeweller asks for making it, in Crell.</param>
    internal sealed record Recipe(uint Item, ushort Rate, Dictionary<uint, int> Needs, ushort Count = 1, uint Cost = 50);
}

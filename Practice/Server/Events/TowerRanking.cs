namespace Velquor.Practice.Server;

/// <summary>The fastest climbers of Torvek's tower, whether they are there or not.</summary>
internal static class TowerRanking
{
    private static readonly (uint Seconds, string Name)[] s_residents = [(192, "Wen"), (211, "Una"), (254, "Brack"), (301, "Dorrit")];

    public static List<(uint Seconds, string Name)> Of(GameWorld world) => [.. s_residents.Concat(
        from account in world.Players.Accounts.All
        from character in account.AllCharacters()
        where character.Tower.Best != null
        select (character.Tower.Best!.Value, character.Name)).Order()];
}

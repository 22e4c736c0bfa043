namespace Velquor.Practice.Server;

/// <summary>All items that belong to somebody, wherever they lie.</summary>
internal static class Possessions
{
    public static IEnumerable<Item> Of(Character character) =>
        [.. character.Items.Values, .. character.Deliveries.Values, .. character.Puppet?.Puppet?.Items.Values.AsEnumerable() ?? [],
            .. character.Letters.Concat(character.HeldLetters).Select(letter => letter.Item).OfType<Item>()];

    /// <summary>Those of an account's characters, and what lies in its storages.</summary>
    public static IEnumerable<Item> Of(Account account) =>
        [.. account.Characters.OfType<Character>().SelectMany(Of), .. account.Warehouse.Items.Values, .. account.VipStorage.Items.Values];

    /// <summary>Whether a character is sealed in one of them, who would be lost with it.</summary>
    public static bool HoldCharacter(this IEnumerable<Item> items) => items.Any(item => item.Ring != null);
}

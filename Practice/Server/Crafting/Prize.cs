namespace Velquor.Practice.Server;

/// <summary>Something that can be won, as the realm's files list it.</summary>
/// <param name="Chance">Its weight among the others.</param>
/// <param name="IsBound">It stays with the winner until he loosens it.</param>
internal sealed record Prize(uint Item, ushort Count = 1, int Chance = 1, bool IsBound = false)
{
    public static Prize Draw(IReadOnlyList<Prize> prizes, Random dice)
    {
        var roll = dice.Next(prizes.Sum(prize => prize.Chance));
        return prizes.First(prize => (roll -= prize.Chance) < 0);
    }
}

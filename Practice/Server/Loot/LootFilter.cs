namespace Velquor.Practice.Server;

/// <summary>What a character's automatic looter takes: a flag for each kind of item, and the least that one must be worth.</summary>
internal sealed record LootFilter(byte[] Flags, uint LeastPrice)
{
    public const int Kinds = 10;

    public static LootFilter Everything { get; } = new([.. Enumerable.Repeat((byte)1, Kinds)], 0);
}

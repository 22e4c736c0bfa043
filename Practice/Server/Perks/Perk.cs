namespace Velquor.Practice.Server;

/// <summary>A strength that characters give points to.</summary>
/// <param name="Text">In both languages, since the realm does not know which one a client speaks.</param>
/// <param name="Bonus">The column of the table "Set_item" that each point adds to; none for a perk that is closed.</param>
internal sealed record Perk(string Text, string? Bonus, int Each, ushort Most, bool IsPercent)
{
    /// <summary>How many there can be.</summary>
    public const int Places = 13;
}

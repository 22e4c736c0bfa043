namespace Velquor.Practice.Server;

/// <summary>An item that a character owns.</summary>
internal sealed record Item(uint Number, ushort Count, short Durability)
{
    /// <summary>When its time runs out, in seconds since 1970 (UTC); 0 for never.</summary>
    public uint Expires { get; init; }
}

namespace Velquor.Practice.Server;

/// <summary>Something that a character has bought or sold at a stall.</summary>
/// <param name="Partner">The other's name.</param>
/// <param name="Price">What one cost.</param>
/// <param name="Time">In seconds since 1970 (UTC).</param>
internal sealed record StallDeal(bool Bought, string Partner, uint Item, ushort Count, uint Price, bool InTc, uint Time);

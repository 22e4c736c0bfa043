namespace Velquor.Practice.Server;

/// <summary>A card, and the item that it is worth.</summary>
/// <param name="Code">Four digits, from 1000 on, and sixteen more characters.</param>
internal sealed record PrepaidCard(string Code, uint Item, ushort Count = 1);

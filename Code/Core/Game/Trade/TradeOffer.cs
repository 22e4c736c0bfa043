namespace Velquor.Core;

/// <summary>Something that the player has put into a trade.</summary>
/// <param name="Item">The record that lay in the bag; null for money.</param>
/// <param name="Count">How many, or how much.</param>
/// <param name="Cell">The cell of the bag that it came from.</param>
/// <param name="Slot">The slot of the offers that shows it.</param>
public sealed record TradeOffer(__IconItemSkill? Item, int Count, int Cell, int Slot = -1);

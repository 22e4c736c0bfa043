namespace Velquor.Practice.Server;

/// <summary>What the power-up store offers, and the rules of its money, as "store.json" has them.</summary>
/// <param name="RefundHours">How long a purchase can be given back.</param>
internal sealed record StorePlan(
    uint NewAccountTc, uint NewAccountTl, int RefundHours, PrepaidCard[] Cards, Prize[] Wheel, SortedDictionary<byte, string> Categories, Product[] Products);

namespace Velquor.Practice.Server;

/// <summary>A resident's stall as "stalls.json" describes it.</summary>
internal sealed record StallPlan(ResidentPlan Keeper, StallPlan.Ware[] Wares, bool Buys = false, string Title = "")
{
    internal sealed record Ware(uint Item, ushort Count, uint Price);
}

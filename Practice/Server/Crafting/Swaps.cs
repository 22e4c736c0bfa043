namespace Velquor.Practice.Server;

/// <summary>Takes items from a player and gives others for them: all of it, or nothing.</summary>
internal static class Swaps
{
    extension(GameWorld world)
    {
        /// <summary>
        /// Whether the player has room for all of some items at once. It wants an empty slot for each and counts on nothing that is
        /// taken for them, so that a full bag cannot be used to turn down a poor prize.
        /// </summary>
        public bool HasRoom(Visitor visitor, IReadOnlyCollection<Prize> prizes) => Bags.FreeSlots(visitor.Character) >= prizes.Count
            && visitor.Values.Weight + prizes.Sum(prize => (long)world.Realm.Items[prize.Item].Weight * prize.Count) <= visitor.Values.MaxWeight;

        /// <summary>Takes items out of a slot, saves and tells; null when it does not hold that many of that number.</summary>
        public Item? TakeAt(Visitor visitor, int slot, uint number, int count = 1)
        {
            if (world.Bags.RemoveAt(visitor, slot, number, count) is not { } taken)
                return null;
            world.Players.Save(visitor);
            Bags.SendStack(visitor, slot, Bags.At(visitor.Character, slot) ?? taken with { Count = 0 });
            Bags.SendWeight(visitor);
            return taken;
        }
    }
}

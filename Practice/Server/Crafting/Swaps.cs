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
        public bool HasRoom(Visitor visitor, IReadOnlyCollection<Prize> prizes) => world.WhyNoRoom(visitor, prizes) == null;

        /// <summary>The same, and tells the player what is in the way.</summary>
        public bool FindsRoom(Visitor visitor, IReadOnlyCollection<Prize> prizes)
        {
            if (world.WhyNoRoom(visitor, prizes) is not { } why)
                return true;
            Chat.Tell(visitor, why);
            return false;
        }

        /// <summary>Makes what a player has won.</summary>
        public Item Make(Prize prize) => world.Bags.Make(prize.Item, prize.Count) with { Flag = prize.IsBound ? ItemFlag.Bound : ItemFlag.None };

        /// <summary>Gives a player a prize for which he has room.</summary>
        public void Award(Visitor visitor, Prize prize)
        {
            world.Bags.Give(visitor, world.Make(prize));
            if (prize.IsBound)
                ItemMoves.SendBag(visitor, new Packet()); // which alone tells a client of flags
            ItemNews.TellFind(world, visitor, prize.Item);
        }

        private string? WhyNoRoom(Visitor visitor, IReadOnlyCollection<Prize> prizes)
        {
            var count = prizes.Count;
            if (Bags.FreeSlots(visitor.Character) < count)
                return $"Your bag needs {count} free {(count == 1 ? "place" : "places")} for that. / Bunun için çantanda {count} boş yer olmalı.";
            var weight = visitor.Values.Weight + prizes.Sum(prize => (long)world.Realm.Items[prize.Item].Weight * prize.Count);
            return weight <= visitor.Values.MaxWeight ? null : "You carry too much for that. / Bunun için üstünde fazla yük var.";
        }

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

namespace Velquor.Practice.Server;

/// <summary>Tells the whole realm who has found something rare, and how the riskier upgrades ended.</summary>
internal static class ItemNews
{
    private const byte News = 2, Found = 4, Upgrade = 5;

    // An item is rare when its grade makes it worth at least so many times the plain one, and an upgrade risky up to this chance, in percent.
    private const int RareWorth = 6, RiskyChance = 50;

    // Nobody reads how it ends while the hammer still falls.
    private const double SecondsAtTheAnvil = 2;

    public static void TellFind(GameWorld world, Visitor finder, uint item)
    {
        if (item != Bags.Money && world.Realm.Items[item].Extension["siPriceMultiply"] >= RareWorth)
            Tell(world, Message(Found), finder, item);
    }

    /// <param name="item">What it has become, or what it was before it failed.</param>
    /// <param name="chance">That of the step, in percent.</param>
    public static void TellUpgrade(GameWorld world, Visitor smith, uint item, int chance, bool hasWon)
    {
        if (chance <= RiskyChance)
            world.Events.After(SecondsAtTheAnvil, nameof(ItemNews), () => Tell(world, Message(Upgrade).U8(Convert.ToByte(hasWon)), smith, item));
    }

    private static PacketWriter Message(byte type) => PacketWriter.Of(Packets.WIZ_LOGOSSHOUT).U8(News).U8(type);

    private static void Tell(GameWorld world, PacketWriter message, Visitor whom, uint item)
    {
        message.Text8(whom.Character.Name).U32(item).U8(0);
        foreach (var listener in world.Players.InWorld)
            listener.Send(message);
    }
}

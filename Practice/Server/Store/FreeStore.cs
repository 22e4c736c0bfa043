/*
 * Confirms the opening of the shop, notes valid orders for the character, and puts them into the
 * bag only when the shop is closed. The closing also empties the list, so an order is delivered at
 * most once, and what found no room is dropped.
 */
using System.Runtime.CompilerServices;

namespace Velquor.Practice.Server;

/// <summary>
/// The store whose closing brings what was ordered in it. Its items are free, so a realm has it that grants everybody the words for trying
/// things.
/// </summary>
[JoinsWorld]
internal sealed class FreeStore(GameWorld world)
{
    private const byte Open = Packets.STORE_OPEN, Close = 2, Order = 3;
    private const short Opens = 1, IsFallen = -7;
    private const uint First = 800_000_000, Last = 899_999_999;
    private const int MostOrders = 100;

    /// <summary>
    /// Keyed by the character object itself, so a list lives no longer than its character and
    /// nobody has to remove it.
    /// </summary>
    private readonly ConditionalWeakTable<Character, List<uint>> _orders = [];

    [Answers(Packets.WIZ_SHOPPING_MALL, Open, Stage.InWorld)]
    public static void TakeOpening(Visitor visitor, Packet packet) =>
        visitor.Send(PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(Open).I16(visitor.IsAlive ? Opens : IsFallen).I16(0));

    [Answers(Packets.WIZ_SHOPPING_MALL, Order, Stage.InWorld)]
    public void TakeOrder(Visitor visitor, Packet packet)
    {
        var (item, count) = (packet.read_uint(), packet.read_short());
        if (packet.IsCut() || count != 1 || item is < First or > Last || !world.Realm.Items.Has(item))
            return;
        var orders = _orders.GetOrCreateValue(visitor.Character);
        if (!world.Chat.TrustsEverybody)
            Chat.Tell(visitor, ChatCommands.OperatorsOnly);
        else if (orders.Count < MostOrders)
            orders.Add(item);
    }

    /// <summary>The answer is the whole bag, also when nothing was ordered.</summary>
    [Answers(Packets.WIZ_SHOPPING_MALL, Close, Stage.InWorld)]
    public void TakeClosing(Visitor visitor, Packet packet)
    {
        var orders = _orders.GetOrCreateValue(visitor.Character);
        // The counting does the work: the lambda runs once for each order, adds it to the bag, and
        // counts it if no slot came back. With 5 orders of which 2 find no room, left is 2.
        if (orders.Count > 0 && orders.Count(item => world.Bags.Add(visitor, item, 1) == null) is > 0 and var left)
            Chat.Tell(visitor, $"You could not carry {left} of what you took. / {left} tanesini taşıyamadın.");
        orders.Clear();
        world.Players.Save(visitor);
        var answer = PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(Close);
        for (var slot = 0; slot < Bags.Slots; slot++)
        {
            // An empty slot is sent as zeros, not skipped: the answer has no slot numbers, so only
            // the position tells which slot is meant.
            var item = Bags.At(visitor.Character, slot) ?? new Item(0, 0, 0);
            answer.U32(item.Number).I16(item.Durability).U16(item.Count).U8((byte)item.Flag).U16(0).U32(item.Expires);
        }
        visitor.Send(answer);
        Bags.SendWeight(visitor);
    }
}

/*
 * Holds sold items in the character's Sold list for 15 minutes, at most 30 of them, so that they
 * can be bought back. Keep adds a row, SendList shows the rows, and Take passes a purchase on to
 * TakePurchase. They reach the list through SoldBy, which drops expired rows first, so no timer is
 * needed.
 */
namespace Velquor.Practice.Server;

/// <summary>Keeps for a while what a character has sold. Any shop gives it back for what was paid.</summary>
internal sealed class BuyBack
{
    public const byte Family = 5;

    private const int AskForList = 3002, MostKept = 30;
    private const byte List = 1, Buy = 2, Refresh = 4;
    private const byte Failed = 0, Done = 1;

    private static readonly TimeSpan s_keptFor = TimeSpan.FromMinutes(15);

    private readonly GameWorld _world;

    public BuyBack(GameWorld world)
    {
        _world = world;
        // The offer depends on both the NPC having goods and the player having a sale that has not
        // expired.
        world.NpcTalk.Offer((visitor, npc) => KeepsShop(npc) && SoldBy(visitor.Character).Count > 0, AskForList, (visitor, _) => SendList(visitor));
    }

    public void Keep(Character seller, Item item, uint price)
    {
        var sold = SoldBy(seller);
        // The front row is the newest, and the next number is taken from it: after 7 comes 8,
        // while an empty list starts at 0. Inserting elsewhere would break both the numbering and
        // the trimming, which drops the row at the end.
        sold.Insert(0, new Sold((byte)(sold.Count > 0 ? sold[0].Index + 1 : 0), item, price, _world.Date + s_keptFor));
        if (sold.Count > MostKept)
            sold.RemoveAt(MostKept);
    }

    public void SendList(Visitor visitor, byte kind = List)
    {
        var sold = SoldBy(visitor.Character);
        var list = Answer(kind).U8(Done).U16((ushort)sold.Count);
        foreach (var row in sold)
            list.U32(row.Item.Number).U32(row.Price).U32((uint)row.Until.ToUnixTimeSeconds()).U8(row.Index);
        visitor.Send(list);
    }

    // That a player closes the list changes nothing here.
    [Answers(Packets.WIZ_ITEM_TRADE, Family, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var request = packet.read_byte();
        if (request == Refresh)
            SendList(visitor, Refresh);
        else if (request == Buy)
            TakePurchase(visitor, packet);
    }

    private static PacketWriter Answer(byte kind) => PacketWriter.Of(Packets.WIZ_ITEM_TRADE).U8(Family).U8(kind);

    private bool KeepsShop(Creature npc) => _world.NpcTalk.PlanOf(npc)?.Goods > 0;

    // The newest first.
    private List<Sold> SoldBy(Character character)
    {
        // The character's own list is returned, not a copy, so what callers insert or remove
        // stays.
        character.Sold.RemoveAll(row => row.Until < _world.Date);
        return character.Sold;
    }

    private void TakePurchase(Visitor visitor, Packet packet)
    {
        var index = packet.read_byte();
        var number = packet.read_uint();
        packet.read_ushort();
        if (packet.IsCut())
            return;
        if (_world.NpcTalk.Partner(visitor, KeepsShop) == null)
        {
            NpcTalk.TellTooFar(visitor); // a refusal would blame his purse or his bag
            SendList(visitor); // from which his client has taken the item already
            return;
        }
        var sold = SoldBy(visitor.Character);
        // The index and the item number must both match, so a stale row in the client's list does
        // not buy something else. Adding to the bag comes last because it changes the bag; the
        // tests before it have found the row and enough money.
        if (sold.Find(row => row.Index == index && row.Item.Number == number) is not { } bought
            || visitor.Character.Money < bought.Price || _world.Bags.Add(visitor, bought.Item) is not { } slot)
        {
            visitor.Send(Answer(Buy).U8(Failed));
            return;
        }
        sold.Remove(bought);
        _world.Bags.SpendMoney(visitor, bought.Price);

        // The answer itself changes nothing in the client's bag.
        Bags.TellGain(visitor, slot);
        Bags.SendWeight(visitor);
        visitor.Send(Answer(Buy).U8(Done).U16(0).U32(number));
        // The purchase has shortened the list, so the client gets it anew.
        SendList(visitor, Refresh);
    }

    internal sealed record Sold(byte Index, Item Item, uint Price, DateTimeOffset Until);
}

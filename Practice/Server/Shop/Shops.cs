/*
 * Offers trade at NPCs of several roles and settles carts of purchases and sales. A request goes
 * through TakeCart, which reads the lines, checks the shop and the shape of the cart, and hands
 * over to Purchase or Sale. Both return null on success or a Failure, and both finish their checks
 * before they change the bag, which is what makes a cart all or nothing. Sold items go to BuyBack
 * together with the price paid.
 */
namespace Velquor.Practice.Server;

/// <summary>Merchants and smiths sell their goods and buy what players carry. A cart is taken whole or not at all.</summary>
internal sealed partial class Shops
{
    public const byte Buy = 1, Sell = 2;

    private const int AskForTrade = 3001, AskForRewards = 3823, LargestCart = 14, Columns = 24;

    // Clients show the prices of these goods in national points.
    private const int Rewards = 249000;
    private const int FullPriceSale = 1, SaleDivisor = 6, PremiumSaleDivisor = 4;
    private const byte Failed = 0, Done = 1;

    private readonly GameWorld _world;
    private readonly ILookup<int, TableFile.Row> _shelves;

    public Shops(GameWorld world)
    {
        _world = world;
        // Sorting comes before grouping because a lookup keeps the order within a group. IsOnShelf
        // finds a row by its position in that order, so another sort would move the goods on the
        // shelves.
        _shelves = TableFile.Read(Path.Combine(world.Realm.Folder, "itemsell_table.csv")).OrderBy(row => row["dwID"]).ToLookup(row => row["dwGroup"]);
        world.NpcTalk.Offer(NpcRole.Merchant, AskForTrade, (visitor, npc) => Open(visitor, npc, Packets.WIZ_TRADE_NPC));
        world.NpcTalk.Offer(NpcRole.Smith, AskForTrade, (visitor, npc) => Open(visitor, npc, Packets.WIZ_REPAIR_NPC));
        world.NpcTalk.Offer(NpcRole.Forgemaster, AskForTrade, (visitor, npc) => Open(visitor, npc, Packets.WIZ_TRADE_NPC));
        world.NpcTalk.Offer(NpcRole.PetKeeper, AskForTrade, (visitor, npc) => Open(visitor, npc, Packets.WIZ_TRADE_NPC));
        world.NpcTalk.Offer(NpcRole.Barber, AskForTrade, (visitor, npc) => Open(visitor, npc, Packets.WIZ_TRADE_NPC));
        world.NpcTalk.Offer(NpcRole.Registrar, AskForRewards, (visitor, npc) => Open(visitor, npc, Packets.WIZ_TRADE_NPC));
    }

    /// <summary>Each tells why an item is of no use to a player, who then does not get it sold; null when it is.</summary>
    public List<Func<Visitor, uint, string?>> Objections { get; } = [];

    /// <summary>
    /// The number goes to the client as a byte. The names after Refused count on from 1, up to 4
    /// for TooHeavy, so a name put in between would change the meaning of the later ones.
    /// </summary>
    private enum Failure : byte
    {
        Refused = 1,
        NoRoom,
        TooLittleMoney,
        TooHeavy,
    }

    [Answers(Packets.WIZ_ITEM_TRADE, Buy, Stage.InWorld)]
    public void TakePurchase(Visitor visitor, Packet packet) => TakeCart(visitor, packet, isPurchase: true);

    [Answers(Packets.WIZ_ITEM_TRADE, Sell, Stage.InWorld)]
    public void TakeSale(Visitor visitor, Packet packet) => TakeCart(visitor, packet, isPurchase: false);

    /// <summary>What a shop pays a player for one of an item.</summary>
    public long Worth(Visitor seller, uint item)
    {
        // A price of 100 brings 16, or 25 with a premium, as the division drops the rest. A price
        // of 5 gives 0 without a premium and is raised to 1. Items of sale type 1 bring the full
        // price.
        var divisor = _world.Premiums.HasAny(seller.Account) ? PremiumSaleDivisor : SaleDivisor;
        var kind = _world.Realm.Items[item];
        return Math.Max(1, kind.Basic["iSaleType"] == FullPriceSale ? kind.Price : kind.Price / divisor);
    }

    private static Line ReadLine(Packet packet, bool isPurchase)
    {
        // Arguments are evaluated from left to right, so their order here is the order in the
        // packet. Only a purchase carries the two bytes for row and column.
        var line = new Line(packet.read_uint(), packet.read_byte(), packet.read_ushort());
        return isPurchase ? line with { Row = packet.read_byte(), Column = packet.read_byte() } : line;
    }

    private void Open(Visitor visitor, Creature npc, byte opcode) => visitor.Send(PacketWriter.Of(opcode).I32(_world.NpcTalk.PlanOf(npc)!.Goods));

    private void TakeCart(Visitor visitor, Packet packet, bool isPurchase)
    {
        var (goods, npc) = (packet.read_int(), packet.read_uint());
        // The count may be as high as 255, and that many lines are read before the limit of 14 is
        // tested. The array is filled at once, so the test for a cut packet covers every line.
        Line[] cart = [.. Enumerable.Range(0, packet.read_byte()).Select(_ => ReadLine(packet, isPurchase))];
        if (packet.IsCut())
            return;
        var keeper = _world.NpcTalk.Near(visitor, npc);
        if (keeper == null)
            NpcTalk.TellTooFar(visitor);
        // The goods that the client names must be those of the NPC near the player, so one shop's
        // shelf cannot be used at another. Without a keeper the player gets the message and the
        // refusal, too.
        var isAtShop = goods != 0 && keeper != null && _world.NpcTalk.PlanOf(keeper)!.Goods == goods;
        // Purchase and Sale compare each line with the bag as it stands before the cart. Two lines
        // for one slot could each pass and together ask too much of it, hence one line for each
        // slot.
        var isSound = cart.Length is >= 1 and <= LargestCart && cart.DistinctBy(line => line.Slot).Count() == cart.Length;
        var failure = !isAtShop || !isSound ? Failure.Refused : isPurchase ? Purchase(visitor, goods, cart) : Sale(visitor, cart);

        var answer = PacketWriter.Of(Packets.WIZ_ITEM_TRADE);
        if (failure != null)
        {
            visitor.Send(answer.U8(Failed).U8((byte)failure));
            return;
        }
        _world.Players.Save(visitor);
        // Goods of the reward shop are paid in honour, so the balance sent back is then honour
        // instead of money.
        visitor.Send(answer.U8(Done).U32(isPurchase && goods == Rewards ? visitor.Character.Honour : visitor.Character.Money).U32(0).U8(0));
        Bags.SendWeight(visitor);
    }

    private Failure? Purchase(Visitor visitor, int goods, Line[] cart)
    {
        var (bags, kinds) = (_world.Bags, _world.Realm.Items);
        // Items that are not countable are sold singly; a line with more of them refuses the cart.
        if (!cart.All(line => IsOnShelf(goods, line) && (line.Count == 1 || kinds[line.Item].IsCountable)))
            return Failure.Refused;
        // The first objection found is told to the player, and it refuses the whole cart, not just
        // its line.
        if (cart.SelectMany(line => Objections, (line, objection) => objection(visitor, line.Item)).FirstOrDefault(why => why != null) is { } why)
        {
            Chat.Tell(visitor, why);
            return Failure.Refused;
        }
        if (!cart.All(line => bags.Fits(visitor.Character, line.Slot, bags.Make(line.Item, line.Count))))
            return Failure.NoRoom;
        if (visitor.Values.Weight + cart.Sum(line => (long)kinds[line.Item].Weight * line.Count) > visitor.Values.MaxWeight)
            return Failure.TooHeavy;
        // Payment is the last check since it takes the price at once: a failure after it would
        // cost the player something for nothing. At a tariff of 5, two items of 1,000 cost 2,100.
        if (!(goods == Rewards ? SpendHonour(visitor.Character, cart) : Bags.RemoveMoney(visitor.Character, cart.Sum(line => PriceFor(visitor, line)))))
            return Failure.TooLittleMoney;
        foreach (var line in cart)
            bags.AddAt(visitor, line.Slot, bags.Make(line.Item, line.Count));
        return null;
    }

    private bool SpendHonour(Character character, Line[] cart)
    {
        var price = cart.Sum(line => (long)_world.Realm.Items[line.Item].Basic["iNPBuyPrice"] * line.Count);
        // A cart whose honour prices add up to 0 is refused and not given away. As the price is at
        // most the player's honour, the cast below loses nothing.
        if (price <= 0 || price > character.Honour)
            return false;
        character.Honour -= (uint)price;
        return true;
    }

    private Failure? Sale(Visitor visitor, Line[] cart)
    {
        var character = visitor.Character;
        foreach (var line in cart)
        {
            // This pass only looks for items that may not be sold, to tell the player why. Lines
            // that do not match the bag are skipped here and refused by IsCarried below.
            if (Bags.At(character, line.Slot) is not { } item || item.Number != line.Item || WhyNotSold(item) is not { } why)
                continue;
            var kind = _world.Realm.Items[item.Number];
            Chat.Tell(visitor, Wording.Join($"{kind.Name} cannot be sold: / {kind.TurkishName} satılamaz:", why)); // the client has no text for it
            return Failure.Refused;
        }
        // The proceeds of the whole cart count against the most money a character may hold, so no
        // part of it is sold when the sum would go over.
        if (!cart.All(IsCarried) || character.Money + cart.Sum(line => Worth(visitor, line.Item) * line.Count) > Bags.MostMoney)
            return Failure.Refused;
        foreach (var line in cart)
        {
            // The price is for the whole stack, and BuyBack later asks the same sum for it.
            var paid = (uint)(Worth(visitor, line.Item) * line.Count);
            _world.BuyBack.Keep(character, _world.Bags.RemoveAt(visitor, line.Slot, line.Item, line.Count)!, paid);
            Bags.AddMoney(character, paid);
        }
        return null;

        bool IsCarried(Line line) =>
            line is { Item: < Bags.Money, Count: > 0 } && Bags.At(character, line.Slot) is { } stack
            && stack.Number == line.Item && stack.Count >= line.Count;
    }

    private static string? WhyNotSold(Item item) =>
        item.Tie ?? (item.Ring != null ? "a character is sealed in it. / içinde mühürlü bir karakter var." : null);

    /// <summary>
    /// Rows count from 0 within the group, and column 7 is read from "dwItem07". A row past the end
    /// yields nothing and so false. Item 0 is ruled out first, or it would match a cell that holds
    /// 0.
    /// </summary>
    private bool IsOnShelf(int goods, Line line) =>
        line is { Item: not 0, Column: < Columns }
        && _shelves[goods].Skip(line.Row).Take(1).Any(row => row[FormattableString.Invariant($"dwItem{line.Column:00}")] == line.Item);

    private sealed record Line(uint Item, int Slot, ushort Count, int Row = 0, int Column = 0);
}

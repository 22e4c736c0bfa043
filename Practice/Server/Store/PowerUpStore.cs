/*
 * Answers the power-up store's requests, all of which arrive at Take: the catalogue, the balance,
 * single purchases, baskets and gifts. Purchases and basket lines go through Sell, which pays,
 * packs the bag and saves, and collects the filled slots for Deliver to announce afterwards. A
 * gift is paid here too, but travels as a letter. Every sale looks its product up with Find, which
 * refuses while a change of prices is still fresh.
 */
namespace Velquor.Practice.Server;

/// <summary>
/// Sells for the two currencies that an account has a balance of. Nobody pays a price that he may not have seen: for a moment after the
/// catalogue has changed it sells nothing.
/// </summary>
internal sealed class PowerUpStore(GameWorld world)
{
    public const byte AskCatalogue = 0, Buy = 1, Gift = 3, Basket = 4, AskBalance = 5;

    /// <summary>
    /// Stands where the catalogue has its number of products, as both go out under Extension.Store.
    /// A catalogue must therefore stay below 65535 products.
    /// </summary>
    private const ushort ResultsMark = 0xFFFF;
    private const byte NotBought = 0, Bought = 1, Offered = 1;
    /// <summary>
    /// The first limits the lines of a basket, the second how often one product can be bought in a
    /// single line or purchase.
    /// </summary>
    private const int MostLines = 7, MostOfOne = 28;
    private const double SecondsWithoutSales = 2;

    private readonly StorePlan _plan = JsonFile.Read<StorePlan>(Path.Combine(world.Realm.Folder, "store.json"));
    /// <summary>
    /// Null until somebody sets other products; until then the plan's own are sold.
    /// </summary>
    private Product[]? _products;
    /// <summary>
    /// Negative infinity stays so when the pause is added to it, so the store sells from the start.
    /// </summary>
    private double _changed = double.NegativeInfinity;

    public StorePlan Plan => _plan;

    /// <summary>What is on sale now. Whoever changes it has everybody told.</summary>
    public Product[] Products
    {
        get => _products ?? _plan.Products;
        set
        {
            (_products, _changed) = (value, world.Now);
            foreach (var visitor in world.Players.InWorld)
                visitor.Send(Catalogue());
        }
    }

    /// <summary>What an account has here. A new one begins with a gift.</summary>
    public StoreAccount Of(Visitor visitor) => visitor.Account.Store ??= new StoreAccount { Tc = _plan.NewAccountTc, Tl = _plan.NewAccountTl };

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Store, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case AskCatalogue:
                visitor.Send(Categories());
                visitor.Send(Catalogue());
                SendBalance(visitor);
                break;
            case AskBalance:
                SendBalance(visitor);
                break;
            case Buy:
                TakePurchase(visitor, packet);
                break;
            case Gift:
                TakeGift(visitor, packet);
                break;
            case Basket:
                TakeBasket(visitor, packet);
                break;
        }
    }

    /// <summary>
    /// TC goes first, then TL.
    /// </summary>
    public void SendBalance(Visitor visitor) => visitor.Send(Extension.Of(Extension.Balance).U32(Of(visitor).Tc).U32(Of(visitor).Tl));

    private PacketWriter Categories()
    {
        var list = Extension.Of(Extension.StoreCategories).U16((ushort)_plan.Categories.Count);
        foreach (var (id, name) in _plan.Categories)
            list.U8(id).Text16(name).U8(Offered);
        return list;
    }

    private PacketWriter Catalogue()
    {
        var list = Extension.Of(Extension.Store).U16((ushort)Products.Length);
        foreach (var product in Products)
            list.U32(product.Id).U32(product.Item).U32(product.Price).U8(product.Category).U32(product.Units).U8(product.PriceType);
        return list;
    }

    // Clients show no result of a single purchase, so it is told in the chat.
    private void TakePurchase(Visitor visitor, Packet packet)
    {
        var (id, count) = (packet.read_uint(), packet.read_byte());
        if (packet.IsCut())
            return;
        List<int> filled = [];
        // Sell has already told the reason if it fails. Deliver runs in both cases, so the client
        // gets its balance again after a refusal too.
        var isBought = Sell(visitor, id, count, filled);
        Deliver(visitor, filled);
        if (isBought)
            Chat.Tell(visitor, "Thank you. It is in your bag. / Teşekkürler. Çantanda.");
    }

    private void TakeBasket(Visitor visitor, Packet packet)
    {
        // ToArray makes the reads happen here, once and in order. Left lazy, they would come only
        // after IsCut had been asked, and again with each enumeration.
        var lines = Enumerable.Range(0, packet.read_byte()).Select(_ => (Id: packet.read_uint(), Count: packet.read_byte())).ToArray();
        if (packet.IsCut())
            return;
        List<int> filled = [];
        var results = Extension.Of(Extension.Store).U16(ResultsMark).U8((byte)lines.Length);
        // Each line is sold by itself: one that fails does not undo those before it. With 8 lines
        // nothing is sold, yet all 8 are answered as not bought.
        foreach (var (id, count) in lines)
            results.U32(id).U8(lines.Length <= MostLines && Sell(visitor, id, count, filled) ? Bought : NotBought);
        visitor.Send(results);
        Deliver(visitor, filled);
    }

    private void TakeGift(Visitor visitor, Packet packet)
    {
        var priceType = packet.read_byte();
        var id = packet.read_uint();
        var name = packet.ReadText();
        if (packet.IsCut())
            return;
        // The client names the currency that it showed. If the product now costs the other one,
        // the gift is dropped without a word, while Find tells its own refusals in the chat.
        if (Find(visitor, id) is not { } product || product.PriceType != priceType)
            return;
        var (store, players) = (Of(visitor), world.Players);
        // A player in the world without a peer is a scripted one and is taken as found; any other
        // name is looked up among the accounts, so the receiver need not be online.
        var resident = players.Named(name) is { Peer: null } scripted ? scripted : null;
        var receiver = resident != null ? (resident.Account, resident.Character) : players.Accounts.FindCharacter(name);
        var letter = Letter.OfRealm(visitor.Character.Name, "A gift / Hediye", "From the power-up store, for you. / Güç mağazasından, senin için.", world.Date) with
        {
            Item = world.Bags.Make(product.Item, product.Units),
        };
        // The order of the cases matters: the receiver is checked before Pay takes anything, and
        // Pay comes before the post. A failed payment thus sends no letter.
        if (receiver is not var (account, character))
            Chat.Tell(visitor, "Nobody has that name. / Bu adda kimse yok.");
        else if (character == visitor.Character)
            Chat.Tell(visitor, "A gift is for somebody else. / Hediye başkasına verilir.");
        else if (!store.Pay(product.Tl, product.Price))
            Chat.Tell(visitor, "Your balance is too low for that. / Bakiyen buna yetmiyor.");
        else if (resident == null && !world.Post.Deliver(account, character, letter))
        {
            // The price was taken just before, so a full mail box has to give it back.
            store.Add(product.Tl, product.Price);
            Chat.Tell(visitor, $"The mail box of {character.Name} is full. / {character.Name} adlı oyuncunun posta kutusu dolu.");
        }
        else
        {
            players.Save(visitor);
            Chat.Tell(visitor, $"A letter takes your gift to {character.Name}. / Hediyeni {character.Name} adlı oyuncuya bir mektup götürüyor.");
        }
        SendBalance(visitor);
    }

    private Product? Find(Visitor visitor, uint id)
    {
        // With a change at 100 and a pause of 2, requests are refused until 102 and served from
        // then on. A purchase sent while the old prices were on the screen is so not charged at
        // the new ones.
        var isOpen = world.Now >= _changed + SecondsWithoutSales;
        var product = isOpen ? Array.Find(Products, product => product.Id == id) : null;
        if (product == null)
            Chat.Tell(visitor, isOpen ? "The store does not have that any more. / Mağazada artık yok." : "The prices have just changed. Please look again. / Fiyatlar şimdi değişti. Yeniden bak.");
        return product;
    }

    // Paid, put into the bag and kept at once; the player is told later.
    private bool Sell(Visitor visitor, uint id, int count, List<int> filled)
    {
        // A count of 0 or above 28 fails without a message; a product that is not found has had
        // one from Find.
        if (count is 0 or > MostOfOne || Find(visitor, id) is not { } product)
            return false;
        var store = Of(visitor);
        // Reckoned as long because it can pass what a uint holds: 200,000,000 times 28 is
        // 5,600,000,000. Pay refuses more than the balance, itself a uint, so the casts to uint
        // further down lose nothing.
        var price = (long)product.Price * count;
        var items = product.Units * count;
        if (!store.Pay(product.Tl, price))
        {
            Chat.Tell(visitor, "Your balance is too low for that. / Bakiyen buna yetmiyor.");
            return false;
        }
        // Paid first and packed second; if the bag refuses, the same sum goes back to the same
        // currency.
        if (!Pack(visitor, product.Item, items, filled))
        {
            store.Add(product.Tl, (uint)price);
            Chat.Tell(visitor, "You cannot carry that. / Bunu taşıyamazsın.");
            return false;
        }
        // Only TC purchases are noted for a refund, with the whole price and the whole number of
        // items, so a line can be returned only as one.
        if (product.Tl)
            Chat.Tell(visitor, "What is paid in TL cannot be refunded. / TL ile ödenen iade edilemez.");
        else
            world.Refunds.Keep(store, product.Item, items, (uint)price);
        // Comes last, so that the payment, the items and the refund entry are saved together.
        world.Players.Save(visitor);
        return true;
    }

    private bool Pack(Visitor visitor, uint item, int count, List<int> filled)
    {
        var isCountable = world.Realm.Items[item].IsCountable;
        // Items that do not stack need a slot each, so room for all of them is asked at once;
        // otherwise the loop could stop halfway with some already in the bag.
        if (!isCountable && !world.HasRoom(visitor, [.. Enumerable.Repeat(new Prize(item), count)]))
            return false;
        // Six countable items are one pass that adds 6; six others are six passes that add 1 each.
        for (var left = isCountable ? 1 : count; left > 0; left--)
        {
            var added = (ushort)(isCountable ? count : 1);
            // The size is checked before added is used, so a count above the largest stack never
            // reaches the bag in its shortened form.
            if (count > Bags.LargestStack || world.Bags.Add(visitor, item, added) is not { } slot)
                return false;
            filled.Add(slot);
        }
        return true;
    }

    private void Deliver(Visitor visitor, List<int> filled)
    {
        foreach (var slot in filled)
            Bags.TellGain(visitor, slot);
        // The weight is sent once for all slots, and only if something came in.
        if (filled.Count > 0)
            Bags.SendWeight(visitor);
        SendBalance(visitor);
    }
}

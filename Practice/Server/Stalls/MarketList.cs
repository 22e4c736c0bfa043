/*
 * Answers searches over the stalls that sell, page by page, and reports a character's past stall
 * deals. A search runs from TakeSearch through Offers, IsOf and Sort to Send, which keeps the
 * page's rows in _shown until the visitor's next search or his leaving. Sales come in by the Sold
 * event: Note writes them into the StallDeals of both characters, and SendPast reads them from
 * there.
 */
using System.Globalization;

namespace Velquor.Practice.Server;

/// <summary>What all open stalls of the realm sell, from which players buy without going there, and what each has dealt with others.</summary>
[JoinsWorld]
internal sealed partial class MarketList
{
    private const byte Feature = 1, List = 1, Purchase = 2, Past = 3;
    private const int ListBit = 0, PurchaseBit = 1;
    /// <summary>
    /// Rows and deals are both counted in one byte when they are sent, so neither number may exceed
    /// 255.
    /// </summary>
    private const int RowsOfAPage = 40, DealsKept = 50;
    private const byte ByName = 0, ByCount = 1, ByTime = 2;

    private readonly GameWorld _world;

    // A request to buy has no price, so nobody pays another one than he was shown.
    private readonly Dictionary<Visitor, Offer[]> _shown = [];

    public MarketList(GameWorld world)
    {
        _world = world;
        world.Mobile.Announce(ListBit);
        world.Mobile.Announce(PurchaseBit);
        world.Mobile.Add(Feature, List, TakeSearch);
        world.Mobile.Add(Feature, Purchase, TakePurchase);
        world.Mobile.Add(Feature, Past, (visitor, _) => SendPast(visitor));
        world.Stalls.Sold += Note;
        // Without this _shown would hold on to visitors who have left.
        world.Players.Left += visitor => _shown.Remove(visitor);
    }

    private void TakeSearch(Visitor visitor, Packet packet)
    {
        var category = packet.read_byte();
        // Not used, but it has to be read so that the fields after it come from their right
        // places.
        packet.read_byte();
        var order = packet.read_byte();
        var falls = packet.read_byte() != 0;
        int page = packet.read_ushort();
        var text = packet.ReadText();
        // The spread reads the numbers at once. As a lazy query they would be read after IsCut,
        // and a short packet would go unnoticed.
        HashSet<uint> kinds = [.. Enumerable.Range(0, packet.read_byte()).Select(_ => packet.read_uint())];
        if (packet.IsCut())
            return;
        // Kinds are compared with the last three digits of the item number set to zero: 800087123
        // counts as 800087000. An empty set lets every kind through.
        var found = Offers().Where(offer => IsOf(category, offer.Lot.Item.Number)
            && (kinds.Count == 0 || kinds.Contains(offer.Lot.Item.Number / 1000 * 1000))
            && PersonName.KeyOf(offer.Seller).Contains(PersonName.KeyOf(text), StringComparison.Ordinal)).ToList();
        Sort(found, order, visitor.Language == Wording.Turkish);
        if (falls)
            found.Reverse();
        // Rounds up: 41 offers make 2 pages, none make 0.
        var pages = (found.Count + RowsOfAPage - 1) / RowsOfAPage;
        // The inner Max is for an empty result: Math.Clamp throws when the upper bound is below
        // the lower one. Asked for page 7 of 2, a player gets page 1, the last.
        page = Math.Clamp(page, 0, Math.Max(0, pages - 1));
        Send(visitor, page, pages, found);
    }

    private IEnumerable<Offer> Offers()
    {
        foreach (var stall in _world.Stalls.AllOpen.Where(stall => !stall.Buys).ToList())
        {
            _world.Stalls.DropLostOffers(stall);
            foreach (var (slot, lot) in stall.Lots.Index())
            {
                // The seconds are 0 for a player's own stall, which has no master, and the market
                // time left for a puppet's.
                if (lot != null)
                    yield return new Offer(stall.Owner, slot, lot, (uint)(stall.Owner.Master?.Character.Puppet!.Seconds ?? 0), stall.IsPremium);
            }
        }
    }

    private void Sort(List<Offer> offers, byte order, bool inTurkish) => offers.Sort((one, other) =>
    {
        // An order other than the three named ones sorts by price.
        var difference = order switch
        {
            ByName => CultureInfo.GetCultureInfo(inTurkish ? "tr" : "en").CompareInfo.Compare(NameOf(one), NameOf(other)),
            ByCount => one.Lot.Item.Count.CompareTo(other.Lot.Item.Count),
            ByTime => TimeOf(one).CompareTo(TimeOf(other)),
            _ => one.Lot.Price.CompareTo(other.Lot.Price),
        };
        // List.Sort is not stable. Without this, equal offers could change places between two
        // requests and slip from one page to another.
        return difference != 0 ? difference : (one.Owner.Id, one.Slot).CompareTo((other.Owner.Id, other.Slot));

        string NameOf(Offer offer) => _world.Realm.Items[offer.Lot.Item.Number] is var kind && inTurkish ? kind.TurkishName : kind.Name;

        // One that does not end is open the longest.
        uint TimeOf(Offer offer) => offer.Seconds == 0 ? uint.MaxValue : offer.Seconds;
    });

    // The tabs of the list: all, weapons, armour with shields, jewellery, and the rest.
    private bool IsOf(byte category, uint number)
    {
        const int weapons = 1, armour = 2, jewellery = 3, materials = 4;
        const int shield = 60;
        var kind = _world.Realm.Items[number];
        // The switch gives the item's own tab, which is then compared with the one asked for.
        // Shields are tested first, so class 60 at attach point 2 is armour and no weapon. A
        // category above 4 finds nothing.
        return category == 0 || category == kind.AttachPoint switch
        {
            _ when kind.Class == shield => armour,
            >= 1 and <= 4 => weapons,
            >= 5 and <= 9 => armour,
            >= 10 and <= 13 => jewellery,
            _ => materials,
        };
    }

    private void Send(Visitor visitor, int page, int pages, List<Offer> found)
    {
        // Stall.Reduce puts a new Lot into the slot and leaves the old one as it was, so the kept
        // rows go on holding the price that was listed.
        var rows = _shown[visitor] = found.Skip(page * RowsOfAPage).Take(RowsOfAPage).ToArray();
        var answer = Extension.OfMobile(Feature, List).U8(MobileResult.Done).U16((ushort)page).U16((ushort)pages).U32((uint)found.Count).U8((byte)rows.Length);
        foreach (var (owner, slot, lot, seconds, isPremium) in rows)
        {
            answer.U16(owner.Id).U8((byte)slot).Text16(owner.Character.Name).U32(lot.Item.Number).U8(0).U16(lot.Item.Count).U32(lot.Price)
                .U8(Convert.ToByte(lot.InTc)).U32(seconds).U8(Convert.ToByte(isPremium));
        }
        visitor.Send(answer);
    }

    // Both sides keep it. What a puppet sells is its master's.
    private void Note(Stalls.Sale sale)
    {
        var time = (uint)_world.Date.ToUnixTimeSeconds();
        Add(sale.Buyer, true, sale.Seller);
        Add(sale.Seller, false, sale.Buyer);

        void Add(Visitor own, bool bought, Visitor other)
        {
            var deals = (own.Master?.Character ?? own.Character).StallDeals;
            deals.Insert(0, new StallDeal(bought, other.Character.Name, sale.Item.Number, sale.Item.Count, sale.UnitPrice, sale.InTc, time));
            // The newest deal is at the front, so the 51st, at index 50, is the oldest.
            if (deals.Count > DealsKept)
                deals.RemoveAt(DealsKept);
        }
    }

    private static void SendPast(Visitor visitor)
    {
        var deals = visitor.Character.StallDeals;
        var answer = Extension.OfMobile(Feature, Past).U8(MobileResult.Done).U8((byte)deals.Count);
        foreach (var deal in deals)
        {
            answer.U8(Convert.ToByte(deal.Bought)).Text16(deal.Partner).U32(deal.Item).U16(deal.Count).U32(deal.Price)
                .U8(Convert.ToByte(deal.InTc)).U32(deal.Time);
        }
        visitor.Send(answer);
    }

    /// <summary>A slot of an open stall, as it was when it was listed.</summary>
    /// <param name="Seconds">How long the stall stays open at most; 0 for as long as its owner stays.</param>
    private sealed record Offer(Visitor Owner, int Slot, Stall.Lot Lot, uint Seconds, bool IsPremium)
    {
        public string Seller => Owner.Character.Name;
    }
}

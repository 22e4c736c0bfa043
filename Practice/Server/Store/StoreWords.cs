/*
 * Adds four chat words to the world's trying words when it is constructed: one fills the balance,
 * one changes the store's prices, and two send a packet that nothing else here sends. A handler
 * that takes numbers returns false if they do not fit its pattern, and then changes nothing.
 */
namespace Velquor.Practice.Server;

/// <summary>The words around the stores, and those for what a server only sends at its own time.</summary>
[JoinsWorld]
internal sealed class StoreWords
{
    /// <summary>
    /// Ten times the usual price.
    /// </summary>
    private const int HighestPercent = 1000;

    private readonly GameWorld _world;

    public StoreWords(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(
            new("+cash", "TC [TL] (for the power-up store) / TC [TL] (güç mağazası için)", GiveCash),
            new("+sale", "PERCENT (what the store's prices are of the usual ones) / YÜZDE (mağaza fiyatlarının olağana oranı)", SetSale),
            new("+page", "(the server names a web page) / (sunucu bir web sayfası gösterir)", ShowPage),
            new("+santa", "1-2 (without and with sound) / 1-2 (sessiz ve sesli)", SendSanta));
    }

    private bool GiveCash(Visitor visitor, int[] numbers)
    {
        if (numbers is not ([_] or [_, _]))
            return false;
        var store = _world.Store.Of(visitor);
        store.Add(tl: false, (uint)numbers[0]);
        // Without a second number this adds 0, so "+cash 500" gives 500 TC and leaves TL as it
        // was.
        store.Add(tl: true, (uint)numbers.ElementAtOrDefault(1));
        _world.Players.Save(visitor);
        _world.Store.SendBalance(visitor);
        return true;
    }

    private bool SetSale(Visitor visitor, int[] numbers)
    {
        if (numbers is not [>= 1 and <= HighestPercent and var percent])
            return false;
        // Reckoned from the plan's prices, not from those on sale, so sales do not pile up and 100
        // brings the usual prices back. At 50 percent 350 becomes 175; at 10 percent 1 would
        // become 0 and is held at 1. Setting Products also tells everybody and pauses the sales.
        _world.Store.Products = Array.ConvertAll(_world.Store.Plan.Products,
            product => product with { Price = Math.Max(1, (uint)((ulong)product.Price * (uint)percent / 100)) });
        return true;
    }

    private static void ShowPage(Visitor visitor) => visitor.Send(PacketWriter.Of(Packets.WIZ_WEBPAGE).Text16("https://example.org/winter-fair"));

    private static bool SendSanta(Visitor visitor, int[] numbers)
    {
        if (numbers is not [(1 or 2) and var state])
            return false;
        visitor.Send(PacketWriter.Of(Packets.WIZ_SANTA).U8((byte)state));
        return true;
    }
}

/*
 * Handles the words that fill a balance, set the store's prices, show a web page and send Santa.
 * Each handler gets the numbers typed after the word and returns whether they fitted; if not, it
 * has changed and sent nothing.
 */
namespace Velquor.Practice.Server;

// The words around the stores, and those for what a server only sends at its own time.
internal sealed partial class TryingWords
{
    private const int HighestPercent = 1000;

    private bool GiveCash(Visitor visitor, int[] numbers)
    {
        // One number is TC alone, two are TC and TL; no number or a third one is refused.
        if (numbers is not ([_] or [_, _]))
            return false;
        var store = _world.Store.Of(visitor);
        store.Add(tl: false, (uint)numbers[0]);
        store.Add(tl: true, (uint)numbers.ElementAtOrDefault(1));
        _world.Players.Save(visitor);
        _world.Store.SendBalance(visitor);
        return true;
    }

    private bool SetSale(Visitor visitor, int[] numbers)
    {
        // Exactly one number from 1 to 1000; 0 is refused.
        if (numbers is not [>= 1 and <= HighestPercent and var percent])
            return false;
        // Multiplied before dividing, and as ulong: 5,000,000 at 1000 percent passes through
        // 5,000,000,000, more than a uint holds, before it becomes 50,000,000.
        _world.Store.Products = Array.ConvertAll(_world.Store.Plan.Products,
            product => product with { Price = Math.Max(1, (uint)((ulong)product.Price * (uint)percent / 100)) });
        return true;
    }

    private static bool ShowPage(Visitor visitor, int[] numbers)
    {
        visitor.Send(PacketWriter.Of(Packets.WIZ_WEBPAGE).Text16("https://example.org/winter-fair"));
        return true;
    }

    private static bool SendSanta(Visitor visitor, int[] numbers)
    {
        if (numbers is not [(1 or 2) and var state])
            return false;
        visitor.Send(PacketWriter.Of(Packets.WIZ_SANTA).U8((byte)state));
        return true;
    }
}

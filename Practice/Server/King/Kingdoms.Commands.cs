/*
 * Carries out a king's orders and works out the two timed gifts, more experience and more money.
 * TakeCommand reads what the kind of order needs, checks that the sender wears the crown and hands
 * over to one method for each kind; the code that it returns is sent back unless it is Done.
 * Orders with a fixed price check their arguments before Pays takes the money, so a refused one
 * costs nothing. A gift is kept in the kingdom with the time of its end, which Now compares with
 * the clock at each use, so no timer has to end it.
 */
namespace Velquor.Practice.Server;

// What a king orders in the chat. Clients read every answer but the order itself as a refusal, so what is granted is told in the chat.
internal sealed partial class Kingdoms
{
    /// <summary>
    /// The texts of Teach and RaiseBounty say "half an hour" in words, so they have to change along
    /// with this.
    /// </summary>
    private const double SecondsOfAGift = 1800;
    private const byte HighestBounty = 3, PercentAStep = 10;
    private const uint BountyPrice = 30_000_000, PercentPrice = 500_000, WeatherPrice = 100_000;
    private const short NobodyCalledThat = -2, TooPoor = -3, NotGranted = 0;

    /// <summary>Experience, with what the king's nation gains more of it at present.</summary>
    public ulong WithLesson(Visitor visitor, ulong experience) => experience + experience * Now(Of(visitor).Lesson) / 100;

    /// <summary>A monster's money, with what the king has added to it.</summary>
    public int WithBounty(Visitor visitor, int money) => money + money * Now(Of(visitor).Bounty) * PercentAStep / 100;

    [Answers(Packets.WIZ_KING, KingCode.Command, Stage.Playing)]
    public void TakeCommand(Visitor visitor, Packet packet)
    {
        var (kingdom, what) = (Of(visitor), packet.read_byte());
        // Each kind of order has its own layout. A tuple is filled from left to right, so a
        // prize's sum is read before the name.
        var (first, second, text) = what switch
        {
            KingCode.RoyalOrder => (0, 0, packet.ReadShortText()),
            KingCode.Prize or KingCode.Reward => (packet.read_int(), 0, packet.ReadShortText()),
            KingCode.Weather => (packet.read_byte(), packet.read_byte(), ""),
            _ => (packet.read_byte(), 0, ""),
        };
        // Asked after the last read and before anything is paid or changed.
        if (packet.IsCut())
            return;
        var result = !kingdom.IsKing(visitor) ? OnlyTheKing : what switch
        {
            KingCode.RoyalOrder => Proclaim(kingdom, text),
            KingCode.Prize or KingCode.Reward => Pay(kingdom, visitor, text, first),
            KingCode.Weather => SetWeather(kingdom, visitor, (byte)first, (byte)second),
            KingCode.Experience => Teach(kingdom, (byte)first),
            KingCode.DropRate => RaiseBounty(kingdom, (byte)first),
            _ => NotGranted,
        };
        if (result != Done)
            Answer(visitor, KingCode.Command, what, result);
    }

    /// <summary>
    /// A gift of (20, until 5000) counts 20 at 4999 and 0 from 5000 on. One that was never given
    /// has 0 for both and counts 0 too.
    /// </summary>
    private byte Now((byte Amount, double Until) gift) => gift.Until > _world.Now ? gift.Amount : (byte)0;

    /// <summary>
    /// Takes the price at once when it can be paid, so it has to be the last check of an order. The
    /// comparison comes first because an unsigned treasury would wrap round below 0.
    /// </summary>
    private static bool Pays(Kingdom kingdom, uint price)
    {
        if (price > kingdom.Treasury)
            return false;
        kingdom.Treasury -= price;
        return true;
    }

    private short SetWeather(Kingdom kingdom, Visitor visitor, byte kind, byte percent)
    {
        if (kind is < Packets.WEATHER_FINE or > Packets.WEATHER_SNOW || percent > 100)
            return NotGranted;
        if (!Pays(kingdom, WeatherPrice))
            return TooPoor;
        // The weather changes in the zone where the king stands, not in all of his nation's.
        Sky.SetWeather(visitor.Zone, new Weather(kind, percent));
        visitor.Zone.WeatherHolds = _world.Now + Sky.SecondsOfAWeather;
        return Done;
    }

    /// <summary>
    /// Costs nothing and has no way to fail. The order goes out as the king wrote it, in one
    /// wording for all readers.
    /// </summary>
    private short Proclaim(Kingdom kingdom, string order)
    {
        foreach (var player in People(kingdom))
            player.Send(KingCode.Of(KingCode.Command, KingCode.RoyalOrder).U8(0).I16(0).Text8(order));
        return Done;
    }

    private short Teach(Kingdom kingdom, byte percent)
    {
        if (percent == 0)
            return NotGranted;
        // 20 percent cost 10,000,000. Even 255, the most that a byte holds, comes to 127,500,000,
        // which a uint has room for.
        if (!Pays(kingdom, percent * PercentPrice))
            return TooPoor;
        // Replaces a gift that still runs: neither percent nor time adds up.
        kingdom.Lesson = (percent, _world.Now + SecondsOfAGift);
        Announce(kingdom, $"The king wills it: {percent}% more experience for half an hour. / Kralın buyruğu: yarım saat boyunca %{percent} fazla tecrübe.");
        return Done;
    }

    private short RaiseBounty(Kingdom kingdom, byte step)
    {
        if (step is 0 or > HighestBounty)
            return NotGranted;
        // The price grows with the step: 30% more money is step 3 and costs 90,000,000.
        if (!Pays(kingdom, step * BountyPrice))
            return TooPoor;
        kingdom.Bounty = (step, _world.Now + SecondsOfAGift);
        var percent = step * PercentAStep;
        Announce(kingdom, $"The king wills it: {percent}% more Crell from monsters for half an hour. / Kralın buyruğu: yarım saat boyunca canavarlardan %{percent} fazla Crell.");
        return Done;
    }

    private short Pay(Kingdom kingdom, Visitor king, string name, int money)
    {
        if (_world.Players.Named(name) is not { } player || player.Nation != kingdom.Nation)
            return NobodyCalledThat;
        // From here on the sum is above 0, which the casts to uint below rely on.
        if (money <= 0)
            return NotGranted;
        if (player == king)
        {
            Chat.Tell(king, "The treasury is the nation's. Its king rewards others with it. / Hazine ulusundur. Kral onunla başkalarını ödüllendirir.");
            // Nothing was paid, but any other code would reach the client as a refusal on top of
            // the chat's words.
            return Done; // and told otherwise
        }
        if (money > kingdom.Treasury)
            return TooPoor;
        // Asked before the treasury pays, or the sum would be gone without a receiver. The king is
        // the one to be told, so no refusal follows.
        if (!Bags.HasRoom(player, (uint)money, told: king))
            return Done;
        kingdom.Treasury -= (uint)money;
        _world.Bags.GiveMoney(player, (uint)money);
        Announce(kingdom, Wording.WithAmount(
            $"The king gives {player.Character.Name} {{0}} Crell. / Kral, {player.Character.Name} adlı oyuncuya {{0}} Crell veriyor.", money));
        return Done;
    }
}

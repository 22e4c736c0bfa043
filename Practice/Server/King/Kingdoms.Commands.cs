namespace Velquor.Practice.Server;

// What a king orders in the chat. Clients read every answer but the order itself as a refusal, so what is granted is told in the chat.
internal sealed partial class Kingdoms
{
    private const double SecondsOfAGift = 1800;
    private const short NobodyCalledThat = -2, TooPoor = -3, NotGranted = 0;

    /// <summary>Experience, with what the king's nation gains more of it at present.</summary>
    public ulong WithLesson(Visitor visitor, ulong experience) => experience + experience * PercentOf(Of(visitor).Lesson) / 100;

    /// <summary>The chance of a find in percent, as the king has raised it.</summary>
    public int WithLuck(Visitor visitor, int chance) => chance + chance * PercentOf(Of(visitor).Luck) / 100;

    public void TakeCommand(Visitor visitor, Packet packet)
    {
        var (kingdom, what) = (Of(visitor), packet.read_byte());
        var (first, second, text) = what switch
        {
            KingCode.RoyalOrder => (0, 0, packet.ReadShortText()),
            KingCode.Prize or KingCode.Reward => (packet.read_int(), 0, packet.ReadShortText()),
            KingCode.Weather => (packet.read_byte(), packet.read_byte(), ""),
            _ => (packet.read_byte(), 0, ""),
        };
        if (packet.IsCut())
            return;
        var result = !kingdom.IsKing(visitor) ? OnlyTheKing : what switch
        {
            KingCode.RoyalOrder => Proclaim(kingdom, text),
            KingCode.Prize or KingCode.Reward => Pay(kingdom, text, first),
            KingCode.Weather => SetWeather(visitor, (byte)first, (byte)second),
            KingCode.Experience or KingCode.DropRate => Bless(kingdom, (byte)first, what == KingCode.Experience),
            _ => NotGranted,
        };
        if (result != Done)
            Answer(visitor, KingCode.Command, what, result);
    }

    private byte PercentOf((byte Percent, double Until) gift) => gift.Until > _world.Now ? gift.Percent : (byte)0;

    private static short SetWeather(Visitor visitor, byte kind, byte percent)
    {
        if (kind is < Packets.WEATHER_FINE or > Packets.WEATHER_SNOW || percent > 100)
            return NotGranted;
        Sky.SetWeather(visitor.Zone, new Weather(kind, percent));
        return Done;
    }

    private short Proclaim(Kingdom kingdom, string order)
    {
        foreach (var player in People(kingdom))
            player.Send(KingCode.Of(KingCode.Command, KingCode.RoyalOrder).U8(0).I16(0).Text8(order));
        return Done;
    }

    private short Bless(Kingdom kingdom, byte percent, bool withExperience)
    {
        var gift = (percent, _world.Now + SecondsOfAGift);
        if (withExperience)
            kingdom.Lesson = gift;
        else
            kingdom.Luck = gift;
        Announce(kingdom, withExperience
            ? $"The king wills it: {percent}% more experience for half an hour. / Kralın buyruğu: yarım saat boyunca %{percent} fazla deneyim."
            : $"The king wills it: {percent}% more luck with loot for half an hour. / Kralın buyruğu: yarım saat boyunca %{percent} fazla ganimet şansı.");
        return Done;
    }

    private short Pay(Kingdom kingdom, string name, int money)
    {
        if (_world.Players.Named(name) is not { } player || player.Nation != kingdom.Nation)
            return NobodyCalledThat;
        if (money <= 0 || money > kingdom.Treasury)
            return TooPoor;
        kingdom.Treasury -= (uint)money;
        _world.Bags.GiveMoney(player, (uint)money);
        Announce(kingdom, fmt.sprintf("The king gives %s %'d Crell. / Kralın ödülü.", player.Character.Name, money));
        return Done;
    }
}

namespace Velquor.Practice.Server;

/// <summary>Passes on what players say to those near them, and what they shout to their zone.</summary>
internal sealed class Chat
{
    public const byte General = 1, Shout = 5, Public = 7;

    private const float HeardWithin = 50;
    private const int LongestLine = 127;

    /// <summary>Is offered each line first. What it takes, by giving true, nobody hears.</summary>
    public Func<Visitor, string, bool>? Words { get; set; }

    /// <summary>A line of the realm itself, to one player.</summary>
    public static void Tell(Visitor visitor, string text) => visitor.Send(Line(Public, visitor.Nation, uint.MaxValue, "", text));

    public void Take(Visitor visitor, Packet packet)
    {
        var (mode, text) = (packet.read_byte(), packet.ReadText());
        if (text.Length is 0 or > LongestLine || Words?.Invoke(visitor, text) == true || mode is not (General or Shout))
            return;
        var line = Line(mode, visitor.Nation, visitor.Id, visitor.Character.Name, text);
        foreach (var listener in visitor.Zone.Players.Where(other => mode == Shout || other.DistanceTo(visitor) <= HeardWithin))
            listener.Send(line);
    }

    private static PacketWriter Line(byte mode, byte nation, uint sender, string name, string text) =>
        PacketWriter.Of(Packets.WIZ_CHAT).U8(mode).U8(nation).U32(sender).Text8(name).Text16(text).U8(0).Skip(2);
}

/*
 * Sends coloured text to all players in the world, by two ways that end in the same message from
 * Shout. Proclaim is for the server's own words, and Take answers a client's request, which costs
 * the player one item and puts his name before the text.
 */
namespace Velquor.Practice.Server;

/// <summary>Tells the whole realm what a player shouts, for one shout item.</summary>
[JoinsWorld]
internal sealed class Shouts(GameWorld world)
{
    public const uint Item = 800_075_000;

    private const byte Request = 1;
    private const byte News = 2, Text = 1, Refused = 2;
    private const int LongestShout = 128;

    /// <summary>Tells the whole realm something, in the chat and in the banner above it.</summary>
    public static void Proclaim(GameWorld world, string text)
    {
        const byte Red = 255, Green = 214, Blue = 74;
        // Built anew for each listener, because the words depend on his language; a player's shout
        // is the same for all and is built once.
        foreach (var listener in world.Players.InWorld)
            listener.Send(Shout(Red, Green, Blue, Wording.For(listener, text)));
    }

    [Answers(Packets.WIZ_LOGOSSHOUT, Request, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var red = packet.read_byte();
        var green = packet.read_byte();
        var blue = packet.read_byte();
        packet.read_byte();
        var text = packet.ReadShortText();
        // Taking the item comes last, so a cut packet or a text of 0 or more than 128 characters
        // is refused without costing one.
        if (packet.IsCut() || text.Length is 0 or > LongestShout || !world.Bags.Take(visitor, Item))
        {
            visitor.Send(PacketWriter.Of(Packets.WIZ_LOGOSSHOUT).U8(Request).U8(Refused));
            return;
        }
        var shout = Shout(red, green, blue, $"{visitor.Character.Name} : {text}");
        foreach (var listener in world.Players.InWorld)
            listener.Send(shout);
    }

    private static PacketWriter Shout(byte red, byte green, byte blue, string text) =>
        PacketWriter.Of(Packets.WIZ_LOGOSSHOUT).U8(News).U8(Text).U8(red).U8(green).U8(blue).U8(0).Text8(text);
}

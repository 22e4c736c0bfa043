namespace Velquor.Practice.Server;

/// <summary>Writes into a player's notice window, banner and across its screen.</summary>
internal sealed class Notices(GameWorld world, NoticePlan plan)
{
    private const byte PlainLines = 1, Titled = 4;
    private const byte WarMode = 8, BannerMode = 9, BannerEndMode = 10;

    public NoticePlan Plan => plan;

    /// <summary>Whether those who enter get the realm's greeting and its trial premiums.</summary>
    public bool Greets { get; set; }

    /// <summary>Replaces the plain lines of the window.</summary>
    public static void SendLines(Visitor visitor, params string[] lines)
    {
        var message = PacketWriter.Of(Packets.WIZ_NOTICE).U8(PlainLines).U8((byte)lines.Length);
        foreach (var line in lines)
            message.Text8(line);
        visitor.Send(message);
    }

    /// <summary>Adds a notice with a title, in place of another of that title; without a text that one is taken away.</summary>
    public static void SendTitled(Visitor visitor, string title, string? text)
    {
        var message = PacketWriter.Of(Packets.WIZ_NOTICE).U8(Titled).U8(text == null ? (byte)0 : (byte)1).Text16(title);
        visitor.Send(text == null ? message : message.Text16(text));
    }

    /// <summary>Has a text run through the banner until it is ended by null.</summary>
    public static void SendBanner(Visitor visitor, string? text) => Announce(visitor, text == null ? BannerEndMode : BannerMode, text);

    public static void SendWar(Visitor visitor, string text) => Announce(visitor, WarMode, text);

    public void Greet(Visitor visitor)
    {
        if (!Greets || visitor.Peer == null)
            return;

        // Not as notices: their window would open over the side column and take the first Return.
        foreach (var (language, line) in plan.Greeting)
        {
            if (visitor.Language is null || visitor.Language == language)
                visitor.Send(Extension.Of(Extension.InfoLine).Text16(line));
        }
        world.Premiums.GiveTrial(visitor);
    }

    // A line of the chat without a speaker
    private static void Announce(Visitor visitor, byte mode, string? text) =>
        visitor.Send(PacketWriter.Of(Packets.WIZ_CHAT).U8(mode).U8(visitor.Nation).U32(uint.MaxValue).Text8("").Text16(text == null ? null : Wording.For(visitor, text)).U8(0).Skip(2));
}

namespace Velquor.Practice.Server;

internal static class PacketTexts
{
    /// <summary>Reads a text behind a length of two bytes.</summary>
    public static string ReadText(this Packet packet) => ClientCodePage.ToUnicodeString(packet.readString(packet.read_ushort()));

    /// <summary>Reads a text behind a length of one byte.</summary>
    public static string ReadShortText(this Packet packet) => ClientCodePage.ToUnicodeString(packet.readString(packet.read_byte()));

    /// <summary>Whether more was read than the message has. Such a message ends the connection, and must change nothing before.</summary>
    public static bool IsCut(this Packet packet) => packet.rpos > packet.size;
}

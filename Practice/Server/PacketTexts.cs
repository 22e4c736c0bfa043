namespace Velquor.Practice.Server;

internal static class PacketTexts
{
    /// <summary>Reads a text behind a length of two bytes.</summary>
    public static string ReadText(this Packet packet) => ClientCodePage.ToUnicodeString(packet.readString(packet.read_ushort()));
}

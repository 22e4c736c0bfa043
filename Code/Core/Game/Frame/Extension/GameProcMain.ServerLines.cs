/*
 * Three handlers print text from the server, reading the fields in the order in which they arrive;
 * two of them share PrintTitled.
 */
namespace Velquor.Core;

// Lines that the server prints over the extension channel.
public partial class CGameProcMain
{
    [ExtensionMessage(HOOK_INFOMESSAGE)]
    private void TakeInfoLine(Packet pkt) => MsgOutput(ReadWireText16(pkt), LineColor.Yellow);

    [ExtensionMessage(HOOK_MESSAGE)]
    private void TakeTitledNotice(Packet pkt)
    {
        var (title, message) = (ReadWireText16(pkt), ReadWireText16(pkt));
        PrintTitled(title, message);
        if (title.Length > 0 && message.Length > 0)
            TellUnasked(message, title);
    }

    [ExtensionMessage(HOOK_MESSAGE2)]
    private void TakeServerMessage(Packet pkt)
    {
        const uint Opaque = 0xFF000000;
        // The flag decides what follows the first text: a second text, or a colour.
        var (isTitled, first) = (pkt.read_bool(), ReadWireText16(pkt));
        // Without a title the alpha is forced to full: 0x0000FF00 becomes 0xFF00FF00.
        if (isTitled)
            PrintTitled(first, ReadWireText16(pkt));
        else
            MsgOutput(first, pkt.read_uint() | Opaque);
    }

    private void PrintTitled(string title, string message) => MsgOutput(title.Length > 0 ? $"[{title}] {message}" : message, LineColor.Yellow);
}

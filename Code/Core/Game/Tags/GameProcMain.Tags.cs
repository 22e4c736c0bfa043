/*
 * Exchanges name tags with the server in HOOK_TAG messages. WireTags gives COffline2622Tags the
 * two functions that send requests, and TakeTags handles the answers: tags go through TakeTag into
 * COffline2622Tags, and refusals become a line of text.
 */
namespace Velquor.Core;

// The tags that players wear before their names.
public partial class CGameProcMain
{
    private const byte TagList = 1, TagSet = 2, TagChanged = 3, TagNeedsItem = 4, TagIsTheSame = 5, TagRefused = 6;

    [Wiring(WiringGroup.Extension)]
    private void WireTags()
    {
        // Only asks: nothing is stored until the server answers.
        COffline2622Tags.HostSet = (tag, red, green, blue) => Send(Hook(HOOK_TAG).U8(TagSet).Text16(tag).U8(red).U8(green).U8(blue));
        COffline2622Tags.HostList = () => Send(Hook(HOOK_TAG).U8(TagList));
    }

    [ExtensionMessage(HOOK_TAG)]
    private void TakeTags(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case TagList:
                pkt.ReadRows(pkt.read_ushort(), 7, TakeTag);
                break;
            case TagChanged:
                // The flag is read before the tag because a tuple is evaluated from left to right.
                // A quiet change is stored all the same and only goes without its line.
                var (isQuiet, tag) = (pkt.read_bool(), TakeTag(pkt));
                if (!isQuiet)
                    MsgOutput(Q7Lang.L("Tag changed: ", "Etiket değişti: ") + Q7Lang.WireToGame(tag), LineColor.Yellow);
                break;
            case TagNeedsItem:
                MsgOutput(Q7Lang.L("You need a Tag Change item (800099000).", "Etiket değiştirme eşyası gerekir (800099000)."), LineColor.Loss);
                break;
            case TagIsTheSame:
                MsgOutput(Q7Lang.L("That is already your tag.", "Etiketin zaten bu."), LineColor.Loss);
                break;
            case TagRefused:
                MsgOutput(Q7Lang.L("The tag could not be changed.", "Etiket değiştirilemedi."), LineColor.Loss);
                break;
        }
    }

    private static string TakeTag(Packet pkt)
    {
        // Name, tag, red, green and blue must be read in this order.
        var (name, tag) = (ReadText16(pkt), ReadText16(pkt));
        COffline2622Tags.Set(name, tag, pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
        return tag;
    }
}

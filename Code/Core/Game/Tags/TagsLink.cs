/*
 * Carries name tags between the chat, the server and COffline2622Tags. Wire registers the chat
 * words and the sending functions, SetTyped turns a typed command into a request, and Take handles
 * what comes back. A typed tag is not stored at once: it shows only when the server sends it in a
 * Changed or List answer.
 */
using System.Globalization;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Joins the tags that players wear before their names to the server and to the chat.</summary>
internal static class TagsLink
{
    private const byte List = 1, Change = 2, Changed = 3, NeedsItem = 4, IsTheSame = 5, Refused = 6;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void AskForAll() => Send(Extension.Of(Extension.Tags).U8(List));

    [Wiring(WiringGroup.Extension)]
    private static void Wire()
    {
        COffline2622Tags.HostSet = (tag, red, green, blue) => Send(Extension.Of(Extension.Tags).U8(Change).Text16(tag).U8(red).U8(green).U8(blue));
        COffline2622Tags.HostList = AskForAll;
        // Both words do the same, and a command without a tag becomes "", which brings up the
        // usage line.
        ChatCommandWords.Register(words => SetTyped((words.ElementAtOrDefault(0) ?? "").Trim()), "tag", "etiket");
    }

    private static void SetTyped(string tag)
    {
        if (tag.Length == 0)
        {
            Main.MsgOutput("/tag <metin | -> [r g b]", LineColor.Loss);
            return;
        }

        // The parser hands over four words, and the colour ends with the fifth.
        var (r, g, b) = Main.m_szLastChatCommandLine25.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [_, var typed, var red, var green, var blue, ..]
            && typed == tag ? (Part(red), Part(green), Part(blue)) : (byte.MaxValue, byte.MaxValue, byte.MinValue);
        // "/tag Fox 10 20 30" asks for that colour, while "/tag Fox" or one with fewer than three
        // numbers asks for 255, 255, 0. The typed word must equal the tag, or the kept line is not
        // used for the colour.
        COffline2622Tags.HostSet?.Invoke(tag, r, g, b);

        // Whatever is not a number from 0 to 255 counts as 0, so "300 20 10" becomes 0, 20, 10.
        static byte Part(string word) => byte.TryParse(word, CultureInfo.InvariantCulture, out var value) ? value : byte.MinValue;
    }

    [ExtensionMessage(Extension.Tags)]
    private static void Take(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case List:
                pkt.ReadRows(pkt.read_ushort(), 7, TakeTag);
                break;
            case Changed:
                // TakeTag runs in either case, so a quiet change is stored too.
                var (isQuiet, tag) = (pkt.read_bool(), TakeTag(pkt));
                if (!isQuiet)
                    Main.MsgOutput(Q7Lang.L("Tag changed: ", "Etiket değişti: ") + Q7Lang.WireToGame(tag), LineColor.Yellow);
                break;
            case NeedsItem:
                Main.MsgOutput(Q7Lang.L("You need a Tag Change item (800099000).", "Etiket değiştirme eşyası gerekir (800099000)."), LineColor.Loss);
                break;
            case IsTheSame:
                Main.MsgOutput(Q7Lang.L("That is already your tag.", "Etiketin zaten bu."), LineColor.Loss);
                break;
            case Refused:
                Main.MsgOutput(Q7Lang.L("The tag could not be changed.", "Etiket değiştirilemedi."), LineColor.Loss);
                break;
        }
    }

    private static string TakeTag(Packet pkt)
    {
        var (name, tag) = (ReadText16(pkt), ReadText16(pkt));
        // The arguments are evaluated from left to right, which keeps red, green and blue in the
        // order of the message.
        COffline2622Tags.Set(name, tag, pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
        return tag;
    }
}

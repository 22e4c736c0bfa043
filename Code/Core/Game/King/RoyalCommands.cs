/*
 * Turns the king's chat commands into requests and shows what the server says to them. Run reads
 * the typed words and sends through KingRequests; Take prints a proclamation to the nation or the
 * reason for a refusal.
 */
using static Velquor.Core.UICmdListDef;

namespace Velquor.Core;

/// <summary>The king's chat commands.</summary>
internal static class RoyalCommands
{
    private const byte Clear = 1, Rain = 2, Snow = 3;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>True when the command was one of the king's, whether or not it made sense.</summary>
    public static bool Run(byte command, string[] words)
    {
        // The first word behind the command is read both as text and as a number, since the
        // command decides which is meant. A missing word gives an empty text.
        var word = words.ElementAtOrDefault(1) ?? "";
        var first = TypedAmount.Of(words.ElementAtOrDefault(1));
        var second = TypedAmount.Of(words.ElementAtOrDefault(2));
        switch (command)
        {
            // The order is cut from the whole typed line behind its first blank; without such a
            // line up to three parsed words are joined.
            case CMD_ROYALORDER: KingRequests.Proclaim(OrderOf(words)); break;
            // Typed as name and amount, but sent with the amount first.
            case CMD_PRIZE: Order(KingCode.Prize, body => body.I32(second).Text8(word)); break;
            case CMD_REWARD: Order(KingCode.Reward, body => body.I32(second).Text8(word)); break;
            // Capped to a byte: 300 is sent as 255, and -5 as 0.
            case CMD_EXPERIENCEPOINT: Order(KingCode.Experience, body => body.U8(byte.CreateSaturating(first))); break;
            case CMD_DROPRATE: Order(KingCode.DropRate, body => body.U8(byte.CreateSaturating(first))); break;
            case CMD_CLEAR: OrderWeather(Clear, first); break;
            case CMD_RAIN: OrderWeather(Rain, first); break;
            case CMD_SNOW: OrderWeather(Snow, first); break;
            default: return false;
        }
        return true;
    }

    public static void Take(byte subCode, Packet pkt)
    {
        // Length tells a proclamation from a refusal: with two bytes or fewer left nothing is
        // read, and the result below counts as -1.
        if (subCode == KingCode.RoyalOrder && pkt.BytesLeft > 2)
        {
            pkt.read_byte();
            pkt.read_short();
            Elections.Tell(pkt.readString(pkt.read_byte()), LineColor.Cyan);
            return;
        }
        var result = subCode == KingCode.RoyalOrder ? (short)-1 : pkt.read_short();
        Main.MsgOutput(OfflineUI.Text(result switch { -1 => NationTax.KingNotAllowedText, -2 => 11305u, -3 => 11408u, _ => 11303u }), LineColor.Loss);
    }

    private static void Order(byte what, Action<PacketWriter> body) => KingRequests.Ask(KingCode.Command, what, body);

    private static void OrderWeather(byte weather, int percent) =>
        Order(KingCode.Weather, body => body.U8(weather).U8(byte.CreateSaturating(percent)));

    // The parser keeps only the first words of a line.
    private static string OrderOf(string[] words) => Main.m_szLastChatCommandLine25.IndexOf(' ') is > 0 and var blank
        ? Main.m_szLastChatCommandLine25[(blank + 1)..]
        : string.Join(' ', words.Skip(1).Take(3));
}

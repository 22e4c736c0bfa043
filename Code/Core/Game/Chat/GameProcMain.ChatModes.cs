/*
 * Gives each kind of chat line its byte in the packets and the colour it is printed in.
 * MsgRecv_Chat compares the mode it reads with these constants to route the line, and asks
 * ChatColor25 for the colour. Lines that the game makes itself use CHAT25_GAME, which shares the
 * value 29 with the white announcement.
 */
namespace Velquor.Core;

// The modes of chat lines on the wire, and their colours.
public partial class CGameProcMain
{
    public const byte CHAT25_GENERAL = 1, CHAT25_PRIVATE = 2, CHAT25_PARTY = 3, CHAT25_FORCE = 4, CHAT25_SHOUT = 5, CHAT25_KNIGHTS = 6;
    public const byte CHAT25_PUBLIC = 7, CHAT25_WAR_SYSTEM = 8, CHAT25_PERMANENT = 9, CHAT25_END_PERMANENT = 10, CHAT25_MONUMENT_NOTICE = 11;
    public const byte CHAT25_GM = 12, CHAT25_COMMAND = 13, CHAT25_MERCHANT = 14, CHAT25_ALLIANCE = 15, CHAT25_ANNOUNCEMENT = 17;
    public const byte CHAT25_SEEKING_PARTY = 19, CHAT25_GM_INFO = 21, CHAT25_COMMAND_PM = 22, CHAT25_CLAN_NOTICE = 24, CHAT25_GETHRIN_NOTICE = 25;
    public const byte CHAT25_DEATH_NOTICE = 26, CHAT25_CHAOS_STONE_ENEMY = 27, CHAT25_CHAOS_STONE = 28, CHAT25_ANNOUNCEMENT_WHITE = 29;
    public const byte CHAT25_CHATROOM = 33, CHAT25_CRELL_KNIGHTS = 34, CHAT25_ALLIANCE_NOTICE = 35;

    /// <summary>What the game itself tells the player. No filter holds it back.</summary>
    public const byte CHAT25_GAME = CHAT25_ANNOUNCEMENT_WHITE;

    /// <summary>
    /// Modes without an arm come out yellow: CHAT25_PUBLIC and CHAT25_WAR_SYSTEM do, and so does a
    /// number that no constant names, such as 16. A new mode therefore needs an arm only for
    /// another colour.
    /// </summary>
    public static uint ChatColor25(byte eCM) => eCM switch
    {
        CHAT25_GENERAL or CHAT25_ANNOUNCEMENT_WHITE => LineColor.White,
        CHAT25_PRIVATE or CHAT25_COMMAND_PM => 0xFF80FFFF,
        CHAT25_PARTY or CHAT25_FORCE or CHAT25_SEEKING_PARTY => 0xFF00C0C0,
        CHAT25_SHOUT => 0xFFF86605,
        CHAT25_KNIGHTS or CHAT25_ALLIANCE or CHAT25_CLAN_NOTICE or CHAT25_ALLIANCE_NOTICE => LineColor.Green,
        CHAT25_GM or CHAT25_GM_INFO => LineColor.Cyan,
        CHAT25_COMMAND => 0xFFFFA040,
        CHAT25_MERCHANT => 0xFFFFB4FF,
        CHAT25_DEATH_NOTICE or CHAT25_CHAOS_STONE_ENEMY => 0xFFFF6060,
        CHAT25_CHATROOM => 0xFFAAD2FF,
        _ => LineColor.Yellow,
    };
}

/*
 * Gives each classic command a number that is also the index of its word, which lets CommandOf
 * turn a found index straight into a command. The numbers run from 0 to 70 without a gap, so one
 * put in between moves all that follow, and the word table has to move with them. The greetings,
 * provocations, weather and operator commands are also used as ranges, so each of these groups has
 * to stay together and in order.
 */
namespace Velquor.Core;

/// <summary>The classic chat commands, each by the place of its word in <see cref="GameProcMainDef.g_szCmdMsg"/>.</summary>
public static class UICmdListDef
{
    // Everybody
    public const byte CMD_WHISPER = 0, CMD_TOWN = 1, CMD_EXIT = 2, CMD_GREETING = 3;
    /// <summary>
    /// The greetings 3 to 5 and the provocations 6 to 8 are ranges from which the gesture is
    /// reckoned.
    /// </summary>
    public const byte CMD_GREETING2 = 4, CMD_GREETING3 = 5, CMD_PROVOKE = 6, CMD_PROVOKE2 = 7;
    public const byte CMD_PROVOKE3 = 8, CMD_GAME_SAVE = 9, CMD_RECOMMEND = 10, CMD_INDIVIDUAL_BATTLE = 11;

    // Trade
    public const byte CMD_TRADE = 12, CMD_FORBIDTRADE = 13, CMD_PERMITTRADE = 14, CMD_MERCHANT = 15;

    // Party
    public const byte CMD_PARTY = 16, CMD_LEAVEPARTY = 17, CMD_RECRUITPARTY = 18, CMD_FORBIDPARTY = 19;
    public const byte CMD_PERMITPARTY = 20;

    // Clan
    public const byte CMD_JOINCLAN = 21, CMD_WITHDRAWCLAN = 22, CMD_FIRECLAN = 23, CMD_COMMAND = 24;
    public const byte CMD_CLAN_WAR = 25, CMD_SURRENDER = 26, CMD_APPOINTVICECHIEF = 27, CMD_CLAN_CHAT = 28;
    public const byte CMD_CLAN_BATTLE = 29;

    // Alliance
    public const byte CMD_CONFEDERACY = 30, CMD_BAN_KNIGHTS = 31, CMD_QUIT_KNIGHTS = 32, CMD_BASE = 33;
    public const byte CMD_DECLARATION = 34;

    // Operators
    public const byte CMD_VISIBLE = 35, CMD_INVISIBLE = 36, CMD_CLEAN = 37, CMD_RAINING = 38;
    /// <summary>
    /// CMD_SNOWING closes the weather range that begins with CMD_CLEAN.
    /// </summary>
    public const byte CMD_SNOWING = 39, CMD_TIME = 40, CMD_CU_COUNT = 41, CMD_NOTICE = 42;
    /// <summary>
    /// These four are sent as their distance from CMD_ARREST, so their order is part of the
    /// message.
    /// </summary>
    public const byte CMD_ARREST = 43, CMD_FORBIDCONNECT = 44, CMD_FORBIDCHAT = 45, CMD_PERMITCHAT = 46;
    public const byte CMD_NOTICEALL = 47, CMD_CUTOFF = 48, CMD_VIEW = 49, CMD_UNVIEW = 50;
    public const byte CMD_FORBIDUSER = 51, CMD_SUMMONUSER = 52, CMD_ATTACKDISABLE = 53, CMD_ATTACKENABLE = 54;
    public const byte CMD_PLC = 55;

    // Guards
    public const byte CMD_HIDE = 56, CMD_GUARD = 57, CMD_DEFEND = 58, CMD_LOOK_OUT = 59;
    public const byte CMD_STRATEGIC_FORMATION = 60, CMD_REST = 61, CMD_DESTROY = 62;

    // The king
    public const byte CMD_ROYALORDER = 63, CMD_PRIZE = 64, CMD_EXPERIENCEPOINT = 65, CMD_DROPRATE = 66;
    /// <summary>
    /// A command added behind CMD_REWARD takes 71, and CMD_COUNT and CMD_UNKNOWN have to move up:
    /// CommandOf searches the other language only below CMD_COUNT, and CMD_UNKNOWN must not equal a
    /// real command.
    /// </summary>
    public const byte CMD_RAIN = 67, CMD_SNOW = 68, CMD_CLEAR = 69, CMD_REWARD = 70;

    // How many there are, and a word that is none of them
    public const byte CMD_COUNT = 71, CMD_UNKNOWN = 72;
}

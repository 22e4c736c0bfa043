/*
 * Names the numbers that choose what follows when a message box is answered; they are plain int
 * constants, so a switch over them needs a default case for numbers without a name.
 */
namespace Velquor.Core;

// What an answered message box does
public static partial class GameDef
{
    public const int BEHAVIOR_NOTHING = 0;
    public const int BEHAVIOR_EXIT = 1;
    public const int BEHAVIOR_RESTART_GAME = 2;
    public const int BEHAVIOR_REGENERATION = 3;
    /// <summary>
    /// 4 has no name here, so the values cannot be counted through without a gap.
    /// </summary>
    public const int BEHAVIOR_PARTY_PERMIT = 5;
    public const int BEHAVIOR_PARTY_DISBAND = 6;
    public const int BEHAVIOR_REQUEST_BINDPOINT = 7;
    public const int BEHAVIOR_DELETE_CHR = 8;
    public const int BEHAVIOR_KNIGHTS_CREATE = 9;
    public const int BEHAVIOR_KNIGHTS_DESTROY = 10;
    public const int BEHAVIOR_KNIGHTS_WITHDRAW = 11;
    public const int BEHAVIOR_PERSONAL_TRADE_FMT_WAIT = 12;
    public const int BEHAVIOR_PERSONAL_TRADE_PERMIT = 13;
    public const int BEHAVIOR_VORNU_LOGIN = 14;
    public const int BEHAVIOR_CLAN_JOIN = 15;
    public const int BEHAVIOR_PARTY_BBS_REGISTER = 16;
    public const int BEHAVIOR_PARTY_BBS_CANCEL = 17;
    public const int BEHAVIOR_EXECUTE_OPTION = 18;
    public const int BEHAVIOR_MOBIL_ULUS25 = 120; // ulus: nation
    public const int BEHAVIOR_MOBIL_DUZENLE25 = 121; // düzenle: arrange
    /// <summary>
    /// Unknown is 255 here, not -1 as in the signed series of this class, so a test for a negative
    /// number does not catch it.
    /// </summary>
    public const int BEHAVIOR_UNKNOWN = 255;
}

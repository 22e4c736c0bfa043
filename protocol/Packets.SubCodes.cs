/*
 * Names the byte values that a message carries behind its opcode: the sub-code that picks an
 * action, and in places a result, a flag or a further kind. A value has a meaning only within its
 * own group, as 1 is at once MAGIC_CASTING, WEATHER_FINE and PARTY_CREATE, so the opcode must be
 * known first. MessageRoutes follows the same order, looking up the opcode and then the byte
 * behind it. Both ends of a connection must agree on these numbers, and as constants they are
 * compiled into the code that uses them, so a changed value needs every dependent assembly
 * rebuilt.
 */
namespace Velquor.Protocol;

/// <summary>The sub-codes and result codes that follow an opcode, grouped by it.</summary>
public static partial class Packets
{
    // WIZ_MAGIC_PROCESS
    public const byte MAGIC_CASTING = 1;
    public const byte MAGIC_FLYING = 2;
    public const byte MAGIC_EFFECTING = 3;
    public const byte MAGIC_FAIL = 4;
    public const byte MAGIC_TYPE4_END = 5;
    public const byte MAGIC_CANCEL = 6;
    public const byte MAGIC_CANCEL_TRANSFORMATION = 7;
    public const byte MAGIC_TYPE4_EXTEND = 8;
    public const byte MAGIC_TRANSFORMATION_LIST = 9;

    // WIZ_WEATHER
    public const byte WEATHER_FINE = 1;
    public const byte WEATHER_RAIN = 2;
    public const byte WEATHER_SNOW = 3;

    // WIZ_ZONE_CHANGE, WIZ_ZONEABILITY
    public const byte ZONE_CHANGE_LOADING = 1;
    public const byte ZONE_CHANGE_LOADED = 2;
    public const byte ZONE_CHANGE_TELEPORT = 3;
    /// <summary>
    /// Has the same value as ZONE_CHANGE_LOADING; the two stay apart only because they follow
    /// different opcodes.
    /// </summary>
    public const byte ZONE_ABILITY_UPDATE = 1;

    // WIZ_WARP_LIST, errors
    public const byte WARP_LIST_ERROR_GENERIC = 0;
    /// <summary>
    /// Success is 1 and the generic error 0, so a test for zero or non-zero can't tell success from
    /// failure; compare with this value.
    /// </summary>
    public const byte WARP_LIST_ERROR_SUCCESS = 1;
    public const byte WARP_LIST_ERROR_MIN_LEVEL = 2;
    public const byte WARP_LIST_ERROR_NOT_DURING_CSW = 3;
    public const byte WARP_LIST_ERROR_NOT_DURING_WAR = 4;
    public const byte WARP_LIST_ERROR_NEED_LOYALTY = 5;
    public const byte WARP_LIST_ERROR_WRONG_LEVEL_DLW = 6;
    public const byte WARP_LIST_ERROR_DO_NOT_QUALIFY = 7;

    // WIZ_PARTY
    public const byte PARTY_CREATE = 1;
    public const byte PARTY_PERMIT = 2;
    public const byte PARTY_INSERT = 3;
    public const byte PARTY_REMOVE = 4;
    public const byte PARTY_DELETE = 5;
    public const byte PARTY_HPCHANGE = 6;
    public const byte PARTY_LEVELCHANGE = 7;
    public const byte PARTY_CLASSCHANGE = 8;
    public const byte PARTY_STATUSCHANGE = 9;
    /// <summary>
    /// The numbering jumps from 9 to 28 here. Values are written out rather than counted up, so a
    /// new entry must not shift the others.
    /// </summary>
    public const byte PARTY_PROMOTE = 28;
    public const byte PARTY_COMMANDER = 30;
    public const byte PARTY_MARK = 31;
    public const byte PARTY_ORDER = 32;

    // The kinds of PARTY_STATUSCHANGE
    public const byte PARTY_STATUS_DOWN_HP = 1;
    /// <summary>
    /// A third level: opcode, then PARTY_STATUSCHANGE (9), then this kind. Read one byte too early,
    /// 2 would mean PARTY_PERMIT.
    /// </summary>
    public const byte PARTY_STATUS_DOWN_ETC = 2;

    // WIZ_EXCHANGE
    public const byte EXCHANGE_REQ = 1;
    public const byte EXCHANGE_AGREE = 2;
    public const byte EXCHANGE_ADD = 3;
    public const byte EXCHANGE_OTHER_ADD = 4;
    public const byte EXCHANGE_DECIDE = 5;
    public const byte EXCHANGE_OTHER_DECIDE = 6;
    public const byte EXCHANGE_DONE = 7;
    public const byte EXCHANGE_CANCEL = 8;

    // WIZ_CLASS_CHANGE
    public const byte CLASS_CHANGE_STATUS_REQ = 1;
    public const byte CLASS_CHANGE_RESULT = 2;
    public const byte CLASS_RESET_STAT_REQ = 3;
    public const byte CLASS_RESET_SKILL_REQ = 4;
    public const byte CLASS_RESET_COST_REQ = 5;
    public const byte CLASS_PROMOTION_REQ = 6;
    public const byte CLASS_REBIRTH = 7;
    public const byte CLASS_REBIRTH_RESET = 8;

    // WIZ_KNIGHTS_PROCESS
    public const byte KNIGHTS_CREATE = 1;
    public const byte KNIGHTS_JOIN = 2;
    public const byte KNIGHTS_WITHDRAW = 3;
    public const byte KNIGHTS_REMOVE = 4;
    public const byte KNIGHTS_DESTROY = 5;
    public const byte KNIGHTS_VICECHIEF = 10;
    public const byte KNIGHTS_MEMBER_REQ = 13;
    public const byte KNIGHTS_MODIFY_FAME = 16;
    public const byte KNIGHTS_JOIN_REQ = 17;

    // WIZ_OPERATOR
    public const byte OPERATOR_ARREST = 1;
    public const byte OPERATOR_FORBID_CONNECT = 2;
    public const byte OPERATOR_CHAT_FORBID = 3;
    public const byte OPERATOR_CHAT_PERMIT = 4;
    public const byte OPERATOR_CUTOFF = 5;
    public const byte OPERATOR_FORBID_USER = 6;
    public const byte OPERATOR_SUMMONUSER = 7;
    public const byte OPERATOR_ATTACKDISABLE = 8;
    public const byte OPERATOR_ATTACKENABLE = 9;

    // WIZ_WAREHOUSE
    public const byte WAREHOUSE_OPEN = 1;
    public const byte WAREHOUSE_INPUT = 2;
    public const byte WAREHOUSE_OUTPUT = 3;
    public const byte WAREHOUSE_MOVE = 4;
    public const byte WAREHOUSE_INVENMOVE = 5;
    public const byte WAREHOUSE_REQ = 16;

    // WIZ_GOLD_CHANGE
    public const byte GOLD_CHANGE_GAIN = 1;
    public const byte GOLD_CHANGE_LOSE = 2;
    public const byte GOLD_CHANGE_SPEND = 3;

    // WIZ_ITEM_COUNT_CHANGE, the flag of a changed stack
    public const byte ITEM_COUNT_CHANGE_EXISTING = 0;
    /// <summary>
    /// The flag is 0 or 100, not 0 or 1, so compare it with the constant. A flag missing from the
    /// end of a message reads as 0 through FieldReader, which equals ITEM_COUNT_CHANGE_EXISTING.
    /// </summary>
    public const byte ITEM_COUNT_CHANGE_NEW = 100;

    // WIZ_ITEM_UPGRADE
    public const byte ITEM_UPGRADE_REQ = 1;
    public const byte ITEM_UPGRADE_PROCESS = 2;
    public const byte ITEM_UPGRADE_ACCESSORIES = 3;
    /// <summary>
    /// Continues the count of the ITEM_UPGRADE values because it shares their opcode; a value used
    /// twice there could not get two handlers in MessageRoutes.
    /// </summary>
    public const byte ITEM_KELVARET_REQ = 4;
    public const byte ITEM_KELVARET_EXCHANGE = 5;

    // WIZ_QUEST
    public const byte QUEST_LIST = 1;
    public const byte QUEST_UPDATE = 2;

    // WIZ_MERCHANT
    public const byte MERCHANT_OPEN = 1;
    public const byte MERCHANT_CLOSE = 2;
    public const byte MERCHANT_ITEM_ADD = 3;
    public const byte MERCHANT_ITEM_CANCEL = 4;
    public const byte MERCHANT_ITEM_LIST = 5;
    public const byte MERCHANT_ITEM_BUY = 6;
    public const byte MERCHANT_INSERT = 7;
    public const byte MERCHANT_TRADE_CANCEL = 8;
    public const byte MERCHANT_ITEM_PURCHASED = 9;
    public const byte MERCHANT_BUY_VIEW_CLOSED = 29;
    /// <summary>
    /// The MERCHANT_BUY values from here to MERCHANT_BUY_REGION run from 33 to 40 without a gap,
    /// apart from the selling ones that start at 1.
    /// </summary>
    public const byte MERCHANT_BUY_OPEN = 33;
    public const byte MERCHANT_BUY_INSERT = 34;
    public const byte MERCHANT_BUY_LIST = 35;
    public const byte MERCHANT_BUY_SELL = 36;
    public const byte MERCHANT_BUY_SOLD = 37;
    public const byte MERCHANT_BUY_BOUGHT = 38;
    public const byte MERCHANT_BUY_CLOSE = 39;
    public const byte MERCHANT_BUY_REGION = 40;
    public const byte MERCHANT_BOARD = 48;
    public const byte MERCHANT_PREVIEW = 49;

    // WIZ_MERCHANT, MERCHANT_BOARD
    public const byte MERCHANT_BOARD_LIST = 1;
    /// <summary>
    /// Follows MERCHANT_BOARD (48) as one more byte. MessageRoutes.Find consumes at most one
    /// sub-code, so the handler found for 48 has to read this one itself.
    /// </summary>
    public const byte MERCHANT_BOARD_MOVE = 2;

    // WIZ_MERCHANT_INOUT
    public const byte MERCHANT_INOUT_IN_VIEW = 1;
    public const byte MERCHANT_INOUT_SOLD = 2;

    // WIZ_SHOPPING_MALL, WIZ_RENTAL
    public const byte STORE_OPEN = 1;
    /// <summary>
    /// Equals STORE_OPEN, which the heading puts under another opcode.
    /// </summary>
    public const byte RENTAL_REGISTER = 1;
    public const byte RENTAL_LEND = 2;
    public const byte RENTAL_ITEM_CHECK = 3;
    public const byte RENTAL_ITEM_CANCEL = 4;
    public const byte RENTAL_REPORT = 10;
    /// <summary>
    /// Equals RENTAL_ITEM_CHECK, so the byte alone can't tell the two apart: one switch can't have
    /// both as cases, and adding both as sub-codes of one opcode to MessageRoutes throws.
    /// </summary>
    public const byte RENTAL_NPC = 3;

    // LS_LOGIN_REQ, results
    public const byte AUTH_OK = 1;
    /// <summary>
    /// From here on each value is a reason for refusal; only AUTH_OK, 1, lets the login pass, so a
    /// non-zero result is no sign of success.
    /// </summary>
    public const byte AUTH_NOT_FOUND = 2;
    public const byte AUTH_INVALID_PW = 3;
    public const byte AUTH_BANNED = 4;
    public const byte AUTH_IN_GAME = 5;
    public const byte AUTH_OFFLINE_ACCOUNT_EXISTS = 16;
    public const byte AUTH_OFFLINE_ACCOUNT_INVALID = 17;
    public const byte AUTH_LAUNCHER_REQUIRED = 18;
    public const byte AUTH_RATE_LIMITED = 19;
    public const byte AUTH_MAINTENANCE = 20;
    public const byte AUTH_DEVICE_UNTRUSTED = 21;
}

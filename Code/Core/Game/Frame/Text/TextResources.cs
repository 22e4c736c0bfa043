/*
 * Ties names to row numbers of the text table, so that callers need not write bare numbers.
 * resource_helper.get_from_texts looks such a number up in CGameBase.s_pTbl_Texts and passes the
 * number and the row's wording to Q7Lang.Text, which gives the text for the player's language. A
 * number without a row yields an empty text, the result false and a warning in the log, not an
 * exception. ShownTexts goes the other way: from a string object on the screen back to its number,
 * and from there to the current wording. The values must agree with the rows of the table, which
 * the compiler cannot check.
 */
namespace Velquor.Core;

/// <summary>The numbers of the game's texts, as <c>fmt.format_text_resource</c> takes them.</summary>
public static class TextResources
{
    /// <summary>
    /// These are compile-time constants: the value is copied into the code that uses the name, so
    /// after a change each assembly that refers to it has to be built again. The type is uint
    /// because get_from_texts and ShownTexts take their ids as uint, which saves a cast.
    /// </summary>
    public const uint IDS_CONFIRM_WRITE_REGISRY = 116;

    public const uint IDS_BIND_POINT_FAILED = 1001;
    public const uint IDS_BIND_POINT_REQUEST_FAIL = 1002;
    public const uint IDS_BIND_POINT_SUCCESS = 1003;
    public const uint IDS_WARP_WRONG_GATE = 1004;
    public const uint IDS_ERR_REQUEST_OBJECT_EVENT = 1005;
    public const uint IDS_CHAT_SELECT_TARGET_FAIL = 1101;
    public const uint IDS_CHAT_SELECT_TARGET_SUCCESS = 1102;

    public const uint IDS_CHR_SELECT_FMT_INFO = 1201;
    public const uint IDS_CHR_SELECT_HINT = 1202;

    public const uint IDS_CONFIRM_DELETE_CHR = 1501;
    public const uint IDS_CONFIRM_EXIT_GAME = 1502;

    public const uint IDS_CONNECTION_CLOSED = 1601;

    public const uint IDS_ITEM_TOOMANY_OR_HEAVY = 1708;
    public const uint IDS_DOOR_CLOSED = 1801;
    public const uint IDS_DOOR_OPENED = 1802;

    public const uint IDS_ERR_KNIGHTS_CREATE_FAILED_NAME_EMPTY = 1909;
    /// <summary>
    /// Belongs with IDS_ERR_REQUEST_OBJECT_EVENT, which is 1005, and with
    /// IDS_ERR_REQUEST_NPC_EVENT_SO_FAR, which is 6116. Related texts can lie far apart, so search
    /// by name and not by nearby number.
    /// </summary>
    public const uint IDS_ERR_REQUEST_OBJECT_EVENT_SO_FAR = 1914;

    /// <summary>
    /// Once values are filled into a text, the result is another string object than the one the
    /// table gave. ShownTexts compares by reference, so Follow returns null for it, and the number
    /// cannot be found again from what is shown.
    /// </summary>
    public const uint IDS_FMT_CONCURRENT_USER_COUNT = 2101;
    public const uint IDS_FONT_BALLOON = 2201;
    public const uint IDS_FONT_ID = 2202;
    public const uint IDS_FONT_INFO = 2203;

    public const uint IDS_INV_ITEM_FULL = 2301;

    /// <summary>
    /// The six numbers follow the alphabet of the names, from CRAFT at 2401 to UPGRADE at 2406, and
    /// express no ranking of the attributes.
    /// </summary>
    public const uint IDS_ITEM_ATTRIB_CRAFT = 2401;
    public const uint IDS_ITEM_ATTRIB_GENERAL = 2402;
    public const uint IDS_ITEM_ATTRIB_LAIR = 2403;
    public const uint IDS_ITEM_ATTRIB_MAGIC = 2404;
    public const uint IDS_ITEM_ATTRIB_UNIQUE = 2405;
    public const uint IDS_ITEM_ATTRIB_UPGRADE = 2406;

    public const uint IDS_ITEM_CLASS_AMULET = 2501;
    public const uint IDS_ITEM_CLASS_ARMOR_MAGE = 2502;
    public const uint IDS_ITEM_CLASS_ARMOR_PRIEST = 2503;
    public const uint IDS_ITEM_CLASS_ARMOR_ROGUE = 2504;
    public const uint IDS_ITEM_CLASS_ARMOR_WARRIOR = 2505;
    public const uint IDS_ITEM_CLASS_ARROW = 2506;
    public const uint IDS_ITEM_CLASS_AXE = 2507;
    public const uint IDS_ITEM_CLASS_AXE_2H = 2508;
    public const uint IDS_ITEM_CLASS_BELT = 2509;
    public const uint IDS_ITEM_CLASS_BOW = 2510;
    public const uint IDS_ITEM_CLASS_BOW_CROSS = 2511;
    public const uint IDS_ITEM_CLASS_BOW_LONG = 2512;
    public const uint IDS_ITEM_CLASS_CHARM = 2513;
    public const uint IDS_ITEM_CLASS_DAGGER = 2514;
    public const uint IDS_ITEM_CLASS_EARRING = 2515;
    /// <summary>
    /// The step from 2515 to 2517 is deliberate to keep: 2516 has no name here, and closing the gap
    /// would make the names from here on point at the wrong rows. A new name takes the number of
    /// its row, not the next free one.
    /// </summary>
    public const uint IDS_ITEM_CLASS_JAVELIN = 2517;
    public const uint IDS_ITEM_CLASS_JEWEL = 2518;
    public const uint IDS_ITEM_CLASS_LAUNCHER = 2519;
    public const uint IDS_ITEM_CLASS_MACE = 2520;
    public const uint IDS_ITEM_CLASS_MACE_2H = 2521;
    public const uint IDS_ITEM_CLASS_POLEARM = 2522;
    public const uint IDS_ITEM_CLASS_POTION = 2523;
    public const uint IDS_ITEM_CLASS_RING = 2524;
    public const uint IDS_ITEM_CLASS_SCROLL = 2525;
    public const uint IDS_ITEM_CLASS_SHIELD = 2526;
    public const uint IDS_ITEM_CLASS_SPEAR = 2527;
    public const uint IDS_ITEM_CLASS_STAFF = 2528;
    public const uint IDS_ITEM_CLASS_SWORD = 2529;
    public const uint IDS_ITEM_CLASS_SWORD_2H = 2530;

    public const uint IDS_ITEM_WEIGHT_OVERFLOW = 2601;

    /// <summary>
    /// Sorted by name, not by rank: CHIEF is 2714, VICECHIEF is 2720, and UNKNOWN stands between
    /// TRAINEE and VICECHIEF at 2719. Comparing these numbers therefore says nothing about who
    /// stands above whom.
    /// </summary>
    public const uint IDS_KNIGHTS_DUTY_CHIEF = 2714;
    public const uint IDS_KNIGHTS_DUTY_KNIGHT = 2715;
    public const uint IDS_KNIGHTS_DUTY_OFFICER = 2716;
    public const uint IDS_KNIGHTS_DUTY_PUNISH = 2717;
    public const uint IDS_KNIGHTS_DUTY_TRAINEE = 2718;
    public const uint IDS_KNIGHTS_DUTY_UNKNOWN = 2719;
    public const uint IDS_KNIGHTS_DUTY_VICECHIEF = 2720;
    public const uint IDS_LEVER_ACTIVATE = 2801;
    public const uint IDS_LEVER_DEACTIVATE = 2802;

    /// <summary>
    /// The login texts do not form one range: IDS_LOGIN_WRONG_PASSWORD is 6120. A test for 2902 to
    /// 2909 would miss it.
    /// </summary>
    public const uint IDS_LOGIN_IN_GAME = 2902;
    public const uint IDS_LOGIN_NO_ACCOUNT = 2904;
    public const uint IDS_FMT_CONNECT_ERROR = 2905;
    public const uint IDS_FMT_LOGIN_SERVER_REFUSED = 2906;
    public const uint IDS_LOGIN_BLOCKED = 2907;
    public const uint IDS_LOGIN_FAILED = 2908;
    public const uint IDS_LOGIN_TITLE = 2909;

    public const uint IDS_MSG_ATTACK_DISABLE = 3001;
    public const uint IDS_MSG_ATTACK_START = 3002;
    public const uint IDS_MSG_ATTACK_STOP = 3003;
    public const uint IDS_MSG_CASTING_FAIL_LACK_MP = 3004;
    public const uint IDS_MSG_FMT_EXP_GET = 3007;
    public const uint IDS_MSG_FMT_EXP_LOST = 3008;
    public const uint IDS_MSG_FMT_HP_LOST = 3009;
    public const uint IDS_MSG_FMT_HP_RECOVER = 3010;
    public const uint IDS_MSG_FMT_MP_RECOVER = 3011;
    public const uint IDS_MSG_FMT_MP_USE = 3012;
    public const uint IDS_MSG_FMT_SP_RECOVER = 3013;
    public const uint IDS_MSG_FMT_SP_USE = 3014;
    public const uint IDS_MSG_FMT_TARGET_ATTACK_FAILED = 3015;
    public const uint IDS_MSG_FMT_TARGET_HP_LOST = 3016;
    public const uint IDS_MSG_FMT_TARGET_HP_RECOVER = 3017;
    /// <summary>
    /// The reasons beginning here run from 3019 to 3028, but 3024 and 3027 have no name, and
    /// IDS_MSG_VALID_CLASSNRACE_LOW_TITLE sits among them at 3026. Choose one by its name, not by
    /// adding an index to 3019.
    /// </summary>
    public const uint IDS_MSG_VALID_CLASSNRACE_LOW_CHA = 3019;
    public const uint IDS_MSG_VALID_CLASSNRACE_LOW_DEX = 3020;
    public const uint IDS_MSG_VALID_CLASSNRACE_LOW_INT = 3021;
    public const uint IDS_MSG_VALID_CLASSNRACE_LOW_LEVEL = 3022;
    public const uint IDS_MSG_VALID_CLASSNRACE_LOW_POWER = 3023;
    public const uint IDS_MSG_VALID_CLASSNRACE_LOW_STR = 3025;
    public const uint IDS_MSG_VALID_CLASSNRACE_LOW_TITLE = 3026;
    public const uint IDS_MSG_VALID_CLASSNRACE_INVALID_CLASS = 3028;

    public const uint IDS_NATION_UNKNOWN = 3103;

    public const uint IDS_PARTY_DESTROY = 3404;
    public const uint IDS_PARTY_INSERT = 3405;
    public const uint IDS_PARTY_INSERT_ERR = 3406;
    public const uint IDS_PARTY_INSERT_ERR_INVALID_NATION = 3407;
    public const uint IDS_PARTY_INSERT_ERR_LEVEL_DIFFERENCE = 3408;
    public const uint IDS_PARTY_INSERT_ERR_REJECTED = 3409;
    public const uint IDS_PARTY_INVITE = 3411;
    public const uint IDS_PARTY_INVITE_FAILED = 3412;
    public const uint IDS_PARTY_PERMIT = 3415;

    public const uint IDS_PERSONAL_TRADE_FMT_WAIT = 3501;
    public const uint IDS_PERSONAL_TRADE_PERMIT = 3502;
    public const uint IDS_PERSONAL_TRADE_REQUEST = 3503;
    public const uint IDS_PER_TRADEING_OTHER = 3504;

    public const uint IDS_REGENERATION = 3701;
    public const uint IDS_REPAIR_LACK_GOLD = 3801;

    public const uint IDS_REQUEST_BINDPOINT = 3901;

    /// <summary>
    /// The numbers 4002 to 4010 are all skill failures, yet IDS_SKILL_FAIL_PLEASE_EQUIP_YOUR_WEAPON
    /// is 7658, so a range check would not cover them all.
    /// </summary>
    public const uint IDS_SKILL_FAIL_CASTING = 4002;
    public const uint IDS_SKILL_FAIL_DIFFURENTCLASS = 4003;
    public const uint IDS_SKILL_FAIL_EFFECTING = 4004;
    public const uint IDS_SKILL_FAIL_INVALID_ITEM = 4005;
    public const uint IDS_SKILL_FAIL_LACK_HP = 4006;
    public const uint IDS_SKILL_FAIL_LACK_ITEM = 4007;
    public const uint IDS_SKILL_FAIL_LACK_SP = 4008;
    public const uint IDS_SKILL_FAIL_SOFAR = 4009;
    public const uint IDS_SKILL_FAIL_OBJECT_BLOCK = 4010;

    public const uint IDS_SKILL_USE = 4402;

    /// <summary>
    /// The numbers do not rise with the speed. From very fast to very slow they are 4505, 4502,
    /// 4503, 4504, 4506, so adding a speed step to 4502 would pick the wrong text: step 0, meant as
    /// very fast, would give FAST.
    /// </summary>
    public const uint IDS_TOOLTIP_ATTACKINT_FAST = 4502;
    public const uint IDS_TOOLTIP_ATTACKINT_NORMAL = 4503;
    public const uint IDS_TOOLTIP_ATTACKINT_SLOW = 4504;
    public const uint IDS_TOOLTIP_ATTACKINT_VERYFAST = 4505;
    public const uint IDS_TOOLTIP_ATTACKINT_VERYSLOW = 4506;
    public const uint IDS_TOOLTIP_AVOIDRATE_OVER = 4515;
    public const uint IDS_TOOLTIP_BUY_PRICE = 4523;
    public const uint IDS_TOOLTIP_CUR_DURABILITY = 4524;
    public const uint IDS_TOOLTIP_DAMAGE = 4525;
    public const uint IDS_TOOLTIP_DEFENSE = 4526;
    public const uint IDS_TOOLTIP_GOLD = 4533;
    public const uint IDS_TOOLTIP_HITRATE_OVER = 4534;
    public const uint IDS_TOOLTIP_MAX_DURABILITY = 4536;
    public const uint IDS_TOOLTIP_SELL_PRICE = 4552;
    public const uint IDS_TOOLTIP_REDUCE = 4554;
    public const uint IDS_TOOLTIP_UNIQUE = 4561;
    public const uint IDS_TOOLTIP_LOW_CLASS = 4562;
    public const uint IDS_TOOLTIP_MIDDLE_CLASS = 4563;
    public const uint IDS_TOOLTIP_HIGH_CLASS = 4564;

    public const uint IDS_VERSION_CONFIRM = 4801;
    public const uint IDS_VERSION_CONFIRM_TW = 4803;

    public const uint IDS_EDIT_BOX_GOLD = 6033;
    public const uint IDS_EDIT_BOX_COUNT = 6034;
    public const uint IDS_DURABILITY_EXOAST = 6068;
    public const uint IDS_PER_TRADE_FAIL = 6071;
    public const uint IDS_OTHER_PER_TRADE_CANCEL = 6072;
    /// <summary>
    /// Three more tooltip texts stand here, at 6082, 6084 and 6085, outside the block from 4502 to
    /// 4564.
    /// </summary>
    public const uint IDS_TOOLTIP_CRELL = 6082;
    public const uint IDS_TOOLTIP_REPAIR_PRICE = 6084;
    public const uint IDS_TOOLTIP_CANNOT = 6085;
    public const uint IDS_POINTINIT_NOT_ENOUGH_CRELL = 6086;
    public const uint IDS_POINTINIT_ALREADY = 6087;
    public const uint IDS_CRELL_CHANGE_GET = 6088;
    public const uint IDS_CRELL_CHANGE_LOST = 6089;
    /// <summary>
    /// SPEND is 6099 and does not follow LOST at 6089 directly; the loyalty pair is uneven too,
    /// with 6100 and 6104. An offset that works for one pair, such as 1 from 6088 to 6089, fails
    /// for the other.
    /// </summary>
    public const uint IDS_CRELL_CHANGE_SPEND = 6099;
    public const uint IDS_LOYALTY_CHANGE_GET = 6100;
    public const uint IDS_LOYALTY_CHANGE_LOST = 6104;

    public const uint IDS_ERR_REQUEST_NPC_EVENT_SO_FAR = 6116;
    public const uint IDS_LOGIN_WRONG_PASSWORD = 6120;
    public const uint IDS_WANT_PARTY_MEMBER = 6123;
    public const uint IDS_SETTING_DORVASK_SCREEN = 6124;
    public const uint IDS_SETTING_VANTIEL_SCREEN = 6125;

    public const uint IDS_PARTY_BBS_REGISTER = 6300;
    public const uint IDS_PARTY_BBS_REGISTER_CANCEL = 6301;
    public const uint IDS_OTHER_PER_TRADE_ID_NO = 6311;

    public const uint IDS_CLAN_DENY_LOWLEVEL = 6500;
    public const uint IDS_CLAN_DENY_LOWGOLD = 6501;
    public const uint IDS_CLAN_DENY_INVALIDDAY = 6502;
    public const uint IDS_CLAN_DENY_ALREADYJOINED = 6503;
    public const uint IDS_CLAN_DENY_UNKNOWN = 6504;
    public const uint IDS_CLAN_MAKE_SUCCESS = 6505;
    public const uint IDS_CLAN_WARNING_COST = 6506;
    public const uint IDS_CLAN_INPUT_NAME = 6507;
    public const uint IDS_CLAN_REINPUT_NAME = 6508;
    public const uint IDS_CLAN_WITHDRAW_SUCCESS = 6509;
    public const uint IDS_CLAN_WITHDRAW_FAIL = 6510;
    public const uint IDS_CLAN_JOIN_SUCCESS = 6511;
    public const uint IDS_CLAN_JOIN_FAIL_CLAN_FULL = 6512;
    public const uint IDS_CLAN_JOIN_FAIL_NONE_CLAN = 6513;
    public const uint IDS_CLAN_JOIN_FAIL_INVALIDRIGHT = 6514;
    public const uint IDS_CLAN_JOIN_FAIL_OTHER_CLAN_USER = 6515;
    public const uint IDS_CLAN_JOIN_FAIL_ENEMY_USER = 6516;
    public const uint IDS_CLAN_JOIN_FAIL_DEAD_USER = 6517;
    public const uint IDS_CLAN_JOIN_FAIL_NONE_USER = 6518;
    public const uint IDS_CLAN_COMMON_FAIL_ME = 6519;
    public const uint IDS_CLAN_COMMON_FAIL_NOTJOINED = 6520;
    public const uint IDS_CLAN_JOIN_REQ = 6521;
    public const uint IDS_CLAN_JOIN_REJECT = 6522;
    public const uint IDS_CLAN_COMMON_FAIL_BATTLEZONE = 6523;
    /// <summary>
    /// Lies in the middle of the clan numbers without being a clan text, so the range 6500 to 6527
    /// cannot serve as a test for clan messages.
    /// </summary>
    public const uint IDS_OPEN_OPTIONS = 6524;
    public const uint IDS_CLAN_DENY_INVALID_SERVER = 6527;

    public const uint IDS_WARP_ARRIVED_AT = 6606;
    public const uint IDS_WARP_MIN_LEVEL = 6610;
    public const uint IDS_WARP_NOT_DURING_WAR = 6611;
    public const uint IDS_WARP_NOT_DURING_CSW = 6612;
    public const uint IDS_WARP_NEED_LOYALTY = 6613;

    public const uint IDS_ITEM_UPGRADE_SUCCEEDED = 6700;
    public const uint IDS_ITEM_UPGRADE_FAILED = 6701;
    public const uint IDS_ITEM_UPGRADE_CANNOT_PERFORM = 6702;
    /// <summary>
    /// Shares row 6702 with the name above, as the next two pairs share 6703 and 6704. Either name
    /// gives the same text, but a switch cannot have both as case labels, since the compiler
    /// rejects equal values. If one of a pair should get its own wording, it needs a row of its
    /// own.
    /// </summary>
    public const uint IDS_ITEM_UPGRADE_CANNOT_PERFORM25 = 6702;
    public const uint IDS_ITEM_UPGRADE_NEED_COINS = 6703;
    public const uint IDS_ITEM_UPGRADE_NEED_COINS25 = 6703;
    public const uint IDS_ITEM_UPGRADE_NO_MATCH = 6704;
    public const uint IDS_ITEM_UPGRADE_NO_MATCH25 = 6704;
    public const uint IDS_ITEM_UPGRADE_CONFIRM = 6705;

    public const uint IDS_QUEST_FINISHED = 7400;
    public const uint IDS_QUEST_IN_PROGRESS = 7401;

    public const uint IDS_TELEPORT_TO_X_NEED_Y_COINS = 7612;
    public const uint IDS_ITEM_RECEIVED = 7613;
    public const uint IDS_EXIT_GAME_CANCELED = 7633;
    public const uint IDS_CANNOT_EXIT_DURING_A_BATTLE = 7634;
    /// <summary>
    /// The warp texts are spread over 1004, 6606 to 6613, this one and 7659, with a skill failure
    /// in between at 7658.
    /// </summary>
    public const uint IDS_WARP_LEVEL_30_TO_50 = 7657;
    public const uint IDS_SKILL_FAIL_PLEASE_EQUIP_YOUR_WEAPON = 7658;
    public const uint IDS_WARP_DO_NOT_QUALIFY = 7659;

    public const uint IDS_CMD_SIT_STAND = 8012;
    public const uint IDS_CMD_WALK_RUN = 8013;
    public const uint IDS_CMD_LOCATION = 8014;

    public const uint IDS_CMD_BASE = 8803;
    public const uint IDS_CMD_DECLARATION = 8804;

    public const uint IDS_CMD_REWARD = 9407;
}

/*
 * Numbers the kinds of players, their actions, movements, state changes and ways to die, and names
 * the effects that characters start. Each group counts for itself, so the same number means
 * different things in different groups: 2 is PSA_GUARD, but also PSM_RUN and MD_FORWARD.
 */
namespace Velquor.Core;

public static partial class GameDef
{
    // Kinds of players
    public const int PLAYER_BASE = 0;
    public const int PLAYER_NPC = 1;
    public const int PLAYER_OTHER = 2;
    public const int PLAYER_MYSELF = 3;

    // What a character does
    public const byte PSA_BASIC = 0;
    public const byte PSA_ATTACK = 1;
    public const byte PSA_GUARD = 2;
    public const byte PSA_STRUCK = 3;
    public const byte PSA_DYING = 4;
    public const byte PSA_DEATH = 5;
    public const byte PSA_SPELLMAGIC = 6;
    public const byte PSA_SITDOWN = 7;
    /// <summary>
    /// One more than the last action, 7, and so the length of a table indexed by action. It must
    /// grow with a new action, as PSM_COUNT must with a new movement.
    /// </summary>
    public const byte PSA_COUNT = 8;

    // How it moves
    public const byte PSM_STOP = 0;
    public const byte PSM_WALK = 1;
    public const byte PSM_RUN = 2;
    public const byte PSM_WALK_BACKWARD = 3;
    public const byte PSM_COUNT = 4;

    // What a state change is about
    public const byte Q7_SP_STATE_CHANGE_SITDOWN = 1;
    public const byte Q7_SP_STATE_CHANGE_RECRUIT_PARTY = 2;
    public const byte Q7_SP_STATE_CHANGE_SIZE = 3;
    public const byte Q7_SP_STATE_CHANGE_ACTION = 4;
    public const byte Q7_SP_STATE_CHANGE_VISIBLE = 5;

    // How it dies
    public const sbyte PSD_UNKNOWN = -1;
    public const sbyte PSD_DISJOINT = 0;
    public const sbyte PSD_KNOCK_DOWN = 1;
    public const sbyte PSD_KEEP_POSITION = 2;

    // Where the player wants the character to go
    public const byte MD_STOP = 0;
    public const byte MD_FORWARD = 2;
    public const byte MD_BACKWARD = 3;

    // Effects that characters start, rows of the effect table
    public const int FXID_BLOOD = 10002;
    /// <summary>
    /// The main effects lie two rows apart and the target effects one, so no fixed offset leads
    /// from one to the other: fire is 10021 and 10031, ice 10023 and 10032.
    /// </summary>
    public const int FXID_SWORD_FIRE_MAIN = 10021;
    public const int FXID_SWORD_ICE_MAIN = 10023;
    public const int FXID_SWORD_LIGHTNING_MAIN = 10025;
    public const int FXID_SWORD_POISON_MAIN = 10027;
    public const int FXID_SWORD_FIRE_TARGET = 10031;
    public const int FXID_SWORD_ICE_TARGET = 10032;
    public const int FXID_SWORD_LIGHTNING_TARGET = 10033;
    public const int FXID_SWORD_POISON_TARGET = 10034;
    public const int FXID_CLAN_RANK_1 = 10041;
}

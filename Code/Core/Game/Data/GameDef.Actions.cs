/*
 * Numbers the kinds of players and what a character does, how it moves and how it dies, for code
 * that stores or compares these states.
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
    /// The number of actions above, which run from 0 to 7 without gaps. A new action takes 8 and
    /// raises this to 9.
    /// </summary>
    public const byte PSA_COUNT = 8;

    // How it moves
    public const byte PSM_STOP = 0;
    public const byte PSM_WALK = 1;
    public const byte PSM_RUN = 2;
    public const byte PSM_WALK_BACKWARD = 3;
    public const byte PSM_COUNT = 4;

    // How it dies
    public const sbyte PSD_UNKNOWN = -1;
    public const sbyte PSD_DISJOINT = 0;
    public const sbyte PSD_KNOCK_DOWN = 1;
    public const sbyte PSD_KEEP_POSITION = 2;
}

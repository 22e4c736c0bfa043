/*
 * Numbers shared by the character creation: the marks for a race or class not yet chosen, the
 * index of each stat, and the result codes. CreationStat uses the CVAL_ indexes to pick the
 * matching field of the player and of the starting table, so index and field must stay paired.
 */
namespace Velquor.Core;

/// <summary>The numbers of the character creation.</summary>
public static class GameProcCharacterCreateDef
{
    // Not chosen yet
    public const sbyte NoRace = -1;
    public const byte NoClass = 255;

    /// <summary>
    /// The first five number the stats; CVAL_CHA is the one CreationStat reaches through its
    /// default arms, iMagicAttak and iMAP. CVAL_BONUS has no entry in CreationStat.All, and
    /// CVAL_NUM is one past the last index.
    /// </summary>
    public const int CVAL_STR = 0, CVAL_STA = 1, CVAL_DEX = 2, CVAL_INT = 3, CVAL_CHA = 4, CVAL_BONUS = 5, CVAL_NUM = 6;

    // What the server answers; the client's own check uses them too
    public const int ERROR_CHARACTER_CREATE_SUCCESS = 0;
    public const int ERROR_CHARACTER_CREATE_NO_MORE_CHARACTER = 1;
    public const int ERROR_CHARACTER_CREATE_INVALID_NATION_AND_INVALID_RACE = 2;
    public const int ERROR_CHARACTER_CREATE_OVERLAPPED_ID = 3;
    public const int ERROR_CHARACTER_CREATE_DB_CREATE = 4;
    public const int ERROR_CHARACTER_CREATE_INVALID_NAME_HAS_SPECIAL_LETTER = 5;
    public const int ERROR_CHARACTER_CREATE_INVALID_NAME = 6;
    public const int ERROR_CHARACTER_CREATE_INVALID_RACE = 7;
    public const int ERROR_CHARACTER_CREATE_NOT_SUPPORTED_RACE = 8;
    public const int ERROR_CHARACTER_CREATE_INVALID_CLASS = 9;
    public const int ERROR_CHARACTER_CREATE_REMAIN_BONUS_POINT = 10;
    public const int ERROR_CHARACTER_CREATE_INVALID_STAT_POINT = 11;
    public const int ERROR_CHARACTER_CREATE_NOT_SAVED = 255;
}

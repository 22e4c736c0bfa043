using static Velquor.Core.GameProcCharacterCreateDef;

namespace Velquor.Core;

/// <summary>One of the five stats that a new character spends its points on.</summary>
/// <param name="Index">A CVAL_ constant.</param>
/// <param name="Id">What stands for it in the ids of its controls.</param>
/// <param name="Tip">The number of the text that explains it.</param>
internal sealed record CreationStat(int Index, string Id, uint Tip)
{
    /// <summary>In the order in which they travel.</summary>
    public static readonly CreationStat[] All =
        [new(CVAL_STR, "str", 3219), new(CVAL_STA, "sta", 3220), new(CVAL_DEX, "dex", 3202), new(CVAL_INT, "int", 3210), new(CVAL_CHA, "map", 3201)];

    public string MinusId => $"btn_{Id}_left";

    public string PlusId => $"btn_{Id}_right";

    public ref int Of(__InfoPlayerMySelf info)
    {
        switch (Index)
        {
            case CVAL_STR: return ref info.iStrength;
            case CVAL_STA: return ref info.iStamina;
            case CVAL_DEX: return ref info.iDexterity;
            case CVAL_INT: return ref info.iIntelligence;
            default: return ref info.iMagicAttak;
        }
    }

    public int StartIn(__TABLE_NEW_CHR start) => Index switch
    {
        CVAL_STR => start.iStr,
        CVAL_STA => start.iSta,
        CVAL_DEX => start.iDex,
        CVAL_INT => start.iInt,
        _ => start.iMAP,
    };
}

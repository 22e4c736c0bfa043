namespace Velquor.Core;

/// <summary>What an item has beyond its basic row: the grade and bonuses behind the last three digits of its number.</summary>
[RowsOf("Item_Ext_", Count = Tables)]
public sealed class __TABLE_ITEM_EXT
{
    /// <summary>How many tables of them there are. Each basic item names its own.</summary>
    public const int Tables = 45;

    public uint dwID; // The last three digits of the item number, or those plus 1000
    public string szHeader = ""; // Stands before the name
    public uint dwBaseID; // The one basic item that the row is for, 0 for all of the table
    public string szRemark = "";
    public uint dwIDK0;
    public uint dwIDResrc; // These two replace the ones of the basic row when they are not 0
    public uint dwIDIcon;
    public byte byMagicOrRare;
    public short siDamage;
    public short siAttackIntervalPercentage;
    public short siHitRate;
    public short siEvationRate;
    public short siMaxDurability; // Added to the durability of the basic row
    public short siPriceMultiply;
    public short siDefense;
    public short siDefenseRateDagger;
    public short siDefenseRateJamadar;
    public short siDefenseRateSword;
    public short siDefenseRateBlow;
    public short siDefenseRateAxe;
    public short siDefenseRateSpear;
    public short siDefenseRateArrow;
    public byte byDamageFire;
    public byte byDamageIce;
    public byte byDamageThuner;
    public byte byDamagePoison;
    public byte byStillHP;
    public byte byDamageMP;
    public byte byStillMP;
    public byte byReturnPhysicalDamage;
    public byte bySoulBind;
    public short siBonusStr;
    public short siBonusSta;
    public short siBonusDex;
    public short siBonusInt;
    public short siBonusMagicAttak;
    public short siBonusHP;
    public short siBonusMSP;
    public short siRegistFire;
    public short siRegistIce;
    public short siRegistElec;
    public short siRegistMagic;
    public short siRegistPoison;
    public short siRegistCurse;
    public uint dwEffectID1;
    public uint dwEffectID2;
    public short siNeedLevel;
    public short siNeedRank;
    public short siNeedTitle;
    public short siNeedStrength;
    public short siNeedStamina;
    public short siNeedDexterity;
    public short siNeedInteli;
    public short siNeedMagicAttack;
    public byte byUnknown25_55;
    public short siUnknown25_56;

    /// <summary>A copy of the row; the texts are shared.</summary>
    public __TABLE_ITEM_EXT Clone() => (__TABLE_ITEM_EXT)MemberwiseClone();
}

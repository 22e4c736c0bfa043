namespace Velquor.Core;

/// <summary>What all items of one kind have in common.</summary>
[RowsOf("Item_Org")]
public sealed class __TABLE_ITEM_BASIC
{
    public uint dwID; // A multiple of 1000
    public byte byExtIndex; // The extension table, 0 to 44
    public string szName = "";
    public string szRemark = "";
    public uint dwIDK0;
    public byte byIDK1;
    public uint dwIDResrc; // Names the model file
    public uint dwIDIcon; // Names the icon file
    public uint dwSoundID0;
    public uint dwSoundID1;
    public byte byClass; // What it is, as CGameBase.GetTextByItemClass names it
    public byte byIsRobeType;
    public byte byAttachPoint; // Where it is worn: GameDef.ITEM_POS_
    public byte byNeedRace;
    public byte byNeedClass;
    public short siDamage;
    public short siAttackInterval;
    public short siAttackRange;
    public short siWeight;
    public short siMaxDurability;
    public int iPrice;
    public int iSaleType; // 1: sold at full value
    public short siDefense;
    public byte byContable; // 1 and 3: stackable
    public uint dwEffectID1;
    public uint dwEffectID2;
    public sbyte cNeedLevel;
    public sbyte cIDK2;
    public byte byNeedRank;
    public byte byNeedTitle;
    public byte byNeedStrength;
    public byte byNeedStamina;
    public byte byNeedDexterity;
    public byte byNeedInteli;
    public byte byNeedMagicAttack;
    public byte bySellGroup;
    public byte byGrade;
    public int iNPBuyPrice;
    public short siBound;
    public uint dwChrTypePlug25; // 1: the plug is a character model
    public byte byUnknown25_41;

    /// <summary>A copy of the row; the texts are shared.</summary>
    public __TABLE_ITEM_BASIC Clone() => (__TABLE_ITEM_BASIC)MemberwiseClone();
}

/*
 * Holds what a complete set adds to its wearer, as one flat row of numbers with a name. Clone
 * gives a separate row that can change while the loaded one stays.
 */
namespace Velquor.Core;

/// <summary>The bonus of wearing a whole set.</summary>
[RowsOf("Set_item")]
public sealed class __TABLE_SET_ITEM25
{
    public uint dwID;
    public string szName = "";
    public short siAC;
    public short siHP;
    public short siMP;
    public short siStr;
    public short siSta;
    public short siDex;
    public short siInt;
    public short siCha;
    public short siFlame;
    public short siGlacier;
    public short siLightning;
    public short siPoison;
    public short siMagic;
    public short siCurse;
    public short siXPPercent;
    public short siCoinPercent;
    public short siAPPercent;
    public short siAPClassType;
    public short siAPClassPercent;
    public short siACClassType;
    public short siACClassPercent;
    public short siMaxWeight;
    public short siNP;
    public byte by1, by2, by3, by4, by5, by6, by7, by8, by9, by10, by11, by12, by13, by14;

    /// <summary>
    /// A shallow copy is enough while the fields are numbers and an immutable string; an array
    /// field would be shared with the source.
    /// </summary>
    public __TABLE_SET_ITEM25 Clone() => (__TABLE_SET_ITEM25)MemberwiseClone();
}

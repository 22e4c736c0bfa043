namespace Velquor.Core;

/// <summary>An item as the server's lists carry it.</summary>
public struct __Item25(uint nNum, short sDuration, ushort sCount, byte bFlag, ushort sRentalMinutes, uint nExpireTime)
{
    public uint nNum = nNum;
    public short sDuration = sDuration; // Durability
    public ushort sCount = sCount;
    public byte bFlag = bFlag;
    public ushort sRentalMinutes = sRentalMinutes;
    public uint nExpireTime = nExpireTime;

    /// <summary>The pet or the character that is in it.</summary>
    public ItemUnique? Unique;
}

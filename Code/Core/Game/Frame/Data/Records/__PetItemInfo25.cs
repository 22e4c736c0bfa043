namespace Velquor.Core;

/// <summary>The pet that an item holds.</summary>
public sealed class __PetItemInfo25
{
    public uint nIndex;
    public string szName = "";
    public byte byAttack;
    public byte byLevel;
    public ushort sExpPercent100; // In hundredths of a per cent
    public short sSatisfaction;
}

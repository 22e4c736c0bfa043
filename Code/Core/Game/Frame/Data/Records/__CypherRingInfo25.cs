namespace Velquor.Core;

/// <summary>The character that a ring holds.</summary>
public sealed class __CypherRingInfo25
{
    public uint nUniqueID;
    public string szName = "";
    public byte byClass;
    public byte byLevel;
    public byte byRace;
    public ushort sExpRate;
}

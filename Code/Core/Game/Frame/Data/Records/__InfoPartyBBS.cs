namespace Velquor.Core;

/// <summary>An entry of the party board.</summary>
public sealed class __InfoPartyBBS
{
    public string szID = "";
    public int iID;
    public int iLevel;
    public byte eClass;
    public int iMemberCount;

    public __InfoPartyBBS() => Init();

    /// <summary>An entry of nobody.</summary>
    public void Init()
    {
        szID = "";
        iID = -1;
        eClass = 255;
        iLevel = iMemberCount = 0;
    }

    public __InfoPartyBBS Clone() => (__InfoPartyBBS)MemberwiseClone();
}

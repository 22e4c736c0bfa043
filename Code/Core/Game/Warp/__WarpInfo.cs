namespace Velquor.Core;

/// <summary>A place to which a warp gate leads.</summary>
public sealed class __WarpInfo
{
    public int iID;
    public string szName = "";

    /// <summary>What the player reads and accepts before going.</summary>
    public string szAgreement = "";
    public int iZone;
    public int iMaxUser;

    /// <summary>The price.</summary>
    public uint iGold;

    /// <summary>Not every server tells it.</summary>
    public __Vector3 vPos;

    public __WarpInfo Clone() => (__WarpInfo)MemberwiseClone();
}

namespace Velquor.Core;

/// <summary>A member of the player's party or force.</summary>
public sealed class __InfoPartyOrForce
{
    public int iID;
    public int iLevel;
    public byte eClass;
    public int iHP;
    public int iHPMax;
    public int iMP;
    public int iMPMax;
    /// <summary>Whether something drains the member's hit points.</summary>
    public bool bSufferDown_HP;
    /// <summary>Whether the member is weakened in another way.</summary>
    public bool bSufferDown_Etc;
    public string szID = "";

    public __InfoPartyOrForce() => Init();

    /// <summary>Nobody.</summary>
    public void Init()
    {
        iID = -1;
        eClass = 255;
        szID = "";
        iLevel = iHP = iHPMax = iMP = iMPMax = 0;
        bSufferDown_HP = bSufferDown_Etc = false;
    }

    public __InfoPartyOrForce Clone() => (__InfoPartyOrForce)MemberwiseClone();
}

namespace Velquor.Core;

/// <summary>What every character has: who it is and how it is doing.</summary>
public sealed class __InfoPlayerBase
{
    /// <summary>The number that the server gave the character.</summary>
    public int iID;
    public string szID = "";
    public uint crID; // The colour of the name, 0xAARRGGBB
    public sbyte eRace;
    public sbyte eNation;
    public byte eClass;
    public int iLevel;
    public int iHPMax;
    public int iHP;
    public int iMP;
    public int iMPMax;
    /// <summary>0 is an operator, 1 a player.</summary>
    public int iAuthority;
    public int iKnightsID;
    public int iAllianceID;
    /// <summary>The clan that is at war with the character's clan.</summary>
    public int iKnightsWarEnemyID;
    /// <summary>Whether the name is shown over the character.</summary>
    public bool bRenderID;

    public __InfoPlayerBase() => Init();

    /// <summary>Nobody: no race, nation or class.</summary>
    public void Init()
    {
        szID = "";
        eRace = eNation = -1;
        eClass = 255;
        iAuthority = 1;
        bRenderID = true;
        crID = 0;
        iID = iLevel = iHPMax = iHP = iMP = iMPMax = 0;
        iKnightsID = iAllianceID = iKnightsWarEnemyID = 0;
    }

    public __InfoPlayerBase Clone() => (__InfoPlayerBase)MemberwiseClone();
}

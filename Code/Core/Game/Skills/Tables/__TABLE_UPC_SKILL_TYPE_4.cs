namespace Velquor.Core;

/// <summary>What a skill that strengthens or weakens does. Speeds, attacks and all that ends in "Pct" are per cent; the rest is added.</summary>
[RowsOf("Skill_Magic_4")]
public sealed class __TABLE_UPC_SKILL_TYPE_4
{
    public uint dwID;
    public int iBuffType;
    public int iRadius;
    public int iDuration;
    public int iAttackSpeed;
    public int iMoveSpeed;
    public int iAC;
    public int iACPct;
    public int iAttack;
    public int iMagicAttack;
    public int iMaxHP;
    public int iMaxHPPct;
    public int iMaxMP;
    public int iMaxMPPct;
    public int iStr;
    public int iSta;
    public int iDex;
    public int iInt;
    public int iMAP;
    public int iFireResist;
    public int iColdResist;
    public int iLightningResist;
    public int iMagicResist;
    public int iDeseaseResist;
    public int iPoisonResist;
    public int iExpPct;

    public __TABLE_UPC_SKILL_TYPE_4 Clone() => (__TABLE_UPC_SKILL_TYPE_4)MemberwiseClone();
}

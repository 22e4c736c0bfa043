namespace Velquor.Core;

/// <summary>A skill: what it costs, what it shows and on whom it works.</summary>
[RowsOf("skill_magic_main")]
public sealed class __TABLE_UPC_SKILL
{
    public uint dwID;
    public string szEngName = "";
    public string szName = "";
    public string szDesc = "";
    public int iSelfAnimID1 = -1;
    public int iSelfAnimID2 = -1;
    public int idwTargetAnimID;
    public int iSelfFX1;
    public int iSelfPart1;
    public int iSelfFX2;
    public int iSelfPart2;
    public int iFlyingFX;
    public int iTargetFX;
    public int iTargetPart;
    public int iTarget;
    public int iNeedLevel;
    public int iNeedSkill;
    public int iExhaustMSP;
    public int iExhaustHP;
    public short siUnknown25_20;
    public uint dwNeedItem;
    public uint dwExhaustItem;
    public int iCastTime;
    public int iReCastTime;
    public float fIDK0;
    public byte byUnknown25_26;
    public float fIDK1;
    public int iPercentSuccess;
    public uint dw1stTableType; // 0: none
    public uint dw2ndTableType;
    public int iValidDist;
    public int iIDK2;
    public uint dwUnknown25_33;
    public int iUnknown25_34;
    public uint dwSkillGroup25; // The icon, when it is not 0
    public byte byUnknown25_36;
    public byte byUnknown25_37;
    public int iUnknown25_38;

    /// <summary>A copy of the row; the texts are shared.</summary>
    public __TABLE_UPC_SKILL Clone() => (__TABLE_UPC_SKILL)MemberwiseClone();
}

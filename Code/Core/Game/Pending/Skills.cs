namespace Velquor.Core;

// Skills and effects: signatures only.

/// <summary>What a skill that strengthens or weakens does.</summary>
public sealed class __TABLE_UPC_SKILL_TYPE_4
{
    public uint dwID;

    public __TABLE_UPC_SKILL_TYPE_4 Clone() => (__TABLE_UPC_SKILL_TYPE_4)MemberwiseClone();
}

public sealed class CQ7FXMgr : CGameBase;

public class CQ7FXBundle : CQ7BaseFileAccess
{
    public static float m_fEffectSndDist;
}

public sealed class CQ7FXBundleGame : CQ7FXBundle;

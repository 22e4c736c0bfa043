namespace Velquor.Core;

/// <summary>The skill that the player carries, and where it comes from.</summary>
public sealed class __SkillSelectInfo
{
    /// <summary>One of the UIWND_ constants.</summary>
    public byte UIWnd;
    public int iOrder;
    public __IconItemSkill? pSkillDoneInfo;
}

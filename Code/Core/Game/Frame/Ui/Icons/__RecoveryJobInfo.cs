namespace Velquor.Core;

/// <summary>A move that waits for the server, with all that is needed to undo it.</summary>
public sealed class __RecoveryJobInfo
{
    /// <summary>The item that moves.</summary>
    public __IconItemSkill? pItemSource;
    public __UIWndIconInfo UIWndSourceStart;
    public __UIWndIconInfo UIWndSourceEnd;

    /// <summary>The item that makes room for it, null for an empty slot.</summary>
    public __IconItemSkill? pItemTarget;
    public __UIWndIconInfo UIWndTargetStart;
    public __UIWndIconInfo UIWndTargetEnd;

    public int m_iPage;
}

namespace Velquor.Core;

/// <summary>A window that is only looked at: the pointer goes through to what lies behind it.</summary>
public class CUIClickThrough : CQ7UIBase
{
    public override int MouseProc(int flags, _POINT current, _POINT previous) => Q7UIDef.UI_MOUSEPROC_NONE;
}

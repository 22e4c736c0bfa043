using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Holds the state bar's icons of lasting effects. It is a window of its own, so that they stay when the bar is switched off.</summary>
public sealed class CUIMagicRow(CUIStateBar owner) : CQ7UIBase
{
    public const string Layout = @"ui\re_magicrow.uif";

    public override bool ReceiveMessage(CQ7UIBase sender, uint message) => owner.ReceiveMessage(sender, message);

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        var isDragged = owner.OfflineDragMagicIcons(flags, current, previous);
        var result = isDragged ? UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION : base.MouseProc(flags, current, previous);
        // The row keeps the mouse on its way over other windows.
        if (owner.m_bOfflineIconPress)
            TakeCapture();
        else
            GiveCaptureBack();
        return result;
    }
}

namespace Velquor.Core;

/// <summary>The base of windows that get the keys as soon as they show. Escape hides them, and the window behind has the keys again.</summary>
public abstract class CUIFocusWindow : CQ7UIBase
{
    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        this.PassFocus(visible);
    }

    public override void SetVisibleWithNoSound(bool visible, bool work = false, bool refocus = false)
    {
        base.SetVisibleWithNoSound(visible, work, refocus);
        if (refocus)
            this.PassFocus(visible);
    }

    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_ESCAPE)
            return base.OnKeyPress(key);
        SetVisible(false);
        return true;
    }
}

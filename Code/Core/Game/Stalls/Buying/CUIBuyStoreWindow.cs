using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A window of the buying merchant. Its icons are only looked at: a press belongs to the area under them.</summary>
public abstract class CUIBuyStoreWindow : CUIClanSub25
{
    private const string Agree = "btn_msg_ok";

    /// <summary>The panel that lies over the other controls now, if any.</summary>
    protected virtual CQ7UIBase? OpenPanel => null;

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (!StallUi.IsIconMessage(message))
            return message == UIMSG_BUTTON_CLICK && OnButton(sender.m_szID.ToLowerInvariant());
        SetState(UI_STATE_COMMON_NONE);
        if (message == UIMSG_ICON_RUP && COfflineUI.Mobil25 && OpenPanel == null)
            UseIcon(sender);
        return true;
    }

    /// <summary>Does what a press on the icon's area does: a finger only chooses icons, and the item's card has the button.</summary>
    protected virtual void UseIcon(CQ7UIBase icon)
    {
        var middle = new _POINT((icon.m_rcRegion.left + icon.m_rcRegion.right) / 2, (icon.m_rcRegion.top + icon.m_rcRegion.bottom) / 2);
        MouseProc(UI_MOUSE_LBCLICK, middle, middle);
    }

    // What a panel covers is neither pressed nor shows its tooltip.
    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        m_bVisible && s_pMouseCapture25 == null && m_eState != UI_STATE_COMMON_MOVE && OpenPanel is { } panel && panel.IsIn(current.x, current.y)
            ? panel.MouseProc(flags, current, previous)
            : base.MouseProc(flags, current, previous);

    /// <summary>Return agrees to what a panel asks.</summary>
    public override bool OnKeyPress(int key)
    {
        if (key == DInput.DIK_RETURN && F(OpenPanel, Agree) != null)
            return OnButton(Agree);
        if (key != DInput.DIK_ESCAPE)
            return base.OnKeyPress(key);
        Leave();
        return true;
    }

    public override void OnRender()
    {
        base.OnRender();
        StallUi.TickTooltip(this, isAsking: OpenPanel != null);
    }

    protected static bool IsShown(CQ7UIBase? panel) => panel?.m_bVisible == true;

    /// <summary>Takes a click by the control's id, in small letters; false for one that means nothing here.</summary>
    protected abstract bool OnButton(string id);

    /// <summary>What Escape and the close button do.</summary>
    protected virtual void Leave() => SetVisible(false);

    /// <summary>The area on which the left button has just gone down, -1 for none.</summary>
    protected int Pressed(CQ7UIArea?[] areas, int flags, _POINT point) =>
        m_bVisible && (flags & UI_MOUSE_LBCLICK) != 0 ? StallUi.IndexAt(areas, point) : -1;

    /// <summary>Shows a panel in front of the icons, or hides it.</summary>
    protected static void ShowPanel(CQ7UIBase? panel, bool isShown)
    {
        if (isShown && !IsShown(panel))
            StallUi.Raise(panel);
        panel?.SetVisible(isShown);
    }

    protected override void OnHidden25() => StallUi.TickTooltip(this);
}

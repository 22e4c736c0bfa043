namespace Velquor.Core;

/// <summary>The small menu with the buttons that the taskbar has no room for.</summary>
public sealed class CUITaskbarSub25 : CQ7UIBase
{
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK) return base.ReceiveMessage(sender, message);
        SetVisible(false);
        CGameProcedure.s_pProcMain?.TaskbarButton25(sender.m_szID);
        return true;
    }

    public override bool OnKeyPress(int key) => this.HidesBy(key) || base.OnKeyPress(key);
}

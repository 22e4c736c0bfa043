namespace Velquor.Core;

/// <summary>The small menu with the buttons that the taskbar has no room for.</summary>
public sealed class CUITaskbarSub25 : CQ7UIBase
{
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        SetVisible(false);
        CGameProcedure.s_pProcMain?.TaskbarButton25(sender.m_szID);
        return true;
    }

    public override bool OnKeyPress(int key) => this.HidesBy(key) || base.OnKeyPress(key);

    /// <summary>A press beside the menu closes it. Its own button does so by itself.</summary>
    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || CGameProcedure.s_pLocalInput is not { } input || (input.MouseGetFlag() & Q7UIDef.UI_MOUSE_LBCLICK) == 0)
            return;
        var at = input.MouseGetPos();
        if (!IsIn(at.x, at.y) && TaskbarLayout.Button("btn_menu")?.IsIn(at.x, at.y) != true)
            SetVisible(false);
    }
}

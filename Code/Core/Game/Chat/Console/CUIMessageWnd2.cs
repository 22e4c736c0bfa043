using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The folded bar of the information window.</summary>
public class CUIMessageWnd2 : CQ7UIBase
{
    /// <summary>The button unfolds the window.</summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || !sender.HasId("btn_on"))
            return base.ReceiveMessage(sender, message);
        CGameProcedure.s_pProcMain?.CommandToggleUIMsgWnd();
        return true;
    }
}

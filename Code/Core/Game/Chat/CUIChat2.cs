using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The folded bar of the chat window.</summary>
public sealed class CUIChat2 : CQ7UIBase
{
    /// <summary>The button unfolds the window.</summary>
    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || sender?.HasId("btn_on") != true)
            return false;
        CGameProcedure.s_pProcMain?.CommandToggleUIChat();
        return true;
    }
}

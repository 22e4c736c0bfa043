using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The button that opens the state of the siege, where the content lacks the later windows.</summary>
public sealed class CUISiegeOpen25 : CQ7UIBase
{
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        CGameProcedure.s_pProcMain?.SiegeSituation25();
        return true;
    }
}

namespace Velquor.Core;

/// <summary>The friends, of whom one is picked as a letter's recipient.</summary>
public sealed class CUIMailList25 : CQ7UIBase
{
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message is not (Q7UIDef.UIMSG_LIST_SELCHANGE or Q7UIDef.UIMSG_LIST_DBLCLK) || sender is not CQ7UIList list)
            return false;
        if (list.GetString(list.m_iCurSel, out var name))
            CGameProcedure.s_pProcMain?.m_pUIMailBox25?.PickAddress25(name);
        return true;
    }
}

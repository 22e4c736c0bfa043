using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The auto-hunt's part of the HUD. <see cref="COffline2622Genie"/> fills it and takes its clicks.</summary>
public sealed class COffline2622GenieBar : CQ7UIBase
{
    // Most of its buttons undo with the next click what they have done.
    private DoubleClicks _clicks;

    public bool IsMoving => m_eState == UI_STATE_COMMON_MOVE;

    public override bool OnKeyPress(int key) => key == DInput.DIK_ESCAPE ? CHudPos25.Escape25(this, key) : base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        var id = sender.m_szID;
        if (message != UIMSG_BUTTON_CLICK || !(id.StartsWith("btn_genie_", StringComparison.Ordinal) || id.StartsWith("btn_Target", StringComparison.Ordinal)))
            return false;
        if (!_clicks.IsSecond(sender))
            COffline2622Genie.s_pInstance?.BarClick(id);
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        var wasMoving = IsMoving;
        var result = base.MouseProc(flags, current, previous);
        if (wasMoving && !IsMoving)
            COffline2622Genie.KeepBarPlace(this);
        return result;
    }
}

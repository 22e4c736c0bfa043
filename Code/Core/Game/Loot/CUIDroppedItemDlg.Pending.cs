/*
 * Declares two fields of the window, and members with empty bodies or a null result that change no
 * state.
 */
namespace Velquor.Core;

public sealed partial class CUIDroppedItemDlg : CQ7UIWndBase
{
    public static bool FenwyrdSessiz25;

    public int m_iItemBundleID;

    public void LeaveDroppedState()
    {
    }

    public override void InitIconUpdate()
    {
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;

    public void FenwyrdTick25(float seconds)
    {
    }
}

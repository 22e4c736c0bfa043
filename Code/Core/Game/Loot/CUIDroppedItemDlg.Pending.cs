namespace Velquor.Core;

public sealed partial class CUIDroppedItemDlg : CQ7UIBase
{
    public static bool FenwyrdSessiz25;

    public int m_iItemBundleID;

    public void LeaveDroppedState()
    {
    }
}

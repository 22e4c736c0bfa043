namespace Velquor.Core;

public sealed partial class CUIDroppedItemDlg : CQ7UIBase
{
    public static bool FenwyrdSessiz25;
}

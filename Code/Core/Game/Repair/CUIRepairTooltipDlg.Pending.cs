/*
 * InitPos has an empty body, so calling it changes nothing.
 */
namespace Velquor.Core;

public sealed partial class CUIRepairTooltipDlg : CQ7UIBase
{
    public void InitPos()
    {
    }
}

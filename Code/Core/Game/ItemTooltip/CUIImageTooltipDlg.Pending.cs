/*
 * Reports false for any row, and does nothing when asked to place, show or hide the tooltip.
 */
namespace Velquor.Core;

public sealed partial class CUIImageTooltipDlg : CQ7UIBase
{
    public bool LoadFile25(__TABLE_UI_RESRC? row) => false;

    public void InitPos()
    {
    }

    public void DisplayTooltipsEnable(int x, int y, __IconItemSkill item, bool showPrice, bool buyVariant)
    {
    }

    public void DisplayTooltipsDisable()
    {
    }
}

/*
 * Finds no item for any icon, and its updates leave the window unchanged.
 */
namespace Velquor.Core;

public sealed partial class CUIPerTradeDlg : CQ7UIWndBase
{
    public override void InitIconUpdate()
    {
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;

    public void GoldUpdate()
    {
    }
}

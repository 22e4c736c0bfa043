namespace Velquor.Core;

public sealed partial class CUIPerTradeDlg : CQ7UIBase
{
    public void GoldUpdate()
    {
    }
}

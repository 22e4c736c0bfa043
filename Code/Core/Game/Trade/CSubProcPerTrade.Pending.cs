namespace Velquor.Core;

public sealed partial class CSubProcPerTrade : CGameBase
{
    public void InitPerTradeDlg(CUIManager manager)
    {
    }
}

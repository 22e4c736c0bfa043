namespace Velquor.Core;

public sealed partial class CUIWebView25 : CQ7UIBase
{
    public Action? OnClose;

    public void Open25(string address, string info)
    {
    }

    public void MobilMagazaAc25()
    {
    }
}

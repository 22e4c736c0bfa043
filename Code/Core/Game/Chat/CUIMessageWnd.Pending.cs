namespace Velquor.Core;

public sealed partial class CUIMessageWnd : CQ7UIBase
{
    public void AddMsg(string text, uint color)
    {
    }

    public void UstSatirBosalt80()
    {
    }
}

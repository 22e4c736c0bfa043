namespace Velquor.Core;

public sealed partial class CUIChat : CQ7UIBase
{
    public void AddChatMsg(byte kind, string text, uint color)
    {
    }
}

namespace Velquor.Core;

public sealed partial class CUIItemUpgrade : CQ7UIBase
{
    public void GoldUpdate()
    {
    }
}

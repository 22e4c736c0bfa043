/*
 * Offers category, open and close calls that leave the window unchanged.
 */
namespace Velquor.Core;

public sealed partial class CUICmdList : CQ7UIBase
{
    public void CreateCategoryList()
    {
    }

    public void Open()
    {
    }

    public void Close()
    {
    }
}

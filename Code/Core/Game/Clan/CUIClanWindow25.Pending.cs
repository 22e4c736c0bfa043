/*
 * Holds Open25 and Refresh25 with empty bodies that do nothing.
 */
namespace Velquor.Core;

public sealed partial class CUIClanWindow25 : CQ7UIBase
{
    public void Open25(int x, int y)
    {
    }

    public void Refresh25()
    {
    }
}

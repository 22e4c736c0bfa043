/*
 * Leaves resetting, adding and updating without effect; InfoGetCur answers false with a fresh
 * __WarpInfo.
 */
namespace Velquor.Core;

public sealed partial class CUIWarp : CQ7UIBase
{
    public void Reset()
    {
    }

    public void InfoAdd(__WarpInfo info)
    {
    }

    public void UpdateList()
    {
    }

    public bool InfoGetCur(out __WarpInfo destination)
    {
        destination = new __WarpInfo();
        return false;
    }
}

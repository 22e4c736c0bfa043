/*
 * Offers a reset that leaves the window as it is.
 */
namespace Velquor.Core;

public sealed partial class CUIBorderScore25 : CQ7UIBase
{
    public void Reset25()
    {
    }
}

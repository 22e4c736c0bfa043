/*
 * Two methods of the class change window with empty bodies.
 */
namespace Velquor.Core;

public sealed partial class CUIClassChange : CQ7UIBase
{
    public void RestorePrevClass()
    {
    }

    public void Open(int result)
    {
    }
}

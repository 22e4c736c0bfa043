/*
 * Reports no forms for any item, and opens nothing.
 */
namespace Velquor.Core;

public sealed partial class CUIDisguiseRing : CQ7UIBase
{
    public bool HasForms25(uint item) => false;

    public void Open(uint skill)
    {
    }
}

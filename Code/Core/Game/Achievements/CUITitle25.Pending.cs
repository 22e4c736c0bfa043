/*
 * Gives the titles window a Show that does nothing.
 */
namespace Velquor.Core;

public sealed partial class CUITitle25 : CQ7UIBase
{
    public void Show()
    {
    }
}

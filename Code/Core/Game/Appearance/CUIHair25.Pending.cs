/*
 * Offers an Open25 that has no effect.
 */
namespace Velquor.Core;

public sealed partial class CUIHair25 : CQ7UIBase
{
    public void Open25()
    {
    }
}

/*
 * Accepts a toggle call and does nothing with it.
 */
namespace Velquor.Core;

public static partial class COffline2622PetWindow
{
    public static void Toggle2622()
    {
    }
}

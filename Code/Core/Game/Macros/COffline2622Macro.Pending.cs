/*
 * Offers a static ToggleList whose body is empty and does nothing.
 */
namespace Velquor.Core;

public static partial class COffline2622Macro
{
    public static void ToggleList()
    {
    }
}

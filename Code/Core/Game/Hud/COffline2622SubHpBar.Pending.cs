/*
 * Offers a tick that does nothing and keeps no state.
 */
namespace Velquor.Core;

public static partial class COffline2622SubHpBar
{
    public static void Tick25xx()
    {
    }
}

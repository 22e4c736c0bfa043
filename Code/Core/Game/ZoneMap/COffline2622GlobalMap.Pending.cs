/*
 * Keeps a static reference to the map window, null until set.
 */
namespace Velquor.Core;

public sealed partial class COffline2622GlobalMap : CQ7UIBase
{
    public static COffline2622GlobalMap? s_pInstance;

    public static void Open(bool toggle)
    {
    }
}

/*
 * Holds the shared instance; Open ignores bToggle and does nothing.
 */
namespace Velquor.Core;

public sealed partial class COffline2622Title : COffline2622Window
{
    public static COffline2622Title? s_pInstance;

    public static void Open(bool bToggle)
    {
    }
}

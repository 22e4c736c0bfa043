namespace Velquor.Core;

public static partial class COffline2622MiniMenu
{
    public static void TickKeys()
    {
    }

    public static void OpenFor(CPlayerBase player, _POINT pointer)
    {
    }
}

namespace Velquor.Core;

public static partial class COffline2622RightExchange
{
    public static void TickChooser25()
    {
    }

    public static void Reset25()
    {
    }
}

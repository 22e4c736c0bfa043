namespace Velquor.Core;

public static partial class COffline2622InfoColumn
{
    public static void Tick()
    {
    }

    public static void Reset25()
    {
    }
}

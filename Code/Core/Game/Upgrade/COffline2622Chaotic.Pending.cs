namespace Velquor.Core;

public static partial class COffline2622Chaotic
{
    public static void Reset25()
    {
    }
}

namespace Velquor.Core;

public static partial class COffline2622CharSeal
{
    public static void Reset25()
    {
    }
}

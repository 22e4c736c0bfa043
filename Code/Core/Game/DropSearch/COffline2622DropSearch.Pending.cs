namespace Velquor.Core;

public sealed partial class COffline2622DropSearch : COffline2622Window
{
    public static void Open(bool toggle)
    {
    }
}

/*
 * Holds a message box handler and a town request, both empty.
 */
namespace Velquor.Core;

public static partial class COffline2622TorvekRank
{
    public static void OnMsgBox(int behaviour, bool yes)
    {
    }

    public static void AskTown()
    {
    }
}

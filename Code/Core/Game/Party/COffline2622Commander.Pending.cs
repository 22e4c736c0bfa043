/*
 * Does nothing with a message box reply and claims no hotkey.
 */
namespace Velquor.Core;

public static partial class COffline2622Commander
{
    public static void OnMsgBox(int behaviour, bool yes)
    {
    }

    public static bool OnHotKey(int slot) => false;
}

/*
 * Takes or clears a notice text; neither call has an effect.
 */
namespace Velquor.Core;

public static partial class COffline2622TopNotice
{
    public static void Set(string text)
    {
    }

    public static void Clear()
    {
    }
}

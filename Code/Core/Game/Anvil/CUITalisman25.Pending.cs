/*
 * Holds an Open25 with an empty body, which does nothing.
 */
namespace Velquor.Core;

public static partial class CUITalisman25
{
    public static void Open25()
    {
    }
}

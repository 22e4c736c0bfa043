/*
 * Holds an `Open25` that takes no arguments and does nothing.
 */
namespace Velquor.Core;

public static partial class CUIItemCreator25
{
    public static void Open25()
    {
    }
}

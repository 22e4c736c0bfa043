/*
 * Declares an Open25 with an empty body: calling it does nothing.
 */
namespace Velquor.Core;

public static partial class CUIBoxBatch25
{
    public static void Open25()
    {
    }
}

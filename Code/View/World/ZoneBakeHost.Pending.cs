/*
 * Offers a Clear that does nothing and returns at once.
 */
namespace Velquor.View;

public static partial class ZoneBakeHost
{
    public static void Clear()
    {
    }
}

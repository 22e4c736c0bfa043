/*
 * Accepts a release count and a request to open, and acts on neither.
 */
namespace Velquor.Core;

public static partial class COffline2622HermeticSeal
{
    public static void RecvNeed(uint item, int count)
    {
    }

    public static void Open2622()
    {
    }
}

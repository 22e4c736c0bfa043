/*
 * Accepts a count through Status and does nothing with it.
 */
namespace Velquor.Core;

public sealed partial class COffline2622Roulette : COffline2622Window
{
    public static void Status(int count)
    {
    }
}

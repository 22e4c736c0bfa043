/*
 * Takes the result of a seal request and does nothing with it.
 */
namespace Velquor.Core;

public sealed partial class COffline2622ItemSeal
{
    public static void OnResult(byte type, byte result, uint item, int cell)
    {
    }
}

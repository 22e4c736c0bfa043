/*
 * Takes the result of setting a code without acting on it.
 */
namespace Velquor.Core;

public static partial class COffline2622SealKey
{
    public static void RecvSetCode(byte result)
    {
    }
}

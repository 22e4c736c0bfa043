/*
 * Holds a callback that takes a byte, and an empty key tick.
 */
namespace Velquor.Core;

public static partial class COffline2622Ladder
{
    public static Action<byte>? HostRequest;

    public static void TickKeys()
    {
    }
}

/*
 * Gives static entry points for whispers in both directions, and a switch, Enabled, that starts as
 * false.
 */
namespace Velquor.Core;

public static partial class COffline2622Whisper
{
    public static void Incoming(string name, string message)
    {
    }

    public static void Reset25()
    {
    }

    public static bool Enabled;

    public static void Outgoing(string name, string message)
    {
    }
}

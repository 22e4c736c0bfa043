/*
 * Offers the entry points of the exchange with bodies that do nothing or answer false, so calling
 * them changes no state. Only the three host hooks hold something, and ResetHooks empties them
 * when the client is reset.
 */
namespace Velquor.Core;

public static partial class COffline2622RightExchange
{
    public static void TickChooser25()
    {
    }

    public static void Reset25()
    {
    }

    public static Action<byte, uint>? HostInfo;
    public static Action<byte, uint, uint>? HostGive;
    public static Action<uint, byte, byte>? HostGenerator;

    public readonly record struct Entry(uint Item, uint Count, uint Expire);

    public static void Marks(byte[] types, uint[] items)
    {
    }

    public static void Lists(byte type, List<uint> items)
    {
    }

    public static void Info(byte type, uint item, List<Entry> entries)
    {
    }

    public static void Result(bool ok, uint item)
    {
    }

    public static bool TryOpen(int cell) => false;

    public static bool TryOpenById(int cell, uint item) => false;

    public static bool IsPusItem25(uint item) => false;

    /// <summary>
    /// A static delegate keeps its target alive, so without this a hook could outlast the client
    /// that set it.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostInfo = null;
        HostGive = null;
        HostGenerator = null;
    }
}

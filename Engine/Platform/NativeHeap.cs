using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>
/// The heap of the C library, from which drivers and other native code take their memory. GNU's keeps most of what was given back; others
/// need no advice, and there nothing happens.
/// </summary>
public static partial class NativeHeap
{
    private const string Gnu = "libc.so.6";
    private const int MapThreshold = -3, LargeBlock = 128 << 10;
    private const int MostHeaps = -8, Heaps = 2;

    /// <summary>
    /// Has the library keep little. Large blocks go back to the system as soon as they are free: by itself it raises the size from which they do
    /// with each of them, and soon keeps them all. And few threads get a heap of their own. To be called before anything else takes memory.
    /// </summary>
    public static void KeepLittle() => Ask(static () => mallopt(MapThreshold, LargeBlock) + mallopt(MostHeaps, Heaps));

    /// <summary>Gives back what lies free right now.</summary>
    public static void GiveBack() => Ask(static () => malloc_trim(0));

    private static void Ask(Func<int> request)
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            request();
        }
        catch (DllNotFoundException)
        {
            // another library
        }
    }

    [LibraryImport(Gnu)]
    private static partial int mallopt(int what, int value);

    [LibraryImport(Gnu)]
    private static partial int malloc_trim(nint leave);
}

using System.Runtime.InteropServices;

namespace Velquor.Client;

/// <summary>Windows gives a program with a window no console. What it prints goes to the one it was started from, if any.</summary>
internal static partial class CallerConsole
{
    private const uint Callers = uint.MaxValue;

    /// <summary>Whether nobody can read what the program prints.</summary>
    public static bool IsMissing => OperatingSystem.IsWindows() && Console.OpenStandardOutput() == Stream.Null;

    public static void Join()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(Callers);
    }

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(uint process);
}

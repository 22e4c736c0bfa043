using System.Buffers.Text;
using Microsoft.Win32.SafeHandles;

namespace Ombra;

/// <summary>How much memory the process holds. It is asked in every frame, and on Linux the runtime's own answer allocates kilobytes.</summary>
internal static class ProcessMemory
{
    private const string PagesFile = "/proc/self/statm";

    private static readonly SafeFileHandle? Pages = OperatingSystem.IsLinux() && File.Exists(PagesFile) ? File.OpenHandle(PagesFile) : null;

    /// <summary>The working set, in bytes.</summary>
    public static long Resident()
    {
        if (Pages == null)
            return Environment.WorkingSet;
        Span<byte> line = stackalloc byte[128];
        line = line[..RandomAccess.Read(Pages, line, 0)];
        // The line's second number
        return Utf8Parser.TryParse(line[(line.IndexOf((byte)' ') + 1)..], out long pages, out _) ? pages * Environment.SystemPageSize : 0;
    }
}

namespace Velquor.View;

public sealed partial class ContentUpdateScreen
{
    /// <summary>What has to stay free of the disk beside a download.</summary>
    public const long MinFreeBytes = 2L << 30;

    /// <summary>Gives the free bytes of the disk; null for the real ones.</summary>
    internal static Func<long>? FreeBytes;

    /// <summary>Whether a download fits. A system that does not tell its free space does not stop one.</summary>
    /// <param name="free">The free bytes; -1 when they are unknown.</param>
    /// <param name="need">The bytes of the download.</param>
    public static bool HasDiskSpace(out long free, long need)
    {
        free = FreeBytes?.Invoke() ?? Platform.FreeDisk(Files.Data);
        if (free == long.MaxValue)
            free = -1;
        return free < 0 || free >= need + MinFreeBytes;
    }

    [Reset(Lifetime.Host)]
    private static void ResetDiskStatics() => FreeBytes = null;
}

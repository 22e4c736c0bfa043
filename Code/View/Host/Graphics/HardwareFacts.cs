namespace Velquor.View;

/// <summary>What the choice of a graphics preset knows of the machine. Memory is in MB, 0 where the system does not say.</summary>
internal readonly record struct HardwareFacts(string Gpu, string Model, int VideoMemory, int Memory, int Cores, string Api)
{
    private const string SharingChip = "Apple ";

    /// <summary>A Mac's own chip names no memory, as it shares the system's: half of that counts as its own.</summary>
    public int VideoMemory { get; } = VideoMemory == 0 && Gpu.StartsWith(SharingChip, StringComparison.Ordinal) ? Memory / 2 : VideoMemory;

    public static HardwareFacts Read() =>
        new(Graphics.DeviceName, Platform.DeviceModel, Graphics.VideoMemoryMb, Platform.MemoryMb, Platform.Cores, Graphics.ApiName);
}

using System.Security.Cryptography;
using System.Text;
using Microsoft.Win32;

namespace Velquor.View;

/// <summary>Tells this device from others.</summary>
public static class DeviceIdentity
{
    private static readonly Lazy<string> s_uniqueId = new(() => MachineId() is { Length: > 0 } id
        ? Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes("velquor|" + id)))[..32]
        : "n/a");

    /// <summary>The same text in every run on this device, from which nobody learns the system's own id; "n/a" when there is none.</summary>
    public static string UniqueId => s_uniqueId.Value;

    private static string? MachineId()
    {
        try
        {
            return OperatingSystem.IsWindows()
                ? Registry.GetValue(@"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography", "MachineGuid", null) as string
                : File.ReadAllText("/etc/machine-id").Trim();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return Platform.DeviceId; // macOS has no such file
        }
    }
}

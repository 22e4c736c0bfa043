namespace Velquor.Practice.Server;

/// <summary>A device that may log in to an account, as it is kept.</summary>
/// <param name="Key">A hash of what names the device to the log-in server; see <see cref="TrustedDevices"/>.</param>
internal sealed record TrustedDevice(uint Id, string Name, string Key, DateTimeOffset Added)
{
    public DateTimeOffset LastUsed { get; set; }
}

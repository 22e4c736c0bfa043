using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>An account's VIP storage, as it is kept.</summary>
internal sealed class VipVault : Vault
{
    /// <summary>A hash of <see cref="PasswordHash"/>, never the password; null without one.</summary>
    public string? Password { get; set; }

    /// <summary>Whether it asks for the password. Who has forgotten it takes it out of the account's file, or types another there.</summary>
    [JsonIgnore]
    public bool IsLocked => PasswordHash.IsHash(Password);

    /// <summary>When its keys run out, in seconds since 1970.</summary>
    public uint PaidUntil { get; set; }
}

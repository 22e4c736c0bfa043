namespace Velquor.Practice.Server;

/// <summary>What players read of the realm, and whom it lets in.</summary>
internal sealed class RealmInfo
{
    public required string Name { get; init; }

    /// <summary>The version of the game that the server plays; the client accepts only its own.</summary>
    public required ushort Version { get; init; }

    /// <summary>Older clients are told to update.</summary>
    public required Version OldestClient { get; init; }

    /// <summary>How many players may be connected.</summary>
    public required int Capacity { get; init; }

    /// <summary>What the server list offers.</summary>
    public required ServerEntry[] Servers { get; init; }

    /// <summary>The seal code of accounts without one of their own.</summary>
    public required string SealCode { get; init; }

    /// <summary>At most three of them are shown.</summary>
    public required Notice[] News { get; init; }

    public required NationInfo Dorvask { get; init; }
    public required NationInfo Vantiel { get; init; }

    /// <summary>Why a client may not come in; null when it may.</summary>
    public Refusal? Admit(Hello hello) =>
        System.Version.TryParse(hello.ClientVersion, out var version) && version >= OldestClient
            ? null
            : new Refusal(RejectReason.ClientVersionTooOld, $"this server needs version {OldestClient} or later");

    /// <param name="Name">As players read it.</param>
    /// <param name="Crowd">How many players it seems to have besides the real ones.</param>
    internal sealed record ServerEntry(string Name, int Crowd);

    internal sealed record Notice(string Title, string Text);

    /// <summary>What the server list says of a nation.</summary>
    internal sealed record NationInfo(string King, string Notice);
}

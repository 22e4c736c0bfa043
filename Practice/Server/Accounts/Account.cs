namespace Velquor.Practice.Server;

/// <summary>An account with its characters, as it is kept.</summary>
internal sealed class Account
{
    public const int Slots = 4;

    public required string Name { get; init; }

    /// <summary>A hash of <see cref="PasswordHash"/>, never the password. Without one the next log-in sets it: whoever has forgotten his takes it out of the file.</summary>
    public string? Password { get; set; }

    /// <summary>A hash of its own seal code, as that of its password; null for the realm's.</summary>
    public string? SealCode { get; set; }

    /// <summary>Whether <see cref="Devices"/> alone may log in.</summary>
    public bool OnlyTrustedDevices { get; set; }

    public List<TrustedDevice> Devices { get; init; } = [];

    /// <summary>What its player wrote to the staff, the last first.</summary>
    public List<Ticket> Tickets { get; init; } = [];

    /// <summary>1 Dorvask, 2 Vantiel, 0 for none yet.</summary>
    public byte Nation { get; set; }

    /// <summary>In which language the realm speaks to it; null for that of its game.</summary>
    public string? Language { get; set; }

    /// <summary>When each kind of premium that it has had runs out.</summary>
    public SortedDictionary<byte, DateTimeOffset> Premiums { get; init; } = [];

    public byte PremiumInUse { get; set; }

    /// <summary>Null for one that has never been at the power-up store.</summary>
    public StoreAccount? Store { get; set; }

    /// <summary>The characters that it sealed, by the ids of their rings, wherever those are now.</summary>
    public SortedDictionary<uint, Character> Sealed { get; init; } = [];

    /// <summary>Its characters, those in rings too.</summary>
    public IEnumerable<Character> AllCharacters() => Characters.OfType<Character>().Concat(Sealed.Values);

    public Vault Warehouse { get; init; } = new();

    public VipVault VipStorage { get; init; } = new();

    /// <summary>One for each place of the character selection; null for a free one.</summary>
    public Character?[] Characters { get; init; } = new Character?[Slots];
}

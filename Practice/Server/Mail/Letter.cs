namespace Velquor.Practice.Server;

/// <summary>A letter, as it is kept.</summary>
internal sealed record Letter(string Sender, string Subject, string Text, DateTimeOffset Sent)
{
    /// <summary>The name by which its writer is known now.</summary>
    public string Sender { get; set; } = Sender;

    /// <summary>Whether the realm wrote it, in both languages.</summary>
    public bool IsOfRealm { get; init; }

    public uint Id { get; set; }

    public bool IsRead { get; set; }

    public Item? Item { get; set; }

    public uint Money { get; set; }

    /// <summary>A letter of the realm's own. Whoever gets it reads his language alone.</summary>
    public static Letter OfRealm(string sender, string subject, string text, DateTimeOffset sent) => new(sender, subject, text, sent) { IsOfRealm = true };
}

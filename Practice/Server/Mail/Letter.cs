namespace Velquor.Practice.Server;

/// <summary>A letter, as it is kept.</summary>
internal sealed record Letter(string Sender, string Subject, string Text, DateTimeOffset Sent)
{
    public uint Id { get; set; }

    public bool IsRead { get; set; }

    public Item? Item { get; set; }

    public uint Money { get; set; }
}

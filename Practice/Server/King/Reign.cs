namespace Velquor.Practice.Server;

/// <summary>What belongs to a crown. It is kept with the character that wears it.</summary>
internal sealed class Reign
{
    /// <summary>When the king was elected.</summary>
    public DateTimeOffset Since { get; set; }

    /// <summary>What the king says of himself. Everybody reads it who chooses a server.</summary>
    public string Notice { get; set; } = "";

    public uint Treasury { get; set; } = 100_000_000;

    /// <summary>What the king may take for himself.</summary>
    public uint Tribute { get; set; }

    public byte TaxRate { get; set; } = 5;
}

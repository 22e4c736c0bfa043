namespace Velquor.Practice.Server;

/// <summary>What a king has of his crown. It is kept with his character.</summary>
internal sealed class Reign
{
    /// <summary>When the king was elected.</summary>
    public DateTimeOffset Since { get; set; }

    /// <summary>What the king says of himself. Everybody reads it who chooses a server.</summary>
    public string Notice { get; set; } = "";

    /// <summary>What the king may take for himself.</summary>
    public uint Tribute { get; set; }

    public byte TaxRate { get; set; } = Shops.UsualTax;
}

namespace Velquor.Practice.Server;

/// <summary>How far a character is with Torvek's tower, as it is kept.</summary>
internal sealed class TowerRecord
{
    public uint OpenStages { get; set; } = 1;

    /// <summary>The seconds of its fastest victory; null for none.</summary>
    public uint? Best { get; set; }

    /// <summary>The day on which it last climbed, and what that day has left of free entrances.</summary>
    public DateOnly Day { get; set; }

    public uint Entrances { get; set; }
}

using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>What the lands of Mirvane have paid and their lord has not levied yet, and the rates that he has set.</summary>
internal sealed record CastleTaxes
{
    private const short UsualRate = 5;

    public uint Dungeon { get; init; }

    public uint Pellisar { get; init; }

    public uint Mirvane { get; init; }

    public short PellisarRate { get; init; } = UsualRate;

    public short MirvaneRate { get; init; } = UsualRate;

    [JsonIgnore]
    public uint Sum => Dungeon + Pellisar + Mirvane;

    public CastleTaxes With(CastleTaxes more) =>
        this with { Dungeon = Dungeon + more.Dungeon, Pellisar = Pellisar + more.Pellisar, Mirvane = Mirvane + more.Mirvane };
}

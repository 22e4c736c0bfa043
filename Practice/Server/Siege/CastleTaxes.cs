using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>What the lands of Mirvane have paid and their lord has not levied yet, and the rates that he has set.</summary>
internal sealed record CastleTaxes
{
    public uint Dungeon { get; init; }

    public uint Pellisar { get; init; }

    public uint Mirvane { get; init; }

    public short PellisarRate { get; init; } = Shops.UsualTax;

    public short MirvaneRate { get; init; } = Shops.UsualTax;

    [JsonIgnore]
    public uint Sum => Dungeon + Pellisar + Mirvane;

    /// <summary>Adds what the lands pay at the usual rates, as much of it as those that are set bring.</summary>
    public CastleTaxes With(CastleTaxes usual) => this with
    {
        Dungeon = Dungeon + usual.Dungeon,
        Pellisar = Pellisar + usual.Pellisar * (uint)PellisarRate / Shops.UsualTax,
        Mirvane = Mirvane + usual.Mirvane * (uint)MirvaneRate / Shops.UsualTax,
    };
}

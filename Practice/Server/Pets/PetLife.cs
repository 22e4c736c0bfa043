using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>A pet, as the item that stands for it keeps it.</summary>
internal sealed class PetLife
{
    public const int Slots = 4, FullStomach = 10000, FullExperience = 10000;

    /// <summary>From here on it eats nothing more: it is hungry again after some seconds, but not for a meal.</summary>
    public const int Sated = 9900;

    private const byte HoldsPet = 1;

    public required uint Id { get; init; }

    public required string Name { get; init; }

    public byte Level { get; set; } = 1;

    /// <summary>Towards the next level, in hundredths of a per cent.</summary>
    public ushort Experience { get; set; }

    /// <summary>How full it is, in hundredths of a per cent.</summary>
    public short Satisfaction { get; set; } = FullStomach;

    /// <summary>What it carries.</summary>
    public Item?[] Items { get; init; } = new Item?[Slots];

    [JsonIgnore]
    public ItemUnique Unique => new()
    {
        Kind = HoldsPet, Id = Id, Name = Name, Level = Level, Exp = Experience, Satisfaction = Satisfaction, Attack = (byte)Math.Min(byte.MaxValue, Pet.AttackAt(Level)),
    };
}

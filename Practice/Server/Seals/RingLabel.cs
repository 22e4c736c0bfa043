using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>What a ring tells of the character in it. The character itself stays with the account that sealed it, under the id.</summary>
internal sealed record RingLabel(uint Id, string Name, byte Class, byte Level, byte Race)
{
    private const byte HoldsCharacter = 2;

    [JsonIgnore]
    public ItemUnique Unique => new() { Kind = HoldsCharacter, Id = Id, Name = Name, Class = Class, Level = Level, Race = Race };
}

using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>What a ring tells of the character in it. The character itself stays with the account that sealed it, under the id.</summary>
/// <param name="Exp">How far it was on its level, in hundredths of a percent.</param>
internal sealed record RingLabel(uint Id, string Name, byte Class, byte Level, byte Race, ushort Exp = 0)
{
    private const byte HoldsCharacter = 2;

    [JsonIgnore]
    public ItemUnique Unique => new() { Kind = HoldsCharacter, Id = Id, Name = Name, Class = Class, Level = Level, Exp = Exp, Race = Race };
}

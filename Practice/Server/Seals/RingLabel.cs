namespace Velquor.Practice.Server;

/// <summary>What a ring tells of the character in it. The character itself stays with the account that sealed it, under the id.</summary>
internal sealed record RingLabel(uint Id, string Name, byte Class, byte Level, byte Race)
{
    private const byte HoldsCharacter = 2;

    /// <summary>The form in which messages carry it; an empty one for an item that is no such ring.</summary>
    public static ItemUnique Of(Item item) => item.Ring is { } ring
        ? new ItemUnique { Kind = HoldsCharacter, Id = ring.Id, Name = ring.Name, Class = ring.Class, Level = ring.Level, Race = ring.Race }
        : new ItemUnique();
}

/*
 * Adds three typed words to the world's list, each with a handler that gets the numbers typed
 * after it. A handler returns false when the numbers don't fit, before it has changed or sent
 * anything, and true once it has dealt with the word.
 */
namespace Velquor.Practice.Server;

/// <summary>The words that spare a player the way to a clan of standing.</summary>
[JoinsWorld]
internal sealed class ClanWords
{
    private readonly GameWorld _world;

    public ClanWords(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(
            new("+clan", $"[FLAG] [GRADE] (founds one; 1-{Clan.HighestFlag}, accredited from {Clan.FirstAccreditedFlag} on; {Clan.LowestGrade}-1)"
                + $" / [BAYRAK] [DERECE] (klan kurar; 1-{Clan.HighestFlag}, {Clan.FirstAccreditedFlag} ve üstü onaylı; {Clan.LowestGrade}-1)", LeadClan),
            new("+command", "0-1 (of a war) / 0-1 (savaş komutanlığı)", SetCommander),
            new("+honour", "POINTS / PUAN", GiveHonour));
    }

    private bool LeadClan(Visitor visitor, int[] numbers)
    {
        // No numbers only found a clan, one sets the flag, and two set flag and grade. These
        // ranges also let the casts to byte below keep their values.
        if (numbers is not ([] or [>= 1 and <= Clan.HighestFlag] or [>= 1 and <= Clan.HighestFlag, >= 1 and <= Clan.LowestGrade]))
            return false;
        if (visitor.Clan == null && _world.Clans.IsFree(visitor.Character.Name))
            _world.Clans.Found(visitor, visitor.Character.Name);
        // Read anew, since Found may just have given him a clan. It is still null when his name
        // was not free.
        if (visitor.Clan is not { } clan)
            Chat.Tell(visitor, "Your name cannot be a clan's. Found one at the inn. / Adın bir klana olmaz. Handa kur.");
        else if (numbers is [var flag, ..])
            _world.Clans.SetStanding(clan, (byte)flag, numbers.Length > 1 ? (byte)numbers[1] : Clan.GradeOf(flag));
        return true;
    }

    private bool GiveHonour(Visitor visitor, int[] numbers)
    {
        if (numbers is not [> 0 and var honour])
            return false;
        // ClanPoints holds nothing but the world, so a new one does the same as any other: ladder,
        // fund and month count this honour too.
        new ClanPoints(_world).Award(visitor, (uint)honour);
        return true;
    }

    // Commanders of a war have skills of their own.
    private static bool SetCommander(Visitor visitor, int[] numbers)
    {
        const byte ofCharacter = 1, commander = 100;
        if (numbers is not [0 or 1])
            return false;
        // Only the visitor's own client is told, and Fame stays as it is on the server; that is
        // why 0 can send the real rank back.
        visitor.Send(PacketWriter.Of(Packets.WIZ_AUTHORITY_CHANGE).U8(ofCharacter).U32(visitor.Id).U8(numbers[0] == 1 ? commander : visitor.Fame));
        return true;
    }
}

/*
 * Lets a player lead a clan of a chosen flag, or gain honour, without the level and price that
 * founding asks; false means that the numbers did not fit.
 */
namespace Velquor.Practice.Server;

// The words that spare a player the way to a clan of standing.
internal sealed partial class TryingWords
{
    private bool LeadClan(Visitor visitor, int[] numbers)
    {
        if (numbers is not ([] or [>= 1 and <= Clan.HighestFlag]))
            return false;
        if (visitor.Clan == null && _world.Clans.IsFree(visitor.Character.Name))
            _world.Clans.Found(visitor, visitor.Character.Name);
        // Still no clan means that IsFree refused his name, as when it is taken.
        if (visitor.Clan is not { } clan)
            Chat.Tell(visitor, "Your name cannot be a clan's. Found one at the inn.");
        else if (numbers is [var flag])
            _world.Clans.SetFlag(clan, (byte)flag);
        return true;
    }

    private bool GiveHonour(Visitor visitor, int[] numbers)
    {
        // Zero and less are refused, as a negative number would become a huge one in the cast to
        // uint.
        if (numbers is not [> 0 and var honour])
            return false;
        new ClanPoints(_world).Award(visitor, (uint)honour);
        return true;
    }
}

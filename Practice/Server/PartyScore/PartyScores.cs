/*
 * Adds up damage, healing and kills from the events of Fights, and answers requests to show the
 * table or begin it anew. The counts live in Party.Deeds, not here, so they go with their party
 * unless Party.Continue carries them into its successor.
 */
namespace Velquor.Practice.Server;

/// <summary>Counts what the members of a party do in its fights, and shows it to them.</summary>
[JoinsWorld]
internal sealed class PartyScores
{
    private const byte Feature = 7, Table = 1, BeginAnew = 2;
    private const int MaskBit = 7;
    private const byte NoParty = MobileResult.Unsuitable;

    private readonly Parties _parties;

    public PartyScores(GameWorld world)
    {
        _parties = world.Parties;
        world.Fights.HealthChanged += CountHealth;
        world.Fights.Slain += CountDeath;
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, Table, (visitor, _) => Send(visitor));
        world.Mobile.Add(Feature, BeginAnew, (visitor, _) => Clear(visitor));
    }

    /// <summary>
    /// A gain counts as healing for whoever caused it, a loss as damage: a change of -250 adds 250.
    /// Losses among friends are left out, or members could raise their damage on one another.
    /// </summary>
    private void CountHealth(Fighter target, int change, Visitor cause)
    {
        if (change > 0)
            Count(cause, new Deeds(Healing: (uint)change));
        else if (!Fights.IsFriendly(cause, target))
            Count(cause, new Deeds(Damage: (uint)-change));
    }

    /// <summary>
    /// A kill without a player behind it counts for nobody.
    /// </summary>
    private void CountDeath(Fighter victim, Fighter killer)
    {
        if (killer.Player is { } player)
            Count(player, victim is Visitor ? new Deeds(Players: 1) : new Deeds(Monsters: 1));
    }

    /// <summary>
    /// Without a party nothing is counted. A character not yet known starts from the default Deeds,
    /// all zeros, and the sum replaces the old value whole, as Deeds cannot be changed in place.
    /// </summary>
    private void Count(Visitor member, Deeds more)
    {
        if (_parties.Of(member) is not { } party)
            return;
        var known = party.Deeds.GetValueOrDefault(member.Character);
        party.Deeds[member.Character] = new Deeds(
            known.Monsters + more.Monsters, known.Players + more.Players, known.Damage + more.Damage, known.Healing + more.Healing);
    }

    /// <summary>
    /// Rows follow the order of Members, the leader first. Members who have done nothing yet get
    /// zeros, and the deeds of somebody who has gone stay in the dictionary but are not shown.
    /// </summary>
    private void Send(Visitor visitor)
    {
        var answer = Extension.OfMobile(Feature, Table);
        if (_parties.Of(visitor) is not { } party)
        {
            visitor.Send(answer.U8(NoParty));
            return;
        }
        answer.U8(MobileResult.Done).U16(party.Number).U8((byte)party.Members.Count);
        foreach (var member in party.Members)
        {
            var deeds = party.Deeds.GetValueOrDefault(member.Character);
            answer.Text16(member.Character.Name).U8(1).U32(deeds.Monsters).U32(deeds.Players).U32(deeds.Damage).U32(deeds.Healing);
        }
        visitor.Send(answer);
    }

    /// <summary>
    /// Only the leader may clear the table, and that empties it for the whole party. The answer
    /// goes to him alone; the others see the new counts when they next ask.
    /// </summary>
    private void Clear(Visitor visitor)
    {
        var party = _parties.Of(visitor);
        var result = party == null ? NoParty : party.Leader != visitor ? MobileResult.Forbidden : MobileResult.Done;
        if (result == MobileResult.Done)
            party!.Deeds.Clear();
        visitor.Send(Extension.OfMobile(Feature, BeginAnew).U8(result));
    }

    /// <summary>What somebody has done since his party began to count.</summary>
    /// <param name="Monsters">How many he killed.</param>
    /// <param name="Players">How many players he killed.</param>
    /// <param name="Damage">The health that he took.</param>
    /// <param name="Healing">The health that he gave back.</param>
    internal readonly record struct Deeds(uint Monsters = 0, uint Players = 0, uint Damage = 0, uint Healing = 0);
}

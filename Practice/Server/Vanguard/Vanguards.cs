/*
 * Leads a player from an offer through a round as vanguard to its end. Offer starts the wait,
 * TakeAcceptance turns it into a round and tells the enemies, and Tick ends rounds and repeats the
 * sightings. Leaving the world drops both offer and round, being slain only the round. All times
 * are the world's, in seconds.
 */
namespace Velquor.Practice.Server;

/// <summary>Players who let the enemy nation see them for ten minutes. Its players are told their names, and now and then where one is.</summary>
internal sealed class Vanguards
{
    private const double SecondsToAnswer = 12, SecondsOfARound = 600, SecondsBetweenSightings = 20;
    private const byte OfVanguard = 1, Offered = 1, Begun = 2, Over = 3, OfWanted = 2, Names = 1, Place = 2;

    private readonly GameWorld _world;
    /// <summary>
    /// The values are the times at which an offer or a round runs out, not how long it lasts.
    /// </summary>
    private readonly Dictionary<Visitor, double> _offers = [], _vanguards = [];
    private double _nextSighting;

    public Vanguards(GameWorld world)
    {
        _world = world;
        world.Players.Left += visitor =>
        {
            _offers.Remove(visitor);
            _vanguards.Remove(visitor);
        };
        world.Fights.Slain += (fallen, _) =>
        {
            if (fallen is Visitor vanguard)
                _vanguards.Remove(vanguard); // who is told that he survived otherwise
        };
        world.Ticked += Tick;
    }

    /// <summary>A player was asked to be a vanguard.</summary>
    public event Action<Visitor>? Asked;

    public void Offer(Visitor visitor)
    {
        // A second offer replaces the first and starts the wait anew.
        _offers[visitor] = _world.Now + SecondsToAnswer;
        visitor.Send(News(OfVanguard, Offered));
        Asked?.Invoke(visitor);
    }

    [Answers(Packets.WIZ_VANGUARD, 1, Stage.InWorld)]
    public void TakeAcceptance(Visitor visitor, Packet packet)
    {
        // The offer is used up even if it is too late. One made at 100 can be accepted up to and
        // including 112.
        if (!_offers.Remove(visitor, out var until) || until < _world.Now)
            return;
        _vanguards[visitor] = _world.Now + SecondsOfARound;
        visitor.Send(News(OfVanguard, Begun));
        // Holds the new vanguard too, who was added just above. The count is sent as one byte,
        // hence at most 255 names.
        var wanted = _vanguards.Keys.Where(other => other.Nation == visitor.Nation).Take(byte.MaxValue).ToList();
        var list = News(OfWanted, Names).U8((byte)wanted.Count);
        wanted.ForEach(other => list.Text16(other.Character.Name));
        TellEnemies(visitor, list);
        TellPlace(visitor);
    }

    private static PacketWriter News(byte of, byte what) => PacketWriter.Of(Packets.WIZ_VANGUARD).U8(of).U8(what);

    private void TellEnemies(Visitor vanguard, PacketWriter news)
    {
        foreach (var enemy in _world.Players.InWorld.Where(player => player.Nation != vanguard.Nation))
            enemy.Send(news);
    }

    private void TellPlace(Visitor vanguard) => TellEnemies(vanguard,
        News(OfWanted, Place).U8(0).U8(0).U16((ushort)vanguard.Place.X).U16((ushort)vanguard.Place.Z).Text16(vanguard.Character.Name));

    private void Tick()
    {
        // ToList allows removing while going through them. Rounds end before the sightings, so
        // nobody is shown whose time is up.
        foreach (var (vanguard, until) in _vanguards.Where(one => one.Value <= _world.Now).ToList())
        {
            _vanguards.Remove(vanguard);
            vanguard.Send(News(OfVanguard, Over));
        }
        if (_world.Now < _nextSighting)
            return;
        // One clock serves all vanguards, so a new one, shown on accepting, may be shown again in
        // less than 20 seconds.
        _nextSighting = _world.Now + SecondsBetweenSightings;
        foreach (var vanguard in _vanguards.Keys)
            TellPlace(vanguard);
    }
}

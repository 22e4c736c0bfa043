namespace Velquor.Practice.Server;

/// <summary>An event in a zone of its own. Whoever comes there while it is on hears how it stands, and at its end all are taken home.</summary>
internal abstract class ZoneEvent
{
    public const int Seconds = 60;

    protected const int StepSeconds = 5;

    private readonly GameWorld _world;
    private readonly ushort _zone;
    private double _end;

    protected ZoneEvent(GameWorld world, ushort zone)
    {
        (_world, _zone) = (world, zone);
        world.Travel.Arrived += visitor =>
        {
            if (IsOn && visitor.Zone.Number == zone)
                Describe(visitor);
        };
    }

    /// <summary>It has ended, and nobody has left yet.</summary>
    public event Action? Ended;

    public bool IsOn => _world.Now < _end;

    protected Zone Zone => _world.ZoneOf(_zone)!;

    /// <summary>What those who are there hear at the end; null when everybody is told who won.</summary>
    protected virtual string? Farewell => null;

    protected ushort SecondsLeft => (ushort)Math.Max(0, Math.Round(_end - _world.Now));

    /// <summary>Takes players there, and begins unless it is on already.</summary>
    public void Open(params IEnumerable<Visitor> players)
    {
        if (!IsOn)
        {
            _end = _world.Now + Seconds;
            Begin();
            for (var step = 1; step < Seconds / StepSeconds; step++)
            {
                var number = step;
                _world.Events.After(step * StepSeconds, this, () => GoOn(number));
            }
            _world.Events.After(Seconds, this, Close);
        }
        foreach (var player in players.Where(player => player is { Peer: not null, Stage: Stage.Playing }).ToList())
            _world.Travel.Send(player, Zone, Zone.Plan.HomeOf(player.Nation));
    }

    protected static PacketWriter Event(byte subCode) => PacketWriter.Of(Packets.WIZ_EVENT).U8(subCode);

    /// <summary>The time that is left, in the place of an NPC's menu.</summary>
    protected static PacketWriter Timer(uint kind) => PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(0).U8(7).U64(0).U32(kind).U8(0);

    protected virtual void Begin()
    {
    }

    /// <summary>Tells a player all that there is to know.</summary>
    protected abstract void Describe(Visitor visitor);

    /// <summary>Something happens, from the first step on.</summary>
    protected virtual void GoOn(int step)
    {
    }

    private void Close()
    {
        _end = 0;
        Ended?.Invoke();
        foreach (var player in Zone.Players.Where(player => player.Peer != null).ToList())
        {
            if (Farewell is { } text)
                Chat.Tell(player, text);
            _world.Events.SendHome(player);
        }
    }
}

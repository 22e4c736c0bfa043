namespace Velquor.Practice.Server;

/// <summary>The chaos dungeon, where everybody fights everybody and counts his own kills.</summary>
internal sealed class ChaosDungeon : ZoneEvent
{
    private const float Sight = 60;

    private readonly GameWorld _world;

    // When all was over, for then one after the other leaves, and his kills with him.
    private Visitor? _best;
    private int _mostKills;

    public ChaosDungeon(GameWorld world) : base(world, "chaos", 85, 180)
    {
        _world = world;
        Ended += () =>
        {
            _best = Zone.Players.MaxBy(world.BattleNews.KillsOf);
            _mostKills = _best == null ? 0 : world.BattleNews.KillsOf(_best);
        };
        world.Fights.Died += TellWhoLeads;
    }

    /// <summary>The nation of the best, 0 when nobody has felled anybody.</summary>
    public byte Winner => _mostKills > 0 ? _best!.Nation : (byte)0;

    protected override Orders Orders => new(
        resident => Orders.Nearest(resident, Zone.Players, Sight, most: 1),
        resident => (Orders.Beside(resident, Zone.Plan.HomeOf(resident.Nation)), Orders.Run));

    protected override string Task => "Everybody is your enemy here. Who fells most wins. / Burada herkes düşmanın. En çok deviren kazanır.";

    protected override void Describe(Visitor visitor) => visitor.Send(Clock);

    private void TellWhoLeads(Fighter fallen, Fighter killer)
    {
        if (!IsOn || fallen is not Visitor || fallen.Zone != Zone || killer.Player is not { } winner || winner == fallen)
            return;
        var (kills, best) = (_world.BattleNews.KillsOf(winner), Zone.Players.MaxBy(_world.BattleNews.KillsOf)!);
        var most = _world.BattleNews.KillsOf(best);
        Chat.Tell(winner, kills == most ? $"You have felled {kills}, and lead. / {kills} rakip devirdin, öndesin."
            : $"You have felled {kills}. {best.Character.Name} leads with {most}. / {kills} rakip devirdin. {best.Character.Name} {most} ile önde.");
    }

    // The best has won, and with him whoever has as many, or more but no connection at the end.
    protected override bool? HasWon(Visitor visitor) => _world.BattleNews.KillsOf(visitor) is > 0 and var kills && kills >= _mostKills;

    protected override string Farewell(Visitor visitor)
    {
        var kills = _world.BattleNews.KillsOf(visitor);
        return kills >= _mostKills || _best is not { } best ? $"You have felled {kills}. / {kills} rakip devirdin."
            : $"You have felled {kills}, {best.Character.Name} {_mostKills}. / Sen {kills} rakip devirdin, {best.Character.Name} {_mostKills}.";
    }
}

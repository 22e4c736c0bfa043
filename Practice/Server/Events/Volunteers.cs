namespace Velquor.Practice.Server;

/// <summary>The residents who fill up the sides of an event, so that there is somebody to fight with and against also for one who comes alone.</summary>
internal sealed class Volunteers
{
    private const int Side = 4, PercentOfLevel = 75;
    private const float Apart = 2;

    // Races and classes in which both nations have a fighter, a caster and one more. There are enough for several events at once.
    private static readonly Recruit[] s_recruits =
    [
        new("CorrenHalt", 1, 101), new("MaudBriar", 4, 103, 103001), new("TamGrist", 2, 102), new("HessaKiln", 1, 101), new("DorrelAsh", 4, 103, 103001), new("BramCleft", 2, 102),
        new("WatSlane", 1, 101), new("TibbyCairn", 4, 103, 103001), new("JorenPike", 2, 102), new("GrettaMoss", 1, 101), new("AldusFirth", 4, 103, 103001), new("SibLoam", 2, 102),
        new("LorcanMere", 11, 201), new("SileWithy", 13, 203, 203001), new("FennAlder", 12, 202), new("OrlaTide", 13, 201), new("NimueSedge", 13, 203, 203001), new("CadocWeir", 12, 201),
        new("PerrinReed", 11, 201), new("IslaMarsh", 13, 203, 203001), new("TobinCarr", 12, 202), new("MorwenBeck", 13, 201), new("AstaRill", 13, 203, 203001), new("DevenPool", 12, 201),
    ];

    private readonly GameWorld _world;
    private readonly List<Visitor> _present = [];

    public Volunteers(GameWorld world)
    {
        _world = world;
        world.Names.Reserve(s_recruits.Select(recruit => recruit.Name));
    }

    public IReadOnlyList<Visitor> Present => _present;

    /// <summary>Calls so many of each nation that its side is full.</summary>
    public void Fill(Zone zone, IReadOnlyCollection<Visitor> players, int playersLevel, Orders orders)
    {
        for (byte nation = 1; nation <= 2; nation++)
            Call(zone, nation, Side - players.Count(player => player.Nation == nation), playersLevel, orders);
    }

    /// <summary>Calls some of a nation who are in no other event, to a place or to its start. They are a little weaker than the players.</summary>
    public void Call(Zone zone, byte nation, int count, int playersLevel, Orders orders, Spot? place = null)
    {
        var level = (byte)Math.Max(1, playersLevel * PercentOfLevel / 100);
        var free = s_recruits.Where(recruit => NewCharacters.NationOf(recruit.Race) == nation && _world.Players.Named(recruit.Name) == null);
        var middle = place ?? zone.Plan.HomeOf(nation);
        foreach (var (index, recruit) in free.Take(count).ToList().Index())
        {
            var own = (middle with { Z = middle.Z + Apart }).TurnedAbout(middle, index * 90);
            var plan = new ResidentPlan(recruit.Name, recruit.Race, recruit.Class, level, zone.Number, [own], Skill: recruit.Skill);
            if (_world.Events.Enlist?.Invoke(plan, orders) is { } resident)
                _present.Add(resident);
        }
    }

    public void Dismiss()
    {
        foreach (var resident in _present)
            _world.Players.Leave(resident);
        _present.Clear();
    }

    private sealed record Recruit(string Name, byte Race, ushort Class, uint Skill = 0);
}

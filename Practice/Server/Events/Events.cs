namespace Velquor.Practice.Server;

/// <summary>
/// The events that a great realm starts by its calendar. In this one the word "+event" does, and <see cref="EventCalendar"/> some of them;
/// a feature with an event of its own offers it here.
/// </summary>
internal sealed class Events
{
    private readonly GameWorld _world;
    private readonly List<Step> _steps = [];
    private readonly List<Offered> _all = [];

    public Events(GameWorld world)
    {
        _world = world;
        world.Ticked += Tick;
        world.Players.Left += visitor =>
        {
            Cancel(visitor);
            if (!visitor.IsResident && TakeAlong(visitor))
                world.Players.Save(visitor);
        };
        world.Travel.LeavingZone += visitor => TakeAlong(visitor);
        world.Travel.Arrived += Greet;
    }

    /// <summary>A player has come into the game or into another zone, and its client knows nothing of what is on.</summary>
    public event Action<Visitor>? Greeting;

    /// <summary>A player has come into the game, and has been told all that he has to know.</summary>
    public event Action<Visitor>? Entered;

    public IReadOnlyList<Offered> All => _all;

    /// <summary>Brings a resident into the world who follows orders until he leaves it.</summary>
    public Func<ResidentPlan, Orders, Visitor>? Enlist { get; set; }

    public void Greet(Visitor visitor) => Greeting?.Invoke(visitor);

    public void GoOnWith(Visitor visitor) => Entered?.Invoke(visitor);

    /// <param name="name">One word, in small letters.</param>
    /// <param name="about">What happens, in a few words of both languages.</param>
    /// <param name="start">Starts it for a player.</param>
    /// <param name="level">The lowest with which one can take part.</param>
    /// <param name="heraldsRow">Under which the town's herald names it, of the table "Quest_Menu"; 0 when he doesn't start it.</param>
    public void Offer(string name, string about, Action<Visitor> start, byte level = 1, int heraldsRow = 0) =>
        _all.Add(new Offered(name, about, start, level, heraldsRow));

    public bool Start(Visitor visitor, string name)
    {
        if (_all.Find(known => known.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is not { } offered)
            return false;
        offered.Start(visitor);
        return true;
    }

    /// <summary>Does something later, unless its owner's steps are cancelled before.</summary>
    public void After(double seconds, object owner, Action act) => _steps.Add(new Step(_world.Now + seconds, owner, act));

    public void Cancel(object owner) => _steps.RemoveAll(step => step.Owner == owner);

    /// <summary>Takes a player to its nation's home in the first zone.</summary>
    public void SendHome(Visitor visitor)
    {
        if (visitor.Stage != Stage.Playing)
            return;
        var home = _world.Zones[0];
        _world.Travel.Send(visitor, home, home.Plan.HomeOf(visitor.Nation));
    }

    // Whoever is out of an event cannot come back for what still lies there for him. False when he was in none.
    private bool TakeAlong(Visitor visitor)
    {
        if (visitor is not { Zone.Plan.IsForEvents: true })
            return false;
        _world.Loot.FetchLast(visitor);
        return true;
    }

    private void Tick()
    {
        // A step may add others, or cancel those that are due with it.
        foreach (var step in _steps.Where(step => step.Due <= _world.Now).OrderBy(step => step.Due).ToList())
        {
            if (_steps.Remove(step))
                step.Act();
        }
    }

    internal sealed record Offered(string Name, string About, Action<Visitor> Start, byte Level, int HeraldsRow);

    private sealed record Step(double Due, object Owner, Action Act);
}

/*
 * Compares on each tick of the world whether the files are kept with what it saw last, and speaks
 * to everybody only when that flips; whoever is greeted during a failure gets the warning alone.
 */
namespace Velquor.Practice.Server;

/// <summary>Tells the players when what they do cannot be kept, as on a full disk, and when it can again.</summary>
[JoinsWorld]
internal sealed class Keeping
{
    private readonly GameWorld _world;
    /// <summary>
    /// True at first, so a realm that can write says nothing at its first tick.
    /// </summary>
    private bool _wasKept = true;

    public Keeping(GameWorld world)
    {
        _world = world;
        world.Ticked += Tick;
        world.Events.Greeting += Warn;
    }

    private bool IsKept => _world.Players.Accounts.Files.IsKept;

    private void Tick()
    {
        if (IsKept == _wasKept)
            return;
        _wasKept = IsKept;
        foreach (var visitor in _world.Players.People)
        {
            if (_wasKept)
                Chat.Tell(visitor, "The realm can keep what you do again. / Diyar yaptıklarını yeniden saklayabiliyor.");
            else
                Warn(visitor);
        }
    }

    /// <summary>
    /// Tick sets _wasKept before it calls this, so the test matters only for greetings.
    /// </summary>
    private void Warn(Visitor visitor)
    {
        if (!_wasKept)
            Chat.Tell(visitor, "The realm cannot keep what you do: its disk may be full. It goes on trying. / Diyar yaptıklarını saklayamıyor: diski dolu olabilir. Denemeye devam ediyor.");
    }
}

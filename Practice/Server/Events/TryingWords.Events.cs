namespace Velquor.Practice.Server;

// The word that starts what a great realm has in its calendar.
internal sealed partial class TryingWords
{
    /// <summary>Lists the events or starts one, which has a name instead of numbers.</summary>
    private bool PlayEvent(Visitor visitor, string[] names)
    {
        if (names is [var name] && _world.Events.Start(visitor, name))
            return true;
        foreach (var known in _world.Events.All.OrderBy(known => known.Name, StringComparer.Ordinal))
            Chat.Tell(visitor, $"+event {known.Name}: {known.About}");
        return true;
    }
}

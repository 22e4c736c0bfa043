namespace Velquor.Practice.Server;

// The word that starts what a great realm has in its calendar.
internal sealed partial class TryingWords
{
    // Events that take numbers or several steps.
    private static readonly string[] s_eventsWithWords = ["+election", "+siege", "+vanguard", "+wanted", "+war", "+draw"];

    /// <summary>Lists the events or starts one, which has a name instead of numbers.</summary>
    private bool PlayEvent(Visitor visitor, string[] names)
    {
        if (names is [var name] && _world.Events.Start(visitor, name))
            return true;
        foreach (var known in _world.Events.All.OrderBy(known => known.Name, StringComparer.Ordinal))
            Chat.Tell(visitor, Wording.Join($"+event {known.Name}:", known.About));
        Describe(visitor, _words.Where(word => s_eventsWithWords.Contains(word.Name)));
        return true;
    }
}

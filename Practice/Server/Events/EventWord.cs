namespace Velquor.Practice.Server;

/// <summary>The word that starts what a great realm has in its calendar.</summary>
[JoinsWorld]
internal sealed class EventWord
{
    private readonly GameWorld _world;

    public EventWord(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(new TryingWord("+event", "[NAME] (starts one; without a name: which there are) / [AD] (başlatır; adsız: hangileri var)", Play));
    }

    /// <summary>Lists the events or starts one, which has a name instead of numbers.</summary>
    private bool Play(Visitor visitor, string[] names)
    {
        if (names is [var name] && _world.Events.Start(visitor, name))
            return true;
        foreach (var known in _world.Events.All.OrderBy(known => known.Name, StringComparer.Ordinal))
            Chat.Tell(visitor, Wording.Join($"+event {known.Name}:", known.About));
        _world.TryingWords.Describe(visitor, word => word.IsEvent);
        return true;
    }
}

namespace Velquor.Practice.Server;

/// <summary>
/// The herald of the town starts the events for whoever asks. This realm is open only as long as somebody plays, which may be far from
/// the hours of the calendar.
/// </summary>
[JoinsWorld]
internal sealed class EventHerald
{
    public const int EventsMenu = 3840;

    private const int LeastLevel = 10, Talk = 3840;

    private readonly GameWorld _world;

    public EventHerald(GameWorld world)
    {
        _world = world;
        world.NpcTalk.Offer((visitor, npc) => world.NpcTalk.PlanOf(npc)?.Role == NpcRole.Herald && visitor.Character.Level >= LeastLevel,
            EventsMenu, (visitor, herald) => world.NpcTalk.Ask(visitor, herald, Talk, [.. ChoicesFor(visitor), NpcTalk.Farewell]), place: -1);
    }

    private IEnumerable<NpcChoice> ChoicesFor(Visitor visitor) =>
        from known in _world.Events.All
        where known.HeraldsRow != 0 && known.Level <= visitor.Character.Level
        orderby known.HeraldsRow
        select new NpcChoice(known.HeraldsRow, (player, _) => known.Start(player));
}

namespace Velquor.Practice.Server;

/// <summary>
/// The herald of the town starts the events for whoever asks. This realm is open only as long as somebody plays, which may be far from
/// the hours of the calendar.
/// </summary>
[JoinsWorld]
internal sealed class EventHerald
{
    private const int LeastLevel = 10;
    private const int EventsMenu = 3840, Talk = 3840;

    // With its row of the table "Quest_Menu".
    private static readonly (string Event, int Text)[] s_events =
        [("chaos", 3841), ("tournament", 3842), ("moon", 3843), ("tower", 3844), ("rift", 3845), ("border", 3846), ("mountain", 3847)];

    private readonly GameWorld _world;

    public EventHerald(GameWorld world)
    {
        _world = world;
        world.NpcTalk.Offer((visitor, npc) => world.NpcTalk.PlanOf(npc)?.Role == NpcRole.Herald && visitor.Character.Level >= LeastLevel,
            EventsMenu, (visitor, herald) => world.NpcTalk.Ask(visitor, herald, Talk, [.. ChoicesFor(visitor), NpcTalk.Farewell]), place: -1);
    }

    private IEnumerable<NpcChoice> ChoicesFor(Visitor visitor) =>
        from row in s_events
        where _world.Events.All.Single(known => known.Name == row.Event).Level <= visitor.Character.Level
        select new NpcChoice(row.Text, (player, _) => _world.Events.Start(player, row.Event));
}

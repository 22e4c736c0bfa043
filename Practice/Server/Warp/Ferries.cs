namespace Velquor.Practice.Server;

/// <summary>The ferrymen tell where they go, and take a player there for a fee.</summary>
[JoinsWorld]
internal sealed class Ferries
{
    private const int AskForCrossing = 3003;
    private const byte List = 1, Result = 2;

    private readonly GameWorld _world;

    public Ferries(GameWorld world)
    {
        _world = world;
        world.NpcTalk.Offer(NpcRole.Ferryman, AskForCrossing, SendList);
    }

    [Answers(Packets.WIZ_WARP_LIST, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        // The client names the object that it used last, and a ferryman is none.
        var (_, id) = (packet.read_short(), packet.read_short());
        if (packet.IsCut())
            return;
        if (_world.NpcTalk.Partner(visitor, NpcRole.Ferryman) is not { } ferryman)
        {
            NpcTalk.TellTooFar(visitor);
            return;
        }
        if (CrossingsOf(ferryman, visitor).ElementAtOrDefault(id - 1) is not { } ferry || ferry.Fee > 0 && !_world.Bags.SpendMoney(visitor, ferry.Fee))
            return;
        visitor.Send(PacketWriter.Of(Packets.WIZ_WARP_LIST).U8(Result).U8(Packets.WARP_LIST_ERROR_SUCCESS));
        _world.Travel.Send(visitor, _world.ZoneOf(ferry.Zone)!, ferry.To);
    }

    // A crossing's id is its place among these, from 1. The one that lands nearest to the player's home comes first.
    private ZonePlan.Ferry[] CrossingsOf(Creature ferryman, Visitor visitor) =>
    [
        .. ferryman.Zone.Plan.Ferries.Where(ferry => ferry.From.Contains(ferryman.Origin.Prototype))
            .OrderBy(ferry => ferry.To.DistanceTo(_world.ZoneOf(ferry.Zone)!.Plan.HomeOf(visitor.Nation))),
    ];

    private void SendList(Visitor visitor, Creature ferryman)
    {
        var crossings = CrossingsOf(ferryman, visitor);
        var list = PacketWriter.Of(Packets.WIZ_WARP_LIST).U8(List).I16((short)crossings.Length);
        foreach (var (place, ferry) in crossings.Index())
            list.I16((short)(place + 1)).Text16(ferry.Name).Text16(ferry.About).U16(ferry.Zone).I16((short)_world.Realm.Info.Capacity).U32(ferry.Fee);
        visitor.Send(list);
    }
}

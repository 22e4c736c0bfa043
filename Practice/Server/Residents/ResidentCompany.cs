using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

/// <summary>Has residents keep a player company, a moment after he asks and with the messages of a client.</summary>
internal sealed partial class ResidentCompany
{
    private const double SecondsToThink = 1;

    private readonly GameWorld _world;
    private readonly MessageTable _messages;
    private readonly Queue<(double Due, Visitor Resident, PacketWriter Message)> _owed = [];

    public ResidentCompany(GameWorld world, MessageTable messages)
    {
        (_world, _messages) = (world, messages);
        world.Parties.Invited += guest => Later(guest, Party.Message(PARTY_PERMIT).U8(1));
        world.Challenges.Asked += challenged => Later(challenged, Challenge.Of(Challenge.Accept));
        world.Reports.Filed += Judge;
        world.Trades.Asked += partner => Later(partner, Trades.Message(EXCHANGE_AGREE).U8(1));
        world.Trades.Opened += OfferSomething;
        world.Trades.Awaited += partner => Later(partner, Trades.Message(EXCHANGE_DECIDE));
        world.Ticked += Tick;
        AnswerClans();
        AnswerKingdoms();
        world.Vanguards.Asked += asked => Later(asked, PacketWriter.Of(WIZ_VANGUARD).U8(1));
    }

    /// <summary>Puts a resident on the party board.</summary>
    public void Advertise(Visitor resident, string note) =>
        _messages.Take(resident, PacketWriter.Of(WIZ_PARTY_BBS).U8(PartyBoard.Newer).U8(PartyBoard.Register).Text8(note).I16(0).Skip(3).ToArray());

    /// <summary>Has the nearest resident of a player's nation who is free to do so invite him.</summary>
    public void Invite(Visitor player)
    {
        if (Nearest(player, other => other.Nation == player.Nation && (_world.Parties.Of(other)?.Leader ?? other) == other) is { } host)
            Later(host, Party.Message(PARTY_CREATE).Text16(player.Character.Name).U8(0));
    }

    /// <summary>Has the nearest resident within reach ask a player to trade.</summary>
    public void AskToTrade(Visitor player)
    {
        if (Nearest(player, other => other.DistanceTo(player) <= Trades.Reach && _world.Trades.SideOf(other) == null) is { } partner)
            _messages.Take(partner, Trades.Message(EXCHANGE_REQ).U16(player.Id).ToArray());
    }

    private Visitor? Nearest(Visitor player, Func<Visitor, bool> suits)
    {
        var resident = player.Zone.Players.Where(other => other.IsResident && !_world.Stalls.Keeps(other) && suits(other))
            .MinBy(player.DistanceTo);
        if (resident == null)
            Chat.Tell(player, "Nobody here can do that. +crowd 4 calls some. / Burada bunu yapabilecek kimse yok. +crowd 4 birilerini çağırır.");
        return resident;
    }

    // One of the first things in its bag, whatever it gets for it.
    private void OfferSomething(Visitor trader)
    {
        var slot = Enumerable.Range(0, Bags.Slots).FirstOrDefault(slot => Bags.At(trader.Character, slot) != null);
        if (Bags.At(trader.Character, slot) is { } item)
            Later(trader, Trades.Message(EXCHANGE_ADD).U8((byte)slot).U32(item.Number).U32(1));
    }

    private void Later(Visitor visitor, PacketWriter message)
    {
        if (visitor.IsResident)
            _owed.Enqueue((_world.Now + SecondsToThink, visitor, message));
    }

    private void Tick()
    {
        while (_owed.TryPeek(out var next) && next.Due <= _world.Now)
        {
            _owed.Dequeue();
            if (next.Resident.Stage == Stage.Playing)
                _messages.Take(next.Resident, next.Message.ToArray());
        }
    }
}

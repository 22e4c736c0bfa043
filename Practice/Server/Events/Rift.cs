namespace Velquor.Practice.Server;

/// <summary>The full-moon rift, which a party enters together. Its stages follow each other by themselves.</summary>
internal sealed class Rift : ZoneEvent
{
    public const byte SignUp = 58;

    private const byte StageBegins = 60, GuideFlag = 57, Stages = 4, Elsewhere = 2, Busy = 3, MemberIsDead = 4, NoParty = 5, OtherParty = 6;
    private const int StepsInStage = 3;

    private readonly GameWorld _world;
    private byte _stage = 1;

    public Rift(GameWorld world) : base(world, 89)
    {
        _world = world;
        world.Events.Offer("rift", "the full-moon rift, as its guide shows it", visitor =>
            visitor.Send(PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(0).U8(GuideFlag)));
    }

    public void TakeSignUp(Visitor visitor, Packet packet)
    {
        var party = _world.Parties.Of(visitor);
        var obstacle = party == null || party.Leader != visitor ? NoParty
            : !party.IsForRift ? OtherParty
            : party.Members.Exists(member => !member.IsAlive) ? MemberIsDead
            : party.Members.Exists(member => member.Zone != _world.Zones[0]) ? Elsewhere
            : IsOn ? Busy : (byte)0;
        if (obstacle != 0)
            visitor.Send(Event(SignUp).U8(obstacle));
        else
            Open(party!.Members);
    }

    protected override string Farewell => "The rift has closed. / Yarık kapandı.";

    protected override void Begin() => _stage = 1;

    protected override void Describe(Visitor visitor) => visitor.Send(Event(StageBegins).U8(Stages).U8(_stage));

    protected override void GoOn(int step)
    {
        if (step % StepsInStage != 0)
            return;
        _stage++;
        Zone.Tell(Event(StageBegins).U8(Stages).U8(_stage));
    }
}

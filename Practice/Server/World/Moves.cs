namespace Velquor.Practice.Server;

/// <summary>Passes on to the others how a player moves, turns and behaves.</summary>
[JoinsWorld]
internal sealed class Moves(GameWorld world)
{
    /// <summary>The most that a player may have saved up of its way, for moves that arrive late and together.</summary>
    public const float MostLeeway = 100;

    private const byte Start = 1, Correction = 255, Flags = 3;
    private const byte WishesFormat = 1, Smoothest = 2;

    // More than twice a run, so that no skill for speed gets there.
    private const float FastestSpeed = 12;

    // The way that a runner has made since its last report, and still makes until it hears of a stun.
    private const float WayToStop = 8;

    private const byte Posture = 1, PartyWish = 2, Gesture = 4;
    private const uint Off = 1, On = 2;

    /// <summary>Puts a player down at once where the server has it, in whichever client gets this.</summary>
    public static PacketWriter Placing(Visitor visitor) =>
        PacketWriter.Of(Packets.WIZ_MOVE).U32(visitor.Id)
            .U16(visitor.Character.X).U16(visitor.Character.Z).U16(visitor.Character.Y).I16(0).U8(Correction);

    /// <summary>Lets a player come to a stop, and then get no farther until a time.</summary>
    public static void Hold(Visitor visitor, double until) => Limit(visitor, WayToStop, until);

    /// <summary>Lets a player go only so far until a time; whoever a skill makes faster gets farther in it.</summary>
    public static void Limit(Visitor visitor, float way, double until) => visitor.Leeway = (way * Math.Max(1, visitor.Skills.Speed), until);

    [Answers(Packets.WIZ_MOVE, Stage.Loading | Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var move = new VelquorMoveCompact.Record { Id = visitor.Id, X = packet.read_ushort(), Z = packet.read_ushort(), Y = packet.read_ushort() };
        (move.Speed, move.Echo) = (packet.read_short(), (byte)(packet.read_byte() & Flags));
        var (place, height) = (Spot.OfTenths(packet.read_ushort(), packet.read_ushort()), packet.read_ushort());

        // A client also reports its stop while it loads a zone.
        if (packet.IsCut() || visitor.Stage != Stage.Playing || !visitor.IsAlive)
            return;
        if (!CanReach(visitor, place))
        {
            visitor.Zone.Tell(Placing(visitor)); // the others may have seen him go on, and would not hear that he stands
            return;
        }
        (visitor.Place, visitor.Character.Y) = (place, height);
        visitor.IsSitting &= move.Speed == 0;
        PassOn(visitor, move);
    }

    /// <summary>A player says how smoothly others shall move for him: with less, he hears of fewer of their steps.</summary>
    [Answers(VelquorNetSettings.Opcode, Stage.Any)]
    public static void TakeWishes(Visitor visitor, Packet packet)
    {
        var (format, smoothness) = (packet.read_byte(), packet.read_byte());
        packet.read_ushort(); // how many players he sees, which his client sees to
        if (format == WishesFormat && smoothness <= Smoothest)
            visitor.SkippedSteps = Smoothest - smoothness;
    }

    [Answers(Packets.WIZ_ROTATE, Stage.Playing)]
    public void TakeTurn(Visitor visitor, Packet packet)
    {
        var yaw = packet.read_short();
        if (visitor.IsAlive)
            visitor.Zone.Tell(PacketWriter.Of(Packets.WIZ_ROTATE).U32(visitor.Id).I16(yaw), except: visitor);
    }

    /// <summary>A player may sit, look for a party and make gestures. Its size, team and visibility are not for it to say.</summary>
    [Answers(Packets.WIZ_STATE_CHANGE, Stage.Playing)]
    public void TakeState(Visitor visitor, Packet packet)
    {
        var (kind, value) = (packet.read_byte(), packet.read_uint());
        if (!visitor.IsAlive || !(kind == Gesture || kind is Posture or PartyWish && value is Off or On))
            return;
        if (kind == Posture)
            visitor.IsSitting = value == On;
        else if (kind == PartyWish)
            visitor.SeeksParty = value == On;
        visitor.Zone.Tell(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U32(visitor.Id).U8(kind).U32(value));
    }

    private bool CanReach(Visitor visitor, Spot place)
    {
        var earned = (float)Math.Max(0, world.Now - visitor.Leeway.Since) * FastestSpeed;
        var left = Math.Min(MostLeeway, visitor.Leeway.Distance + earned) - visitor.Place.DistanceTo(place);
        if (left >= 0)
            visitor.Leeway = (left, Math.Max(world.Now, visitor.Leeway.Since));
        return left >= 0;
    }

    private static void PassOn(Visitor visitor, VelquorMoveCompact.Record move)
    {
        var whole = PacketWriter.Of(Packets.WIZ_MOVE).U32(visitor.Id).U16(move.X).U16(move.Z).U16(move.Y).I16(move.Speed).U8(move.Echo);

        // The next move makes up for a lost one, but nothing follows a stop. A start that its own stop overtook would be taken for a new one.
        var isOnTheWay = move is { Echo: not Start, Speed: not 0 and >= sbyte.MinValue and <= sbyte.MaxValue };
        var compact = isOnTheWay ? VelquorMoveCompact.Write([move]) : null;
        visitor.StepsOnTheWay = isOnTheWay ? visitor.StepsOnTheWay + 1 : 0;
        foreach (var other in visitor.Zone.Players.Where(other => other != visitor && (!isOnTheWay || (visitor.StepsOnTheWay - 1) % (other.SkippedSteps + 1) == 0)))
        {
            if (compact != null && other.TakesCompactMoves)
                other.Peer.SendSequenced(compact);
            else
                other.Send(whole);
        }
    }
}

/*
 * Handles going home, jumping, setting time and weather, counting players and the refusal of
 * sanctions, for visitors who are in Stage.Playing. Requests for operators first read their
 * fields, then drop a cut packet in silence, then ask IsOperator, and only then check ranges.
 * IsOperator depends on the realm and not on the player, and it sends the refusal itself. Moves
 * are handed to world.Travel or world.Events.
 */
namespace Velquor.Practice.Server;

/// <summary>Answers the requests that only the chat's commands send.</summary>
[JoinsWorld]
internal sealed class ChatCommands(GameWorld world)
{
    public const string AtHome = "You are at your nation's landing. A ferryman takes you to other zones. / Ulusunun iskelesindesin. Başka bölgelere salcı götürür.";
    /// <summary>
    /// Chat also gives this answer to whoever speaks in the Public mode unheard.
    /// </summary>
    public const string OperatorsOnly = "Only operators may do that. / Bunu yalnız yöneticiler yapabilir.";

    /// <summary>The realm has nobody who could arrest, ban or silence a player.</summary>
    [Answers(Packets.WIZ_OPERATOR, Stage.Playing)]
    public static void RefuseSanction(Visitor visitor, Packet packet) => Chat.Tell(visitor, OperatorsOnly);

    [Answers(Packets.WIZ_HOME, Stage.Playing)]
    public void TakeTown(Visitor visitor, Packet packet)
    {
        // Within this distance of the landing a player counts as being there, and is told so
        // instead of being moved.
        const float there = 2;
        // Doubling the health avoids the rounding of a halved maximum: of 101, 50 is too little
        // (100 < 101) and 51 is enough. The dead and the badly hurt get no answer.
        if (!visitor.IsAlive || 2 * visitor.Health < visitor.MaxHealth)
            return;
        var home = visitor.Zone.Plan.HomeOf(visitor.Nation);
        // This comes before the distance check, so that somebody standing at the landing of such a
        // zone is still sent out of it.
        if (visitor.Zone.Plan.IsForEvents || visitor.Zone is { Number: Sieges.CastleZone, IsBesieged: false })
            world.Events.SendHome(visitor); // out of the event, whose camp would be a shelter, or of the castle, from which no ferry goes
        else if (visitor.Place.DistanceTo(home) < there)
            Chat.Tell(visitor, AtHome);
        else
            world.Travel.Send(visitor, visitor.Zone, home);
    }

    [Answers(Packets.WIZ_WARP, Stage.Playing)]
    public void TakeJump(Visitor visitor, Packet packet)
    {
        var place = Spot.OfTenths(packet.read_ushort(), packet.read_ushort());
        // IsOperator has a side effect, the refusal message, so its place in the condition
        // matters: a cut packet gets no message, and a place outside the zone is ignored without
        // one.
        if (!packet.IsCut() && IsOperator(visitor) && visitor.Zone.Plan.Contains(place))
            world.Travel.Send(visitor, visitor.Zone, place);
    }

    [Answers(Packets.WIZ_TIME, Stage.Playing)]
    public void TakeTime(Visitor visitor, Packet packet)
    {
        // Three leading numbers are read only to get past them to the hour and minute.
        packet.read_ushort();
        packet.read_ushort();
        packet.read_ushort();
        var hour = packet.read_ushort();
        var minute = packet.read_ushort();
        if (!packet.IsCut() && IsOperator(visitor) && hour < 24 && minute < 60)
            world.Sky.SetTime(hour, minute);
    }

    [Answers(Packets.WIZ_WEATHER, Stage.Playing)]
    public void TakeWeather(Visitor visitor, Packet packet)
    {
        // A tuple is evaluated from left to right, which keeps the reads in the order of the
        // packet.
        var (kind, percent) = (packet.read_byte(), packet.read_short());
        if (!packet.IsCut() && IsOperator(visitor) && kind is >= Packets.WEATHER_FINE and <= Packets.WEATHER_SNOW && percent is >= 0 and <= 100)
            Sky.SetWeather(visitor.Zone, new Weather(kind, percent));
    }

    [Answers(Packets.WIZ_CONCURRENTUSER, Stage.Playing)]
    public void SendCount(Visitor visitor, Packet packet)
    {
        if (IsOperator(visitor))
            visitor.Send(PacketWriter.Of(Packets.WIZ_CONCURRENTUSER).I16((short)world.Players.People.Count()));
    }

    private bool IsOperator(Visitor visitor)
    {
        // Callers must not send a refusal of their own, and should ask once per request, or the
        // player reads it twice.
        if (!world.Chat.TrustsEverybody)
            Chat.Tell(visitor, OperatorsOnly);
        return world.Chat.TrustsEverybody;
    }
}

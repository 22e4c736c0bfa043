/*
 * Answers two requests from the same weekly plan. SendUpcoming works out the dated starts still
 * ahead, while SendWeek sends the plan itself, day bits and times included. Neither reads anything
 * from its packet or keeps state between calls.
 */
namespace Velquor.Practice.Server;

/// <summary>Tells when the realm's events take place, by the server's own clock.</summary>
[JoinsWorld]
internal sealed class EventSchedule(GameWorld world)
{
    public const byte Upcoming = 40, Week = 41;

    /// <summary>What is still to start today and tomorrow.</summary>
    [Answers(Packets.WIZ_EVENT, Upcoming, Stage.Playing)]
    public void SendUpcoming(Visitor visitor, Packet packet)
    {
        // Read once, so that the filter and the day offsets below agree even across midnight.
        var now = world.LocalTime;
        // Saturday is day 6, so an event with Days 64 takes place then: 64 >> 6 & 1 is 1. A start
        // at this very moment is left out.
        var starts = (
            from day in new[] { now.Date, now.Date.AddDays(1) }
            from happening in world.Notices.Plan.Events
            where (happening.Days >> (int)day.DayOfWeek & 1) != 0
            from time in happening.Times
            let start = day + time.ToTimeSpan()
            where start > now
            orderby start
            select (happening.Name, At: start)).ToList();
        var answer = PacketWriter.Of(Packets.WIZ_EVENT).U8(Upcoming).U8((byte)starts.Count);
        // The day goes out as an offset, 0 for today and 1 for tomorrow.
        foreach (var (name, at) in starts)
            answer.Text16(Wording.For(visitor, name)).U8((byte)(at.Date - now.Date).Days).U8((byte)at.Hour).U8((byte)at.Minute);
        visitor.Send(answer);
    }

    [Answers(Packets.WIZ_EVENT, Week, Stage.Playing)]
    public void SendWeek(Visitor visitor, Packet packet)
    {
        var answer = PacketWriter.Of(Packets.WIZ_EVENT).U8(Week).U8((byte)world.Notices.Plan.Events.Length);
        foreach (var happening in world.Notices.Plan.Events)
        {
            // The number of times goes ahead of them, since events may differ in how many they
            // have.
            answer.Text16(Wording.For(visitor, happening.Name)).U8(happening.Days).U8((byte)happening.Times.Length);
            foreach (var time in happening.Times)
                answer.U8((byte)time.Hour).U8((byte)time.Minute);
            answer.U8(happening.Level);
        }
        visitor.Send(answer);
    }
}

/*
 * Adds time to a character's auto-hunt, switches the hunt on and off, and counts the time down.
 * Requests enter through Take and lead to UseSpirit or Switch. On each tick of the world,
 * CountDown takes the time that has passed from those who hunt, and calls Switch when nothing is
 * left. The state lies in the visitor's IsHunting and the character's HuntSeconds.
 */
namespace Velquor.Practice.Server;

/// <summary>Grants and counts the time of the auto-hunt. The hunt itself is the client's, and what it does is checked like anybody's doings.</summary>
[JoinsWorld]
internal sealed class AutoHunts
{
    public const int Hour = 3600;
    public const uint SpiritItem = 810378000;

    private const byte Family = 1;
    private const byte Spirit = 1, Start = 4, Stop = 5, Time = 6, OfCharacter = 7;
    private const ushort Refused = 0, Done = 1;
    private const int HoursOfSpirit = 24;

    private readonly GameWorld _world;
    private double _counted;

    public AutoHunts(GameWorld world)
    {
        _world = world;
        world.Ticked += CountDown;
        world.Travel.Arrived += EndInEvent;
    }

    /// <summary>An hour that has begun counts as a whole one, since clients take 0 for the end.</summary>
    public static ushort HoursOf(Character character) => (ushort)Math.Clamp(Math.Ceiling(character.HuntSeconds / Hour), 0, ushort.MaxValue);

    [Answers(Packets.WIZ_GENIE, Family, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case Spirit:
                UseSpirit(visitor, packet.read_uint());
                break;
            // Must stand before the plain Start below. A start without time left, or by one who
            // has fallen, drops through to that case, which also ends a hunt still running and
            // answers with Stop and Refused.
            case Start when visitor.Character.HuntSeconds > 0 && visitor.IsAlive:
                Switch(visitor, true, Done);
                break;
            case Start:
                Switch(visitor, false, Refused);
                break;
            case Stop:
                Switch(visitor, false, Done);
                break;
        }
    }

    private static PacketWriter Message(byte subCode) => PacketWriter.Of(Packets.WIZ_GENIE).U8(Family).U8(subCode);

    private void Switch(Visitor visitor, bool isOn, ushort result)
    {
        // Only a change is saved and told to the zone. The answer below goes out regardless, so a
        // repeated start still gets its result and hours.
        if (visitor.IsHunting != isOn)
        {
            visitor.IsHunting = isOn;
            _world.Players.Save(visitor);
            visitor.Zone.Tell(Message(OfCharacter).U32(visitor.Id).U8(Convert.ToByte(isOn)), except: visitor);
        }
        visitor.Send(Message(isOn ? Start : Stop).U16(result).U16(HoursOf(visitor.Character)));
    }

    // It would draw the player back to where the event has put him down.
    private void EndInEvent(Visitor visitor)
    {
        if (visitor is not { IsHunting: true, Zone.Plan.IsForEvents: true })
            return;
        Switch(visitor, false, Done);
        Chat.Tell(visitor, "Ridod has stopped, since you have come to an event. / Bir etkinliğe geldiğin için Ridod durdu.");
    }

    private void UseSpirit(Visitor visitor, uint item)
    {
        // The number is tested first, so no other item is taken from the bag. One spirit adds 24 *
        // 3600 = 86400 seconds; a refusal shows only in hours that have not grown.
        if (item == SpiritItem && _world.Bags.Take(visitor, item))
        {
            visitor.Character.HuntSeconds += HoursOfSpirit * Hour;
            _world.Players.Save(visitor);
        }
        visitor.Send(Message(Spirit).U16(HoursOf(visitor.Character)));
    }

    private void CountDown()
    {
        // The clamp keeps a clock that has gone back from adding time.
        var seconds = Math.Max(0, _world.Now - _counted);
        _counted = _world.Now;
        foreach (var visitor in _world.Players.InWorld.Where(visitor => visitor.IsHunting))
        {
            // The hours are noted before the subtraction, so that a client hears only of a change:
            // from 3600.5 to 3599.5 seconds they fall from 2 to 1, and Time is sent.
            var (character, hours) = (visitor.Character, HoursOf(visitor.Character));
            character.HuntSeconds = Math.Max(0, character.HuntSeconds - seconds);
            if (character.HuntSeconds == 0)
                Switch(visitor, false, Done);
            else if (HoursOf(character) != hours)
                visitor.Send(Message(Time).U16(HoursOf(character)));
        }
    }
}

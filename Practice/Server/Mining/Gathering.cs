/*
 * Runs mining and fishing as one set of states kept by player: Take reads the operation, checks
 * Obstacle, then starts work, makes an attempt or ends it. _working holds who is at it, with the
 * craft and the spot where it began, and _nextAttempts paces the attempts. Refuse ends the work as
 * well as answering, and End tells the zone. Each world tick checks the workers again, so one who
 * walks off, dies or loses his tool is stopped without a request.
 */
namespace Velquor.Practice.Server;

/// <summary>Mining and fishing, at the places of "gathering.json". All in the zone see who is at it.</summary>
[JoinsWorld]
internal sealed class Gathering
{
    /// <summary>
    /// Fishing uses the same three operations moved up by five, so 6 starts, 7 attempts and 8
    /// stops.
    /// </summary>
    private const byte Start = 1, Attempt = 2, Stop = 3, FishingShift = 5;
    private const ushort Done = 1, Nothing = 2, WrongPlace = 3, Busy = 4, NoTool = 5, NoRoom = 6, AutoHunting = 20;
    private const ushort NoEffect = 0, FoundEffect = 13081;
    private const int Pickaxe = 61, Rod = 63;

    // Clients try every 5.1 seconds, and their requests do not arrive evenly.
    private const double SecondsBetweenAttempts = 4;
    private const float Leeway = 1.5f;

    private readonly GameWorld _world;
    private readonly Plan _plan;
    private readonly Dictionary<Visitor, Work> _working = [];
    /// <summary>
    /// Outlives the work itself, so stopping and starting again does not shorten the wait.
    /// </summary>
    private readonly Dictionary<Visitor, double> _nextAttempts = [];

    public Gathering(GameWorld world)
    {
        (_world, _plan) = (world, JsonFile.Read<Plan>(Path.Combine(world.Realm.Folder, "gathering.json")));
        world.Ticked += EndWhatCannotGoOn;
        world.Travel.Departing += End;
        world.Players.Left += visitor =>
        {
            _working.Remove(visitor);
            _nextAttempts.Remove(visitor);
        };
    }

    [Answers(Packets.WIZ_MINING, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var operation = packet.read_byte();
        var fishing = operation > FishingShift;
        switch (fishing ? operation - FishingShift : operation)
        {
            // Stands first because the cases below do not check state, tool or place themselves.
            // Stop is not held up by it.
            case Start or Attempt when Obstacle(visitor, fishing) is { } obstacle:
                Refuse(visitor, operation, obstacle);
                break;
            case Start when !_working.ContainsKey(visitor):
                _working[visitor] = new Work(fishing, visitor.Place);
                visitor.Zone.Tell(Success(operation, visitor));
                break;
            // Without work the left side is null, which equals neither true nor false, so such an
            // attempt ends up as Busy, like one at the other craft.
            case Attempt when _working.GetValueOrDefault(visitor)?.Fishing == fishing:
                Try(visitor, operation, fishing);
                break;
            // A second Start lands here too, and Refuse then ends the work already under way.
            case Start or Attempt:
                Refuse(visitor, operation, Busy);
                break;
            case Stop:
                End(visitor);
                break;
        }
    }

    private static PacketWriter Answer(byte operation, ushort result) => PacketWriter.Of(Packets.WIZ_MINING).U8(operation).U16(result);

    private static PacketWriter Success(byte operation, Visitor visitor) => Answer(operation, Done).U32(visitor.Id);

    private Craft CraftOf(bool fishing) => fishing ? _plan.Fishing : _plan.Mining;

    /// <summary>
    /// Null means that nothing is in the way. Otherwise the first reason that holds is given, so a
    /// dead player without a tool gets Busy.
    /// </summary>
    private ushort? Obstacle(Visitor visitor, bool fishing) =>
        !visitor.IsAlive || visitor.IsSitting ? Busy
        : visitor.IsHunting ? AutoHunting
        : visitor.Character.Items.GetValueOrDefault(WornSlot.RightHand) is not { Durability: > 0 } tool
            || _world.Realm.Items[tool.Number].Class != (fishing ? Rod : Pickaxe) ? NoTool
        : !Array.Exists(CraftOf(fishing).Places, place => place.Holds(visitor)) ? WrongPlace
        : null;

    private void Try(Visitor visitor, byte operation, bool fishing)
    {
        // A find would end his trade.
        var isDue = _world.Now >= _nextAttempts.GetValueOrDefault(visitor) && !_world.Trades.IsTrading(visitor);
        var craft = CraftOf(fishing);
        // An attempt that comes early or during a trade draws nothing and leaves the wait as it
        // was. One made at 100.0 allows the next from 104.0.
        if (isDue)
            _nextAttempts[visitor] = _world.Now + SecondsBetweenAttempts;
        var find = isDue && _world.Dice.Next(100) < craft.Luck ? Prize.Draw(craft.Finds, _world.Dice) : null;
        // A find that does not fit ends the work, and the wait is spent all the same. Without a
        // find, fishing still shows the zone a success with NoEffect, while mining answers the
        // player alone.
        if (find != null && !_world.Bags.Give(visitor, find.Item, find.Count))
            Refuse(visitor, operation, NoRoom);
        else if (find != null || fishing)
            visitor.Zone.Tell(Success(operation, visitor).U16(find != null ? FoundEffect : NoEffect));
        else
            visitor.Send(Answer(operation, Nothing));
    }

    private void Refuse(Visitor visitor, byte operation, ushort why)
    {
        visitor.Send(Answer(operation, why));
        End(visitor);
    }

    private void End(Visitor visitor)
    {
        // Sends nothing when there was no work, so Refuse can call it for a player who never
        // started.
        if (_working.Remove(visitor, out var work))
            visitor.Zone.Tell(Success(work.Fishing ? (byte)(Stop + FishingShift) : Stop, visitor));
    }

    private void EndWhatCannotGoOn()
    {
        // End removes entries during this loop, which Dictionary allows; adding one here would
        // make the enumeration throw.
        foreach (var (visitor, work) in _working)
        {
            if (Obstacle(visitor, work.Fishing) != null || visitor.Place.DistanceTo(work.Place) > Leeway)
                End(visitor);
        }
    }

    private sealed record Work(bool Fishing, Spot Place);

    private sealed record Plan(Craft Mining, Craft Fishing);

    /// <param name="Luck">How many attempts of a hundred find something.</param>
    private sealed record Craft(int Luck, Ground[] Places, Prize[] Finds);

    private sealed record Ground(ushort Zone, float X, float Z, float Reach)
    {
        public bool Holds(Visitor visitor) => visitor.Zone.Number == Zone && visitor.Place.DistanceTo(new Spot(X, Z)) <= Reach;
    }
}

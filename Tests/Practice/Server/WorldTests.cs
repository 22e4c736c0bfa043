/*
 * Puts players into a server's world and checks what they see of each other, what broken messages
 * do, and what remains once they have gone. The first two tests talk through Player and its link,
 * as a client would. The last also reaches into server.World, to entangle a guest in as many parts
 * of it as possible before his connection breaks. Visit makes such a guest and hands back only a
 * weak reference, by which the test sees whether anything still holds him.
 */
using System.Runtime.CompilerServices;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public class WorldTests
{
    [Fact]
    public void Players_see_each_other_come_walk_and_leave_and_use_every_kind_of_frame()
    {
        using var server = new ServerHost();
        using var ada = new Player(server);
        using var bob = new Player(server);
        var adaInfo = ada.Enter("ada", "Ada");
        // The creatures arrive one to a packet and have to be taken off first, or they would stand
        // before what the test waits for.
        Skip(ada, server.World.Zones[0].Creatures.Count);
        var bobInfo = bob.Enter("bob", "Bob");
        // They start near each other but not on the same spot.
        Assert.InRange(float.Hypot(bobInfo.X - adaInfo.X, bobInfo.Z - adaInfo.Z), 9, 15);
        Skip(bob, server.World.Zones[0].Creatures.Count);
        Assert.Equal("Ada", Entering(bob.Next(Packets.WIZ_USER_INOUT)).Info.Name);
        var (id, info) = Entering(ada.NextOf(Packets.WIZ_USER_INOUT)); // behind her own lists
        Assert.Equal((bobInfo.Id, "Bob", 291001000u, 210001000u), (id, info.Name, info.Equipment[0].ItemId, info.Equipment[6].ItemId));

        bob.Send(Move(8140, speed: 45, mode: 3));
        var reader = new VelquorMoveCompact.Reader(ada.Next(VelquorMoveCompact.Opcode).contents);
        Assert.True(reader.Next(out var move));
        Assert.Equal((bobInfo.Id, 8140, 45, 3), (move.Id, move.X, move.Speed, move.Echo));
        // A step with speed 0 reaches Ada as a plain WIZ_MOVE, while the one before came in the
        // compact form.
        bob.Send(Move(8150, speed: 0, mode: 0));
        Assert.Equal(bobInfo.Id, ada.Next(Packets.WIZ_MOVE).read_uint());
        Assert.True(ada.Link is { ZFramesIn: 1, MultiFramesIn: 1, SeqFramesIn: 1 });

        // Nobody has the id 999. It is left out of the answer, whose count is 1 and not 2.
        var asked = ada.Ask(PacketWriter.Of(Packets.WIZ_REQ_USERIN).U16(2).U32(bobInfo.Id).U32(999));
        Assert.Equal((1, 0, bobInfo.Id), (asked.read_ushort(), asked.read_byte(), asked.read_uint()));
        Assert.Equal(8150, UserInfo.Read(asked).X);
        // Both are known, so the count is 2, but 10002 comes first though it was asked for second:
        // the answer need not keep the order of the question.
        var creatures = ada.Ask(PacketWriter.Of(Packets.WIZ_REQ_NPCIN).U16(2).U32(10010).U32(10002));
        Assert.Equal((2, 10002u), (creatures.read_ushort(), creatures.read_uint()));

        bob.Dispose();
        var leaving = ada.Next(Packets.WIZ_USER_INOUT);
        Assert.Equal((2, 0, bobInfo.Id), (leaving.read_byte(), leaving.read_byte(), leaving.read_uint()));
        // The last place he walked to has been kept for his return.
        Assert.Equal(8150, bob.Enter("bob", "Bob").X);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nothing_that_a_client_sends_upsets_the_server(bool isInWorld)
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        using var log = new LogLines(LogLevel.error);
        // A fixed seed sends the same messages in each run, so a failure can be repeated.
        var random = new Random(11);
        Arrive();
        for (var i = 0; i < 300; i++)
        {
            var message = new byte[random.Next(1, 40)];
            random.NextBytes(message);
            // The first byte is the opcode. Each fifth message gets any of the 256, and the other
            // 240 go five times through the numbers from 1 to 59 that five does not divide.
            message[0] = (byte)(i % 5 == 0 ? random.Next(256) : i % 60);
            player.Link.Send(message);
            // A question with a known answer. If it is answered, the connection has survived the
            // message; if not, it must have been ended as a bad packet, and the player comes anew.
            player.Send(PacketWriter.Of(Packets.WIZ_VERSION_CHECK));
            if (player.TrySkipTo(Packets.WIZ_VERSION_CHECK))
                continue;
            Assert.StartsWith("BadPacket", player.End);
            Arrive();
        }
        // Refusing a bad packet is no error. An entry here would mean that something went wrong in
        // handling it.
        Assert.Empty(log);

        void Arrive()
        {
            player.Enter("ada", "Ada");
            // A new log-in without entering leaves him at the stage before the world.
            if (!isInWorld)
                player.LogIn("ada");
        }
    }

    [Fact]
    public void Nothing_is_left_of_connections_that_have_ended()
    {
        const int Connections = 30;
        var clock = new StoppedClock();
        using var server = new ServerHost(clock: clock, isLively: true);
        // ToList makes the visits happen now, one after the other. Left lazy, they would begin
        // only at the count.
        var guests = Enumerable.Range(0, Connections).Select(_ => Visit(server)).ToList();
        for (var seconds = 0; seconds < 600; seconds++) // what they began runs out
        {
            clock.Now += TimeSpan.FromSeconds(1);
            server.Poll();
        }
        using var next = new Player(server);
        next.Enter("bob", "Bob"); // after whom nobody's place in a party is kept any more
        next.Until(() => server.World.Players.Named("Bob") is { } bob && bob.Zone.Players.Contains(bob));
        // The first collection finds what has a finalizer, and the second frees what those objects
        // still held.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.Equal(0, guests.Count(guest => guest.IsAlive));
    }

    // In a method of its own, which holds nobody once it has returned. The guest leaves in the middle of all that he can begin at once.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference Visit(ServerHost server)
    {
        const byte EnterTower = 33;
        var world = server.World;
        using var player = new Player(server);
        player.Enter("ada", "Ada");
        // Entering is over for the client before the server has put him among the players of the
        // zone.
        player.Until(() => world.Players.Named("Ada") is { } ada && ada.Zone.Players.Contains(ada));
        var guest = world.Players.Named("Ada")!;
        if (world.Parties.Of(guest) == null) // else he has come back to that of the time before
            Assert.Contains(world.Players.InWorld, other => other.IsResident && world.Parties.TryJoin(guest, other));
        // From here on he leaves a trace wherever the world may remember a visitor: a streak, an
        // event, an item, a queue and a journey. A new feature that keeps visitors belongs here
        // too.
        world.BattleNews.SetStreak(guest, 5);
        world.Events.Start(guest, "border");
        Assert.True(world.Bags.Give(guest, Tower.Certificate));
        player.Send(Extension.OfMobile(0, 0));
        player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Temples.Join));
        player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(EnterTower).U32(Tower.Certificate).U8(1));
        // The link is cut on the journey, when he is between two places.
        player.Until(() => guest.Stage == Stage.Travelling);
        player.Link.Dispose();
        // The server notices the broken link only when it is polled.
        Patience.Until(() => world.Players.Count == 0, server.Poll);
        return new WeakReference(guest);
    }

    /// <summary>
    /// The position is written twice, before and behind speed and mode, with the same values.
    /// </summary>
    private static PacketWriter Move(ushort x, short speed, byte mode) =>
        PacketWriter.Of(Packets.WIZ_MOVE).U16(x).U16(5900).U16(0).I16(speed).U8(mode).U16(x).U16(5900).U16(0);

    private static void Skip(Player player, int creatures)
    {
        for (var i = 0; i < creatures; i++)
            player.Next(Packets.WIZ_NPC_INOUT);
    }

    private static (uint Id, UserInfo Info) Entering(Packet packet)
    {
        // The leading 1 marks an arrival, where a departure has 2. Both bytes must be read before
        // the id.
        Assert.Equal((1, 0), (packet.read_byte(), packet.read_byte()));
        return (packet.read_uint(), UserInfo.Read(packet));
    }
}

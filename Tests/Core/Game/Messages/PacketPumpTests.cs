/*
 * Checks how a tick takes packets from the socket's queue: how many fit in a frame, when time ends
 * it, and what becomes of compressed, held, half-read, unknown and damaged ones. StartGame shows a
 * Game stage that offers a packet to the real CGameProcMain first and, if that declines a Known
 * one, to _handler. The default handler notes the byte after the opcode in _read, and tests
 * replace it to be slow, to fail or to stop halfway. After ticking, a test compares _read with
 * what is still Waiting.
 */
namespace Velquor.Tests.Core;

public sealed class PacketPumpTests : IDisposable
{
    /// <summary>
    /// Known has to be an opcode that CGameProcMain declines, or _handler would not see it. 201 is
    /// 0xC9, the form in which the log names it.
    /// </summary>
    private const byte Known = 0xFB, Unknown = 201;

    private readonly TestClient _client = new TestClient().Start();
    private readonly LogLines _log = new();
    private readonly List<int> _read = [];
    private Func<Packet, bool> _handler;

    public PacketPumpTests() => _handler = packet =>
    {
        _read.Add(packet.read_byte());
        return true;
    };

    public void Dispose()
    {
        _log.Dispose();
        _client.Dispose();
    }

    // The game itself, as only it has a budget of time
    private sealed class Game(PacketPumpTests test) : CGameProcMain
    {
        /// <summary>
        /// Reports the start as finished at once, so the frames under test load nothing.
        /// </summary>
        public override bool InitStepped25() => true;

        public override bool ProcessPacket(Packet packet)
        {
            var start = packet.rpos;
            if (base.ProcessPacket(packet))
                return true;
            // The base may have read on before it declined, so the position goes back to the
            // opcode.
            packet.rpos = start;
            return packet.read_byte() == Known && test._handler(packet);
        }
    }

    private void StartGame() => _client.Show(CGameProcedure.s_pProcMain = new Game(this));

    private static Queue<Packet> Waiting => CGameProcedure.s_pSocket!.m_qRecvPkt;

    private static void Receive(params byte[] numbers)
    {
        foreach (var number in numbers)
            TestClient.Receive(PacketWriter.Of(Known).U8(number));
    }

    /// <summary>
    /// Packs without saving space: the bytes are stored in runs of up to 32, each after a byte that
    /// holds its length less one. FB 09 becomes 01 FB 09, and the header gives the lengths 3 and 2.
    /// The result is a packet itself and can be packed again.
    /// </summary>
    private static PacketWriter Compressed(ReadOnlySpan<byte> packet)
    {
        var runs = new PacketWriter();
        foreach (var run in packet.ToArray().Chunk(32))
            runs.U8((byte)(run.Length - 1)).Bytes(run);
        return PacketWriter.Of(Packets.WIZ_COMPRESSED_PACKET).U16((ushort)runs.Length).U16((ushort)packet.Length).U32(0).Bytes(runs.Written);
    }

    /// <summary>
    /// Moves the client's clock on by 6 ms without waiting. One call is enough to use up a frame's
    /// time for packets.
    /// </summary>
    private void Slow() => _client.WorkTime += 0.006;

    [Fact]
    public void A_frame_takes_400_packets()
    {
        StartGame();
        // Switched off so that the count, not the time, ends the frame. The switch is static, so
        // it is set back before the assertion, which may throw.
        CGameProcedure.s_bPaketSureBolme86 = false;
        for (var i = 0; i < 1000; i++)
            Receive(1);
        CHaldrethMain.Tick();
        CGameProcedure.s_bPaketSureBolme86 = true;
        Assert.Equal((400, 600), (_read.Count, Waiting.Count));
    }

    [Fact]
    public void In_the_game_slow_packets_leave_the_others_for_the_next_frame()
    {
        StartGame();
        _handler = packet =>
        {
            Slow();
            _read.Add(packet.read_byte());
            return true;
        };
        Receive(1, 2, 3);
        // The first packet alone uses up the time, so 2 and 3 stay. A frame still takes one packet
        // however slow it is, which keeps the queue moving.
        CHaldrethMain.Tick();
        Assert.Equal([1], _read);
        CHaldrethMain.Tick();
        Assert.Equal([1, 2], _read);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the list came compressed, as long ones do
    public void A_long_list_is_read_over_several_frames_and_nothing_overtakes_it(bool compressed)
    {
        StartGame();
        _handler = ReadList;
        var list = PacketWriter.Of(Known).Bytes([1, 2, 3]);
        TestClient.Receive(compressed ? Compressed(list.Written) : list);
        Receive(4);
        foreach (var read in new[] { 1, 2, 3 })
        {
            // A list not yet read to its end still counts as waiting, so packet 4 cannot pass it.
            Assert.Equal(2, Waiting.Count);
            CHaldrethMain.Tick();
            Assert.Equal(read, _read[^1]);
        }
        CHaldrethMain.Tick();
        Assert.Equal([1, 2, 3, 4], _read);
        Assert.Empty(Waiting);

        // Reads number by number. When time is up with bytes left, it stores the packet and itself
        // in the two static fields, and the next tick goes on from rpos. After the last byte it
        // stores nothing, or a finished packet would be taken up again.
        bool ReadList(Packet packet)
        {
            while (packet.rpos < packet.size)
            {
                Slow();
                _read.Add(packet.read_byte());
                if (!CGameProcedure.PaketSuresiDoldu86 || packet.rpos == packet.size)
                    continue;
                (CGameProcedure.s_pYarimPaket86, CGameProcedure.s_fnYarimDevam86) = (packet, ReadList);
                return true;
            }
            return true;
        }
    }

    [Fact]
    public void A_handler_that_fails_costs_only_its_packet()
    {
        StartGame();
        _handler = packet =>
        {
            var number = packet.read_byte();
            if (number == 1)
            {
                // Marks the packet as half read and then fails. The pump has to drop the mark, or
                // it would go on with packet 1 instead of reading 2.
                CGameProcedure.s_pYarimPaket86 = packet;
                throw new InvalidOperationException("bad record");
            }
            _read.Add(number);
            return true;
        };
        Receive(1, 2);
        CHaldrethMain.Tick();
        Assert.Equal([2], _read);
        Assert.Contains(_log, line => line.StartsWith("error [paket] opcode 0xFB") && line.Contains("bad record"));
    }

    [Fact]
    public void An_unknown_opcode_is_named_once()
    {
        StartGame();
        for (var i = 0; i < 3; i++)
            TestClient.Receive(PacketWriter.Of(Unknown));
        CHaldrethMain.Tick();
        Assert.Empty(Waiting);
        Assert.Single(_log, line => line.Contains("0xC9"));
    }

    [Fact]
    public void Held_packets_wait_but_never_longer_than_the_stage_that_holds_them()
    {
        StartGame();
        CGameProcedure.s_bHoldPackets25 = true;
        Receive(1);
        CHaldrethMain.Tick();
        Assert.Single(Waiting);
        // The new stage ends the hold, and the packet has been read by the time Show returns, with
        // no further tick from the test.
        _client.Show(new Game(this));
        Assert.Equal([1], _read);
    }

    [Fact]
    public void A_handler_may_empty_the_queue()
    {
        StartGame();
        _handler = _ =>
        {
            // Empties the queue while the pump is still busy with its first packet, so the pump
            // cannot count on that packet being there afterwards.
            CGameProcedure.s_pSocket!.Release();
            return true;
        };
        Receive(1, 2);
        CHaldrethMain.Tick();
        Assert.Empty(Waiting);
    }

    [Fact]
    public void Packets_inside_packets_are_unpacked_but_not_without_end()
    {
        StartGame();
        TestClient.Receive(Compressed(Compressed(PacketWriter.Of(Known).U8(7).Written).Written));
        // Two layers are opened above, but twenty go beyond the limit: the 8 is not read, and the
        // log says why.
        var deep = PacketWriter.Of(Known).U8(8);
        for (var i = 0; i < 20; i++)
            deep = Compressed(deep.Written);
        TestClient.Receive(deep);
        CHaldrethMain.Tick();
        Assert.Equal([7], _read);
        Assert.Contains(_log, line => line.Contains("inside each other"));
    }

    [Fact]
    public void Cut_and_lying_packets_change_nothing()
    {
        StartGame();
        var good = Compressed(PacketWriter.Of(Known).U8(9).Written).ToArray();
        foreach (var damaged in Fuzz.Copies(good, 200))
            CAPISocket.HostReceive(damaged);
        // The bound on frames makes a pump that is stuck on a damaged packet fail the test instead
        // of hanging it.
        for (var frame = 0; frame < 1000 && Waiting.Count > 0; frame++)
            CHaldrethMain.Tick();
        Assert.Empty(Waiting);
        Receive(1);
        CHaldrethMain.Tick();
        // Only the last number is compared, since a damaged copy may still have unpacked to a
        // readable packet.
        Assert.Equal(1, _read[^1]);
    }
}

/*
 * Starts the client on tables written to a temporary folder, makes Stage its active procedure and
 * times a full frame against a bare loop. FullFrame and Bare both begin with Receive, which queues
 * the same packets; the first then runs the client's own Tick, the second empties the queue itself
 * and calls Stage directly. Any allocation in an idle or a full frame turns the result into
 * infinity, which is over every limit.
 */
using Velquor.Practice.Builder;

namespace Velquor.Bench;

/// <summary>A frame of the started client that takes as many packets as one may, beside a bare loop that gives them to the same handler.</summary>
internal sealed class ClientFrame() : Measurement("a frame of the client with 400 packets: time beside a bare loop that takes them from the same queue", limit: 4)
{
    private const byte Opcode = 200;

    private readonly Packet[] _packets = [.. Enumerable.Range(0, CGameProcedure.PACKET_BUDGET_PER_FRAME25).Select(_ => Packet.Wrap([Opcode, 1, 2, 3, 4], 0, 5))];
    private readonly Stage _stage = new();

    public override double Run()
    {
        var folder = Directory.CreateTempSubdirectory("velquor-bench-").FullName;
        try
        {
            new TableBuilder(ContentSources.Tables).WritePackages(folder, 1);
            ContentFolders.BuiltIn = folder;
            CQ7Base.HostUserDir = () => folder;
            if (!CHaldrethMain.Init("", null, null, null, 1))
                throw new InvalidOperationException("The client did not start.");
            CGameProcedure.ProcActiveSet(_stage);
            return Measure();
        }
        finally
        {
            // Runs also when Init has failed. The folder goes last, once the client and the tables
            // are released.
            CHaldrethMain.Shutdown();
            CoreStart.RemoveTables();
            CQ7Base.HostUserDir = null;
            Directory.Delete(folder, recursive: true);
        }
    }

    private double Measure()
    {
        var idle = AllocatedBy(Frame);
        var busy = AllocatedBy(FullFrame, 1000);
        Remark = $"{idle:0} bytes for an idle frame, {busy:0} for a full one";
        var ratio = TimesAsLongAtBest(1000, FullFrame, Bare);
        return idle + busy > 0 ? double.PositiveInfinity : ratio;
    }

    private static void Frame()
    {
        CHaldrethMain.Tick();
        UiDraw.EndFrame();
    }

    private void FullFrame()
    {
        Receive();
        Frame();
    }

    private void Bare()
    {
        Receive();
        while (CGameProcedure.s_pSocket!.m_qRecvPkt.TryDequeue(out var packet))
            _stage.ProcessPacket(packet);
    }

    private void Receive()
    {
        foreach (var packet in _packets)
        {
            // The same packet objects are queued in each run, so the read position that the last
            // run left must go back to the start.
            packet.rpos = 0;
            CGameProcedure.s_pSocket!.m_qRecvPkt.Enqueue(packet);
        }
    }

    private sealed class Stage : CGameProcedure
    {
        private long _sum;

        public override bool ProcessPacket(Packet packet)
        {
            // Only a packet that the base does not take is read into the sum.
            if (base.ProcessPacket(packet))
                return true;
            _sum += packet.read_int();
            return true;
        }
    }
}

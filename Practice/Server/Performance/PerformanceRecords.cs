namespace Velquor.Practice.Server;

/// <summary>How well the clients run, as they report it once a minute. The log has a line for each record.</summary>
internal static class PerformanceRecords
{
    [Answers(VelquorClientPerf.Opcode, Stage.InWorld)]
    public static void Take(Visitor visitor, Packet packet)
    {
        if (VelquorClientPerf.TryRead(packet.contents.ToArray()) is not { } record)
        {
            Log.warn("a performance record that cannot be read");
            visitor.Disconnect(RejectReason.BadPacket, "the performance record is damaged");
            return;
        }
        visitor.Performance = record;
        Log.info("{} has {} frames a second, half of them within {} ms and the longest {} ms; {} x {}, {}; {}",
            visitor.Character.Name, record.FpsAvg, record.FrameMsP50, record.FrameMsMax, record.Width, record.Height, record.Gpu, record.Settings);
    }
}

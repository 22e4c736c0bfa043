/*
 * Times how long 1,000 user records take to read from one packet and returns that time as a share
 * of the frame's 5 ms, so 0.0025 s gives 0.5.
 */
namespace Velquor.Bench.Net;

/// <summary>Reads the records of a crowd that comes into view at once.</summary>
internal sealed class PlayerRecords() : Measurement("1,000 player records: share of the 5 ms that a frame has for packets", limit: 1)
{
    private const int Count = 1000;
    private const double BudgetSec = 0.005;

    public override double Run()
    {
        var writer = new PacketWriter();
        for (var i = 0; i < Count; i++)
            new UserInfo { Name = "Player" + i, KnightsId = 5, KnightsName = "Some clan" }.Write(writer);
        var bytes = writer.ToArray();
        var packet = Packet.Wrap(bytes, 0, bytes.Length);
        var level = 0;
        var reading = ShortestOf(50, () =>
        {
            // Each run reads the same packet, so the position goes back to its start.
            packet.rpos = 0;
            for (var i = 0; i < Count; i++)
                level += UserInfo.Read(packet).Level;
        });

        // The names differ in length, so this is the mean length rounded down, which keeps the
        // last copy inside the array.
        var record = new byte[bytes.Length / Count];
        var copying = ShortestOf(50, () =>
        {
            for (var i = 0; i < Count; i++)
                bytes.AsSpan(i * record.Length, record.Length).CopyTo(record);
        });
        Remark = $"{Count / reading / 1000:0} records read in a millisecond, {Count / copying / 1000:0} copied as plain bytes";
        return reading / BudgetSec;
    }
}

/*
 * Reads numbers of several types from one wrapped array of 64 bytes, over and over, and passes
 * only if that allocates nothing.
 */
namespace Velquor.Bench;

/// <summary>Reads every kind of number from a packet.</summary>
internal sealed class PacketReads() : Measurement("packet reads: bytes allocated for each packet", limit: 0)
{
    private readonly Packet _packet = Packet.Wrap(new byte[64], 0, 64);
    /// <summary>
    /// Takes in what is read, so that the reads have a use.
    /// </summary>
    private double _sum;

    public override double Run() => AllocatedBy(() =>
    {
        _packet.rpos = 0;
        _sum += _packet.read_byte() + _packet.read<short>() + _packet.read_int() + _packet.read_uint() + _packet.read_long() + _packet.read_float();
        while (_packet.rpos <= _packet.size)
            _sum += _packet.read_bool() ? 1 : 0;
    });
}

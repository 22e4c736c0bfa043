using System.Buffers.Binary;
using LiteNetLib;

namespace Velquor.Protocol;

/// <summary>Frames that may not leave yet, in their order. Nothing is allocated for one, once there is room for as many as ever waited together.</summary>
internal sealed class HeldFrames
{
    // Before each frame stand its length and how it is delivered.
    private const int HeadSize = sizeof(int) + 1;

    private byte[] _bytes = new byte[256];
    private int _length;

    /// <summary>Gives the room for one more frame, which the caller fills at once.</summary>
    public Span<byte> Add(int length, DeliveryMethod method)
    {
        var start = _length + HeadSize;
        if (_bytes.Length < start + length)
            Array.Resize(ref _bytes, Math.Max(start + length, 2 * _bytes.Length));
        BinaryPrimitives.WriteInt32LittleEndian(_bytes.AsSpan(_length), length);
        _bytes[start - 1] = (byte)method;
        _length = start + length;
        return _bytes.AsSpan(start, length);
    }

    /// <summary>Hands all of them to the transport, whose thread may send them from now on.</summary>
    public void Release(NetPeer transport)
    {
        for (var at = 0; at < _length;)
        {
            var (start, length) = (at + HeadSize, BinaryPrimitives.ReadInt32LittleEndian(_bytes.AsSpan(at)));
            transport.Send(_bytes.AsSpan(start, length), Transport.Channel, (DeliveryMethod)_bytes[start - 1]);
            at = start + length;
        }
        _length = 0;
    }
}

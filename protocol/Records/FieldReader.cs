namespace Velquor.Protocol;

/// <summary>Fills records from a received message. What lies behind its end is 0 or empty.</summary>
internal readonly struct FieldReader(ByteBuffer buffer) : IFields
{
    public void Value<T>(ref T value)
        where T : unmanaged => value = buffer.read<T>();

    public void Text8(ref string text) => text = buffer.readString(buffer.read<byte>());

    public void Text16(ref string text) => text = buffer.readString(buffer.read<ushort>());

    public void Skip(int bytes) => buffer.rpos += bytes;
}

/*
 * Forwards each field visited through IFields to one PacketWriter, in the order of the calls.
 */
using System.Runtime.InteropServices;

namespace Velquor.Protocol;

/// <summary>Writes records into a message.</summary>
internal readonly struct FieldWriter(PacketWriter writer) : IFields
{
    /// <summary>
    /// Copies the value's memory as it is, so T alone sets the width: a ushort takes two bytes.
    /// </summary>
    public void Value<T>(ref T value)
        where T : unmanaged => writer.Bytes(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));

    public void Text8(ref string text) => writer.Text8(text);

    public void Text16(ref string text) => writer.Text16(text);

    public void Skip(int bytes) => writer.Skip(bytes);
}

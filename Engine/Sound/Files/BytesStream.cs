/*
 * Gives decoders a seekable, read-only stream over bytes in memory. Reading and seeking share one
 * position, which the setter of Position keeps from going below zero but lets run past the end.
 */
namespace Ombra;

/// <summary>Bytes as decoders want them.</summary>
internal sealed class BytesStream(ReadOnlyMemory<byte> bytes) : Stream
{
    private long position;

    public override bool CanRead => true;
    public override bool CanSeek => true;
    public override bool CanWrite => false;
    public override long Length => bytes.Length;

    public override long Position
    {
        get => position;
        set => position = value >= 0 ? value : throw new IOException("There is nothing before the beginning.");
    }

    public override int Read(Span<byte> buffer)
    {
        // Past the end the difference is negative and becomes 0, which means the end to a reader.
        // Of 10 bytes, a buffer of 4 gets 2 at position 8 and none at 12.
        var count = (int)Math.Clamp(bytes.Length - position, 0, buffer.Length);
        if (count > 0)
            bytes.Span.Slice((int)position, count).CopyTo(buffer);
        position += count;
        return count;
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override long Seek(long offset, SeekOrigin origin) => Position = offset + origin switch
    {
        SeekOrigin.Begin => 0,
        SeekOrigin.Current => position,
        _ => Length,
    };

    public override void Flush() { }
    public override void SetLength(long value) => throw new NotSupportedException();
    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
}

/*
 * Checks FileReader on small byte arrays in memory. Reads move a position forward, and one that
 * asks for more than is left returns false, gives zero or the part that is there, and leaves the
 * position at the end. A closed reader answers every call with false or zero instead of throwing.
 */
namespace Velquor.Tests.Core;

public class FileReaderTests
{
    [Fact]
    public void Values_past_the_end_are_zero_and_the_position_stops_there()
    {
        using var reader = new FileReader();
        Assert.True(reader.OpenMemory([1, 0, 0, 0, 0xFF, 0xFF, 2], "a.bin"));
        Assert.True(reader.Read(out int one));
        Assert.True(reader.Read(out short minus));
        // One byte is left where four are needed: the value is 0 and the position still moves to
        // the end, 7.
        Assert.False(reader.Read(out uint none));
        Assert.Equal((1, -1, 0u, 7), (one, minus, none, reader.Position));
        Assert.False(reader.Read(out bool _));

        // Refused seeks leave the position alone: past the end, before the start (7 - 8 from the
        // end), far below zero from the current place, and an unknown origin.
        Assert.False(reader.Seek(8, 0));
        Assert.False(reader.Seek(-8, 2));
        Assert.False(reader.Seek(long.MinValue, 1));
        Assert.False(reader.Seek(0, 3));
        Assert.Equal(7, reader.Position);
        Assert.True(reader.Seek(-3, 2));
        var buffer = new byte[9];
        // From position 4 only three of the eight wanted bytes remain. They land in buffer[1] to
        // buffer[3].
        Assert.False(reader.Read(buffer, 1, 8, out var read));
        Assert.Equal((3, 0xFF, 2), (read, buffer[1], buffer[3]));
    }

    [Fact]
    public void A_fixed_field_ends_at_its_first_zero()
    {
        using var reader = new FileReader();
        reader.OpenMemory([(byte)'a', 0xFE, 0, 9, (byte)'b'], "a.bin");
        // All four bytes are consumed, though the text stops at the zero and the 9 behind it is
        // dropped. The next read therefore begins at b. Byte 0xFE comes out as the character with
        // that same code.
        Assert.True(reader.ReadFixedString(4, out var name));
        Assert.Equal("a\u00FE", name);
        // The length is cut to the one byte left, so b is still delivered although the result is
        // false.
        Assert.False(reader.ReadFixedString(int.MaxValue, out var rest));
        Assert.Equal(("b", 5), (rest, reader.Position));
        Assert.False(reader.ReadFixedString(-1, out _));
    }

    [Fact]
    public void Masked_integers_are_taken_as_stored_until_the_key_is_set()
    {
        using var reader = new FileReader();
        var masked = 1234u ^ FileReader.XorKey2720;
        reader.OpenMemory([.. BitConverter.GetBytes(masked), .. BitConverter.GetBytes(masked), .. BitConverter.GetBytes(77)], "a.bin");
        reader.Read(out uint stored);
        reader.XorKey = FileReader.XorKey2720;
        reader.Read(out int value);
        // 77 was stored without the mask and comes back unchanged with the key set, so the reader
        // has to tell masked from plain values.
        reader.Read(out int unmarked);
        Assert.Equal((masked, 1234, 77), (stored, value, unmarked));
    }

    [Fact]
    public void A_closed_reader_reads_nothing()
    {
        using var reader = new FileReader();
        // A failed open leaves the reader closed, the state that all the calls below rely on.
        Assert.False(reader.OpenMemory(null, "a.bin"));
        Assert.False(reader.OpenExisting("a.bin"));
        Assert.False(reader.Seek(0, 0));
        Assert.False(reader.Read(out float _));
        Assert.False(reader.ReadFixedString(1, out _));
        Assert.Equal((0, 0), (reader.Size(), reader.Memory().Length));
    }
}

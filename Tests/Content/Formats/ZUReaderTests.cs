namespace Velquor.Tests.Content.Formats;

public sealed class ZUReaderTests
{
    private static ZUReader Reader(Action<ZUWriter> write) => new(ZUWriter.ToArray(write), @"Zones\field.gtd");

    private static string Refusal(Action read) => Assert.Throws<ZUFormatException>(read).Message;

    [Fact]
    public void A_text_ends_at_its_first_zero_byte_and_the_reader_behind_the_last()
    {
        var reader = Reader(writer =>
        {
            writer.WriteString("");
            writer.WriteInt32(8);
            writer.WriteFixedString("abc", 8);
            writer.WriteInt32(2);
            writer.WriteArray<byte>([0x80, 0xFF]);
        });
        Assert.Equal("", reader.ReadString());
        Assert.Equal("abc", reader.ReadString());
        Assert.Equal(16, reader.Position);
        Assert.Equal("\u0080\u00FF", reader.ReadString());
        reader.ExpectEof();
    }

    [Fact]
    public void A_refusal_names_the_file_the_place_and_the_reason()
    {
        var reader = Reader(writer =>
        {
            writer.WriteZeros(12);
            writer.WriteInt32(-2);
        });
        reader.Skip(12);
        Assert.Equal("field.gtd @0xC: read of 5 bytes past end of file (len 16)", Refusal(() => reader.ReadBytes(5)));
        Assert.Equal("field.gtd @0xC: negative read -1", Refusal(() => reader.Skip(-1)));
        Assert.Equal("field.gtd @0xC: seek out of range: 17", Refusal(() => reader.Position = 17));
        Assert.Equal("field.gtd @0xC: peek past end of file", Refusal(() => reader.PeekInt32(1)));
        Assert.Equal("field.gtd @0xC: 4 bytes left unread (len 16)", Refusal(reader.ExpectEof));
        Assert.Equal("field.gtd @0xC: read of 8000000000 bytes past end of file (len 16)", Refusal(() => reader.ReadArray<long>(1_000_000_000)));
        Assert.Equal("field.gtd @0x10: implausible string length -2", Refusal(() => reader.ReadString()));
        Assert.Equal("<memory> @0x0: peek past end of file", Refusal(() => new ZUReader([]).PeekInt32(0)));
        Assert.Equal("data", Assert.Throws<ArgumentNullException>(() => new ZUReader(null!)).ParamName);
    }

    [Fact]
    public void Only_marked_integers_are_unmasked()
    {
        var reader = Reader(writer =>
        {
            writer.XorKey = ZUReader.ZoneXorKey;
            foreach (var value in new[] { 7, 7, 7, -1, 0x01000000 })
                writer.WriteInt32(value);
        });
        var masked = reader.ReadUInt32();
        Assert.Equal((ZUReader.MaskMarker, 7u), ((byte)(masked >> 24), masked ^ ZUReader.ZoneXorKey));
        reader.XorKey = ZUReader.ZoneXorKey;
        Assert.Equal(masked, (uint)reader.ReadInt32Raw());
        Assert.Equal((7, -1, 0x01000000), (reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32()));
    }

    [Fact]
    public void Both_headers_of_a_zone_file_are_told_apart()
    {
        var reader = Reader(writer => writer.WriteZoneHeader(1, "Field", scrambled: false));
        Assert.False(reader.ReadZoneHeader(out var version, out var name));
        Assert.Equal((1, "Field", 0u), (version, name, reader.XorKey));
        reader.ExpectEof();

        reader = Reader(writer =>
        {
            writer.WriteZoneHeader(2, null, scrambled: true);
            writer.WriteNameMarker();
            writer.WriteInt32(65);
        });
        Assert.True(reader.ReadZoneHeader(out version, out name));
        Assert.Equal((2, null, ZUReader.ZoneXorKey), (version, name, reader.XorKey));
        reader.SkipNameMarker();
        Assert.Equal("field.gtd @0x20: expected obfuscated name marker, got length 65", Refusal(reader.SkipNameMarker));

        reader = Reader(writer =>
        {
            writer.WriteInt32(65);
            writer.WriteInt32(-5);
        });
        Assert.Equal("field.gtd @0x4: unrecognised zone file header (65, -5)", Refusal(() => reader.ReadZoneHeader(out _, out _)));
    }

    [Fact]
    public void Printable_bytes_are_looked_at_only_where_there_are_any()
    {
        var reader = new ZUReader("\0ab~ \u007F"u8.ToArray());
        Assert.True(reader.PeekPrintable(1, 4));
        Assert.False(reader.PeekPrintable(1, 5));
        Assert.False(reader.PeekPrintable(0, 1));
        Assert.False(reader.PeekPrintable(1, 0));
        Assert.False(reader.PeekPrintable(4, 3));
        Assert.False(reader.PeekPrintable(int.MaxValue, int.MaxValue));
    }

    [Fact]
    public void The_writer_refuses_what_the_loaders_would_read_otherwise()
    {
        var writer = new ZUWriter();
        Assert.Throws<ZUFormatException>(() => writer.WriteString("ğ"));
        Assert.Throws<ZUFormatException>(() => writer.WriteString("a\0b"));
        Assert.Throws<ZUFormatException>(() => writer.WriteFixedString("abcd", 4));
        Assert.Throws<ZUFormatException>(() => writer.WriteZoneHeader(1, "", false));
        Assert.Throws<ZUFormatException>(() => writer.WriteZoneHeader(3, "Field", false));
        Assert.Equal(0, writer.Length);
    }
}

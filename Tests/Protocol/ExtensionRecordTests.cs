/*
 * Checks the byte layouts of the extension records: net settings, performance reports, compact
 * moves and move bands. Most tests write a record, compare its length or bytes, and read it back.
 * Damaged or cut input must end in null, false or the reader's Error. The local Read drains a move
 * reader for the tests that need whole lists.
 */
namespace Velquor.Tests.Protocol;

public class ExtensionRecordTests
{
    [Fact]
    public void Net_settings_travel_in_six_bytes()
    {
        // The cap of 300 is 0x012C and travels low byte first, as 2C 01.
        byte[] expected = [0xF0, 1, 1, 0x2C, 1, 0];
        Assert.Equal(expected, new VelquorNetSettings { MoveSmoothness = 1, VisibleCap = 300 }.Write());
        Assert.Equal(300, VelquorNetSettings.TryRead(expected)!.VisibleCap);
        Assert.Null(VelquorNetSettings.TryRead(expected.AsSpan(0, 5)));
    }

    /// <summary>
    /// Halves go to the even neighbour: 0.25 * 10 = 2.5 gives 2, 0.35 * 10 = 3.5 gives 4. Results
    /// outside 0 to 65535 are clamped, as 70000 is, and NaN gives 0.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 10, 2)]
    [InlineData(0.35f, 10, 4)]
    [InlineData(-3, 10, 0)]
    [InlineData(float.NaN, 10, 0)]
    [InlineData(7000, 10, 65535)]
    [InlineData(16.5f, 1, 16)]
    public void Measured_values_are_rounded_into_16_bits(float value, float scale, int expected) =>
        Assert.Equal(expected, VelquorClientPerf.Q(value, scale));

    [Fact]
    public void A_performance_report_is_read_back_as_it_was_written()
    {
        var report = new VelquorClientPerf
        {
            FrameMsP50 = 16.67f, FrameMsP95 = 20.5f, FrameMsMax = 99.9f, FpsAvg = 59.5f, SystemMemoryMB = 16000, ProcessMemoryMB = 900,
            Preset = 255, Platform = 2, RenderScalePct = 80, Width = 1920, Height = 1080, Zone = 21, VisiblePlayers = 40, SampleSec = 60,
            Gpu = "Çip 1", Settings = "a=1;b=2",
        };
        var bytes = report.Write();
        // "Çip 1" has five characters but six UTF-8 bytes, because Ç takes two; the settings text
        // takes seven.
        Assert.Equal(33 + 6 + 7, bytes.Length);
        Assert.Equivalent(report, VelquorClientPerf.TryRead(bytes), strict: true);
        Fuzz.Run<InvalidOperationException>(bytes, copy => VelquorClientPerf.TryRead(copy));
    }

    [Fact]
    public void Long_texts_are_cut_between_two_characters()
    {
        // The limit is 96 bytes. After 95 letters a two-byte ğ would end at 97, so it is left out
        // whole. With ascii set, control characters and letters beyond ASCII are dropped.
        Assert.Equal(96, VelquorClientPerf.Text(new string('a', 100), ascii: true).Length);
        Assert.Equal(95, VelquorClientPerf.Text(new string('a', 95) + "ğğ", ascii: false).Length);
        Assert.Equal("ab"u8, VelquorClientPerf.Text("a\n\u007Fğb", ascii: true));
        Assert.Empty(VelquorClientPerf.Text(null, ascii: true));
    }

    [Fact]
    public void Compact_moves_are_read_back_as_they_were_written()
    {
        VelquorMoveCompact.Record[] moves =
        [
            new() { Id = 5, Echo = 3, X = 1, Z = 2, Y = 3, Speed = -67, Band = 0 },
            new() { Id = 16383, X = 65535, Speed = 127, Band = 0 },
            new() { Id = 6, Band = 2 },
        ];
        var bytes = VelquorMoveCompact.Write(moves);
        // One marker byte, then two groups with a header of two bytes each and nine bytes for each
        // move: two moves in band 0, one in band 2.
        Assert.Equal(1 + 2 + 18 + 2 + 9, bytes.Length);
        var (read, error) = Read(bytes);
        Assert.Equal(moves, read);
        Assert.False(error);
        // Id and Echo share 16 bits, Echo in the top two: 5 + 3 * 16384 = 0xC005. That is why
        // 16383 is the highest Id that fits.
        Assert.Equal([5, 0xC0], bytes[3..5]);
    }

    [Theory]
    [InlineData(255)]
    [InlineData(256)]
    [InlineData(600)]
    public void A_crowd_that_fills_its_groups_loses_nobody(int count)
    {
        // The count of a group is one byte, so 256 moves of the same band need a second group and
        // 600 need a third.
        VelquorMoveCompact.Record[] moves = [.. Enumerable.Range(1, count).Select(static id => new VelquorMoveCompact.Record { Id = (ushort)id, X = 7 })];
        var (read, error) = Read(VelquorMoveCompact.Write(moves));
        Assert.Equal(moves, read);
        Assert.False(error);
    }

    [Fact]
    public void A_damaged_move_record_is_told_from_its_end()
    {
        byte[] entry = [5, 0, 1, 0, 2, 0, 3, 0, 4];
        // A marker alone is a valid empty record, but no bytes, a group of zero moves, a group
        // larger than its bytes or a stray byte behind the last group are errors. Moves of groups
        // before the error are still given.
        Assert.Equal((1, false), Count([0xF1, 2, 1, .. entry]));
        Assert.Equal((0, true), Count([0xF1, 2, 2, .. entry]));
        Assert.Equal((1, true), Count([0xF1, 2, 1, .. entry, 2]));
        Assert.Equal((0, true), Count([0xF1, 2, 0]));
        Assert.Equal((0, false), Count([0xF1]));
        Assert.Equal((0, true), Count([]));

        static (int, bool) Count(byte[] bytes)
        {
            var (moves, error) = Read(bytes);
            return (moves.Length, error);
        }
    }

    [Fact]
    public void Move_bands_are_only_read_at_their_exact_length()
    {
        var bytes = new VelquorMoveBands { IntervalMs = [100, 300], FlushMs = 50, Flags = 1 }.Write();
        Assert.True(VelquorMoveBands.TryRead(bytes, out var bands));
        Assert.Equal([100, 300], bands.IntervalMs);
        Assert.Equal((50, 1), (bands.FlushMs, bands.Flags));
        Assert.False(VelquorMoveBands.TryRead(bytes.AsSpan(0, 9), out _));
        Assert.False(VelquorMoveBands.TryRead(new VelquorMoveBands { IntervalMs = new ushort[5] }.Write(), out _));
    }

    private static (VelquorMoveCompact.Record[], bool) Read(byte[] bytes)
    {
        var moves = new List<VelquorMoveCompact.Record>();
        var reader = new VelquorMoveCompact.Reader(bytes);
        // Error must be asked after the loop, since Next also returns false at a proper end.
        while (reader.Next(out var move))
            moves.Add(move);
        return ([.. moves], reader.Error);
    }
}

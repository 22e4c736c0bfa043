namespace Velquor.Tests.Content.Formats;

public sealed class TextureHeaderTests
{
    private static readonly TextureFileHeader s_Header = new(4, 8, 4, (int)D3DFormat.A4R4G4B4, true);

    private static byte[] File(int name) =>
        TextureFileWriter.Write(new string('n', name), new byte[8 * 4 * 4], 8, 4, D3DFormat.A4R4G4B4, mips: true);

    [Fact]
    public void A_header_is_read_from_the_first_bytes_of_a_texture()
    {
        var file = File(256);
        Assert.True(TextureFileHeader.TryParse(file, TextureFileHeader.MaxBytes, out var header));
        Assert.Equal(s_Header, header);
        Assert.False(TextureFileHeader.TryParse(file, TextureFileHeader.MaxBytes - 1, out _));
        Assert.False(TextureFileHeader.TryParse(null, 24, out _));

        file = File(0);
        file[8] = 0;
        Assert.False(TextureFileHeader.TryParse(file, file.Length, out header));
        Assert.Equal(s_Header with { Width = 0 }, header);
        file[6] = (byte)'X';
        Assert.False(TextureFileHeader.TryParse(file, file.Length, out header));
        Assert.Equal(default, header);
        BitConverter.TryWriteBytes(file, 257);
        Assert.False(TextureFileHeader.TryParse([.. file, .. new byte[300]], 300, out _));
    }

    [Fact]
    public void A_file_that_cannot_be_read_has_no_header()
    {
        using var folder = new TempFolder();
        System.IO.File.WriteAllBytes(folder["a.dxt"], File(3));
        Assert.True(TextureFileHeader.TryRead(folder["a.dxt"], out var header));
        Assert.Equal(s_Header, header);
        Assert.False(TextureFileHeader.TryRead(folder["b.dxt"], out _));
        Assert.False(TextureFileHeader.TryRead(folder.Path, out _));
    }

    [Fact]
    public void The_cache_knows_unchanged_files_again()
    {
        using var folder = new TempFolder();
        var path = folder["Library/tex.tsv"];
        var cache = TextureHeaderCache.Load(path);
        Assert.False(cache.Save(path));
        cache.Put("z/b.dxt", 20, 2, s_Header);
        cache.Put("A.dxt", 10, 1, s_Header with { MipMap = false });
        cache.Put("tab\t.dxt", 10, 1, s_Header);
        Assert.True(cache.Dirty);
        Assert.True(cache.Save(path));
        Assert.False(cache.Dirty);
        Assert.Equal(TextureHeaderCache.Header + "\nA.dxt\t10\t1\t4\t8\t4\t26\t0\nz/b.dxt\t20\t2\t4\t8\t4\t26\t1\n", System.IO.File.ReadAllText(path));

        cache = TextureHeaderCache.Load(path);
        Assert.Equal((2, false), (cache.Count, cache.Dirty));
        Assert.True(cache.TryGet("z/b.dxt", 20, 2, out var header));
        Assert.Equal(s_Header, header);
        Assert.False(cache.TryGet("z/b.dxt", 20, 3, out _));
        Assert.False(cache.TryGet("Z/b.dxt", 20, 2, out _));
        cache.Put("c.dxt", 1, 1, s_Header);
        Assert.False(cache.Save(folder.Path));
        Assert.True(cache.Dirty);
    }

    [Fact]
    public void Damaged_lines_are_left_out()
    {
        const string good = "a\t1\t2\t3\t4\t5\t6\t1";
        string[] lines = [TextureHeaderCache.Header + "\r", good + "\r", "b" + good[1..^1] + "2", "c\t1\t2\t3\t0\t5\t6\t1", "d\t1", "\t1\t2\t3\t4\t5\t6\t1", "e\tx\t2\t3\t4\t5\t6\t1", "a\t9\t2\t3\t4\t5\t6\t0"];
        var cache = TextureHeaderCache.Parse(lines);
        Assert.Equal(1, cache.Count);
        Assert.True(cache.TryGet("a", 9, 2, out _));
        Assert.Equal(0, TextureHeaderCache.Parse(["another first line", good]).Count);
    }
}

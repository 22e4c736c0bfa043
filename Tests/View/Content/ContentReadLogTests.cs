namespace Velquor.Tests.View;

public sealed class ContentReadLogTests : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly string _data = Files.Data;

    public ContentReadLogTests()
    {
        Loop.Init(new LoopOptions { Headless = true });
        Files.Data = _folder.Path;
        File.WriteAllText(_folder["a.txt"], "12345");
        ContentSource.Bind(new FolderContentSource(_folder.Path));
        TablePackage.SetCurrent(null);
    }

    public void Dispose()
    {
        ContentReadLog.Shutdown();
        ContentSource.Unbind();
        Files.Data = _data;
        _folder.Dispose();
    }

    private static string[] Columns(string line) => line.Split('\t');

    [Fact]
    public void Each_way_of_asking_for_a_file_gets_one_line_and_the_summary_counts_them_all()
    {
        var read = FileIO.FileSource;
        Assert.True(ContentReadLog.Install("my run"));
        Assert.False(ContentReadLog.Install("second"));
        var file = ContentReadLog.FilePath!;
        Assert.EndsWith("_my_run.tsv", file);

        Assert.True(FileIO.Exists("A.txt"));
        using var reader = new FileReader();
        for (var i = 0; i < 3; i++)
            Assert.True(reader.OpenExisting("a.txt"));
        Assert.False(reader.OpenExisting("none.txt"));
        TablePackage.ReportMiss("Zones", @"Data\Zones.tbl");
        Assert.False(CQ7Texture.HostLoadTexture!("b.dxt", true, out _));
        ContentReadLog.Shutdown();
        ContentReadLog.Shutdown();

        var rows = File.ReadAllLines(file).Select(Columns).ToArray();
        Assert.Equal(ContentReadLog.Header.Split('\t'), rows[0]);
        Assert.All(rows, row => Assert.Equal(10, row.Length));
        Assert.Equal(
            ["basla my_run - 0 1", "exists a.txt source 0 1", "read a.txt source 5 0", "read none.txt miss 0 1", "table table/zones miss 0 1", "tex b.dxt miss 0 1", "bitir my_run - 0 0"],
            rows.Skip(1).Select(row => $"{row[1]} {row[2]} {row[3]} {row[5]} {row[8]}"));
        Assert.Equal(("istek=data/zones.tbl", "rgba=1"), (rows[5][9], rows[6][9]));

        var summary = File.ReadAllLines(Path.ChangeExtension(file, null) + "_ozet.tsv");
        Assert.Equal("# etiket=my_run", summary[0]);
        Assert.Contains(summary, line => line.StartsWith("read\ta.txt\tsource\t3\t15\t"));
        Assert.Same(read, FileIO.FileSource);
    }

    [Fact]
    public void A_hook_that_was_replaced_meanwhile_stays_and_a_log_that_cannot_be_written_ends()
    {
        ContentReadLog.Install("x");
        var file = ContentReadLog.FilePath!;
        Func<string, byte[]?> other = _ => null;
        FileIO.FileSource = other;
        File.Delete(file);
        Directory.CreateDirectory(file);
        FileIO.Exists("a.txt");
        Assert.False(ContentReadLog.Active);
        Assert.True(FileIO.Exists("a.txt"));

        Assert.True(ContentReadLog.Install("y"));
        Assert.True(FileIO.Exists("a.txt"));
        FileIO.FileSource = other;
        ContentReadLog.Shutdown();
        Assert.Same(other, FileIO.FileSource);
    }
}

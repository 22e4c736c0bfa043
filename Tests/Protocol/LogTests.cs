namespace Velquor.Tests.Protocol;

public class LogTests
{
    [Fact]
    public void Only_lines_of_the_level_reach_the_sink()
    {
        using var lines = new LogLines(LogLevel.warn);
        Log.info("no {}", 1);
        Log.warn("Q7TableBase - exception ({}) {}", "a.tbl", 2.5);
        Log.error("{:.1f}", 3.16f);
        Assert.Equal(["warn Q7TableBase - exception (a.tbl) 2.5", "error 3.2"], lines);
    }

    [Fact]
    public void A_line_that_does_not_fit_its_arguments_is_written_all_the_same()
    {
        using var lines = new LogLines();
        Log.warn("file {x} of {}", 2.5);
        Log.warn("open {");
        Assert.Equal(["warn file {x} of {} | 2.5", "warn open {"], lines);
        Log.Sink = (_, _) => throw new IOException("disk full");
        Log.warn("and nothing happens");
    }
}

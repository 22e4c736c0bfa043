/*
 * Checks that logging filters by level and never fails its caller, whether the format, the
 * arguments or the sink is at fault. LogLines gathers what reaches the sink as level and text.
 */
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
        // When formatting fails, the raw format is written with the arguments behind a bar.
        Assert.Equal(["warn file {x} of {} | 2.5", "warn open {"], lines);
        Log.Sink = (_, _) => throw new IOException("disk full");
        Log.warn("and nothing happens");
    }

    [Fact]
    public void A_fault_is_written_with_its_stack_once_for_each_place()
    {
        using var lines = new LogLines();
        for (var i = 0; i < 3; i++)
        {
            Catch(() => int.Parse("first"));
            Catch(() => int.Parse("second"));
            Catch(() => throw new FileNotFoundException("no such file"));
        }
        // Nine faults give two lines: each int.Parse place is written once although both throw the
        // same type, and the FileNotFoundException is not written.
        Assert.Equal(2, lines.Count);
        Assert.All(lines, line => Assert.Matches(@"^error System\.FormatException: .*(first|second)(.|\n)*at .*LogTests", line));

        static void Catch(Action step)
        {
            try
            {
                step();
            }
            catch (Exception e)
            {
                Log.Fault(e);
            }
        }
    }
}

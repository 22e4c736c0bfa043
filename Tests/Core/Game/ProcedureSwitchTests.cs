/*
 * Checks when the game moves from one stage to another. ProcActiveSet only notes a wish, and the
 * next Tick carries it out; the stages write each call they get into the shared _log, which Frame
 * empties before a tick and returns as one line. The order of words in that line is therefore the
 * order of calls.
 */
namespace Velquor.Tests.Core;

public sealed class ProcedureSwitchTests : IDisposable
{
    private readonly TestClient _client = new TestClient().Start();
    private readonly List<string> _log = [];

    public void Dispose() => _client.Dispose();

    private string Frame()
    {
        _log.Clear();
        CHaldrethMain.Tick();
        return string.Join(", ", _log);
    }

    [Fact]
    public void A_switch_waits_for_the_next_frame_and_a_long_start_takes_several()
    {
        var (a, b) = (new TestStage("A", _log), new TestStage("B", _log) { StartFrames = 3 });
        CGameProcedure.ProcActiveSet(a);
        Assert.Empty(_log);
        Assert.Equal("A starts, A ticks, A draws", Frame());
        Assert.Equal("A ticks, A draws", Frame());

        CGameProcedure.ProcActiveSet(b);
        Assert.Equal("A ends, B is starting", Frame());
        Assert.Equal("B is starting", Frame());
        // With StartFrames = 3, two frames only prepare the stage, and the third starts, ticks and
        // draws it.
        Assert.Equal("B starts, B ticks, B draws", Frame());
    }

    [Fact]
    public void Another_wish_during_a_long_start_ends_it()
    {
        var a = new TestStage("A", _log);
        var b = new TestStage("B", _log) { StartFrames = 9 };
        var c = new TestStage("C", _log);
        _client.Show(a);
        _client.Show(b);
        CGameProcedure.ProcActiveSet(c);
        // The unfinished start is given up before the stage ends, and the next stage runs in the
        // same frame.
        Assert.Equal("B gives up, B ends, C starts, C ticks, C draws", Frame());
    }

    [Fact]
    public void Only_the_last_of_several_wishes_in_one_frame_counts()
    {
        var a = new TestStage("A", _log);
        var b = new TestStage("B", _log);
        var c = new TestStage("C", _log);
        _client.Show(a);
        CGameProcedure.ProcActiveSet(b);
        CGameProcedure.ProcActiveSet(c);
        Assert.Equal("A ends, C starts, C ticks, C draws", Frame());
        // The last wish names the stage that is already active, so it neither ends nor starts
        // again.
        CGameProcedure.ProcActiveSet(b);
        CGameProcedure.ProcActiveSet(c);
        Assert.Equal("C ticks, C draws", Frame());
    }
}

/*
 * Runs the game headless at 1280 by 800 on a temporary data folder and checks its start and end,
 * its log, pasting and frame capture. The constructor points the static folders at the test's own,
 * listens to the engine's log and starts the engine. A test then calls Start, which builds the
 * scene and steps one frame, and moves the game on with Loop.Step. Dispose ends the game and puts
 * the static folders back, since they outlive the test.
 */
using Velquor.Client;

namespace Velquor.Tests.Practice;

/// <summary>The host runs the game on the engine without a window, with the practice realm's content.</summary>
public sealed class HostTests : IDisposable
{
    private readonly TempFolder _data = new();
    /// <summary>
    /// Field initialisers run before the constructor's body, so this holds the folders as they were
    /// before the test changed them.
    /// </summary>
    private readonly (string Data, string Content) _before = (Files.Data, Assets.Folder);
    private readonly List<string> _log = [];

    public HostTests()
    {
        Files.Data = _data.Path;
        EngineLog.Written += Keep;
        StartEngine(BuiltContent.Folder);
    }

    public void Dispose()
    {
        Loop.Quit();
        // This step lets the loop act on the quit while the data folder still exists and the log
        // is still heard.
        Loop.Step();
        EngineLog.Written -= Keep;
        (Files.Data, Assets.Folder) = _before;
        _data.Dispose();
    }

    [Fact]
    public void The_game_starts_runs_and_ends_with_its_log_closed()
    {
        var host = Start();
        Assert.Equal((true, ""), (host.Running, host.Error));
        Assert.Contains("Velquor: procedure null -> CGameProcLogIn", _log);
        Assert.Equal(VirtualScreen.VirtualW, CQ7Base.s_Options!.iViewWidth);
        Loop.Step(10);
        // Start stepped one frame and this test ten more, so 1 + 10 = 11.
        Assert.Equal(11, host.Perf.Frames);

        Log.error("the last words");
        Win32.PostQuitMessage(3);
        Loop.Step();
        Assert.Equal((false, false), (host.Running, host.Alive));
        Assert.Null(TessunGame.Instance);
        // On Windows ReadAllLines also fails while a writer holds the file open, so reading it
        // here needs the log closed.
        Assert.Equal("[error] the last words", File.ReadAllLines(TessunGame.LogFile)[^1]);
    }

    [Fact]
    public void A_game_without_content_says_so_and_stands_still()
    {
        StartEngine(_data["none"]);
        var host = Start();
        Assert.False(host.Running);
        Assert.Contains("İçerik dizini yok", host.Error);
        Assert.Null(host.Net);
        var texts = new List<GuiLabel>();
        World.Find(texts);
        Assert.Contains(texts, text => text.Text == host.Error);
        Assert.Contains(texts, text => text.Text.Contains(EngineLogFile.Location));
    }

    [Fact]
    public void What_fails_in_every_frame_is_told_five_times_and_the_frame_still_ends()
    {
        var host = Start();
        CGameProcedure.ProcActiveSet(new Broken());
        var frames = UiDraw.FrameCount;
        Loop.Step(300);
        // Six lines hold the text: five single reports and the summary with 300x, which the
        // subtraction takes off.
        Assert.Equal(5, _log.Count(line => line.Contains("broken stage")) - 1);
        Assert.Contains("Velquor: istisna suruyor (300x): InvalidOperationException: broken stage", _log);
        Assert.Equal(300, UiDraw.FrameCount - frames);
        // Only the frame from Start is counted here; the 300 that threw are missing from Perf
        // although UiDraw counted them.
        Assert.Equal((true, 1), (host.Running, host.Perf.Frames));
    }

    [Fact]
    public void A_message_that_comes_again_and_again_is_written_four_times()
    {
        var host = Start();
        for (var i = 0; i < 6; i++)
            Log.warn("wet");
        host.FlushLog();
        // Of six equal warnings the first three are written plainly, the fourth with the mark, and
        // the last two not at all.
        Assert.Equal(["[warn] wet", "[warn] wet", "[warn] wet", "[warn] (repeats suppressed) wet"], ReadLog().Where(line => line.EndsWith("wet")));
    }

    [Fact]
    public void A_copied_text_can_be_pasted_into_the_game()
    {
        Start();
        var account = CGameProcedure.s_pProcLogIn!.m_pUILogIn!.m_pEdit_id!;
        account.SetFocus();
        AppWindow.Clipboard = "Işık\r\n";
        Input.Queue(Keyboard.Current!, new KeyboardState(Key.LeftCtrl, Key.V));
        Loop.Step();
        Keyboard.Current!.Struck.Raise(Key.V);
        // The line break at the end of the clipboard must not reach the one-line field.
        Assert.Equal("Işık", Q7Lang.Plain(account.GetString()));
    }

    [Fact]
    public void A_picture_of_a_frame_is_a_file()
    {
        var host = Start();
        host.RequestCapture(_data["shots/one.png"]);
        Loop.Step();
        using var picture = SkiaSharp.SKBitmap.Decode(_data["shots/one.png"]);
        Assert.Equal((1280, 800), (picture.Width, picture.Height));
    }

    private static void StartEngine(string content)
    {
        Assets.Folder = content;
        Loop.Init(new LoopOptions { Headless = true, Width = 1280, Height = 800 });
        GameStart.BeforeScene();
    }

    private static TessunGame Start()
    {
        var host = GameStart.Scene();
        Loop.Step();
        return host;
    }

    private string[] ReadLog()
    {
        // The game still has the log open for writing, so the reader must allow that with
        // FileShare.ReadWrite.
        using var file = new StreamReader(File.Open(TessunGame.LogFile, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        return file.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries);
    }

    private void Keep(EngineLogLevel level, string text) => _log.Add(text);

    private sealed class Broken : CGameProcedure
    {
        public override void Tick() => throw new InvalidOperationException("broken stage");
    }
}

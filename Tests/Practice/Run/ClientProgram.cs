using System.Diagnostics;
using System.Text;
using SkiaSharp;
using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>
/// The client as a player starts it, played from outside with mouse and keyboard. Its pictures, settings and logs stay in
/// artifacts/NAME.
/// </summary>
internal sealed class ClientProgram : IDisposable
{
    private const string Title = "Velquor";
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(30);

    // How much longer than usual pauses are
    private static int s_pace = 1;

    private readonly StringBuilder _output = new();
    private readonly TestScreen _screen;
    private readonly Process _process;
    private readonly string _folder;

    /// <param name="options">What follows the program on the command line.</param>
    public ClientProgram(TestScreen screen, string name, params string[] options) : this(screen, name, new Dictionary<string, string>(), options)
    {
    }

    /// <param name="files">What the player's folder has from before: names and texts.</param>
    public ClientProgram(TestScreen screen, string name, Dictionary<string, string> files, params string[] options)
    {
        _screen = screen;
        _folder = Path.Combine(ContentSources.Repository, "artifacts", name);
        if (Directory.Exists(_folder))
            Directory.Delete(_folder, recursive: true);
        Directory.CreateDirectory(_folder);
        foreach (var (file, text) in files)
            File.WriteAllText(Path.Combine(_folder, file), text);
        _ = BuiltContent.Folder;
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Velquor"), ["-data", _folder, .. options])
        {
            RedirectStandardError = true,
        };
        start.Environment["DISPLAY"] = screen.Name;
        _process = Process.Start(start)!;
        _process.ErrorDataReceived += (_, line) =>
        {
            lock (_output)
                _output.AppendLine(line.Data);
        };
        _process.BeginErrorReadLine();
    }

    /// <summary>Plays a run. A machine that was too busy to follow it gets two more tries, each slower than the one before.</summary>
    public static void Play(Action run)
    {
        for (s_pace = 1; ; s_pace *= 3)
        {
            try
            {
                run();
                return;
            }
            catch when (s_pace < 9)
            {
            }
        }
    }

    /// <summary>Gives the client time to follow.</summary>
    public static void Pause(int milliseconds) => Thread.Sleep(milliseconds * s_pace);

    /// <summary>What the client has logged so far.</summary>
    public string Output
    {
        get
        {
            lock (_output)
                return _output.ToString();
        }
    }

    /// <summary>The text of a file in the player's folder.</summary>
    public string Read(string file) => File.ReadAllText(Path.Combine(_folder, file));

    /// <summary>Waits until the client has logged a text.</summary>
    public void Until(string text)
    {
        for (var start = Stopwatch.GetTimestamp(); !Output.Contains(text, StringComparison.Ordinal); Thread.Sleep(20))
            Assert.True(!_process.HasExited && Stopwatch.GetElapsedTime(start) < s_patience, $"\"{text}\" did not come:\n{Output}");
    }

    /// <summary>Clicks at a point of the window, from its top left.</summary>
    public void Click(int x, int y)
    {
        _screen.Do("search", "--name", Title, "mousemove", "--window", "%1", $"{x}", $"{y}");
        Pause(100); // a player does not click in the frame in which he arrives
        _screen.Do("mousedown", "1");
        Pause(100);
        _screen.Do("mouseup", "1");
    }

    public void Type(string text) => _screen.Do("type", "--delay", $"{20 * s_pace}", text);

    public void Strike(string key) => _screen.Do("key", key);

    /// <summary>Keeps a picture of the screen, once it stands still. Where something always moves, <paramref name="most"/> tells how long to wait for that.</summary>
    public SKBitmap Keep(string name, int most = 20)
    {
        const int pause = 100;
        var picture = ScreenPicture.Read(_screen.Picture);
        for (int still = 0, left = most * s_pace; still < 3 && left > 0; left--)
        {
            Thread.Sleep(pause);
            var next = ScreenPicture.Read(_screen.Picture);
            still = next.GetPixelSpan().SequenceEqual(picture.GetPixelSpan()) ? still + 1 : 0;
            picture.Dispose();
            picture = next;
        }
        using var file = File.Create(Path.Combine(_folder, name + ".png"));
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
        return picture;
    }

    /// <summary>Closes the window as the player does, and gives the program's exit code.</summary>
    public int Close()
    {
        _screen.Do("key", "ctrl+alt+Escape"); // the window manager's close button
        Assert.True(_process.WaitForExit(s_patience), "The client does not end:\n" + Output);
        return _process.ExitCode;
    }

    public void Dispose()
    {
        if (!_process.HasExited)
            _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
    }
}

using System.Diagnostics;
using System.Text;
using SkiaSharp;
using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>The client's program as a player starts it. Its pictures, settings and logs stay in artifacts/pictures/NAME.</summary>
internal sealed class ClientProgram : IDisposable
{
    // A caret that blinks has fewer pixels, a word more.
    private const int StrayPixels = 80;
    private const int StrayShade = 24;

    // Only a test that fails waits so long.
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(8);

    private readonly StringBuilder _output = new();
    private readonly TestScreen _screen;
    private readonly Process _process;
    private readonly string _folder;

    public ClientProgram(TestScreen screen, string name, ClientSetup setup, int logInPort)
    {
        _screen = screen;
        _folder = Path.Combine(ContentSources.Repository, "artifacts", "pictures", name);
        if (Directory.Exists(_folder))
            Directory.Delete(_folder, recursive: true);
        Directory.CreateDirectory(_folder);
        setup.WriteFiles(_folder);
        _ = BuiltContent.Folder;
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Velquor"), ["-data", _folder, .. setup.Words(logInPort)])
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

    /// <summary>Null while it runs.</summary>
    public int? ExitCode => _process.HasExited ? _process.ExitCode : null;

    /// <summary>Whether it has loaded a part of the program.</summary>
    public bool Uses(string file) => File.ReadAllText($"/proc/{_process.Id}/maps").Contains(file, StringComparison.Ordinal);

    /// <summary>One of the files that it keeps for the player.</summary>
    public string Read(string file) => File.ReadAllText(Path.Combine(_folder, file));

    /// <summary>What the client has logged so far.</summary>
    public string Output
    {
        get
        {
            lock (_output)
                return _output.ToString();
        }
    }

    /// <summary>Waits until the client has logged a text.</summary>
    public void Until(string text)
    {
        for (var start = Stopwatch.GetTimestamp(); !Output.Contains(text, StringComparison.Ordinal); Thread.Sleep(20))
            Assert.True(!_process.HasExited && Stopwatch.GetElapsedTime(start) < s_patience, $"\"{text}\" did not come:\n{Output}");
    }

    /// <summary>Waits until the top left of the screen looks like a picture, and keeps what it showed last.</summary>
    public void Until(SKBitmap expected, string name)
    {
        for (var start = Stopwatch.GetTimestamp(); ; Thread.Sleep(50))
        {
            using var shown = ScreenPicture.Read(_screen.Picture);
            var others = Differences(expected, shown);
            if (others > StrayPixels && !_process.HasExited && Stopwatch.GetElapsedTime(start) < s_patience)
                continue;
            Keep(shown, name);
            Assert.True(others <= StrayPixels, $"{others} pixels of {name}.png in {_folder} are not as expected:\n{Output}");
            return;
        }
    }

    /// <summary>Whether a part of the screen looks like this.</summary>
    public bool Shows(SKRectI part, SKColor[] look)
    {
        const float alike = 5; // a button that lights up differs by more
        using var shown = ScreenPicture.Read(_screen.Picture);
        return ScreenPicture.Part(shown, part).Zip(look, static (one, other) =>
            Math.Abs(one.Red - other.Red) + Math.Abs(one.Green - other.Green) + Math.Abs(one.Blue - other.Blue)).Average() < 3 * alike;
    }

    /// <summary>Plays something while the program stands still, so that it finds all of it in one frame.</summary>
    public void InOneFrame(Action play)
    {
        Signal("STOP");
        play();
        Signal("CONT");

        void Signal(string name) => Process.Start("sh", ["-c", $"kill -{name} {_process.Id}"]).WaitForExit();
    }

    /// <summary>Keeps what the screen shows.</summary>
    public void Picture(string name)
    {
        using var shown = ScreenPicture.Read(_screen.Picture);
        Keep(shown, name);
    }

    /// <summary>Presses the window manager's close button.</summary>
    public void AskToClose() => _screen.Do("key", "ctrl+alt+Escape");

    /// <summary>Closes the window as the player does, and gives the program's exit code.</summary>
    public int Close()
    {
        AskToClose();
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

    private void Keep(SKBitmap picture, string name)
    {
        using var file = File.Create(Path.Combine(_folder, name + ".png"));
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    private static int Differences(SKBitmap expected, SKBitmap shown)
    {
        using var corner = new SKBitmap();
        shown.ExtractSubset(corner, expected.Info.Rect);
        using SKBitmap alike = expected.Copy(shown.ColorType), window = corner.Copy();
        ReadOnlySpan<byte> one = alike.GetPixelSpan(), other = window.GetPixelSpan();
        var count = 0;
        for (var at = 0; at < one.Length; at += shown.BytesPerPixel)
        {
            if (Math.Abs(one[at] - other[at]) > StrayShade || Math.Abs(one[at + 1] - other[at + 1]) > StrayShade)
                count++;
        }
        return count;
    }
}

using System.Diagnostics;
using System.Runtime.Versioning;
using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>What the client's program says until it draws, started as in a container: nothing there speaks of a Wayland desktop.</summary>
public sealed class ProgramStartTests : IDisposable
{
    private const string Drawing = "Info: Drawing with ";

    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData("-extension GLX", null)] // as remote desktops do
    [InlineData("", "1")]
    public void Where_GLX_is_missing_or_too_old_it_draws_all_the_same(string options, string? indirect)
    {
        using var screen = new TestScreen(options);
        var said = Start(("DISPLAY", screen.Name), ("LIBGL_ALWAYS_INDIRECT", indirect));
        Assert.Contains(said, static line => line.StartsWith(Drawing, StringComparison.Ordinal));
        Assert.DoesNotContain(said, static line => line.Contains("XDG_RUNTIME_DIR", StringComparison.Ordinal));
    }

    [Fact]
    [SupportedOSPlatform("linux")]
    public void Without_a_screen_it_says_so_and_nothing_else()
    {
        var dialog = Path.Combine(_folder.Path, "zenity");
        File.WriteAllText(dialog, "#!/bin/sh\necho No display >&2\nexit 1\n");
        File.SetUnixFileMode(dialog, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        var said = Start(("PATH", $"{_folder.Path}:{Environment.GetEnvironmentVariable("PATH")}"), ("DISPLAY", null));
        Assert.StartsWith("Error: There is no screen to open a window on; start it from a desktop", Assert.Single(said));
    }

    // Its lines up to the first picture, or all when it ends before.
    private List<string> Start(params (string Name, string? Value)[] variables)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Velquor"), ["-data", _folder.Path]) { RedirectStandardError = true };
        foreach (var (name, value) in variables.Concat([("XDG_RUNTIME_DIR", null), ("WAYLAND_DISPLAY", null)]))
        {
            start.Environment.Remove(name);
            if (value != null)
                start.Environment[name] = value;
        }
        using var program = Process.Start(start)!;
        List<string> said = [];
        var hasScreen = start.Environment.ContainsKey("DISPLAY");
        while (program.StandardError.ReadLine() is { } line)
        {
            said.Add(line);
            // After an error on a screen it shows a box and waits for the player.
            if (line.StartsWith(Drawing, StringComparison.Ordinal) || (hasScreen && line.StartsWith("Error", StringComparison.Ordinal)))
                program.Kill();
        }
        program.WaitForExit();
        return said;
    }
}

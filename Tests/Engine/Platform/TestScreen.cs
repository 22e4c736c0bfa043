using System.Diagnostics;
using SDL;

namespace Velquor.Tests.Engine.Platforms;

/// <summary>A screen of 1600 x 1000 pixels with a window manager and a Turkish keyboard that nobody else uses, whatever display the tests were given.</summary>
public sealed class TestScreen : IDisposable
{
    /// <summary>Its size in pixels.</summary>
    public const int Width = 1600, Height = 1000;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("velquor-screen-");
    private readonly Process server, manager;
    private readonly string? before = Environment.GetEnvironmentVariable("DISPLAY");

    public TestScreen() : this("")
    {
    }

    /// <summary>One with more options for its server, as "-extension GLX" for a poorer one.</summary>
    internal TestScreen(string options)
    {
        // Without "noreset" it forgets the keyboard as soon as no program looks at it. With "r" it repeats no key that a slow test holds for long.
        // It ends with its input, so also when the tests are cut off.
        server = Process.Start(new ProcessStartInfo("sh",
            ["-c", $"Xvfb -displayfd 1 -screen 0 {Width}x{Height}x24 -nolisten tcp -noreset -r -fbdir {folder.FullName} {options} 2>/dev/null & read _; kill $!; wait"])
            { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        Name = ":" + server.StandardOutput.ReadLine();
        Play("setxkbmap", "tr", "intl");
        manager = Start("evilwm", "-fn", "fixed", "-bw", "0");
        Patience.Until(() => Ends("xdotool", "get_num_desktops"), what: "the window manager starts");
        Use(Name);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "x11");
    }

    /// <summary>How programs find the screen, as in ":1".</summary>
    public string Name { get; }

    /// <summary>What the screen shows, in the format of X window dumps; the server keeps it up to date.</summary>
    public string Picture => Path.Combine(folder.FullName, "Xvfb_screen0");

    /// <summary>Moves, presses and types as a player would: the words of one xdotool command.</summary>
    public void Do(params string[] words) => Play("xdotool", words);

    /// <summary>Gives the screen another size, no larger than it began; whoever does it gives it back.</summary>
    public void Resize(int width, int height) => ScreenSize.Change(Name, width, height);

    public void Dispose()
    {
        SDL3.SDL_ResetHint(SDL3.SDL_HINT_VIDEO_DRIVER);
        Use(before);
        server.StandardInput.Close(); // and the window manager goes with its screen
        foreach (var one in new[] { manager, server })
        {
            one.WaitForExit();
            one.Dispose();
        }
        folder.Delete(recursive: true);
    }

    private void Play(string program, params string[] words) => Assert.True(Ends(program, words), $"{program} {string.Join(' ', words)}");

    private bool Ends(string program, params string[] words)
    {
        using var running = Start(program, words);
        running.WaitForExit();
        return running.ExitCode == 0;
    }

    private Process Start(string program, params string[] words)
    {
        var how = new ProcessStartInfo(program, words) { RedirectStandardError = true, RedirectStandardOutput = true };
        how.Environment["DISPLAY"] = Name;
        how.Environment["LC_ALL"] = "C.UTF-8"; // or it cannot read letters beyond English
        return Process.Start(how)!;
    }

    // The window system reads the variable where .NET does not write it.
    private static void Use(string? display)
    {
        if (display is null)
            SDL3.SDL_unsetenv_unsafe("DISPLAY");
        else
            SDL3.SDL_setenv_unsafe("DISPLAY", display, 1);
    }
}

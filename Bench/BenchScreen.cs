using System.Diagnostics;
using SDL;

namespace Velquor.Bench;

/// <summary>A screen for measurements that open windows, on a machine that shows none.</summary>
internal sealed class BenchScreen : IDisposable
{
    private readonly Process? _server;

    private BenchScreen(Process? server) => _server = server;

    /// <summary>Opens a screen of its own where it is needed; null, once the user was told why, when that is not possible.</summary>
    public static BenchScreen? Open()
    {
        if (!OperatingSystem.IsLinux() || IsSet("DISPLAY") || IsSet("WAYLAND_DISPLAY"))
            return new BenchScreen(null);
        // It ends with its input, so also when the bench is cut off.
        var server = Process.Start(new ProcessStartInfo("sh",
            ["-c", "Xvfb -displayfd 1 -screen 0 1600x1000x24 -nolisten tcp -noreset 2>/dev/null & read _; kill $!; wait"])
            { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        var opened = server.StandardOutput.ReadLineAsync();
        if (!opened.Wait(TimeSpan.FromSeconds(30)) || opened.Result is not { Length: > 0 } number)
        {
            server.StandardInput.Close();
            Console.Error.WriteLine("There is no screen to open windows on. Set DISPLAY, or install xvfb.");
            return null;
        }
        // The window system reads the variable where .NET does not write it, and programs that are started get .NET's.
        SDL3.SDL_setenv_unsafe("DISPLAY", ":" + number, 1);
        Environment.SetEnvironmentVariable("DISPLAY", ":" + number);
        return new BenchScreen(server);
    }

    public void Dispose()
    {
        _server?.StandardInput.Close();
        _server?.WaitForExit();
        _server?.Dispose();
    }

    private static bool IsSet(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));
}

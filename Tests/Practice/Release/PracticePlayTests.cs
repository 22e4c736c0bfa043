/*
 * Runs the built PracticePlay program as a process of its own and reads its exit code and text,
 * and checks in this process how a busy port is reported. The tests first take a port or open a
 * server on the same data folder, then call Play, which starts the program with -help, waits for
 * its end and hands back both streams as one text. The temporary home is new for each test,
 * because xUnit makes an instance for each one and disposes it afterwards.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The program that players start who have unpacked the game. Asked for its options, the game ends at once, without a window.</summary>
public sealed class PracticePlayTests : IDisposable
{
    private readonly TempFolder _home = new();

    public void Dispose() => _home.Dispose();

    [Fact]
    public void The_realm_opens_whatever_has_its_port_and_ends_with_the_game()
    {
        // Whether this listener or a stranger holds the port, it is busy when the game starts, and
        // that is what "is taken" needs. A null from Taken is no trouble for using.
        using var other = Taken(15181);
        var (code, text) = Play();
        Assert.Equal(0, code);
        Assert.Contains("is taken", text);
        Assert.Contains("is open", text);
        Assert.Contains("Velquor [options]", text);
        Assert.EndsWith("is closed", text);
    }

    [Fact]
    public void A_port_is_called_taken_only_when_it_is()
    {
        // With port 0 the system picks a free one, so the number read back is held by this
        // listener.
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        var port = ((IPEndPoint)other.LocalEndpoint).Port;
        Assert.StartsWith($"Port {port} is taken.", Assert.Throws<PortException>(() => new ContentServer(_home.Path, port)).Message);
        Assert.Equal("Port 0 cannot be opened: Access is denied", PortException.Of(0, SocketType.Stream, "Access is denied").Message);
    }

    [Fact]
    public void A_second_start_says_that_the_realm_is_open()
    {
        // Both ports are left to the system, so what the second start runs into is the data
        // folder: Play points XDG_DATA_HOME at the same temporary home.
        using var first = new PracticeServer(new ServerSettings { Port = 0, GamePort = 0, Data = _home["VelquorPractice"] });
        var (code, text) = Play();
        Assert.Equal(1, code);
        Assert.StartsWith("The realm is open already", text);
    }

    private static TcpListener? Taken(int port)
    {
        var listener = new TcpListener(IPAddress.Loopback, port);
        try
        {
            listener.Start();
            return listener;
        }
        catch (SocketException)
        {
            return null; // taken already
        }
    }

    private (int Code, string Text) Play()
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "PracticePlay"), ["-help"])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
            Environment = { ["XDG_DATA_HOME"] = _home.Path, ["DISPLAY"] = null }, // a box with a fault would wait for somebody
        };
        using var process = Process.Start(start)!;
        // The error stream is read alongside the output. Read one after the other, a full pipe of
        // the second could block the program, and neither side would go on.
        var error = process.StandardError.ReadToEndAsync();
        var text = process.StandardOutput.ReadToEnd() + error.Result;
        process.WaitForExit();
        return (process.ExitCode, text.Trim());
    }
}

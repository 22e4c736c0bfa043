using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The practice server on free ports, inside the test or as a program of its own, with a folder that outlives restarts.</summary>
internal sealed partial class ServerHost : IDisposable
{
    /// <summary>Chance is the same in each run. "LUCK=7 ./test Mining" lets the dice fall otherwise.</summary>
    public static readonly int Luck = int.Parse(Environment.GetEnvironmentVariable("LUCK") ?? "1", CultureInfo.InvariantCulture);

    // Of the clock that a test gets which has none of its own.
    private static readonly TimeSpan s_poll = TimeSpan.FromSeconds(0.01);

    // No server changes it.
    private static Realm? s_realm;

    private readonly StoppedClock? _clock;
    private readonly TempFolder _data = new();
    private readonly bool _asProgram, _isLively, _hasThread;
    private readonly string? _game;
    private readonly Action? _poll;
    private PracticeServer? _server;
    private Process? _process;

    /// <param name="clock">The server's. Without one each poll counts the same, so that neither midnight nor a slow machine comes in between.</param>
    /// <param name="game">The folder with the settings of the players' game.</param>
    /// <param name="hasThread">Its transport sends by itself, as that of the program does.</param>
    public ServerHost(bool asProgram = false, TimeProvider? clock = null, bool isLively = false, string? game = null, bool hasThread = false)
    {
        _hasThread = hasThread;
        _game = game;
        _isLively = isLively;
        _asProgram = asProgram;
        Clock = clock ?? (_clock = new StoppedClock());
        Start();
    }

    /// <summary>Somebody else's server, of which only the ports are known.</summary>
    public ServerHost(int port, int gamePort, TimeProvider clock, Action poll) => (Port, GamePort, Clock, _poll) = (port, gamePort, clock, poll);

    /// <summary>The password of all players.</summary>
    public const string Password = "pass-word";

    /// <summary>The server's program.</summary>
    public static string Program => Path.Combine(AppContext.BaseDirectory, "PracticeServer");

    public int Port { get; private set; }
    public int GamePort { get; private set; }
    public TimeProvider Clock { get; }
    public string Data => _data.Path;

    /// <summary>The world of a server inside the test.</summary>
    public GameWorld World => _server!.World;

    /// <summary>The accounts and clans as a server finds them that starts now.</summary>
    public AccountStore KeptAccounts => new(new KeptFiles(Data));

    public ClanStore KeptClans => new(new KeptFiles(Data));

    public Market Market => _server!.Market;

    /// <inheritdoc cref="PracticeServer.Door"/>
    public Action<byte[], Action> Door
    {
        set => _server!.Door = value;
    }

    /// <inheritdoc cref="PracticeServer.Foreword"/>
    public Func<byte[], byte[]?> Foreword
    {
        set => _server!.Foreword = value;
    }

    public void Start()
    {
        if (_asProgram)
        {
            StartProgram();
            return;
        }
        PasswordHash.Rounds = 1;
        _server = new PracticeServer(new ServerSettings
        {
            Port = 0, GamePort = 0, Data = Data, Clock = Clock, HasResidents = _isLively, AllowsWords = _isLively,
            Dice = new Random(Luck), HasNoThread = !_hasThread, Game = _game, Known = s_realm,
        });
        s_realm = World.Realm;
        (Port, GamePort) = (_server.Port, _server.GamePort);
    }

    /// <summary>Comes before each poll: the place for a client without a thread to say what it has to say.</summary>
    public Action? Polling { get; set; }

    /// <summary>Moves a server inside the test on.</summary>
    public void Poll()
    {
        _clock?.Now += s_poll;
        Polling?.Invoke();
        _poll?.Invoke();
        using var pause = FilledInPlay.LeaveOut();
        _server?.Poll();
    }

    /// <summary>Does what has nothing to do with the server and may take long, such as drawing. A real program would take a silent server for lost.</summary>
    public void StayAliveDuring(Action work)
    {
        var (first, period) = (TimeSpan.FromSeconds(2), TimeSpan.FromSeconds(1));
        var turn = new Lock(); // a timer does not wait for what it did last
        var timer = new Timer(_ => StayAlive(), null, first, period);
        try
        {
            work();
        }
        finally
        {
            timer.DisposeAsync().AsTask().Wait(); // it may just be at it
        }

        void StayAlive()
        {
            lock (turn)
                _server?.StayAlive();
        }
    }

    /// <summary>Asks the server to end, and gives the program's exit code.</summary>
    /// <param name="signal">How a program is asked: TERM by the system, HUP when its terminal closes.</param>
    public int Stop(string signal = "TERM")
    {
        _server?.Dispose();
        _server = null;
        if (_process is null)
            return 0;
        Process.Start("sh", ["-c", $"kill -{signal} {_process.Id}"]).WaitForExit(); // by the shell: not every system has a program of that name
        return End();
    }

    /// <summary>Lets go of the program as this one does when it dies, and gives the exit code.</summary>
    public int Abandon()
    {
        _process!.StandardInput.Close();
        return End();
    }

    /// <summary>Ends the program as a crash does.</summary>
    public void Kill()
    {
        _process!.Kill();
        End();
    }

    public void Dispose()
    {
        Stop();
        _data.Dispose();
    }

    [GeneratedRegex(@"log-in port (\d+), game port (\d+)")]
    private static partial Regex Ports();

    private void StartProgram()
    {
        var start = new ProcessStartInfo(Program, ["--port", "0", "--game-port", "0", "--data", Data, "--game-data", Data, "--end-with", "input"])
        {
            RedirectStandardInput = true, // closes with this program, also when it is killed
            RedirectStandardOutput = true,
        };
        _process = Process.Start(start)!;
        var ports = Ports().Match(_process.StandardOutput.ReadLine() ?? "");
        Assert.True(ports.Success);
        (Port, GamePort) = (int.Parse(ports.Groups[1].Value), int.Parse(ports.Groups[2].Value));
    }

    private int End()
    {
        Patience.Until(() => _process!.HasExited);
        var code = _process!.ExitCode;
        _process.Dispose();
        _process = null;
        return code;
    }
}

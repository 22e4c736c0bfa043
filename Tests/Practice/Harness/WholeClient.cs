using Velquor.Client;

namespace Velquor.Tests.Practice;

/// <summary>
/// The whole client inside the test's process, started as the program starts it, on the practice realm and beside its server.
/// Frames come when the test asks and count a fixed time; nothing is drawn but for a picture. A logged error fails the test.
/// </summary>
/// <example>
/// using var client = new WholeClient().Start();
/// client.ReachNationSelect();
/// client.Picture("nation");
/// </example>
internal sealed partial class WholeClient : IDisposable
{
    private const int PollsInAFrame = 3;
    private const long KeptBytes = 256 << 20; // of the content, for the next client in the process

    private readonly TempFolder _folder = new();
    private readonly StoppedClock _serverClock = new();
    private readonly Action _round;
    private readonly (string Data, string[] Words, string Version, bool Touch) _before =
        (Files.Data, Platform.CommandLine, Platform.Version, Platform.Touch);

    private bool _isRunning;

    /// <summary>Prepares the player's folder and starts the server; <see cref="Start"/> starts the client.</summary>
    public WholeClient(ClientSetup? setup = null)
    {
        Setup = setup ?? new ClientSetup();
        _round = PlayRound;
        Server = new ServerHost(clock: _serverClock, isLively: Setup.IsLively);
        Server.Polling += PollNet; // also while the test waits for another player
        Setup.WriteFiles(_folder.Path);
        if (MessageRecording.IsMade)
            Heard += MessageRecording.Add;
        BeginNotes();
    }

    // A fellow's client: its server and the time of both are the host's.
    private WholeClient(ClientSetup setup, ServerHost server, Action round)
    {
        (Setup, Server, _round) = (setup, server, round);
        Server.Polling += PollNet;
        Setup.WriteFiles(_folder.Path);
        BeginNotes();
    }

    public ClientSetup Setup { get; }

    public ServerHost Server { get; }

    /// <summary>The server takes nothing and says nothing.</summary>
    public bool IsServerSilent { get; set; }

    /// <summary>The server's date and time. It goes on with the frames.</summary>
    public DateTimeOffset ServerTime
    {
        get => _serverClock.Now;
        set => _serverClock.Now = value;
    }

    /// <summary>Starts the client and runs it until its first procedure shows.</summary>
    public WholeClient Start()
    {
        StaticState.End(Lifetime.Host); // whatever the test did before, the client starts as in a new process
        SetUpMachine();
        Listen();
        _isRunning = true;
        var (width, height) = Setup.Size;
        Loop.Init(new LoopOptions { Headless = true, Offscreen = true, FixedStep = Setup.FrameTime, Width = width, Height = height, Dpi = Setup.Dpi });
        Loop.HoldsDrawing = true;
        try
        {
            CGameProcLogIn_1298.s_bOfflineIntroShown = !Setup.Intro;
            Utilities.HostRealTime = static () => Clock.Live; // the game's time never runs backwards, so it must not begin on the machine's
            Utilities.HostWorkTime = static () => 0;
            GameRandom.HostSeed = (uint)ServerHost.Luck;
            ZuNetHost.NeedsNoThread = true;
            ZuNetHost.SlowLine = Setup.HasQuickLine ? null : new SlowLine(new Random(ServerHost.Luck), PollsInAFrame / Setup.FrameTime);
            Utilities.HostLocalTime = () => Server.Clock.GetUtcNow().DateTime;
            Setup.BeforeStart?.Invoke();
            GameStart.BeforeScene();
            PlatformUi.Register(Setup.Adapter);
            VelquorShaderWarmup.IsOff = !Setup.WarmsShaders;
            var game = GameStart.Scene();
            GameStart.AfterScene();
            Until(() => game.Running && CGameProcedure.s_pProcPrev != null);
            return this;
        }
        catch
        {
            Stop();
            throw;
        }
    }

    /// <summary>Ends the client and starts it again, with the same folder and server.</summary>
    public void Restart()
    {
        Stop();
        Start();
    }

    /// <summary>Ends the client as the program ends; the server and the player's folder stay.</summary>
    public void Stop()
    {
        if (!_isRunning)
            return;
        _isRunning = false;
        AppWindow.TakeThread();
        Loop.Quit();
        Loop.Step();
        GameStart.AfterEnd();
        StopListening();
        (Files.Data, Platform.CommandLine, Platform.Version, Platform.Touch) = _before;
    }

    /// <summary>The text of a file in the player's folder.</summary>
    public string Read(string file) => File.ReadAllText(_folder[file]);

    public void Dispose()
    {
        Stop();
        Server.Dispose();
        _folder.Dispose();
        MessageRecording.Save();
        StartedInPlay.Save();
        FilledInPlay.End();
        FailOnErrors();
    }

    private void BeginNotes()
    {
        if (!StartedInPlay.IsNoted)
            return;
        Stepping += StartedInPlay.Note;
        FilledInPlay.Begin();
    }

    private static void PollNet() => TessunGame.Instance?.Net?.Poll();

    private void SetUpMachine()
    {
        AssetStock.Room = KeptBytes;
        Assets.Folder = Setup.Content ?? BuiltContent.Folder;
        Files.Data = _folder.Path;
        Platform.Touch = Setup.Touch;
        Platform.Version = Setup.Version ?? Platform.Version;
        CommandLine.Words = Platform.CommandLine = ["Velquor", .. Setup.Words(Server.Port), "-load-gc", "0"]; // its collections take longer than the loads
    }
}

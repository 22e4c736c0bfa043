using System.Diagnostics;
using Velquor.Client;
using Velquor.Practice.Builder;
using Velquor.Practice.Server;
using static Velquor.Core.CGameProcedure;

namespace Velquor.Bench.Net;

/// <summary>The whole client beside the practice server, with an account that has one character.</summary>
internal sealed class PlayedClient : IDisposable
{
    private const string Account = "Bench", Password = "reed-42", Character = "Tilda";
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20);

    // So far the frames' time may run ahead of the machine's. The connection has threads of its own, which on a busy machine fall behind.
    private const double HurriedSeconds = 2;

    private readonly string _folder = Directory.CreateTempSubdirectory("velquor-bench-").FullName;
    private readonly (string Assets, string Data, string[] Words, bool Touch) _before = (Assets.Folder, Files.Data, Platform.CommandLine, Platform.Touch);
    private readonly PracticeServer _server;

    /// <param name="mayTry">Whether the server takes the chat's words for trying things.</param>
    public PlayedClient(bool mayTry = false) =>
        _server = new PracticeServer(new ServerSettings { Port = 0, GamePort = 0, Data = Path.Combine(_folder, "server"), AllowsWords = mayTry });

    /// <summary>What the client alone allocated in the last frame of <see cref="Until"/>.</summary>
    public long BytesOfLastFrame { get; private set; }

    /// <summary>Whether the graphics card draws the frames, without a window.</summary>
    public bool Draws { get; init; }

    /// <summary>Whether the game counts a sixtieth of a second for each frame, however long it takes.</summary>
    public bool CountsFrames { get; init; }

    /// <summary>Whether it is played by finger, with the windows for that.</summary>
    public bool IsPhone { get; init; }

    public void Start()
    {
        StartClient();
        LogIn();
    }

    public void UntilSelection() => Until(() => s_pProcPrev == s_pProcCharacterSelect && s_pProcCharacterSelect!.m_pChrs[0] != null);

    /// <summary>From the selection to the first frame of the world.</summary>
    public void Enter()
    {
        var selection = s_pProcCharacterSelect!;
        CGameBase.s_pPlayer!.m_InfoBase.szID = Character;
        selection.MsgSend_CharacterSelect();
        Until(() => selection.m_bReceivedCharacterSelect);
        ProcActiveSet(s_pProcMain); // as Return does, without the character's bow
        Until(() => s_pProcPrev == s_pProcMain && !s_pProcMain!.AwaitsOwnRecord && !VelquorPerfStats.ZoneLoading);
    }

    /// <summary>From the log-in into the world, and some frames there until all has come.</summary>
    public void Play(int frames = 0)
    {
        Start();
        UntilSelection();
        Enter();
        Until(() => frames-- < 0);
    }

    /// <summary>From the log-in to where there is something to fight, with the skill bars as they were kept. Needs the words to try things out.</summary>
    public void PlayAmongMonsters()
    {
        Play();
        Until(() => s_pProcMain!.m_pUIHotKeyDlg.m_bLoaded25);
        s_pProcMain!.MsgSend_Chat(GameDef.Q7_CHAT_NORMAL, "+goto 816 542");
        Until(() => CGameBase.s_pPlayer!.Position().z < 550);
    }

    public void Dispose()
    {
        Loop.Quit();
        Loop.Step();
        GameStart.AfterEnd();
        _server.Dispose();
        (Assets.Folder, Files.Data, Platform.CommandLine, Platform.Touch) = _before;
        CommandLine.Words = _before.Words;
        Directory.Delete(_folder, recursive: true);
    }

    private void StartClient()
    {
        (Assets.Folder, Files.Data) = (Path.Combine(AppContext.BaseDirectory, "realm"), _folder);
        new RealmContent(ContentSources.Folder).Update(Assets.Folder);
        File.WriteAllText(Path.Combine(_folder, "Option.ini"), "[Velquor]\nLanguage=EN\nLanguageChosen=1\n");
        File.WriteAllText(Path.Combine(_folder, "Velquor2622.ini"), $"[Velquor2622]\nintrostory_{Character}=0\n");
        StaticState.End(Lifetime.Host);
        CommandLine.Words = Platform.CommandLine = ["Velquor", "-ui-set", IsPhone ? "mobil" : "pc"];
        Platform.Touch = IsPhone;
        Loop.Init(new LoopOptions { Headless = true, Offscreen = Draws, LoadsInSlices = true });
        CGameProcLogIn_1298.s_bOfflineIntroShown = true;
        if (CountsFrames)
            Utilities.HostRealTime = static () => Clock.Live;
        GameStart.BeforeScene();
        GameStart.Scene();
        GameStart.AfterScene();
    }

    private void LogIn()
    {
        Until(() => s_pProcLogIn?.m_pUILogIn?.ServerInfoCount() > 0);
        (s_szAccount, s_szPassWord) = (Account, Password);
        s_pProcLogIn!.MsgSend_AccountLogIn(2); // the account above, not what is typed
        Until(() => s_pProcLogIn.m_pUILogIn!.m_bIsNewsVisible);
        s_pProcLogIn.m_pUILogIn!.OpenServerList();
        s_pProcLogIn.ConnectToGameServer();
        Until(() => s_pProcPrev == s_pProcNationSelect);
        Send(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(2));
        Send(PacketWriter.Of(Packets.WIZ_NEW_CHAR).U8(0).Text16(Character).U8(12).U16(201).U8(0).U32(0).U8(75).U8(65).U8(60).U8(50).U8(50));
    }

    private static void Send(PacketWriter request) => s_pSocket!.Send(request.ToArray(), request.Length);

    public void Until(Func<bool> done)
    {
        var (start, begun) = (Stopwatch.GetTimestamp(), Clock.Unscaled);
        while (!done())
        {
            var waited = Stopwatch.GetElapsedTime(start);
            Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, Clock.Unscaled - begun - HurriedSeconds - waited.TotalSeconds)));
            if (waited > s_patience)
                throw new TimeoutException($"The client got no further than {s_pProcActive?.GetType().Name}: {s_pMsgBoxMgr?.m_UBMs.LastOrDefault().Key}");
            if (TessunGame.Instance?.Net is { } net)
                net.LoginPortOverride = _server.Port;
            _server.Poll();
            var before = GC.GetAllocatedBytesForCurrentThread();
            Loop.Step();
            BytesOfLastFrame = GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}

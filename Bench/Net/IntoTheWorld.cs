using System.Diagnostics;
using Velquor.Client;
using Velquor.Practice.Builder;
using Velquor.Practice.Server;
using static Velquor.Core.CGameProcedure;

namespace Velquor.Bench.Net;

/// <summary>
/// The whole client, from the request to enter to the first frame of the village with the own character in it, beside reading and
/// decoding the zone's terrain, shapes and meshes. Nothing is drawn: that would only measure the screen.
/// </summary>
internal sealed class IntoTheWorld() : Measurement("from \"enter\" to the first frame of the world: times reading and decoding the zone's files", limit: 25)
{
    private const int Runs = 4;
    private const uint Village = 210;
    private const string Account = "Bench", Password = "reed-42", Character = "Tilda";
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20);

    private readonly string _folder = Directory.CreateTempSubdirectory("velquor-bench-").FullName;
    private PracticeServer _server = null!;

    public override double Run()
    {
        var before = (Assets.Folder, Files.Data, Platform.CommandLine);
        _server = new PracticeServer(new ServerSettings { Port = 0, GamePort = 0, Data = Path.Combine(_folder, "server") });
        try
        {
            StartClient();
            LogIn();
            var entries = Enumerable.Range(0, Runs).Select(_ => EnterAndLeave()).ToArray();
            var least = Enumerable.Range(0, Runs).Min(_ => Time(DecodeZone));
            Remark = $"{entries[0] * 1000:0} ms the first time, {entries.Min() * 1000:0} ms at best, the files alone {least * 1000:0} ms";
            return entries.Min() / least;
        }
        finally
        {
            Loop.Quit();
            Loop.Step();
            GameStart.AfterEnd();
            _server.Dispose();
            (Assets.Folder, Files.Data, Platform.CommandLine) = before;
            CommandLine.Words = before.CommandLine;
            Directory.Delete(_folder, recursive: true);
        }
    }

    private void StartClient()
    {
        (Assets.Folder, Files.Data) = (Path.Combine(AppContext.BaseDirectory, "realm"), _folder);
        new RealmContent(ContentSources.Folder).Update(Assets.Folder);
        File.WriteAllText(Path.Combine(_folder, "Option.ini"), "[Velquor]\nLanguage=EN\nLanguageChosen=1\n");
        CommandLine.Words = Platform.CommandLine = ["Velquor", "-ui-set", "pc"];
        StaticState.End(Lifetime.Host);
        Loop.Init(new LoopOptions { Headless = true });
        CGameProcLogIn_1298.s_bOfflineIntroShown = true;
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

    private double EnterAndLeave()
    {
        var selection = s_pProcCharacterSelect!;
        Until(() => s_pProcPrev == selection && selection.m_pChrs[0] != null);
        var seconds = Time(() =>
        {
            CGameBase.s_pPlayer!.m_InfoBase.szID = Character;
            selection.MsgSend_CharacterSelect();
            Until(() => selection.m_bReceivedCharacterSelect);
            ProcActiveSet(s_pProcMain); // as Return does, without the character's bow
            Until(() => s_pProcPrev == s_pProcMain && !s_pProcMain!.AwaitsOwnRecord && !VelquorPerfStats.ZoneLoading);
        });
        BeginReconnectToCharacterSelect25(0.1f);
        return seconds;
    }

    private static void DecodeZone()
    {
        var zone = CGameBase.s_pTbl_Zones.Find(Village)!;
        GtdFile.Load(Open(zone.szTerrainFN));
        var parts = OpdFile.Load(Open(zone.szObjectPostDataFN)).Shapes.SelectMany(shape => shape.Parts).ToArray();
        foreach (var mesh in parts.Select(part => part.MeshFile).Distinct())
            Q7PMeshFile.Load(Open(mesh));

        static ZUReader Open(string name) => new(FileIO.FileSource!(name)!, name);
    }

    private static void Send(PacketWriter request) => s_pSocket!.Send(request.ToArray(), request.Length);

    private void Until(Func<bool> done)
    {
        var start = Stopwatch.GetTimestamp();
        while (!done())
        {
            if (Stopwatch.GetElapsedTime(start) > s_patience)
                throw new TimeoutException($"The client got no further than {s_pProcActive?.GetType().Name}: {s_pMsgBoxMgr?.m_UBMs.LastOrDefault().Key}");
            if (TessunGame.Instance?.Net is { } net)
                net.LoginPortOverride = _server.Port;
            _server.Poll();
            Loop.Step();
        }
    }

    private static double Time(Action body)
    {
        var start = Stopwatch.GetTimestamp();
        body();
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}

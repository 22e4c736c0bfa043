using System.Diagnostics;
using System.Runtime.CompilerServices;
using Velquor.Practice.Server;
using Velquor.Tests.Engine.Platforms;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>
/// Two clients in one world: Tilda plays a <see cref="WholeClient"/>, Borg the client's program in a real window.
/// What the program has seen shows in whom it chooses and where it walks.
/// </summary>
public sealed partial class TwoClientsTests(TestScreen screen) : IClassFixture<TestScreen>, IDisposable
{
    private const string Folder = "runs/two-clients";
    private const int Wood = 71;

    // Only a test that fails waits so long.
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(3);

    private readonly WholeClient _client = new WholeClient(new ClientSetup { Size = (TestScreen.Width, TestScreen.Height) }).Start();
    private ClientProgram? _program;
    private int _askedAbout;

    private static CPlayerMySelf Me => s_pPlayer!;

    private GameWorld World => _client.Server.World;

    public void Dispose()
    {
        _program?.Dispose();
        _client.Dispose();
    }

    [Fact]
    public void They_see_each_other_walk_turn_fight_talk_and_leave()
    {
        var borg = EnterWithProgram(GameDef.NATION_DORVASK, race: 1, job: 101);
        _client.EnterWorld();
        _client.Point(600, 300);
        var tilda = _client.OnServer;
        World.Growth.SetLevel(tilda, 20);
        World.Growth.SetLevel(borg, 20);
        World.Travel.Send(tilda, World.ZoneOf(Wood)!, new Spot(125, 87));
        World.Travel.Send(borg, World.ZoneOf(Wood)!, new Spot(129, 78));
        Until(() => borg.Stage == Stage.Playing && tilda.Stage == Stage.Playing && s_pOPMgr!.UPCGetByID(borg.Id, true) != null);
        var seen = s_pOPMgr!.UPCGetByID(borg.Id, true)!;

        var start = seen.Position();
        Hold("w", () => seen.IsMovingNow() && seen.Distance(start) > 1);
        Until(StandsWhereHeIs);
        var ahead = seen.Direction();
        Hold("d", () => seen.Direction().Dot(ahead) < .8f);

        // Borg finds her where she has walked to, which is out of his reach from where she was.
        var first = tilda.Place;
        Me.RotateTo(MathUtils._Yaw2D(1, 0), true);
        _client.Hold(Key.W);
        Until(() => tilda.Place.DistanceTo(first) > 6);
        _client.LetGo(Key.W);
        Repeat("key z", () => _askedAbout == tilda.Id);
        screen.Do("key", "r");
        Until(() => Me.m_InfoBase.iHP < Me.m_InfoBase.iHPMax && seen.m_iIDTarget == tilda.Id);
        Assert.InRange(borg.DistanceTo(tilda), 0, 3.5f);
        Until(StandsWhereHeIs);

        _client.Strike(Key.Z);
        _client.Strike(Key.R);
        Until(() => seen.m_InfoBase.iHP < seen.m_InfoBase.iHPMax && seen.State() == GameDef.PSA_ATTACK);
        _client.Picture(Folder + "/tilda");
        _program!.Picture("borg");

        World.Travel.Send(tilda, World.Zones[0], World.Zones[0].Plan.Vantiel);
        Repeat("key z", () => borg.Zone.Find((uint)_askedAbout) is Creature);
        _program.Picture("borg-alone");

        World.Travel.Send(borg, tilda.Zone, tilda.Place);
        Until(() => s_pOPMgr.UPCGetByID(borg.Id, true) != null);
        Converse(borg);
        QuitProgram();
        Until(() => s_pOPMgr.m_UPCs.Count == 0);
        Assert.DoesNotContain("Error:", _program.Output);

        bool StandsWhereHeIs() => !seen.IsMovingNow() && seen.Distance(borg.Place.X, seen.Position().y, borg.Place.Z) < .2f;
    }

    private void Converse(Visitor borg)
    {
        const string Turkish = "Çığ düştü, İğne ÜŞÜDÜ";
        Until(() => borg.Stage == Stage.Playing && _client.OnServer.Stage == Stage.Playing);
        _client.Say("!" + Turkish);
        screen.Do("key", "Return");
        Pause();
        screen.Do("type", "!Who goes there?");
        Pause();
        screen.Do("key", "Return");
        Until(() => _client.ChatLines.Contains("Borg : Who goes there?"));
        Pause();
        _program!.Picture("borg-chat");
    }

    // Two Returns in quick succession count as one.
    private void Pause()
    {
        var watch = Stopwatch.StartNew();
        Until(() => watch.Elapsed.TotalSeconds > 1);
    }

    // In the world, closing the window brings up the exit menu. The other client shows where its button is.
    private void QuitProgram()
    {
        var main = CGameProcedure.s_pProcMain!;
        main.RequestExit();
        PointBothAt(main.m_pUIExitMenu.m_pBtn_Exit!);
        _program!.AskToClose();
        Repeat("click 1", () => _program.ExitCode != null);
        Assert.Equal(0, _program.ExitCode);
    }

    private void PointBothAt(CQ7UIBase control)
    {
        _client.Point(control);
        screen.Do("mousemove", $"{_client.PointerInWindow.X}", $"{_client.PointerInWindow.Y}");
    }

    private Visitor EnterWithProgram(sbyte nation, byte race, ushort job)
    {
        using (var player = new Player(_client.Server))
        {
            player.LogIn("borg");
            player.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).I8(nation));
            Assert.Equal(0, player.Create("Borg", race: race, job: job));
        }
        var hasChosen = false;
        _client.Server.Door = (request, answer) =>
        {
            hasChosen |= request[0] == Packets.WIZ_SEL_CHAR;
            if (request[0] == Packets.WIZ_TARGET_HP && BitConverter.ToInt32(request, 1) is var id && id != Me.m_iIDTarget)
                _askedAbout = id;
            answer();
        };
        _program = new ClientProgram(screen, $"{Folder}/{nation}", new ClientSetup(), _client.Server.Port);
        _client.Until(() => _client.LogInWindow.ServerInfoCount() > 0);
        Until(() => _program.Output.Contains("first frame", StringComparison.Ordinal));

        // What is typed before the logo has gone is lost.
        PointBothAt(_client.Find("Edit_ID"));
        _client.Wait(2);
        using var logIn = _client.Look(Folder + "/log-in");
        Until(() => _program.Shows(logIn));
        screen.Do("type", $"borg\t{ServerHost.Password}");

        // Return leads through log-in, news, servers and selection.
        Repeat("key Return", () => hasChosen);
        Until(() => World.Zones[0].Players.Count == 1);
        screen.Do("key", "Escape"); // One Return too many has opened the chat.
        return World.Zones[0].Players[0];
    }

    private void Hold(string key, Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        screen.Do("keydown", key);
        Until(done, what);
        screen.Do("keyup", key);
    }

    private void Repeat(string input, Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        var sinceStruck = Stopwatch.StartNew();
        Until(() => done() || StrikeEverySecond(), what);

        bool StrikeEverySecond()
        {
            if (sinceStruck.Elapsed.TotalSeconds < 1)
                return false;
            screen.Do(input.Split(' '));
            sinceStruck.Restart();
            return false;
        }
    }

    // The program lives by the machine's clock, so the frames of the other client and of the server keep to that.
    private void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        var watch = Stopwatch.StartNew();
        for (var played = 0f; !done(); played += _client.Setup.FrameTime)
        {
            if (watch.Elapsed > s_patience)
            {
                _program!.Picture("stuck");
                Assert.Fail($"It did not happen: {what}\n{_program.Output}");
            }
            Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0.001, played - watch.Elapsed.TotalSeconds)));
            _client.Step();
        }
    }
}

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

    // Which the program logs in by itself
    private const string Account = "local";

    // Only a test that fails waits so long.
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(8);

    private readonly WholeClient _client = new WholeClient(new ClientSetup { Size = (TestScreen.Width, TestScreen.Height), MeetsPrograms = true }).Start();
    private ClientProgram? _program;
    private int _askedAbout;

    private static CPlayerMySelf Me => s_pPlayer!;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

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

        // Borg finds her where she has walked to, which is out of his reach from where she was. Nobody knows how far he has got.
        World.Travel.Send(borg, tilda.Zone, new Spot(129, 78));
        Until(StandsWhereHeIs);
        var first = tilda.Place;
        Me.RotateTo(MathUtils._Yaw2D(1, 0), true);
        _client.Hold(Key.W);
        Until(() => tilda.Place.DistanceTo(first) > 6);
        _client.LetGo(Key.W);
        Strike("z", () => _askedAbout == tilda.Id);
        Strike("r");
        Until(() => Me.m_InfoBase.iHP < Me.m_InfoBase.iHPMax && seen.m_iIDTarget == tilda.Id);
        Assert.InRange(borg.DistanceTo(tilda), 0, 3.5f);
        Until(StandsWhereHeIs);

        _client.Strike(Key.Z);
        _client.Strike(Key.R);
        Until(() => seen.m_InfoBase.iHP < seen.m_InfoBase.iHPMax && seen.State() == GameDef.PSA_ATTACK);
        _client.Picture(Folder + "/tilda");
        _program!.Picture("borg");

        World.Travel.Send(tilda, World.Zones[0], World.Zones[0].Plan.Vantiel);
        Strike("z", () => borg.Zone.Find((uint)_askedAbout) is Creature);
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
        Say("!Who goes there?");
        Until(() => _client.ChatLines.Contains("Borg : Who goes there?"));
        Pause();
        _program!.Picture("borg-chat");
    }

    // In the world, closing the window brings up the exit menu. The other client shows where its button is.
    private void QuitProgram()
    {
        Main.RequestExit();
        var exit = See(Main.m_pUIExitMenu.m_pBtn_Exit!);
        _program!.AskToClose();
        Click(exit, () => _program.ExitCode != null);
        Assert.Equal(0, _program.ExitCode);
    }

    private Visitor EnterWithProgram(sbyte nation, byte race, ushort job)
    {
        using (var player = new Player(_client.Server))
        {
            player.LogIn(Account);
            player.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).I8(nation));
            Assert.Equal(0, player.Create("Borg", race: race, job: job));
        }
        _client.Server.Door = (request, answer) =>
        {
            if (request[0] == Packets.WIZ_TARGET_HP && BitConverter.ToInt32(request, 1) is var id && id != Me.m_iIDTarget)
                _askedAbout = id;
            answer();
        };

        // Nobody presses a key for him before he plays: one too many would be a command there. Nor does he read what beginners are told.
        var setup = new ClientSetup
        {
            Options = ["-tessun-autoenter", "-autoEnterPassword", ServerHost.Password],
            Files = new() { ["Velquor2622.ini"] = "[Velquor2622]\nintrostory_Borg=0\nrookietip_Borg=0\n" },
        };
        _program = new ClientProgram(screen, $"{Folder}/{nation}", setup, _client.Server.Port);
        Until(() => World.Zones[0].Players.Count == 1);
        return World.Zones[0].Players[0];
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

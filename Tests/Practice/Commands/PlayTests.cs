using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The world, played with keys and mouse.</summary>
public sealed class PlayTests : IDisposable
{
    private const short Crab = 101;

    private readonly WholeClient _client = new WholeClient().Start();
    private readonly CGameProcMain _main;

    public PlayTests()
    {
        _main = _client.EnterWorld();
        _client.Point(600, 300); // at the edge of the screen it would turn the camera
        _client.Wait(1);
    }

    private static CPlayerMySelf Me => CGameBase.s_pPlayer!;

    private GameWorld World => _client.Server.World;

    private Visitor OnServer => World.Players.InWorld.Single(visitor => visitor.Character.Name == "Tilda");

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Keys_and_a_click_move_the_character_and_the_server_follows()
    {
        var start = Me.Position();
        Hold(Key.W, seconds: 1);
        Assert.InRange((Me.Position() - start).Magnitude(), 1, 6);
        _client.Until(() => MathF.Abs(OnServer.Place.X - Me.Position().x) + MathF.Abs(OnServer.Place.Z - Me.Position().z) < .5f);

        var (ahead, stood) = (Me.Direction(), Me.Position());
        Hold(Key.D, seconds: .5f);
        Assert.True(ahead.Dot(Me.Direction()) < .95f);

        _client.Click(450, 480);
        _client.Wait(3);
        Assert.True((Me.Position() - stood).Magnitude() > .5f);

        _client.Strike(Key.C);
        _client.Until(() => Me.m_bSitDown);
    }

    [Fact]
    public void The_nearest_monster_is_chosen_and_killed()
    {
        var crab = OnServer.Zone.Creatures.First(creature => creature.Origin.Prototype == Crab);
        World.Travel.Put(OnServer, crab.Place);
        _client.Wait(1);
        _client.Until(() => CGameBase.s_pOPMgr!.NPCGetByID((int)crab.Id, true) != null);

        _client.Strike(Key.Z);
        var target = CGameBase.s_pOPMgr!.NPCGetByID(Me.m_iIDTarget, true)!;
        _client.Strike(Key.R);
        _client.Until(() => Me.State() == GameDef.PSA_ATTACK);
        _client.Wait(.4f);
        _client.Picture("play/fight");
        for (var seconds = 0; seconds < 90 && target.IsAlive(); seconds++)
            _client.Wait(1);

        _client.Until(() => !target.IsAlive() && Me.m_InfoExt.iExp > 0);
    }

    [Fact]
    public void A_dead_character_rises_in_the_town()
    {
        var crab = OnServer.Zone.Creatures.First(creature => creature.Origin.Prototype == Crab);
        World.Fights.Damage(crab, OnServer, OnServer.Health);
        _client.Until(() => !Me.IsAlive() && _client.Message != null);
        _client.Wait(3);
        _client.Picture("play/dead");

        _client.Click("Btn_Ok");

        _client.Until(() => Me.IsAlive() && OnServer.Health > 0);
    }

    [Fact]
    public void Closing_the_window_asks_and_leads_back_to_the_characters()
    {
        _main.RequestExit();
        _client.Step(3);
        _client.Picture("play/exit");
        _client.Click(_main.m_pUIExitMenu.m_pBtn_Cancel!);
        Assert.False(_main.m_pUIExitMenu.m_bVisible);

        _main.RequestExit();
        _client.Step(3);
        _client.Click(_main.m_pUIExitMenu.m_pBtn_Chr!);

        _client.UntilCharactersStand();
    }

    private void Hold(Key key, float seconds)
    {
        _client.Hold(key);
        _client.Wait(seconds);
        _client.LetGo(key);
        _client.Step(2);
    }
}

/*
 * Plays whole evenings in the client and compares what it shows with the state of the server's
 * world. The tests act through keys, clicks and touches, but reach into the server to move the
 * player or to deal damage, which spares long walks and fights. After such a step they wait until
 * the client has caught up. CreateTwoAndEnter, KillACrab and Die are the shared stages; the last
 * two need a character that already stands in the world.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A first evening in one go, and what must not be left of it. The pictures stay in artifacts/pictures/evening.</summary>
public sealed class WholeRoadTests : IDisposable
{
    /// <summary>
    /// The client knows the zone as 710, while the server's ZoneOf is asked for 710 / 10 = 71.
    /// </summary>
    private const int Crab = 101, Wood = 710;

    private WholeClient _client = null!;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CPlayerMySelf Me => CGameBase.s_pPlayer!;

    private GameWorld World => _client.Server.World;

    /// <summary>
    /// Searched anew at each use by the name that the client shows, and fails unless exactly one
    /// such player is in the world.
    /// </summary>
    private Visitor OnServer => World.Players.InWorld.Single(visitor => visitor.Character.Name == Me.IDString());

    /// <summary>
    /// Depends on the zone in which the player is now, so after travelling it may give another
    /// creature or fail.
    /// </summary>
    private Creature FirstCrab => OnServer.Zone.Creatures.First(creature => creature.Origin.Prototype == Crab);

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_new_player_creates_fights_dies_travels_changes_the_character_and_quits(string language)
    {
        _client = new WholeClient(new ClientSetup { Language = language }).Start();
        CreateTwoAndEnter(language);
        var start = Me.Position();
        _client.Hold(Key.W);
        _client.Until(() => Me.Distance(start) > 2);
        _client.LetGo(Key.W);

        KillACrab();
        Keep("3-won");
        Die();
        Keep("4-dead");
        _client.Click("btn_ok");
        // Both sides must agree that the player lives before the server sends the character on.
        _client.Until(() => Me.IsAlive() && OnServer.IsAlive);

        World.Travel.Send(OnServer, World.ZoneOf(Wood / 10)!, new Spot(129, 78));
        _client.Until(() => Me.m_InfoExt.iZoneCur == Wood && OnServer.Stage == Stage.Playing);
        _client.Wait(2);
        Keep("5-wood");

        _client.ReenterWorld();
        // Osric won the experience; the re-entry is expected to bring in Tilda, who has none and
        // stands in her own zone.
        Assert.Equal(("Tilda", 0L, 210), (Me.IDString(), (long)Me.m_InfoExt.iExp, Me.m_InfoExt.iZoneCur));

        // The handler catches the exit code, so the test can wait for a quit with code 0.
        int? exitCode = null;
        Win32.HostPostQuitMessage += code => exitCode = code;
        Main.RequestExit();
        _client.Step(3);
        _client.Click("btn_exit");
        _client.Until(() => exitCode == 0);

        void Keep(string name) => _client.Picture($"evening/{language}-{name}");
    }

    [Theory]
    [InlineData("left", 100, 0)]
    [InlineData("right", 0, 100)]
    public void With_fingers_a_new_player_gets_to_the_first_step_beside_a_cut_out(string side, int left, int right)
    {
        _client = new WholeClient(ClientSetup.Phone with { Size = (2400, 1080), CutOut = (left, right) }).Start();
        CreateTwoAndEnter($"touch-{side}");
        var start = Me.Position();
        // The stick's centre is given in screen coordinates and the pointer needs those of the
        // client. Pressing there and then moving 120 up, towards smaller Y, pushes the stick
        // forward until the character has walked.
        var stick = TouchJoystick.Instance!.BaseCenterScreen;
        var middle = VirtualScreen.ScreenToClient(stick.X, stick.Y);
        _client.Point((int)middle.X, (int)middle.Y);
        _client.Press();
        _client.Point((int)middle.X, (int)middle.Y - 120);
        _client.Until(() => Me.Distance(start) > 1);
        _client.Picture($"evening/touch-{side}-3-step");
    }

    [Fact]
    public void Nothing_of_a_character_that_left_dead_reaches_another_account()
    {
        _client = new WholeClient().Start();
        // The second account is prepared over a player of its own, which is gone before the client
        // enters.
        using (var other = new Player(_client.Server))
            other.Prepare("Brann", "Osric");
        _client.EnterWorld();
        _client.Wait(1);
        _client.Say("a word of Tilda's");
        KillACrab();
        Die();
        // Marks left on purpose in the main procedure, which outlives the change of account; the
        // end of the test expects none of them.
        Main.m_szOfflineKingName = "Aldous";
        Main.m_iKralAsama25 = 2;
        Main.m_iTempleEvent25 = 4;
        _client.BackToCharacters();
        _client.Click("btn_back");
        _client.Until<CGameProcLogIn>();

        _client.EnterWorld("Osric", "Brann");
        _client.Wait(2);

        // The new character must be alive, without target, experience or message, although the one
        // before died with a crab killed.
        Assert.Equal(("Osric", true, -1, 0L, null), (Me.IDString(), Me.IsAlive(), Me.m_iIDTarget, (long)Me.m_InfoExt.iExp, _client.Message));
        Assert.DoesNotContain(_client.ChatLines.Concat(_client.InfoLines), line => line.Contains("Tilda") || line.Contains("Crab"));
        Assert.False(Main.m_pOffline2622Resurrection!.m_bVisible || Main.m_pUITargetBar.m_bVisible || Main.m_pUIExitMenu.m_bVisible);
        Assert.Equal(("", -1, 0), (Main.m_szOfflineKingName, Main.m_iKralAsama25, Main.m_iTempleEvent25));
        Assert.Equal("Ring of Osric", COffline2622Window.ItemName(333002000));
    }

    // The second one enters.
    private void CreateTwoAndEnter(string folder)
    {
        // A fixed hour keeps the character selection independent of when the test runs.
        CGameProcCharacterSelect.HostLocalTime = static () => new DateTime(2026, 6, 1, 23, 0, 0);
        _client.ReachNationSelect();
        _client.Click("btn_vant_selection");
        // In the phone set the nation has to be confirmed once more.
        if (_client.Setup.Set == UiSet.Mobil)
            _client.Strike(Key.Enter);
        _client.UntilCharactersStand();
        // Passes both when the text is missing, which gives null, and when it is hidden.
        Assert.NotEqual(true, COfflineUI.Find(CGameProcedure.s_pProcCharacterSelect!.m_pUICharacterSelect, "text_level")?.m_bVisible); // phones have a plate instead
        foreach (var (name, race) in new[] { ("Tilda", "el_rf"), ("Osric", "el_ba") })
        {
            _client.OpenCreation();
            _client.CreateCharacter(name, race);
            _client.UntilCharactersStand();
        }
        _client.Picture($"evening/{folder}-1-selection");
        _client.StartSelected();
        _client.UntilInWorld();
        _client.Point(600, 300); // at the edge of the screen it would turn the camera
        _client.Wait(2);
        _client.Picture($"evening/{folder}-2-village");
        Assert.Equal("Osric", Me.IDString());
    }

    /// <summary>
    /// Puts the player three units from a crab on the server, then waits until the client shows the
    /// new place and knows the creature, as the keys act on what the client has. The target is held
    /// in a variable, so the wait is for this crab's death. The check for experience works only for
    /// a character that starts with none.
    /// </summary>
    private void KillACrab()
    {
        var place = FirstCrab.Place;
        World.Travel.Send(OnServer, OnServer.Zone, place with { Z = place.Z - 3 });
        _client.Until(() => MathF.Abs(Me.Position().z - OnServer.Place.Z) < 1 && CGameBase.CharacterGetByID(FirstCrab.Id, true) != null);
        _client.Wait(1);
        _client.Strike(Key.Z);
        _client.Strike(Key.R);
        var target = Me.TargetPointerCheck(true)!;
        _client.Within(120, () => !target.IsAlive() && Me.m_InfoExt.iExp > 0);
    }

    /// <summary>
    /// Deals exactly the health that is left, so one blow kills whatever the fight before has cost.
    /// </summary>
    private void Die()
    {
        World.Fights.Damage(FirstCrab, OnServer, OnServer.Health);
        _client.Until(() => Main.m_pOffline2622Resurrection!.m_bVisible);
        _client.Wait(1);
    }
}

/*
 * Drives a whole client against a practice server and checks when the world counts as played and
 * when the loading screen shows. Each test starts a WholeClient of its own and steps it until a
 * condition holds. Send moves the hero on the server, and the client has to follow him into the
 * zone. The client's state is read through static members, and two tests replace static hooks
 * while it runs.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The loading screen and the land that comes after the zone's files.</summary>
public sealed class LandArrivalTests
{
    /// <summary>
    /// Zone numbers as the server counts them. The client's iZoneCur holds ten times as much: 21
    /// here is 210 there.
    /// </summary>
    private const int Flats = 21, Wood = 71;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CPlayerMySelf Me => CGameBase.s_pPlayer!;

    private static bool ShowsLoading => CGameProcedure.s_pUILoading is { m_bVisible: true } && CUILoading.Ciziliyor25;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_plays_before_the_land_stands(bool isPhone)
    {
        using var client = new WholeClient(isPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        // Hooked in before EnterWorld, so that the way into the world is watched too, not only the
        // journeys after it.
        client.Stepping += static () => Assert.True(!Main.IsPlayed || TessunGame.Instance!.ZoneSceneActive, "The world shows without its land");
        client.EnterWorld();
        // The last journey stays in the Flats and changes only x from 129 to 160, which is why the
        // wait below compares the place as well as the zone.
        foreach (var (zone, x) in (ReadOnlySpan<(int, int)>)[(Wood, 129), (Flats, 129), (Flats, 160)])
        {
            Send(client, zone, x);
            client.Until(() => Me.m_InfoExt.iZoneCur == zone * 10 && Math.Abs(Me.Position().x - x) < 1);
            client.Until(() => Main.IsPlayed && client.OnServer.Stage == Stage.Playing);
        }
    }

    [Fact]
    public void The_loading_screen_waits_for_the_land_but_not_for_ever()
    {
        using var client = new WholeClient().Start();
        client.ChooseCharacter();
        // The lambda captures isHeld itself, so setting it later opens or shuts the hook without
        // replacing it. While it is true, the real answer in comes is not asked.
        var (comes, isHeld) = (CQ7TerrainManager.HostZoneVisualComing!, true);
        CQ7TerrainManager.HostZoneVisualComing = () => isHeld || comes();
        client.Until(() => Main.AwaitsLand);
        SeeItStay("entry");

        isHeld = false;
        client.Step();
        Assert.Equal((true, false), (Main.IsPlayed, ShowsLoading));
        client.Step(3);
        // ShowsLoading is already false when the panel is hidden, so the flag needs a check of its
        // own.
        Assert.False(CUILoading.Ciziliyor25);

        isHeld = true;
        Send(client, Wood, 129);
        client.Until(() => Main.AwaitsLand);
        SeeItStay("change");
        // The hook is still held here, so only the passing of time can end the wait.
        client.Wait(CGameProcMain.LandPatience);
        Assert.Equal((true, false), (Main.IsPlayed, ShowsLoading));

        // The hero has arrived for the server, and stands still whatever is pressed.
        void SeeItStay(string picture)
        {
            client.Until(() => client.OnServer.Stage == Stage.Playing);
            var place = Me.Position();
            client.Hold(Key.W);
            client.Wait(1);
            client.LetGo(Key.W);
            Assert.Equal((true, false, place), (ShowsLoading, Main.IsPlayed, Me.Position()));
            client.Picture($"land/arrival-{picture}");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_sees_no_ground_reads_why_and_sees_it_the_next_time(bool isPhone)
    {
        using var client = new WholeClient(isPhone ? ClientSetup.Phone : new ClientSetup()).Start().AllowError("cannot load zone scene");
        client.EnterWorld();
        Assets.Rewrite = static package => package.Contains("drowned_wood", StringComparison.Ordinal) ? "http://127.0.0.1:9/" + package : package;
        GoTo(Wood);
        client.Until(() => client.Message != null);
        client.Picture($"land/no-ground-{isPhone}");
        client.Answer("The ground of this zone could not be loaded.");
        Assets.Rewrite = null;
        // The hero already stands in the Wood. He has to leave it first, or GoTo would find its
        // zone reached before anything was loaded again.
        GoTo(Flats);
        GoTo(Wood);
        Assert.Equal((true, null), (TessunGame.Instance!.ZoneSceneActive, client.Message));

        void GoTo(int zone)
        {
            Send(client, zone, 129);
            client.Until(() => Me.m_InfoExt.iZoneCur == zone * 10 && Main.IsPlayed && client.OnServer.Stage == Stage.Playing);
        }
    }

    [Fact]
    public void The_close_button_ends_the_game_while_the_world_loads()
    {
        using var client = new WholeClient().Start();
        client.ChooseCharacter();
        // Makes sure that the world is still loading; otherwise the next check would say nothing
        // about that time.
        Assert.False(Main.IsPlayed);
        Assert.False(AppWindow.CloseAsked!());
    }

    private static void Send(WholeClient client, int zone, int x) =>
        client.Server.World.Travel.Send(client.OnServer, client.Server.World.ZoneOf(zone)!, new Spot(x, 78));
}

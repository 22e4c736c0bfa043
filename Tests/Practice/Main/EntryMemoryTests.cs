/*
 * Takes a whole client into the game world by every way in that the test covers: the first entry,
 * journeys to two zones, and a second entry after going back through the character selection to
 * the log-in. After each of them ExpectNone lets the loading end and asks Held which templates
 * named in s_screens are still alive. Held must find the selection screen while it is on show,
 * which proves that the search works and that an empty answer means something.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The screens before the game take no memory while the player plays, and are there again for who goes back.</summary>
public sealed class EntryMemoryTests
{
    /// <summary>
    /// The server counts zones in these numbers. The client's iZoneCur is ten times as large, so
    /// 710 / 10 gives 71.
    /// </summary>
    private const int Wood = 71, Flats = 21;

    private static readonly string[] s_screens = ["re_login_intro", "re_nation_select", "re_characterselect", "re_charactercreate", "re_loadingscreen2022"];

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void They_go_with_each_way_in_and_come_back(UiSet set)
    {
        using var client = new WholeClient(new ClientSetup { Set = set, Touch = set == UiSet.Mobil }).Start();
        client.EnterWorld();
        ExpectNone();

        var start = CGameBase.s_pPlayer!.Position();
        foreach (var (zone, place) in new[] { (Wood, new Spot(129, 78)), (Flats, new Spot(start.x, start.z)) })
        {
            var world = client.Server.World;
            world.Travel.Send(client.OnServer, world.ZoneOf(zone)!, place);
            client.Until(() => CGameBase.s_pPlayer!.m_InfoExt.iZoneCur / 10 == zone && client.OnServer.Stage == Stage.Playing);
            client.UntilInWorld();
            ExpectNone();
            client.Picture($"entry/{set}-{zone}");
        }

        client.BackToCharacters();
        client.Picture($"entry/{set}-characters");
        Assert.Contains("re_characterselect", Held());
        client.Click("btn_back");
        client.Until<CGameProcLogIn>();
        client.Picture($"entry/{set}-login");
        client.EnterWorld();
        ExpectNone();

        void ExpectNone()
        {
            // What loading itself still holds must not count, so the check begins three frames
            // after the load phase has ended.
            client.Until(() => !VelquorLoadPhase.Active);
            client.Step(3);
            Assert.Empty(Held());
        }
    }

    private static List<string> Held()
    {
        var held = new List<string>();
        Ombra.World.Each(one =>
        {
            if (one is Template { Alive: true } template && s_screens.Contains(template.Name))
                held.Add(template.Name);
        });
        return held;
    }
}

/*
 * Plays a siege through in one test, in English and again in Turkish, against a server whose world
 * the test can change directly. The server founds the clan, hands it the castle and begins the
 * war; the rest is done with taps. Ask reaches the herald's menu and Look takes a picture and
 * checks the open windows for touch faults. The order matters: the application comes before the
 * castle is given, the taxes need the castle, and the siege's clock and ranking need the war.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A siege from the application to the taxes, with nothing but a finger.</summary>
public sealed class PhoneSiegeTests
{
    private const short Herald = 13071;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_clan_applies_sees_the_clock_and_levies_taxes(string language)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Language = language, IsLively = true }).Start();
        client.EnterWorld();
        var (world, own, folder) = (client.Server.World, client.OnServer, $"touch/siege-{language}");
        var clan = world.Clans.Found(own, "Eelers");
        world.Clans.SetStanding(clan, flag: 3, grade: 3);
        world.Bags.GiveMoney(own, 1_500_000);
        // Waits for two things, since the message must be open before Btn_Ok can be tapped and the
        // money given on the server must have arrived at the client.
        client.Until(() => client.Message != null && BagPlay.Me.m_InfoExt.iGold >= 1_500_000);
        client.Tap("Btn_Ok");

        Ask(3825);
        client.Until(() => Main.m_pUIOfflineSiegeNpc!.m_bVisible);
        Look("herald");
        client.Tap("btn_schedule");
        client.Until(() => Main.m_pUIOfflineSiegeSchedule!.m_bVisible);
        Look("schedule");
        client.Tap("btn_ok");
        Ask(3825);
        client.Until(() => Main.m_pUIOfflineSiegeNpc!.m_bVisible);
        client.Tap("btn_request");
        client.Until(() => Main.m_pUIOfflineSiegePetition!.m_bVisible);
        client.Wait(0.5f);
        client.Tap("btn_application");
        // The application has arrived once the first row of the list bears the clan's name.
        client.Until(() => COfflineUI.Find<CQ7UIList>(Main.m_pUIOfflineSiegePetition, "list_knights")!.GetChildStrFromList(0)?.m_szString == "Eelers");
        client.Wait(0.5f);
        Look("application");
        client.Tap("btn_castlekeep");
        client.Until(() => Main.m_pUIOfflineSiegeUnion!.m_bVisible);
        Look("owner");
        client.Tap("btn_close");

        // The castle is given on the server instead of being won, so that choice 3826 opens the
        // owner's window.
        world.Sieges.GiveCastle(clan);
        Ask(3826);
        client.Until(() => Main.m_pUIOfflineSiegeAdmin!.m_bVisible);
        Look("castle");
        client.Tap("btn_taxchange");
        client.Wait(0.3f);
        Look("taxes");
        client.Tap("btn_pellisar");
        client.Wait(0.3f);
        client.Tap("btn_up");
        Assert.Equal("6%", Main.m_pUIOfflineSiegeRate!.TextOf("text_money"));
        Look("rate");
        client.Tap("btn_ok");
        // Only the town's name is looked for, so the same check serves both languages.
        client.Until(() => client.InfoLines.Any(static line => line.Contains("Pellisar")));
        Ask(3826);
        client.Until(() => Main.m_pUIOfflineSiegeAdmin!.m_bVisible);
        client.Tap("btn_taxcollection");
        client.Until(() => Main.m_pUIOfflineSiegeCollect!.m_bVisible);
        client.Wait(0.3f);
        Look("collected");
        client.Tap("btn_levy");

        world.Sieges.Begin(600);
        Ask(3827);
        // Both sides have to be ready: the client must show an active siege and the server must
        // have the player at the Playing stage before taps make sense.
        client.Until(() => COffline2622Siege.Active && client.OnServer.Stage == Stage.Playing);
        client.Until(() => COffline2622Siege.OwnerName == "Eelers");
        client.Wait(1.5f);
        Look("button");
        client.Tap("btn_siegewarfare_situation");
        client.Until(() => COffline2622Siege.s_pWindow!.m_bVisible && Main.m_pUISiegeRank25!.m_bVisible);
        client.Wait(0.5f);
        Look("ranking");
        client.Tap("btn_close");
        client.Wait(0.5f);
        Look("clock");

        // Finds the menu line by its number in the quest table, so that the text picked is the one
        // the client shows in its own language.
        void Ask(uint choice)
        {
            client.TalkTo(Herald);
            client.Pick(CGameBase.s_pTbl_QuestMenu.Find(choice)!.szMenu);
        }

        void Look(string picture)
        {
            client.Wait(0.3f);
            client.Picture($"{folder}/{picture}");
            // Only windows whose id begins with "co_" are searched, and a single fault in one of
            // them fails the test at the picture just taken.
            Assert.Empty(UiHost.Instance!.NativeSet!.OpenWindows.Where(static window => window.Id.Value.StartsWith("co_", StringComparison.Ordinal)).SelectMany(TouchFaults.Of));
        }
    }
}

/*
 * Runs a whole client with its server, taps controls by name, and checks that the map finds
 * somebody and walks the player there. A test starts the client, enters the world, opens the map,
 * chooses a target by its row or its place, taps btn_hedefe_git and polls until the player is
 * near. The results are read from static client state such as s_pPlayer, s_pOPMgr and the marked
 * NPC, so the world must be entered first.
 */
using System.Numerics;
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>The maps on a phone, and the way to somebody on them, with nothing but a finger.</summary>
public sealed class PhoneMapTests
{
    // Whom a quest leads to stands at the end of the list.
    private const int QuestRow = 13;

    private static COffline2622GlobalMap Map => COffline2622GlobalMap.s_pInstance!;

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void The_maps_show_whom_a_quest_leads_to_and_the_way_there(string language)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Language = language }).Start();
        client.EnterFullWorld();
        client.TakeQuest(QuestSteps.Nan, QuestSteps.Errand);
        client.Wait(1);
        var guard = s_pOPMgr!.m_NPCs.Values.First(npc => npc.m_iNpcProto25 == NpcSteps.Guard);

        client.Tap("btn_gorev_git");
        client.Wait(1);
        client.Picture($"touch/map-{language}/quest");
        Assert.True(client.Shows("img_point"));
        client.Tap("btn_back");

        client.Tap("btn_globalmap");
        // The list is filled some time after the tap, so the rows are read only once it holds
        // somebody.
        client.Until(() => COffline2622GlobalMap.s_BolgeNpc25.Count > 0);
        client.Wait(0.6f);
        client.Picture($"touch/map-{language}/all");
        Assert.Contains(Name(guard), client.Shown($"txt_ad_{QuestRow}").Get<GuiText>()!.Text);
        Assert.Single(Enumerable.Range(0, 14).Select(row => client.Shown($"txt_ad_{row}").Get<GuiText>()!.Size).Distinct());
        client.Tap("btn_hedefe_git"); // nobody is chosen yet, and the map hides the messages
        client.Until(() => ((UiHost)UiHostLink.Current!).Toasts.Count == 1);

        // Beside the mark, as fingers do.
        var map = client.Shown("mobil_harita_dokun");
        // A position divided by the world's width gives a share from 0 to 1 on both axes. In a
        // world 1000 wide, x 250 becomes 0.25, and the 0.004 added next lands 4 units beside the
        // mark.
        var place = new Vector2(guard.Position().x, guard.Position().z) / ACT_WORLD!.GetWidthByMeterWithTerrain();
        TapOn(client, map, place + new Vector2(0.004f));
        Assert.Equal(guard.IDNumber(), CUIStateBar.Offline2622MarkedNpc);
        client.Wait(0.6f);
        client.Picture($"touch/map-{language}/chosen");
        client.Tap("btn_hedefe_git");
        Assert.False(Map.m_bVisible);
        client.Until(() => (guard.Position() - s_pPlayer!.Position()).Magnitude() < 4);
    }

    [Fact]
    public void The_map_leads_from_one_end_of_the_village_to_the_other()
    {
        using var client = new WholeClient(ClientSetup.Phone with { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+goto 803 545"); // jetties and houses lie between
        // The player's own height is passed as the target's, so only the distance over the ground
        // counts. The map is not opened before the jump has reached the client.
        client.Until(() => s_pPlayer!.Distance(803, s_pPlayer.Position().y, 545) < 1);
        client.Tap("btn_globalmap");
        client.Until(() => COffline2622GlobalMap.s_BolgeNpc25.Count > 0);
        var row = Enumerable.Range(0, 14).First(row => client.Shown($"txt_ad_{row}").Get<GuiText>()!.Text.Contains("Quill"));
        client.Tap($"satir_{row}");
        var quill = COffline2622GlobalMap.s_BolgeNpc25.Find(static npc => npc.Ad.Contains("Quill"));
        client.Tap("btn_hedefe_git");
        client.Within(120, () => float.Hypot(quill.X - s_pPlayer!.Position().x, quill.Z - s_pPlayer.Position().z) < 3);
    }

    [Fact]
    public void The_map_leads_a_beginner_around_the_wall_to_the_first_quest()
    {
        using var client = new WholeClient(new ClientSetup { Set = UiSet.Mobil, Touch = true, Size = (2400, 1080), IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+goto 778 625"); // the wall begins a step east of it
        client.Until(() => s_pPlayer!.Distance(778, s_pPlayer.Position().y, 625) < 1);
        var start = s_pPlayer!.Position();

        client.Tap("btn_globalmap");
        client.Until(() => COffline2622GlobalMap.s_BolgeNpc25.Count > 0);
        // Going to the creatures and back makes the list change twice; the wait between proves
        // that the first change has happened.
        client.Tap("btn_yaratik_goster");
        client.Until(() => !FirstRow().Contains('·')); // a creature has no trade before its name
        client.Tap("btn_npc_goster");
        SetOutForNan();

        // Who is taken elsewhere meanwhile stays there, even with the wall in his way.
        client.Until(() => s_pPlayer!.Position().x > 787);
        var atWall = start;
        // Feels its way east by 0.1 until a step is refused or x reaches 787, which finds the
        // place at the wall without a fixed number. From 778 that is about 90 rounds at most.
        while (atWall.x < 787 && s_pPlayer!.MayStep(atWall, new __Vector3(1, 0, 0), 0.5f, out _))
            atWall.x += 0.1f;
        client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, new Spot(atWall.x, atWall.z));
        // The walk had brought x above 787, so a value below it shows that the jump back has
        // arrived. A journey still going on would move him away during the next second.
        client.Until(() => s_pPlayer!.Position().x < 787);
        client.Wait(1);
        Assert.InRange(WayFinder.Away(s_pPlayer!.Position(), atWall), 0, 0.2f);

        client.Tap("btn_globalmap");
        SetOutForNan();
        var nan = s_pOPMgr!.m_NPCs.Values.First(npc => npc.m_iNpcProto25 == QuestSteps.Nan);
        client.Until(() => (nan.Position() - s_pPlayer!.Position()).Magnitude() < 3);

        string FirstRow() => client.Shown("txt_ad_0").Get<GuiText>()!.Text;

        // Needs the map open. The row may still show the previous list, so its name is awaited
        // first; a tap too early would choose somebody else.
        void SetOutForNan()
        {
            client.Until(() => client.Shown($"txt_ad_{QuestRow}").Get<GuiText>()!.Text.Contains("Nan Sedge"));
            client.Tap($"satir_{QuestRow}");
            client.Tap("btn_hedefe_git");
        }
    }

    [Fact]
    public void The_map_leads_up_to_a_pack_and_not_into_it()
    {
        using var client = new WholeClient(ClientSetup.Phone with { IsLively = true }).Start();
        client.EnterWorld();
        client.HasFinished(level: 5, QuestSteps.Crossing);
        client.TakeQuest(QuestSteps.Nan, QuestSteps.PoorSong);
        client.Say("+goto 850 540");
        client.Until(() => s_pPlayer!.Distance(850, s_pPlayer.Position().y, 540) < 1);
        var wolves = client.OnServer.Zone.Creatures.Where(monster => monster.Origin.Prototype == 102).ToList();
        client.Tap("btn_gorev_git");
        client.Until(() => client.Shows("btn_hedefe_git"));
        client.Wait(0.6f);
        client.Picture("touch/map-pack");
        client.Tap("btn_hedefe_git");
        // Two waits, since the second alone would pass at once if the walk had not begun yet.
        client.Until(() => WayRound.IsLeading);
        client.Until(() => !WayRound.IsLeading);
        client.Wait(2);
        // Measured to the nearest wolf: below 6 he stands too close, above 20 he has stopped too
        // early. Full health shows that none has bitten him.
        Assert.InRange(wolves.Min(client.OnServer.DistanceTo), 6, 20);
        Assert.Equal(client.OnServer.MaxHealth, client.OnServer.Health);
    }

    [Theory]
    [InlineData("EN", QuestSteps.Crossing, QuestState.Complete)] // it names who runs the ferry, the other one does not
    [InlineData("TR", QuestSteps.ThievesInBog, QuestState.InProgress)]
    public void A_quest_in_another_zone_leads_to_the_ferry(string language, ushort quest, byte state)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Language = language }).Start();
        client.EnterFullWorld();
        // Written straight into the client's quest table, so nothing has to be played first;
        // Refresh25 follows before the quest's button is tapped.
        CUIQuest.s_Quests[quest] = state;
        COffline2622QuestMiniTip.Refresh25();
        client.Wait(1);
        client.Tap("btn_gorev_git");
        client.Until(() => client.Shows("btn_hedefe_git"));
        client.Wait(0.6f);
        client.Picture($"touch/map-ferry-{language}");
        client.Tap("btn_hedefe_git");
        var ferrywoman = s_pOPMgr!.m_NPCs.Values.First(npc => npc.m_iNpcProto25 == NpcSteps.Ferrywoman);
        client.Until(() => (ferrywoman.Position() - s_pPlayer!.Position()).Magnitude() < 3);
    }

    [Fact]
    public void The_map_follows_a_journey()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.EnterFullWorld();
        client.Tap("btn_globalmap");
        client.Until(() => COffline2622GlobalMap.s_BolgeNpc25.Count > 0);
        client.Step(2);
        client.Picture("touch/map-journey/before");
        var before = Rows(client);
        client.Tap("satir_0");
        Assert.True(CUIStateBar.Offline2622MarkedNpc >= 0);

        var world = client.Server.World;
        world.Travel.Send(client.OnServer, world.Zones[1], new Spot(126, 100));
        // Both sides are awaited: the client must show the new zone, and the server must count the
        // player as playing again.
        client.Until(() => s_pPlayer!.m_InfoExt.iZoneCur == 710 && client.OnServer.Stage == Stage.Playing);
        client.Wait(2);
        client.Picture("touch/map-journey/after");
        var after = Rows(client);
        // The map stays open through the journey, but the mark falls back to -1, which means that
        // nobody is chosen.
        Assert.Equal((true, -1), (Map.m_bVisible, CUIStateBar.Offline2622MarkedNpc));
        client.Tap("btn_close");
        client.Tap("btn_globalmap");
        client.Wait(1);
        client.Picture("touch/map-journey/again");
        Assert.NotEqual(before, after);
        // The map was closed and opened in between, so equal rows show that it had already brought
        // itself up to date while open.
        Assert.Equal(Rows(client), after);

        Q7Lang.SetLanguage(1);
        client.Until(() => client.Shown("text_title").Get<GuiText>()!.Text.StartsWith("HARİTA · "));
        client.Picture("touch/map-journey/turkish");
    }

    private static string[] Rows(WholeClient client) =>
        [.. Enumerable.Range(0, 14).Select(row => COffline2622GlobalMap.SatirYazi25(Map.Find($"satir_{row}"))?.m_szString ?? "")];

    /// <summary>
    /// Keeps what follows the last ']': "[Ferry] Pim" becomes "Pim", and a name without a bracket
    /// stays whole.
    /// </summary>
    private static string Name(CPlayerNPC npc) => Q7Lang.Plain(npc.IDString()).Split(']')[^1].Trim();

    /// <summary>
    /// Turns a share of the map into a click. Corners 0 and 2 lie opposite each other, so (0, 0) is
    /// the one, (1, 1) the other and (0.5, 0.5) the middle. The result is cut to whole pixels.
    /// </summary>
    private static void TapOn(WholeClient client, Entity map, Vector2 share)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        map.Rect!.Corners(corners);
        var at = VirtualScreen.ScreenToClient(float.Lerp(corners[0].X, corners[2].X, share.X), float.Lerp(corners[0].Y, corners[2].Y, share.Y));
        client.Click((int)at.X, (int)at.Y);
    }
}

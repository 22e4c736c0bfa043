/*
 * Plays talks with townsfolk through a whole client and checks the outcome on both sides: the
 * windows that the client shows, and what the server served, where it has the player and what it
 * charged. The constructor enters the world, so a test begins with a character that stands in its
 * zone. TalkTo, Pick and Cross from NpcSteps place the character, click and wait; Until bridges
 * the time in which client and server exchange messages. Two tests call client windows directly,
 * to reach rows, levels and fees that a talk would not bring up.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>Talking to the townsfolk: their menus, the class master and the ferry.</summary>
public sealed class NpcTalkTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so a test gets its own client and server, and no
    /// menu, rebound offer or changed place is carried over.
    /// </summary>
    private readonly WholeClient _client = new WholeClient(new ClientSetup { Size = (1280, 720) }).Start();

    public NpcTalkTests() => _client.EnterWorld();

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_menu_shows_the_services_of_an_npc_and_the_picked_one_is_given()
    {
        List<int> served = [];
        // Each handler captures its own text, so the list tells which row was served: the fourth
        // one adds 2004.
        foreach (var text in (int[])[2001, 2002, 2003, 2004])
            _client.Server.World.NpcTalk.Offer(NpcRole.Guard, text, (_, _) => served.Add(text));
        _client.TalkTo(NpcSteps.Guard);
        _client.Picture("npc/menu");
        _client.Pick("What was it again?");
        _client.Until(() => served.Count > 0);

        // A reply that is sent twice is served once.
        Main.m_pUIQuestMenu.MsgSend_SelectMenu(3);
        // TalkTo has waits of its own, which give the server time to handle the doubled reply
        // before the list is checked.
        _client.TalkTo(NpcSteps.Guard);
        Assert.Equal([2004], served);
        _client.Strike(Key.Escape);
        Assert.False(Main.m_pUIQuestMenu.m_bVisible);

        _client.TalkTo(NpcSteps.Guard);
        // The place is set straight on the server while the menu is still open in the client, so
        // the choice arrives from too far away. Its handler must not run, and served keeps its one
        // entry.
        _client.OnServer.Place = new Spot(813, 611);
        _client.Pick("What was it again?");
        _client.Until(() => _client.ChatLines.Concat(_client.InfoLines).Any(line => line.Contains("too far away")));
        Assert.Equal([2004], served);
    }

    [Fact]
    public void Who_stands_behind_an_npc_is_not_the_one_who_is_talked_to()
    {
        using var player = new Player(_client.Server);
        player.Enter("bob", "Bob");
        var bob = _client.Server.World.Players.Named("Bob")!;
        // The tuple is evaluated from left to right: StandBefore first moves the character and
        // turns the camera, and only then is the eye read.
        var (pim, eye) = (_client.StandBefore(NpcSteps.Grocer).Position(), CQ7Base.s_CameraData.vEye);
        // The negative distance puts Bob 2 beyond the grocer on the line from the camera, where a
        // click on the grocer points at both.
        _client.Server.World.Travel.Send(bob, bob.Zone, new Spot(pim.x, pim.z).Towards(new Spot(eye.x, eye.z), -2));
        _client.TalkTo(NpcSteps.Grocer);
        Assert.False(COffline2622MiniMenu.IsOpen);
    }

    [Fact]
    public void An_archer_who_double_clicks_an_npc_from_afar_comes_near_enough_to_talk()
    {
        s_pPlayer!.PlugSet(GameDef.PLUG_POS_RIGHTHAND, "", null, null);
        Arena.Wear(s_pPlayer, Arena.Bow);
        var there = _client.OnServer.Zone.Creatures.First(static creature => creature.Origin.Prototype == NpcSteps.Guard);
        _client.Server.World.Travel.Send(_client.OnServer, there.Zone, new Spot(there.Place.X, there.Place.Z - 12));
        // The wait asks for more than 11 of the 12 in z, and for the guard to be known to the
        // client, without whom PointOn has nothing to point at.
        _client.Until(() => s_pPlayer.Position().z < there.Place.Z - 11 && s_pOPMgr!.NPCGetByID(there.Id, true) != null);
        _client.Wait(1.5f);

        var guard = s_pOPMgr!.NPCGetByID(there.Id, true);
        var (x, y) = _client.PointOn(guard);
        _client.Click(x, y);
        _client.ClickAtOnce();
        // The walk needs a moment to begin. Without this the next wait could find the character
        // still standing and end at once.
        _client.Wait(0.5f);
        _client.Until(() => !s_pPlayer.IsMovingNow());
        (x, y) = _client.PointOn(guard);
        // The point is taken anew, because after the walk the guard appears elsewhere on the
        // screen.
        _client.Click(x, y, WholeClient.RightButton);
        _client.Until(() => Main.m_pUIQuestMenu.m_bVisible);
    }

    [Fact]
    public void An_offer_is_that_of_whom_one_talked_to_also_when_somebody_else_is_chosen_meanwhile()
    {
        var smith = _client.StandBefore(NpcSteps.Smith);
        Main.MsgSend_NPCEvent(smith.IDNumber());
        // The target changes between the request and its answer. It is picked by a different name,
        // not just a different number, since a namesake would let the check below pass with the
        // wrong title.
        Main.TargetSelect(s_pOPMgr!.m_NPCs.Values.First(npc => npc.IDString() != smith.IDString()));
        _client.Until(() => Main.m_pUIQuestMenu.m_bVisible);
        Assert.Equal(smith.IDString(), COffline2622Window.Str(Main.m_pUIQuestMenu, "Text_NpcName")!.m_szString);
    }

    [Fact]
    public void A_reply_names_the_place_in_the_packet_and_a_menu_grows_to_twelve_rows()
    {
        var menu = Main.m_pUIQuestMenu;
        // Thirteen rows are offered and twelve fit; rows count from 0, so group_menu_11 is the
        // last one, and the window must reach below it.
        Assert.True(menu.OpenList25(0, "Well, <SELFNAME>?", [.. Enumerable.Range(1, 13).Select(row => $"Row {row}")], null));
        Assert.Equal((12, "Well, Tilda?"), (_client.Choices.Length, COffline2622Window.Str(menu, "Text_Title")!.m_szString));
        Assert.True(menu.m_rcRegion.bottom > COfflineUI.Find(menu, "group_menu_11")!.m_rcRegion.bottom);

        var picked = -1;
        var guard = _client.OnServer.Zone.Creatures.First(creature => creature.Origin.Prototype == NpcSteps.Guard);
        _client.StandBefore(NpcSteps.Guard);
        // Choices with the text -1 are not shown. "Not today." is the second visible row but
        // stands at place 3 of the packet, so picked must become 3 and not 1. That two choices are
        // visible also shows that the twelve rows from before are gone.
        _client.Server.World.NpcTalk.Ask(_client.OnServer, guard, 3005,
            [.. ((int[])[-1, 2001, -1, 2002]).Select((text, place) => new NpcChoice(text, (_, _) => picked = place))]);
        _client.Pick("Not today.");
        _client.Until(() => picked >= 0);
        Assert.Equal((3, 2), (picked, _client.Choices.Length));
    }

    [Fact]
    public void The_ferry_goes_to_the_wood_for_a_fee_and_back_for_nothing()
    {
        _client.TalkTo(NpcSteps.Ferrywoman, Main.m_pUIWarp);
        _client.Picture("npc/ferry");
        Assert.Equal("Sorvell Zone", ((CQ7UIString)_client.Find("str_warp0")).m_szString);
        // The language changes while the window is open, so the names that it already shows must
        // follow. It stays Turkish during the crossing, which is why the arrival is announced in
        // Turkish.
        Q7Lang.SetLanguage(1);
        _client.Until(() => Q7Lang.Plain(((CQ7UIString)_client.Find("str_warp0")).m_szString) == "Koloni Bölgesi");
        _client.Strike(Key.Escape);
        _client.Cross(NpcSteps.Ferrywoman);
        Assert.Contains("Vardın: Koloni Bölgesi.", _client.InfoLines.Select(Q7Lang.Plain));
        Q7Lang.SetLanguage(0);
        _client.Until(() => ((CQ7UIString)_client.Find("str_zoneid")).m_szString == "Sorvell Zone:");
        Assert.Equal((710, 480), (s_pPlayer!.m_InfoExt.iZoneCur, s_pPlayer.m_InfoExt.iGold));

        _client.TalkTo(NpcSteps.WoodFerryman, Main.m_pUIWarp);
        _client.Picture("npc/ferry-back");
        Assert.False(_client.Sends(Packets.WIZ_WARP_LIST, () =>
        {
            _client.Click("str_warp0");
            _client.Click("str_warp1"); // soon, but elsewhere: he only looks
        }));
        // Cross would take the first crossing with the button. The way back is the second row, and
        // a double click on it travels at once.
        _client.DoubleClick(_client.Find("str_warp1"));
        _client.Until(() => s_pPlayer.m_InfoExt.iZoneCur == 210 && _client.OnServer.Stage == Stage.Playing);
        // The purse still holds the 480 that were left after the first crossing, so the way back
        // cost nothing.
        Assert.Equal((new Spot(813, 611), 480u), (_client.OnServer.Place, _client.OnServer.Character.Money));
    }

    [Fact]
    public void The_list_of_destinations_follows_the_keys_and_knows_their_levels()
    {
        var list = Main.m_pUIWarp;
        Assert.False(list.KeyPress25(DInput.DIK_HOME));
        for (var id = 1; id <= 9; id++)
            list.InfoAdd(new __WarpInfo { iID = id, szName = $"Place {id}" });
        list.UpdateList();
        // The steps build on each other. Six rows are visible: from 0, a page down chooses 6 and
        // scrolls to 1; the next would be 12, stops at the last entry 8 and shows 3 to 8; a page
        // up goes to 2, which becomes the top row.
        foreach (var (key, chosen, top) in ((int, int, int)[])[(DInput.DIK_NEXT, 6, 1), (DInput.DIK_NEXT, 8, 3), (DInput.DIK_PRIOR, 2, 2), (DInput.DIK_HOME, 0, 0)])
            Assert.Equal((true, chosen, top), (list.OnKeyPress(key), list.WarpSel25, list.WarpTop25));

        (int Id, string Name, uint Fee, int Level, string Condition, bool Met, string Refusal)[] cases =
        [
            (1, " qUELLMAR ", 0, 59, "Level 60+", false, "Level 60+"),
            (116, "", 0, 60, "Level 35–59", false, "Max level 59"),
            (116, "", 501, 59, "Level 35–59", true, "Not enough Crell"),
            (111, "", 500, 1, "", true, ""),
        ];
        // The first name has stray blanks and odd capitals and must still be recognized. Level 60
        // is one above the limit of 59, and a fee of 501 is refused where 500 is accepted, so both
        // limits are tried at their edge.
        foreach (var (id, name, fee, level, condition, met, refusal) in cases)
        {
            s_pPlayer!.m_InfoBase.iLevel = level;
            var destination = new __WarpInfo { iID = id, szName = name, iGold = fee };
            Assert.Equal((condition, met), (Q7Lang.Plain(CUIWarp.MobilSeviyeKosulu25(destination, out var isMet)), isMet));
            Assert.Equal((refusal == "", refusal), (CUIWarp.MobilGidilir25(destination, out var reason), reason));
        }
    }

    [Fact]
    public void The_smith_opens_the_bag_for_repairs()
    {
        _client.TalkTo(NpcSteps.Smith);
        _client.Picture("npc/smith");
        _client.Pick("I want to make repairs.");
        // There is no Until here: the bag has to be open by the time the click of Pick is done.
        Assert.True(Main.m_pUIInventory.m_bVisible);
        _client.Picture("npc/repair");
    }
}

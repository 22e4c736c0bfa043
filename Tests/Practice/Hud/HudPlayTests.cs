/*
 * Plays a client against its own practice server and checks what the HUD shows after clicks, keys,
 * chat commands and packets. A test begins with a whole client or with a field that already has a
 * warrior in the world. It then changes state on the server, on the client's copy of a player, or
 * by handing a packet straight to a handler. Answers from the server come later, so tests wait
 * with Until before they read the controls.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>The HUD in play, and those of its parts that the practice realm itself never brings up.</summary>
public sealed class HudPlayTests
{
    private const short Crab = 101;

    [Theory]
    [InlineData("EN", 12)]
    [InlineData("TR", 0)]
    public void A_newcomer_follows_a_fight_by_click_and_key(string language, int hour)
    {
        using var client = new WholeClient(new ClientSetup { Size = (1920, 1080), Language = language }).Start();
        var (main, world) = (client.EnterWorld(), client.Server.World);
        // The server must count the player first, as the next step takes entry 0 of the zone's
        // players.
        client.Until(() => world.Zones[0].Players.Count == 1);
        var hero = world.Zones[0].Players[0];
        world.Sky.SetTime(hour, 0);
        var crab = world.Monsters.Spawn(hero.Zone, new CreaturePlace(Crab, hero.Place.X + 1, hero.Place.Z + 1.5f));
        // The click below is aimed at where the crab stands, so its next step is put out of reach.
        crab.NextStep = double.MaxValue;
        crab.Health *= 3; // it lives until it has landed a blow too
        client.Wait(5);

        var (seen, camera) = (CGameBase.CharacterGetByID(crab.Id, true)!, CQ7Base.s_CameraData);
        // The position is at the feet; half the height is added to hit the body, and the camera's
        // matrices turn that point into screen pixels.
        var middle = seen.Position() + new __Vector3(0, seen.Height() / 2, 0);
        var at = MathUtils._Convert3D_To_2DCoordinate(middle, camera.mtxView, camera.mtxProjection, camera.vp.Width, camera.vp.Height);
        client.Click(at.x, at.y);
        client.Strike(Key.R);
        // Waits for a blow from each side: the target's life is below 100 percent and the player's
        // own is below its maximum.
        client.Until(() => main.m_pUITargetBar is { m_bVisible: true, m_iPct25: < 100 } && Me.m_InfoBase.iHP < Me.m_InfoBase.iHPMax);
        client.Picture($"hud/fight-{language}");
        Assert.True(TargetDecal.LastDrawn);

        client.Until(() => LootBoxView.Active == 1 && main.m_pUIStateBarAndMiniMap.m_pText_Exp!.m_szString != "EXP:0.00%");
        client.Wait(3);
        client.Picture($"hud/won-{language}");
    }

    [Fact]
    public void Content_without_the_framed_target_bar_gets_the_classic_one()
    {
        using var field = new Field(Warrior);
        var bar = new CUITargetBar().From("", COfflineUI.UITable()!.szTargetBar).Shown();
        bar.SetIDString("Bog Boar", LineColor.White);
        // With true the bar jumps to 80 / 100 = 0.8. With false it slides towards 0.3: after 0.4
        // seconds it still stands at 0.8, and after 1.7 in all it has arrived.
        bar.UpdateHP(80, 100, true);
        bar.UpdateHP(30, 100, false);
        field.Client.Wait(0.4f);
        var life = bar.GetChildByID<CQ7UIProgress>("pro_target")!;
        Assert.Equal((false, "Bog Boar", 0.8f), (bar.m_b25, bar.GetChildByID<CQ7UIString>("text_target")!.m_szString, life.Ratio25));
        field.Client.Wait(1.3f);
        Assert.Equal(0.3f, life.Ratio25, 0.001f);
    }

    [Fact]
    public void A_clans_symbol_shows_by_the_name_and_in_the_target_bar_once_the_game_has_it()
    {
        const int Clan = 7, Version = 2;
        using var field = new Field(Warrior);
        using var joris = new Player(field.Client.Server);
        var (client, target) = (field.Client, field.Main.m_pUITargetBar);
        var seen = CGameBase.s_pOPMgr!.UPCGetByID((int)field.Join(joris, Priest).Id, true)!;
        (seen.m_InfoBase.iKnightsID, seen.m_iOfflineMarkVersion) = (Clan, Version);
        // Clan and version are set on the client's copy of the player only, and no texture bears
        // the clan's name yet, so neither the icon nor the bar's symbol may appear.
        field.Main.TargetSelect(seen);
        client.Draw();
        Assert.Equal((0, ""), (WorldTextPool.ActiveIcons, target.m_szOfflineMark));

        var symbol = new CQ7Texture();
        Assert.True(symbol.LoadFromFile(@"symbol_us\s_0_33_0.dxt"));
        // The picture comes from another file but is registered under the name made for clan 7, by
        // which the HUD looks it up. The version entered below equals the one on the player.
        symbol.FileNameSet(CGameProcMain.OfflineMarkTexName(Clan));
        CQ7Base.s_MngTex.Add(symbol);
        field.Main.m_OfflineMarkVersions[Clan] = Version;
        client.Until(() => WorldTextPool.ActiveIcons == 1);
        client.Picture("hud/clan-symbol");
        Assert.Equal(@"offline\clanmark_7.dxt", target.m_szOfflineMark);
    }

    [Fact]
    public void The_third_bar_shows_only_for_a_class_with_a_third_power()
    {
        using var field = new Field(Warrior);
        var bar = field.Main.m_pUIStateBarAndMiniMap;
        var (power, text) = (bar.GetChildByID<CQ7UIProgress>("progress_VP")!, bar.GetChildByID<CQ7UIString>("Text_VP")!);
        // Class and maximum both count: 112 with 20 stays hidden, and so does 113 with 0. The
        // shown case comes last, because the checks after the loop read its 5 / 20 = 0.25.
        foreach (var (job, most, shows) in ((byte, byte, bool)[])[(112, 20, false), (113, 0, false), (113, 20, true)])
        {
            Me.m_InfoBase.eClass = job;
            field.Client.Hear(PacketWriter.Of(Packets.WIZ_OSTREL_SP_CHANGE).U8(1).U8(0).U8(most).U8(5));
            Assert.Equal((shows, shows), (power.m_bVisible, text.m_bVisible));
        }
        field.Client.Picture("hud/third-power");
        Assert.Equal((0.25f, "5 / 20"), (power.Ratio25, text.m_szString));
    }

    [Fact]
    public void The_premium_window_asks_for_the_next_term_and_the_short_list_reminds_of_the_first()
    {
        using var field = new Field(Warrior);
        var client = field.Client;
        var main = field.Main;
        var window = new CUIPremium25();
        field.World.Premiums.Give(field.Hero, 3, 20);
        field.World.Premiums.Give(field.Hero, 5, 100);
        field.World.Premiums.SendList(field.Hero);
        client.Until(() => main.m_byPremiumInUse25 == 3);
        // Type 3 is in use by now, so the click has to ask the server for the other one given,
        // type 5.
        Assert.True(window.ReceiveMessage(window, Q7UIDef.UIMSG_BUTTON_CLICK));
        client.Until(() => main.m_byPremiumInUse25 == 5);

        var list = PacketWriter.Of(1).U8(2).U8(3).I16(49).U8(7).I16(5).U8(7);
        main.OfflineMsgRecv_Premium(Packet.Wrap(list.ToArray(), 0, list.Length));
        Assert.Equal((7, "Days left of your premium: 3."), (main.m_byOfflinePremiumType, field.LastLine));
    }

    [Fact]
    public void The_trade_button_says_why_it_does_not_ask()
    {
        using var field = new Field(Warrior);
        using var joris = new Player(field.Client.Server);
        var seen = CGameBase.s_pOPMgr!.UPCGetByID((int)field.Join(joris, Priest).Id, true)!;
        field.Main.TargetSelect(seen);
        (seen.m_InfoBase.eNation, Me.m_InfoExt.bCanTradeWithOtherNation) = (1, false);
        field.Main.TaskbarButton25("btn_trade");
        Assert.Equal("You cannot trade with the other nation here.", field.LastLine);
        // The nation still differs here, yet the answer is now about distance, so distance is
        // judged before nation.
        seen.PositionSet(Me.Position().x + seen.Height() + 5.1f, Me.Position().y, Me.Position().z, true);
        field.Main.TaskbarButton25("btn_trade");
        Assert.Equal("Get closer to the player to trade.", field.LastLine);
    }

    [Fact]
    public void The_reset_commands_give_points_back_far_from_a_class_master()
    {
        using var field = new Field(Warrior);
        var client = field.Client;
        var hero = field.Hero.Character;
        var tree = field.Main.m_pUISkillTreeDlg;
        // With the other skills cleared, the 4 points in slot 5 are all that can come back, and
        // they return to slot 0. Money for two resets leaves exactly one price after the first.
        Array.Clear(hero.Skills);
        (hero.Skills[5], hero.Money) = (4, 2 * ClassMaster.ResetPrice(hero));
        client.Say("/resetskill");
        client.Click("Btn_Yes");
        client.Until(() => tree.m_iSkillInfo[0] == 4 && Me.m_InfoExt.iGold == ClassMaster.ResetPrice(hero));

        client.Say("/resetstat");
        client.Click("Btn_Yes");
        // Checks only that the server's answer arrives, not what it gives back.
        client.Until(() => field.Heard.Exists(message => message is [Packets.WIZ_CLASS_CHANGE, Packets.CLASS_RESET_STAT_REQ, ..]));
    }

    [Fact]
    public void The_information_window_grows_by_its_grip_and_leaves_the_chat_beside_the_skill_bar()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1366, 768) }).Start();
        var window = client.EnterWorld().m_pUIMsgDlg;
        for (var i = 0; i < 40; i++)
            window.AddMsg($"line {i}", LineColor.White);
        var (before, chat) = (window.m_rcRegion, CGameProcedure.s_pProcMain!.m_pUIChatDlg.m_rcRegion);
        var rows = window.m_iChatLineCount;
        var grip = COfflineUI.Find(window, "img_sizechange")!.m_rcRegion;
        // Grabbed 4 pixels inside the grip and released at -96, the pointer travels 100 pixels
        // left and up.
        client.Drag(grip.left + 4, grip.top + 4, grip.left - 96, grip.top - 96);
        client.Picture("hud/information-grown");
        // The bottom stays and the top rises by 100. The left edge is held at the chat's right
        // edge, so the extra 100 of width ends up on the right, and the chat itself must not
        // change.
        Assert.Equal((chat, new _RECT(chat.right, before.top - 100, chat.right + before.right - before.left + 100, before.bottom)),
            (CGameProcedure.s_pProcMain.m_pUIChatDlg.m_rcRegion, window.m_rcRegion));
        Assert.Equal((true, "line 39"), (window.m_iChatLineCount > rows, WholeClient.Rows(window)[^1]));
    }
}

/*
 * Plays the way from the character selection into the world and out again with a whole client,
 * whose server the tests can reach directly to silence it, stop it or send the player elsewhere.
 * xUnit makes a new object for each test, so each has a client of its own and Dispose ends it. A
 * test steps the client until some state is reached and then compares the client's static objects
 * with what the server holds for the same player. Tables, hooks and flags are changed before the
 * step that reads them.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameProcedure;

namespace Velquor.Tests.Practice;

/// <summary>The way from the chosen character into the world and out again, and what can go wrong on it.</summary>
public sealed class EntryTests : IDisposable
{
    /// <summary>
    /// The client's zone numbers. The server's are a tenth of them, so whatever is asked of the
    /// server divides by 10: 710 becomes zone 71.
    /// </summary>
    private const int Flats = 210, Wood = 710;

    private readonly WholeClient _client = new WholeClient(new ClientSetup { Size = (1280, 720) }).Start();

    private static CGameProcMain Main => s_pProcMain!;

    private static CPlayerMySelf Me => CGameBase.s_pPlayer!;

    /// <summary>
    /// The tested player is the one visitor with a peer. Before he is in the world there is none,
    /// and the stage reads as Loading; two of them would make SingleOrDefault throw.
    /// </summary>
    private Stage StageOnServer => _client.Server.World.Players.InWorld.SingleOrDefault(visitor => visitor.Peer != null)?.Stage ?? Stage.Loading;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_loading_screen_moves_and_then_the_character_stands_in_the_village()
    {
        _client.ChooseCharacter();
        var progress = s_pUILoading!.GetChildByID<CQ7UIProgress>("Progress_Loading")!;
        var shown = new List<int>();
        while (s_pProcPrev != Main)
        {
            // The fourth pass takes the picture in place of a plain step. The value added below
            // raises the count to 4, so it is taken once.
            if (shown.Count == 3)
                _client.Picture("entry/loading");
            else
                _client.Step();
            shown.Add((int)MathF.Round(progress.Ratio25 * 100));
        }
        // Distinct drops the frames in which the bar stood still: 40, 40, 55 counts as 40, 55. The
        // test thus holds the stages, not how many frames each one lasts.
        Assert.Equal([40, 55, 70, 80, 90, 100], shown.Distinct());

        _client.UntilInWorld();
        _client.Until(() => StageOnServer == Stage.Playing && CGameBase.s_pOPMgr!.m_NPCs.Count > 0);
        Assert.Equal(("Tilda", Flats), (Me.IDString(), Me.m_InfoExt.iZoneCur));
        Assert.Equal(CGameBase.ACT_WORLD!.GetHeightWithTerrain(Me.Position().x, Me.Position().z), Me.Position().y, 0.1);
        Assert.False(s_pUILoading is { m_bVisible: true });

        VelquorGraphics.SetPreset("yuksek");
        VelquorGraphics.Apply(true);
        _client.Wait(3);
        _client.Picture("entry/village");
        // The nearest character is made the target directly, without a click. After two steps the
        // symbol must have found it by its number and stand within 0.01 of it.
        Me.m_iIDTarget = CGameBase.s_pOPMgr!.m_NPCs.Values.MinBy(npc => npc.Distance(Me.Position()))!.IDNumber();
        _client.Step(2);
        _client.Picture("entry/target");
        Assert.Equal(2, Main.m_pTargetSymbol.PartCount());
        Assert.Equal(0, Me.TargetPointerCheck(false)!.Distance(Main.m_pTargetSymbol.m_vPos), 0.01);
    }

    [Fact]
    public void A_steady_frame_in_the_village_allocates_nothing()
    {
        _client.EnterWorld();
        _client.Wait(6);
        _client.IsServerSilent = true; // what arrives is allocated
        _client.Wait(2);

        // The least of several stretches: a sound or a clip may be used for the first time in one.
        var bytes = Enumerable.Range(0, 5).Min(_ =>
        {
            // The counter belongs to this thread, so work on other threads stays out. Loop.Step is
            // called directly, which keeps whatever the client's own helper does out of the sum as
            // well.
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var frame = 0; frame < 30; frame++)
                Loop.Step();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });
        // The probe serves the failure message alone. It measures 30 further frames after the
        // count is taken, so it cannot add to the bytes that are judged.
        AllocProbe.HostAllocated = GC.GetAllocatedBytesForCurrentThread;
        AllocProbe.Ac();
        _client.Step(30);
        var bySteps = AllocProbe.Rapor();
        Assert.True(bytes == 0, $"{bytes} bytes in 30 frames: {bySteps}");
    }

    [Fact]
    public void The_battle_music_plays_only_while_an_enemy_is_near()
    {
        _client.EnterWorld();
        Assert.Equal("kasaba=20000(calıyor) savas=20003(durgun)", Main.Bgm25State);
        _client.Until(() => CGameBase.s_pOPMgr!.m_NPCs.Values.Any(Me.IsHostileTarget));
        _client.IsServerSilent = true;
        var monster = CGameBase.s_pOPMgr!.m_NPCs.Values.First(Me.IsHostileTarget);
        // One hostile monster is left, and the silent server can neither move it nor send another.
        // The numbers are copied to a list first, because deleting while walking the keys of the
        // same dictionary would change it under the loop.
        CGameBase.s_pOPMgr.m_NPCs.Keys.Where(id => id != monster.IDNumber()).ToList().ForEach(id => CGameBase.s_pOPMgr.NPCDelete(id));

        // The limit lies between the two distances used here: at 14 the town music goes on, at
        // 11.5 the battle music takes over.
        monster.PositionSet(Me.Position() + new __Vector3(14, 0, 0), true);
        Main.PlayBGM_Battle();
        Assert.Equal("kasaba=20000(calıyor) savas=20003(durgun)", Main.Bgm25State);

        monster.PositionSet(Me.Position() + new __Vector3(11.5f, 0, 0), true);
        Main.PlayBGM_Battle();
        Main.UpdateBGM();
        Assert.Equal("kasaba=20000(durgun) savas=20003(calıyor)", Main.Bgm25State);
        Assert.EndsWith("battle_vantiel.ogg", Main.m_pSnd_Battle!.FileName());

        // Not at once: a hunter has another one soon.
        monster.PositionSet(Me.Position() + new __Vector3(14, 0, 0), true);
        // Ten seconds after the monster has gone out of reach the battle music still plays, and
        // after thirteen the town music is back.
        _client.Wait(10);
        Assert.Equal("kasaba=20000(durgun) savas=20003(calıyor)", Main.Bgm25State);
        _client.Wait(3);
        Assert.Equal("kasaba=20000(calıyor) savas=20003(durgun)", Main.Bgm25State);

        // So is one of a clan that is at war with the player's.
        const int clan = 7;
        var rival = new CPlayerOther { m_InfoBase = { iID = 700, iKnightsID = clan } };
        CGameBase.s_pOPMgr.UPCAdd(rival);
        // The rival is an enemy because his clan's number is the one the player's clan is at war
        // with. The monster still stands 14 away, so only he can start the music.
        Me.m_InfoBase.iKnightsWarEnemyID = clan;
        rival.PositionSet(Me.Position() + new __Vector3(11.5f, 0, 0), true);
        Main.PlayBGM_Battle();
        Main.UpdateBGM();
        Assert.Equal("kasaba=20000(durgun) savas=20003(calıyor)", Main.Bgm25State);
        rival.PositionSet(Me.Position() + new __Vector3(14, 0, 0), true);
        _client.Wait(13);
        Assert.Equal("kasaba=20000(calıyor) savas=20003(durgun)", Main.Bgm25State);
    }

    [Fact]
    public void Nothing_of_one_character_reaches_the_next()
    {
        // The account needs a second character in slot 1. The helper is disposed before the client
        // enters with the same account.
        using (var maker = new Player(_client.Server))
        {
            maker.Prepare(WholeClient.Account, "Tilda");
            Assert.Equal(0, maker.Create("Osric", slot: 1));
        }
        _client.EnterWorld();
        var windows = SettledWindows();
        // From here to the edit string, traces of Tilda are left behind: windows, a list entry and
        // values that differ from what a new character must have, such as 50 against 100 for the
        // repair cost. A value equal to the expected one would prove nothing.
        var tracked = Main.m_pUIWebPage = Main.OfflineLoadWindowB(new CUIOfflineDlgB(), @"UI\re_help.uif", 1280, 720, 0)!;
        Main.m_pUIDead.SetVisible(true);
        Main.m_iMailUnread25 = 3;
        Main.m_bGenieOn25 = true;
        Main.m_iRepairCostPct25 = 50;
        Main.m_iOfflineAllyRequester = 7;
        Main.m_pUIClanLadder25.m_List25.Add(("Tilda", 1));
        CUIMessageBox.s_szOfflineEditString = "secret";

        BeginReconnectToCharacterSelect25(0.5f);
        _client.Until<CGameProcCharacterSelect>();
        // The local variable keeps hold of the window, since the field is null by now and the
        // parent could not be checked through it.
        Assert.Equal((null, null, null), (tracked.m_pParent, Main.m_pUIWebPage, Main.m_pUIDead.m_pParent));
        Assert.Equal((null, null, 0), (Main.m_pSnd_Town, Main.m_pSnd_Battle, CGameBase.s_pOPMgr!.m_NPCs.Count));
        _client.UntilCharactersStand();
        // Moves the selection from Tilda to Osric, which the name check further down confirms.
        _client.Click("btn_right");
        _client.UntilCharactersStand();
        _client.StartSelected();
        _client.Until<CGameProcMain>();
        Assert.Equal(-1, Main.m_iMailUnread25); // in the world the server's own count comes at any moment
        _client.UntilInWorld();

        Assert.Equal("Osric", Me.IDString());
        Assert.Equal((false, 100, -1), (Main.m_bGenieOn25, Main.m_iRepairCostPct25, Main.m_iOfflineAllyRequester));
        Assert.Equal(("", false), (CUIMessageBox.s_szOfflineEditString, Main.m_pUIDead.m_bVisible));
        Assert.Empty(Main.m_pUIClanLadder25.m_List25);
        Assert.True(Main.m_pSnd_Town!.IsStarted());
        Assert.Equal(windows, SettledWindows());
        _client.Picture("entry/second");

        // Some windows are made only when the server's first lists have come.
        string[] SettledWindows()
        {
            // The unread count is -1 until the server's own has come, so 0 tells that it is here.
            // Without this wait the two lists of windows could be taken at different points of the
            // entry.
            _client.Until(() => Main.m_iMailUnread25 == 0 && CGameBase.s_pOPMgr!.m_NPCs.Count > 0);
            _client.Wait(2);
            // Sorted by type name, so that the order in which windows were opened does not matter,
            // while a window left over or missing does.
            return [.. s_pUIMgr!.m_Children.Select(window => window.GetType().Name).Order()];
        }
    }

    [Fact]
    public void An_exit_out_of_a_fight_waits_and_then_leads_to_the_selection()
    {
        _client.EnterWorld();
        Main.m_pUIChatDlg.ChatListenEnable(); // not to normal talk
        // The exit is set up as already running. With the timer at 3, one second is left after 5.5
        // seconds, and after 7 the restart has begun.
        Main.m_fExitTimer = 3;
        Main.m_bIsExitCanceled = true;
        Main.m_eExitType = CGameProcMain.ExitToSelection;
        _client.Wait(5.5f);
        Assert.Equal((1, false), (Main.m_iExitTimeRemaining, s_bIsRestarting));
        Assert.Contains("You leave in 1 s.", _client.ChatLines);
        _client.Wait(1.5f);
        Assert.True(s_bIsRestarting);
        Assert.True(COffline2622SubHpBar.s_pInstance!.m_bVisible);
        _client.Until<CGameProcCharacterSelect>();
        Assert.False(COffline2622SubHpBar.s_pInstance.m_bVisible);
    }

    [Fact]
    public void Who_asks_for_the_selection_twice_comes_there_once()
    {
        _client.EnterWorld();
        Main.RequestExit();
        _client.Step(3);
        _client.Click("btn_chr");
        Assert.False(Main.m_pUIExitMenu.m_bVisible);
        // The first request has hidden the menu, so the second one calls the method directly where
        // a click has nothing left to hit.
        Main.m_pUIExitMenu.ReturnToCharacterSelection();
        _client.UntilCharactersStand();
    }

    [Fact]
    public void What_fails_in_every_frame_does_not_stop_the_others()
    {
        _client.EnterWorld();
        _client.AllowError("failed in its s_pWorldMgr");
        // The hook throws whenever it is called, so its error text has to be allowed beforehand.
        // The walk of more than 5 and a camera that looks within 3 of the player show that moving
        // and camera still get their turn.
        CBird.HostTick = static (_, _, _) => throw new InvalidOperationException("a bird");
        var place = Me.Position();
        _client.Hold(Key.W);
        _client.Wait(2);
        _client.LetGo(Key.W);
        Assert.True(Me.Distance(place) > 5);
        Assert.InRange((s_pEng!.CameraGetActive()!.m_vAt - Me.Position()).Magnitude(), 0, 3);
    }

    [Theory]
    [InlineData(Flats, true)]
    [InlineData(Flats, false)]
    [InlineData(Wood, true)]
    [InlineData(Wood, false)]
    public void A_zone_without_row_or_files_is_not_confirmed_and_leads_back_to_the_selection(int zone, bool hasRow)
    {
        _client.AllowError("Zone Data Not Found!");
        _client.ChooseCharacter();
        // Either the row stays and names a terrain that no file has, or the row itself is gone.
        // This has to happen before the zone is loaded. For Flats the very first entry fails; for
        // Wood the player first arrives in Flats and the journey fails.
        if (hasRow)
            CGameBase.s_pTbl_Zones.Find((uint)zone)!.szTerrainFN = @"Zones\gone.gtd";
        else
            CGameBase.s_pTbl_Zones.m_Datas.Remove((uint)zone);
        if (zone == Wood)
            TravelToTheWood();

        _client.Until(() => _client.Message != null);
        _client.Wait(1);
        // A second after the message the server must still not count the player as playing, as the
        // client has not confirmed a zone it cannot show.
        Assert.NotEqual(Stage.Playing, StageOnServer);
        _client.Picture($"entry/missing-{zone}");
        _client.Answer($"Zone {zone / 10} is missing");
        _client.Until<CGameProcCharacterSelect>();
    }

    [Fact]
    public void The_server_can_bring_a_player_back_out_of_a_zone_that_is_missing()
    {
        _client.ChooseCharacter();
        CGameBase.s_pTbl_Zones.Find(Wood)!.szTerrainFN = @"Zones\gone.gtd";
        TravelToTheWood();
        _client.Until(() => _client.Message != null);
        var visitor = _client.Server.World.Players.InWorld.Single(player => player.Peer != null);
        // The open message must not keep the client from handling packets: the gold becomes 777,
        // the last number in this one.
        _client.Hear(PacketWriter.Of(Packets.WIZ_GOLD_CHANGE).U8(1).U32(5).U32(777));
        Assert.Equal(777, Me.m_InfoExt.iGold);

        // Nobody answers the message here. The arrival in a zone the client has must take it away,
        // which the null at the end checks.
        _client.Server.World.Travel.Send(visitor, _client.Server.World.ZoneOf(Flats / 10)!, new Spot(129, 78));
        _client.Until(() => StageOnServer == Stage.Playing && CGameBase.s_pOPMgr!.m_NPCs.Count > 0);
        Assert.Equal((Flats, null), (CGameProcMain.s_InitZone_iZonePrev, _client.Message));
    }

    [Fact]
    public void A_zone_change_waits_for_its_download()
    {
        _client.ChooseCharacter();
        var isHere = false;
        // Terrain with heron in its name is ready from the start, which lets the first zone load.
        // The wood has to wait until isHere turns true, and the lambda reads the variable anew at
        // each call.
        CGameProcMain.HostZoneContentReady25 = terrain => isHere || terrain.Contains("heron");
        TravelToTheWood();
        _client.Until(() => Main.m_bZoneContentWait25);
        var place = Me.Position();
        _client.Hold(Key.W);
        _client.Wait(1);
        _client.LetGo(Key.W);
        // During the wait the old zone stays in force and the key moves nobody, while the server
        // already has the player on his way.
        Assert.Equal((Stage.Travelling, Flats, place), (StageOnServer, CGameProcMain.s_InitZone_iZonePrev, Me.Position()));
        // Another message can come up during the wait. It must be possible to answer it without
        // ending the wait.
        MessageBoxPost("The line is bad", "", Q7UIDef.MB_OK);
        _client.Step(2);
        _client.Picture("entry/download");
        _client.Answer("The line is bad");

        isHere = true;
        _client.Until(() => StageOnServer == Stage.Playing);
        Assert.Equal((Wood, true), (CGameProcMain.s_InitZone_iZonePrev, Main.m_pSnd_Town!.IsStarted()));
        _client.Wait(3);
        _client.Picture("entry/wood");
    }

    [Theory]
    [InlineData(true, "The server did not let your character in")]
    [InlineData(false, "The connection to the server was lost")]
    public void A_server_that_is_silent_or_gone_on_the_way_in_leads_back_to_the_log_in(bool isSilent, string message)
    {
        _client.ChooseCharacter();
        if (isSilent)
        {
            _client.IsServerSilent = true;
            _client.Until(() => Main.AwaitsOwnRecord);
            // The full patience is waited out only once the client awaits its own record, since
            // the steps before that take time too. The server must speak again afterwards, for the
            // log-in at the end.
            _client.Wait(CGameProcMain.EntryPatience);
            _client.IsServerSilent = false;
        }
        else
        {
            // Stopping cuts the connection, and the start right after it leaves a server there for
            // the second log-in.
            _client.Server.Stop();
            _client.Server.Start();
        }
        _client.Until<CGameProcLogIn>();
        _client.Step(5);
        _client.Picture(isSilent ? "entry/silent" : "entry/gone");
        _client.Answer(message);
        _client.EnterWorld();
        Assert.True(Me.m_bRunning);
    }

    private void TravelToTheWood()
    {
        // Both sides have to be done with the first entry, the client in the world and the server
        // at Playing, or the journey would start in the middle of it.
        _client.UntilInWorld();
        _client.Until(() => StageOnServer == Stage.Playing);
        var world = _client.Server.World;
        world.Travel.Send(world.Players.InWorld.Single(visitor => visitor.Peer != null), world.ZoneOf(Wood / 10)!, new Spot(129, 78));
    }
}

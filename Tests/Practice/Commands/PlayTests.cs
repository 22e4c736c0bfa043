/*
 * Plays the world through keys, mouse and finger, and compares what the client shows with what the
 * server holds. Enter starts the client, enters the world and moves the pointer away from the
 * edge; a test must call it, or build its own client, before it uses Me, World or OnServer.
 * Travel.Send puts the player at a known spot on the server, and the tests then wait for the
 * client to follow. Click and Point take places in the world and turn them into points on the
 * screen with the current camera.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The world, played with keys and mouse.</summary>
public sealed class PlayTests : IDisposable
{
    /// <summary>
    /// Prototype number of the monster that serves as the opponent and as the cause of death.
    /// </summary>
    private const int Crab = 101;

    /// <summary>
    /// Created in the test and not in a constructor, because the tests need different setups.
    /// </summary>
    private WholeClient _client = null!;
    private CGameProcMain _main = null!;

    private static CPlayerMySelf Me => CGameBase.s_pPlayer!;

    private static __Vector3 Eye => CQ7Base.s_CameraData.vEye;

    private GameWorld World => _client.Server.World;

    /// <summary>
    /// Looked up afresh at each use; it throws when Tilda is not in the world, as while the
    /// characters are being chosen.
    /// </summary>
    private Visitor OnServer => World.Players.InWorld.Single(visitor => visitor.Character.Name == "Tilda");

    private Creature FirstCrab => OnServer.Zone.Creatures.First(creature => creature.Origin.Prototype == Crab);

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Keys_and_a_click_move_the_character_and_the_server_follows()
    {
        Enter();
        var start = Me.Position();
        Hold(Key.W, seconds: 1);
        Assert.InRange(Me.Distance(start), 1, 6);
        // The server learns of the movement only through messages, so the two places are given
        // time to agree to within .3.
        _client.Until(() => OnServer.Place.DistanceTo(new Spot(Me.Position().x, Me.Position().z)) < .3f);

        var ahead = Me.Direction();
        Hold(Key.D, seconds: .5f);
        // Between two directions of length 1 this is the cosine of the angle: .9 is about 26
        // degrees and .8 about 37, so half a second of D has to turn him by something in between.
        Assert.InRange(ahead.Dot(Me.Direction()), .8f, .9f);

        var goal = start with { z = start.z + 7 };
        Click(goal);
        _client.Wait(.3f);
        _client.Picture("play/walk");
        _client.Until(() => !Me.IsMovingNow());
        Assert.InRange(Me.Distance(goal), 0, 1);

        _client.Strike(Key.C);
        _client.Until(() => OnServer.IsSitting);
        _client.Wait(2);
        _client.Picture("play/sit");
        // A movement key makes the sitting character stand up, and the server must hear of that
        // too.
        Hold(Key.S, seconds: .3f);
        _client.Until(() => !OnServer.IsSitting);
    }

    [Fact]
    public void Who_goes_by_himself_neither_does_so_stunned_nor_still_when_he_has_arrived()
    {
        Enter();
        var start = Me.Position();
        Me.Stun(2);
        // The order is given during the stun. It must neither move him now nor be made up for once
        // he is free, which the second check tells.
        _client.Strike(Key.E);
        _client.Wait(1);
        Assert.Equal(0, Me.Distance(start), .01f);
        _client.Until(() => !Me.m_bStun);
        _client.Wait(1);
        Assert.Equal(0, Me.Distance(start), .01f);

        _client.Strike(Key.E);
        _client.Wait(.5f);
        // The click takes over from the running that E began. On arrival he must stand, and not
        // fall back into running.
        Click(Me.Position() + new __Vector3(1, 0, 5));
        _client.Until(() => !Me.IsMovingNow());
        _client.Wait(1);
        // Turning on the spot has to be told to the others. If the client still took him for
        // running by himself, no WIZ_ROTATE would go out.
        Assert.True(_client.Sends(Packets.WIZ_ROTATE, () => Hold(Key.D, seconds: .5f)), "nobody sees him turn");
        // A single press must get him going, which it would not if the earlier run still counted
        // as switched on; the next press stops him for the part that follows.
        _client.Strike(Key.E);
        Assert.True(Me.IsMovingNow());
        _client.Strike(Key.E);

        // The key takes over a walk to a clicked place, and leads beyond it.
        Click(Me.Position() + new __Vector3(0, 0, 4));
        _client.Wait(.3f);
        _client.Strike(Key.E);
        _client.Wait(1.5f);
        Assert.True(Me.IsMovingNow());
    }

    [Fact]
    public void Where_a_stunned_player_wants_to_go_he_goes_when_he_is_free()
    {
        Enter();
        var goal = Me.Position() + new __Vector3(1, 0, 5);
        Me.Stun(1);
        Click(goal);
        // The second stun comes after the click, so the waiting order has to outlast being stunned
        // again.
        Me.Stun(1);
        _client.Until(() => !Me.m_bStun);
        _client.Until(() => !Me.IsMovingNow());
        Assert.InRange(Me.Distance(goal), 0, 1);

        // Who clicks again and again means the same.
        goal = Me.Position() + new __Vector3(-2, 0, 4);
        Me.Stun(1);
        Click(goal);
        // A second click at the same point follows at once, and together they must still lead to
        // the goal.
        _client.ClickAtOnce();
        _client.Until(() => !Me.m_bStun);
        _client.Until(() => !Me.IsMovingNow());
        Assert.InRange(Me.Distance(goal), 0, 1);

        // What he orders last counts.
        var start = Me.Position();
        Me.Stun(1);
        Click(start + new __Vector3(2, 0, 4));
        // W is pressed and let go during the stun. It replaces the clicked goal, and as it is no
        // longer held, he stays where he is.
        Hold(Key.W, seconds: .1f);
        _client.Until(() => !Me.m_bStun);
        _client.Wait(1);
        Assert.Equal(0, Me.Distance(start), .01f);

        // A way by the map leads round the stall.
        World.Travel.Send(OnServer, OnServer.Zone, new Spot(812, 588));
        _client.Until(() => MathF.Abs(Me.Position().z - 588) < .1f);
        // The goal lies on the far side of the stall, so a straight line from 812 to 805 is
        // blocked.
        goal = new(805, 0, 588.4f);
        Me.Stun(1);
        COffline2622GlobalMap.WalkTo(goal, isMonster: false);
        // Standing still is no sign of arrival here; the leading round the stall has to be over
        // before the distance counts.
        _client.Until(() => !WayRound.IsLeading);
        Assert.InRange(WayFinder.Away(Me.Position(), goal), 0, 2.2f);
    }

    [Fact]
    public void Whom_a_stall_stopped_walks_on_with_the_next_click()
    {
        Enter();
        World.Travel.Send(OnServer, OnServer.Zone, new Spot(812, 588));
        _client.Until(() => MathF.Abs(Me.Position().z - 588) < .1f);
        for (var tries = 0; tries < 2; tries++)
        {
            // The goal cannot be reached, and the second try starts where the first one got stuck.
            _main.WalkTo25(new(809, 0, 588.4f)); // within the stall
            _client.Wait(3);
        }
        // He set out from 812 and has to be held up before 809.
        Assert.InRange(Me.Position().x, 809, 811.5f);

        // Who sits before it stands up for the key, though it leads nowhere.
        _client.Strike(Key.C);
        // The server has to know that he sits before the key is pressed, or the later check for
        // standing could be met at once.
        _client.Until(() => OnServer.IsSitting);
        _client.Wait(2);
        _client.Strike(Key.E);
        _client.Until(() => !OnServer.IsSitting && !Me.m_bSitDown);
        _client.Wait(1);
        Assert.False(Me.IsMovingNow());

        // This goal leads away from the stall. An earlier walk that was never ended would swallow
        // the click.
        var free = Me.Position() + new __Vector3(3, 0, 1);
        Click(free);
        _client.Wait(2);
        Assert.InRange(Me.Distance(free), 0, 1);
    }

    [Theory]
    [InlineData(804.8f, 577.4f, 800, 582)] // right before the wall of a house
    [InlineData(812, 588, 805, 588.4f)] // a stall half-way
    public void A_click_leads_along_what_stands_in_the_way(float x, float z, float goalX, float goalZ)
    {
        Enter();
        World.Travel.Send(OnServer, OnServer.Zone, new Spot(x, z));
        _client.Until(() => MathF.Abs(Me.Position().z - z) < .1f);
        _client.Wait(1);
        // The height has to be that of the ground, because the click is aimed through the camera;
        // a wrong height would put it on another place.
        var goal = new __Vector3(goalX, CGameBase.ACT_WORLD!.GetHeightWithTerrain(goalX, goalZ), goalZ);
        Click(goal);
        // He needs a moment to set off, or the wait for his standing still would be over before he
        // has begun.
        _client.Wait(.5f);
        _client.Until(() => !Me.IsMovingNow());
        _client.Picture($"play/along-{x}");
        Assert.InRange(WayFinder.Away(Me.Position(), goal), 0, 1);
    }

    [Fact]
    public void A_click_back_along_a_wall_leads_back_at_once()
    {
        Enter(isAlone: true);
        World.Travel.Send(OnServer, OnServer.Zone, new Spot(805.8f, 577.4f));
        _client.Until(() => MathF.Abs(Me.Position().z - 577.4f) < .1f);
        _client.Wait(1);
        Click(Ground(798, 583)); // beyond the house, round one corner of it
        _client.Wait(.4f);
        var turned = Me.Position();
        // Proof that he was already on his way round the first corner: he started at 805.8 and
        // must have gone at least .8 towards lower X.
        Assert.InRange(turned.x, 802.5f, 805);
        Point(Ground(809.5f, 583)); // round the other one
        // Pressed by hand with one frame in between, unlike in Click, so that the frame sees the
        // button down.
        _client.Press();
        _client.Step();
        _client.Release(); // so soon that he does not follow the pointer
        _client.Wait(.5f);
        _client.Picture("play/back-along");
        // After half a second he must be at least .8 back from where he turned, so he cannot have
        // finished the old way first.
        Assert.InRange(Me.Position().x, turned.x + .8f, 809.5f);

        static __Vector3 Ground(float x, float z) => new(x, CGameBase.ACT_WORLD!.GetHeightWithTerrain(x, z), z);
    }

    [Fact]
    public void A_click_on_a_wall_leads_to_its_foot_also_round_the_corner()
    {
        Enter();
        World.Travel.Send(OnServer, OnServer.Zone, new Spot(808, 580.5f));
        _client.Until(() => MathF.Abs(Me.Position().z - 580.5f) < .1f);
        _client.Wait(1);
        Click(new(803.5f, CGameBase.ACT_WORLD!.GetHeightWithTerrain(803.5f, 580.5f), 580.5f)); // the ground that the wall hides
        _client.Wait(.5f);
        _client.Until(() => !Me.IsMovingNow());
        _client.Picture("play/wall-foot");
        // The foot of the wall lies round the corner: he starts at Z 580.5 and has to end between
        // 576 and 578.
        Assert.InRange(Me.Position().x, 804, 806.5f);
        Assert.InRange(Me.Position().z, 576, 578);
    }

    [Fact]
    public void Who_stops_on_his_way_to_talk_walks_on_with_the_next_click()
    {
        Enter();
        World.Travel.Send(OnServer, OnServer.Zone, new Spot(812, 588));
        _client.Until(() => MathF.Abs(Me.Position().z - 588) < .1f);
        _client.Wait(1);
        var free = Me.Position() + new __Vector3(3, 0, 1);
        Click(free);
        // Choosing somebody with B must not interrupt the walk, which the next line makes sure of.
        _client.Strike(Key.B);
        Assert.True(Me.IsMovingNow());
        var npc = (CPlayerNPC)Me.TargetPointerCheck(true)!;
        // To talk ends the walk, and the server has to be told by a WIZ_MOVE, or it would let him
        // go on for the others.
        Assert.True(_client.Sends(Packets.WIZ_MOVE, () => _main.TalkTo(npc)), "the others see him go on");
        _main.TalkTo(npc);
        _client.Until(() => _main.m_pUIQuestMenu.m_bVisible);
        _client.Strike(Key.Escape);
        Assert.False(Me.IsMovingNow());
        // The same goal as before the talk: a client that took it for already ordered would leave
        // him standing.
        Click(free);
        _client.Wait(2);
        Assert.InRange(Me.Distance(free), 0, 1);
    }

    [Fact]
    public void The_last_word_of_a_walk_is_a_stop_also_on_a_slope_and_in_long_frames()
    {
        // Where the two bytes of the speed begin in a WIZ_MOVE message, counted from its opcode at
        // 0.
        const int SpeedAt = 7;
        // Eight frames a second, so one frame covers a good part of these short ways.
        Enter(new ClientSetup { FrameTime = .125f });
        World.Travel.Send(OnServer, OnServer.Zone, new Spot(790, 607));
        _client.Until(() => Me.Position().x < 791);
        // Ways along X, to both sides. They add up to 0, so he ends about where he began.
        foreach (var way in (float[])[-3, -4, 5, 2])
        {
            // SentBy returns the messages as hexadecimal words with spaces between them. They are
            // turned back into bytes, and only movements and turns are kept, in the order they
            // were sent.
            var sent = _client.SentBy(() =>
            {
                _main.CommandMove(GameDef.MD_FORWARD, true);
                Me.SetMoveTargetPos(Me.Position() + new __Vector3(way, 0, 0));
                _client.Wait(5);
            }).Split(' ').Select(Convert.FromHexString).Where(message => message is [Packets.WIZ_MOVE or Packets.WIZ_ROTATE, ..]).ToList();
            Assert.Equal(Packets.WIZ_ROTATE, sent[^1][0]); // or the others see him look where his last step led
            var moves = sent.Where(message => message[0] == Packets.WIZ_MOVE);
            var speeds = moves.Select(move => BitConverter.ToInt16(move, SpeedAt));

            // Once a speed of 0 has been sent, no other may follow: 45, 45, 0 would pass, while
            // 45, 0, 45, 0 would not. The line after it demands that a stop was sent at the end,
            // which an empty rest would not show.
            Assert.All(speeds.SkipWhile(speed => speed != 0), speed => Assert.Equal(0, speed));
            Assert.Equal(0, speeds.Last());
        }
    }

    [Fact]
    public void The_camera_turns_zooms_and_takes_each_view_point()
    {
        Enter();
        var (yaw, distance) = (CGameProcedure.s_pEng!.m_fRotYawVPGod, Me.Distance(Eye));
        _client.Drag(600, 200, 900, 200, WholeClient.RightButton);
        _client.Roll(-3);
        _client.Wait(1);
        // Both must have changed by more than .1: the angle through the drag and the distance
        // through the wheel.
        Assert.NotEqual(yaw, CGameProcedure.s_pEng.m_fRotYawVPGod, .1f);
        Assert.NotEqual(distance, Me.Distance(Eye), .1f);

        // The views come in this order, and the first press of F9 leads to number 0.
        foreach (var view in (int[])[0, 1, 2, 3])
        {
            _client.Strike(Key.F9);
            _client.Wait(1);
            Assert.Equal(view, CGameProcedure.s_pEng.m_eViewPoint);
            _client.Picture($"play/view{view}");
        }
    }

    [Fact]
    public void The_view_stays_when_the_window_becomes_larger_while_it_is_being_turned()
    {
        Enter();
        _client.Point(600, 200);
        _client.Press(WholeClient.RightButton);
        // The press must have taken hold before the angles are noted, so that the resize falls
        // into a turn under way.
        _client.Step(2);
        var (yaw, pitch) = (CGameProcedure.s_pEng!.m_fRotYawVPGod, CGameProcedure.s_pEng.m_fRotPitchThirdFirson);
        // The window grows by half in width and a quarter in height while the pointer is not
        // moved. None of that may count as a movement of the hand.
        AppWindow.Resize(AppWindow.Size.Width * 3 / 2, AppWindow.Size.Height * 5 / 4);
        _client.Step(5);
        Assert.Equal((yaw, pitch), (CGameProcedure.s_pEng.m_fRotYawVPGod, CGameProcedure.s_pEng.m_fRotPitchThirdFirson));
        _client.Release(WholeClient.RightButton);
    }

    [Fact]
    public void The_view_turns_by_all_that_the_hand_moves_also_by_parts_of_a_point_and_as_it_lets_go()
    {
        Enter();
        _client.Point(600, 200);
        var yaw = CGameProcedure.s_pEng!.m_fRotYawVPGod;
        var start = Mouse.Current!.Position;
        Move(0, isDown: true);
        // Forty steps of .6 make 24 points, and the last 20 come together with the release: 44 in
        // all. If parts of a point were cut off, the 24 would be lost; if the last movement were,
        // the 20.
        for (var i = 0; i < 40; i++)
            Move(.6f, isDown: true);
        Move(20, isDown: false);
        // Turns the change of the angle back into points, at pi * .02 / 60 for each point.
        var points = (CGameProcedure.s_pEng.m_fRotYawVPGod - yaw) / (MathF.PI * .02f / 60);
        Assert.Equal(44, points, 1.1f);
        // While the view turns, the pointer is brought back to where it was, so it ends near its
        // start and not 44 points further on.
        Assert.Equal(start.X, Mouse.Current.Position.X, 1.1f);

        void Move(float way, bool isDown)
        {
            var place = Mouse.Current!.Position;
            // Each state starts from where the pointer is now, because the game may have put it
            // back since the last one. Position and button go in together, so the final movement
            // and the release are one event.
            Input.Queue(Mouse.Current, new MouseState { Position = place with { X = place.X + way }, Right = isDown });
            _client.Step();
        }
    }

    [Fact]
    public void A_monster_is_picked_by_click_and_by_key_and_killed()
    {
        Enter();
        var crab = FirstCrab;
        // Three away from the crab, so that it is in view and can be clicked.
        World.Travel.Send(OnServer, OnServer.Zone, crab.Place with { Z = crab.Place.Z - 3 });
        _client.Until(() => MathF.Abs(Me.Position().z - OnServer.Place.Z) < 1);
        _client.Wait(1);

        Click(CGameBase.CharacterGetByID(crab.Id, true)!.Center());
        Assert.Equal(crab.Id, Me.m_iIDTarget);
        // One click only selects: he neither walks to the crab nor attacks it.
        Assert.False(Me.IsMovingNow() || Me.m_bAttackContinous);
        _main.TargetSelect(null);

        // A slow finger means the same, and does not run past.
        _client.Wait(1); // or it would be a double click
        Point(CGameBase.CharacterGetByID(crab.Id, true)!.Center());
        _client.Press();
        // A quarter of a second is long enough for the press to be mistaken for the holding that
        // makes him run.
        _client.Wait(.25f);
        _client.Release();
        Assert.Equal((crab.Id, false), ((ushort)Me.m_iIDTarget, Me.IsMovingNow()));
        _main.TargetSelect(null);

        _client.Strike(Key.Z);
        // Whatever Z chose is what is fought, and it need not be the crab that was clicked.
        var target = Me.TargetPointerCheck(true)!;
        _client.Strike(Key.R);
        _client.Until(() => Me.State() == GameDef.PSA_ATTACK);
        _client.Wait(.4f);
        _client.Picture("play/fight");
        // The death and the experience come separately, so both are waited for, up to 120 seconds.
        _client.Within(120, () => !target.IsAlive() && Me.m_InfoExt.iExp > 0);
        _client.Wait(3);
        _client.Picture("play/won");
    }

    [Fact]
    public void A_dead_character_rises_by_the_notice_or_by_the_dialog()
    {
        Enter();
        Die();
        _client.Picture("play/dead");
        _client.Click("btn_ok");
        // The client and the server each keep their own idea of his life, and both have to have
        // him back.
        _client.Until(() => Me.IsAlive() && OnServer.IsAlive);

        Die();
        // The notice is what appears by itself. It is put away and the dialog shown by hand, so
        // that the second way to rise is tried as well.
        _main.m_pOffline2622Resurrection!.SetVisible(false);
        var dialog = _main.m_pUIDead;
        dialog.SetVisible(true);
        _client.Step(2);
        _client.Picture("play/death-dialog");
        _client.Click(dialog.m_pTextAlive!);
        // This character's level is too low to rise on the spot. The dialog has to say so and
        // remain usable, for the way to the town is chosen from it next.
        Assert.Equal(CUIDead.CHILD_UI_LOW_LEVEL, dialog.m_MsgBox.m_iChildID);
        _client.Picture("play/death-refusal");
        _client.Click(dialog.m_MsgBox.GetChildByID("Btn_Ok")!);
        Assert.False(dialog.m_MsgBox.m_bVisible);
        _client.Click(dialog.m_pTextTown!);

        _client.Until(() => Me.IsAlive() && !dialog.m_bVisible);
        Assert.False(Me.IsMovingNow());
    }

    [Fact]
    public void The_exit_menu_cancels_leads_back_to_the_characters_and_quits()
    {
        Enter();
        var menu = _main.m_pUIExitMenu;
        OpenExitMenu();
        _client.Picture("play/exit");
        _client.Click(menu.m_pBtn_Cancel!);
        // The menu is gone, and the click on its button has not reached the world behind it.
        Assert.False(menu.m_bVisible || Me.IsMovingNow());

        OpenExitMenu();
        _client.Click(menu.m_pBtn_Chr!);
        _client.UntilCharactersStand();
        // Back among the characters he is started again, which shows that the way out has left a
        // client that can still enter.
        _client.StartSelected();
        _client.UntilInWorld();

        int? exitCode = null;
        // Catches the exit code in place of a real quit. It stays null until the game asks to end,
        // so 0 can only come from the button.
        Win32.HostPostQuitMessage = code => exitCode = code;
        OpenExitMenu();
        _client.Click(menu.m_pBtn_Exit!);
        Assert.Equal(0, exitCode);
    }

    [Fact]
    public void Who_cancels_an_exit_that_waits_for_the_end_of_a_fight_stays()
    {
        const float FightAndWay = 13;
        Enter();
        // The client is told that the crab has struck the player, which counts as a fight and
        // makes the exit wait.
        _client.Hear(PacketWriter.Of(Packets.WIZ_ATTACK).U8(1).U8(1).I32(FirstCrab.Id).I32(Me.IDNumber()));
        OpenExitMenu();
        _client.Click(_main.m_pUIExitMenu.m_pBtn_Chr!);
        // The exit is noted but not carried out, so there is something left to cancel.
        Assert.Equal(CGameProcMain.ExitToSelection, _main.m_eExitType);
        OpenExitMenu();
        _client.Click(_main.m_pUIExitMenu.m_pBtn_Cancel!);
        // Long enough for the fight to end and for an exit still pending to take him out of the
        // world.
        _client.Wait(FightAndWay);
        Assert.True(_main.IsPlayed);
    }

    [Fact]
    public void A_finger_on_the_joystick_makes_the_first_step()
    {
        _client = new WholeClient(new ClientSetup { Set = UiSet.Mobil, Touch = true, Language = "TR" }).Start();
        _client.EnterWorld();
        _client.Wait(1);
        var start = Me.Position();

        _client.Point(250, 900);
        _client.Press();
        // The finger goes 120 points up from where it was set down, which the joystick takes as
        // forward.
        _client.Point(250, 780);
        _client.Wait(1);
        _client.Picture("play/touch");
        _client.Release();

        Assert.True(Me.Distance(start) > 1);
        Assert.False(Me.IsMovingNow());
    }

    [Fact]
    public void On_a_small_screen_warnings_and_what_the_realm_answers_show_before_a_window()
    {
        Enter(new ClientSetup { Set = UiSet.Mobil, Touch = true });
        var toasts = ((UiHost)UiHostLink.Current!).Toasts;
        // Nothing covers the chat yet, so even a warning in this colour needs no toast.
        _main.MsgOutput("In plain sight", 0xFFFF8080);
        _main.CommandToggleUIInventory();
        _client.Wait(1);
        _main.MsgOutput("No warning", 0xFFFFFF00);
        // Checks both lines so far: a warning without a window, and a line in another colour
        // behind one. Only the two together, a warning behind a window, bring a toast.
        Assert.Equal(0, toasts.Count);

        _main.MsgOutput("You are too far away.", 0xFFFF8080);
        Assert.Equal(1, toasts.Count);
        // What the server tells him travels by another way than MsgOutput and has to show up as
        // well; its length also tries the layout.
        Chat.Tell(_client.OnServer, "Your bag is full, and so is the other one that you have on your back. Sell something first, or put it into the storage.");
        _client.Until(() => toasts.Count == 2);
        _client.Wait(.5f);
        _client.Picture("play/toast");
    }

    [Fact]
    public void Residents_walk_fight_and_cast_and_the_words_change_the_world()
    {
        Enter(new ClientSetup { IsLively = true });
        var others = CGameBase.s_pOPMgr!;
        Say("+goto 814 536");
        Say("+level 12");
        // The words go to the server as chat, so the new level and place arrive only some frames
        // later.
        _client.Until(() => Me.m_InfoBase.iLevel == 12 && MathF.Abs(Me.Position().z - 536) < 1);
        var (hunter, wizard) = (Resident("OdoWeir"), Resident("IsaudeFen"));

        // Residents act when they choose to, so the wait has a wide limit and not a fixed time.
        _client.Within(300, () => others.UPCGetByID(wizard.Id, true)!.State() == GameDef.PSA_SPELLMAGIC);
        _client.Wait(.5f);
        _client.Picture("play/resident");
        _client.Within(300, () => hunter.Character.Experience > 0 && wizard.Character.Experience > 0);

        var money = Me.m_InfoExt.iGold;
        // The second +crowd replaces the first, so 20 guests are expected in the end and not 50.
        // The gift of 70 of item 900000000 goes to the money and not into the bag.
        foreach (var line in (string[])["+goto 811 600", "+crowd 30", "+crowd 20", "+time 19", "+weather 2", "+give 900000000 70", "+give 310002000"])
            Say(line);
        // Apart from +help these are faulty: a number is out of range or missing, or the word is
        // unknown. None may change the world, which is why the level is still 12 and the hour 19
        // below.
        foreach (var line in (string[])["+level 0", "+goto 5", "+give 1", "+time 24", "+zone 5", "+crowd -1", "+nothing", "+help"])
            Say(line);
        _client.Until(() => OnServer.Character.Items.Values.Any(item => item.Number == 310002000));
        _client.Wait(3);
        _client.Picture("play/crowd");
        Assert.Equal((12, money + 70, 19, 2), (OnServer.Character.Level, (int)OnServer.Character.Money, World.Sky.Time.Hour, OnServer.Zone.Weather.Kind));
        _client.Until(() => others.m_UPCs.Values.Count(other => other.IDString().StartsWith("Guest")) == 20);

        Say("+zone 71");
        // The client counts this zone as 710 where the server says 71.
        _client.Until(() => Me.m_InfoExt.iZoneCur == 710 && OnServer.Stage == Stage.Playing);
        Say("+goto 811 600");
        // The same +goto that worked before lies outside this zone. It is answered with the help
        // text, and he stays below X 256.
        _client.Until(() => _client.ChatLines[^1].Contains("Write: +goto", StringComparison.Ordinal) && OnServer.Place.X < 256);

        Visitor Resident(string name) => World.Players.InWorld.Single(visitor => visitor.Character.Name == name);

        void Say(string line) => _main.MsgSend_Chat(GameDef.Q7_CHAT_NORMAL, line);
    }

    private void Enter(ClientSetup? setup = null, bool isAlone = false)
    {
        _client = new WholeClient(setup).Start();
        if (isAlone) // or a click might be for somebody who walks by
            World.Zones[0].Creatures.Clear();
        // The creatures had to be cleared before this, so that the client never gets to see them.
        _main = _client.EnterWorld();
        _client.Point(600, 300); // at the edge of the screen it would turn the camera
        _client.Wait(1);
    }

    private void Die()
    {
        // Exactly his remaining health is taken, by the regular way of a fight, so the client
        // learns of the death as in play.
        World.Fights.Damage(FirstCrab, OnServer, OnServer.Health);
        _client.Until(() => _main.m_pOffline2622Resurrection!.m_bVisible);
        _client.Wait(3);
    }

    private void OpenExitMenu()
    {
        _main.RequestExit();
        _client.Step(3);
    }

    private void Click(__Vector3 place)
    {
        Point(place);
        _client.ClickAtOnce();
    }

    private void Point(__Vector3 place)
    {
        // Reads the camera at the moment of the call; after a journey or a turn the tests wait
        // first, so that the view has come to rest.
        var camera = CQ7Base.s_CameraData;
        var point = MathUtils._Convert3D_To_2DCoordinate(place, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        _client.Point(point.x, point.y);
    }

    private void Hold(Key key, float seconds)
    {
        _client.Hold(key);
        _client.Wait(seconds);
        _client.LetGo(key);
        // The two frames let the release take effect before the caller looks at the character.
        _client.Step(2);
    }
}

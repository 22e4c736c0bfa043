/*
 * Taps the phone HUD as a finger would and judges the outcome by the game's own state. Each test
 * gets its client from Start, which keeps it in _client for Dispose, then taps nodes by name and
 * reads the game's dialogs through Main, the camera, or the windows of the native set. Main, Hud
 * and Shown look their objects up anew at every use and hold only while a client runs, so they
 * come after Start. Where the game needs time to follow a tap, the tests wait a fixed time or
 * until a condition holds.
 */
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>The HUD for fingers, played with one.</summary>
public sealed class TouchHudTests : IDisposable
{
    /// <summary>
    /// Null until Start has returned, which is why Dispose asks first.
    /// </summary>
    private WholeClient? _client;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static UiWindow Hud => UiHost.Instance!.NativeSet!.Find(MobilRefHud.HudId)!;

    /// <summary>
    /// The opacity of the whole HUD. The window exists even while hidden, so the tests compare this
    /// with 0 and 1 instead of asking whether the HUD is open.
    /// </summary>
    private static float Shown => Hud.Entity.Get<GuiGroup>()!.Alpha;

    public void Dispose() => _client?.Dispose();

    [Theory]
    [InlineData(1920, 0, "EN")]
    [InlineData(2400, 100, "TR")]
    public void It_comes_with_the_world_and_its_menu_opens_windows(int width, int left, string language)
    {
        var client = Start(ClientSetup.Phone with { Size = (width, 1080), Language = language, CutOut = (left, 0) });
        client.ReachCharacterSelect("Tilda");
        // At character selection the HUD is already there, only with an alpha of 0; a missing
        // window would throw here.
        Assert.Equal(0, Shown);
        client.StartSelected();
        client.UntilInWorld();
        client.Wait(2);
        client.Say("Hello to all who stand here by the mill and have nothing better to do.");
        client.Picture($"touch/hud-{width}");
        Assert.Equal(1, Shown);
        var (messages, ring) = (UiHost.Instance!.NativeSet!.Find("re_information_box")!, UiHost.Instance.NativeSet.Find("re_hotkey")!);
        // Kept from before the bag opens, since opening it moves the messages; the last line of
        // the test wants them back at exactly this place.
        var place = messages.Rect.Pos;

        client.Tap("btn_menu");
        client.Picture($"touch/hud-{width}-menu");
        // One press may close only the menu. If it also reached the game behind, the exit menu
        // would open, which the second value rules out.
        client.Strike(Key.Escape);
        Assert.Equal((false, false), (Hud.Node("menu_liste")!.Active, Main.m_pUIExitMenu.m_bVisible));

        client.Tap("btn_menu");
        // A row has two effects, checked as a pair below: the list folds away and its window
        // opens.
        client.Tap("btn_m_cikis");
        client.Wait(0.2f);
        Assert.Equal((false, true), (Hud.Node("menu_liste")!.Active, Main.m_pUIExitMenu.m_bVisible));
        client.Strike(Key.Escape);

        client.Tap("btn_06");
        client.Wait(0.5f);
        client.Picture($"touch/hud-{width}-bag");
        Assert.True(Main.m_pUIInventory.m_bVisible);
        // The skills stand beside the bag now, and the messages beside them.
        Assert.Equal(1, messages.Entity.Get<GuiGroup>()!.Alpha);
        // Measured while the bag is still open, because closing it sends the messages back.
        Assert.Empty(TouchFaults.Between([messages, ring]));
        client.Tap("btn_close");
        client.Wait(0.5f);
        Assert.Equal(place, messages.Rect.Pos);
    }

    [Fact]
    public void What_a_desktop_has_keys_and_words_for_has_a_row_in_the_menu()
    {
        var client = Start(ClientSetup.Phone);
        client.EnterWorld();
        client.Wait(1);
        var camera = CGameProcedure.s_pEng!;
        // Taken before the first tap: the rows "bakis" and "adlar" are judged against these
        // values.
        var (distance, names) = (camera.m_fOffsetVPGod, CPlayerBase.s_bHideUserID25);
        // Moves the camera away so that "bakis" has something to undo. Without this the distance
        // would already lie within 0.05 of the start, and the row would pass without doing
        // anything.
        client.Tap("btn_uzaklastir");
        client.Wait(1);
        (string Row, Func<bool> Done)[] rows =
        [
            ("bakis", () => Math.Abs(camera.m_fOffsetVPGod - distance) < 0.05f),
            ("adlar", () => CPlayerBase.s_bHideUserID25 != names),
            ("ittifak", () => Main.m_pUIChatDlg.m_eChatMode == CUIChat.CHAT_ALLIANCE25),
            ("yardim", () => IsOpen("re_help")),
            ("fisiltilar", () => IsOpen("re_whisper_open")),
            ("odalar", () => IsOpen("re_chatroom_channellist")),
            ("yol", () => IsOpen("re_levelguide")),
            ("cihazlar", () => IsOpen("mobil_safe")),
            ("secenekler", () => IsOpen("mobil_opt")),
        ];
        foreach (var (row, done) in rows)
        {
            client.Tap("btn_menu");
            client.Tap("btn_m_" + row);
            // The condition is asked again until it holds, so it reads live state; the text names
            // the row and the windows that are open instead.
            client.Until(done, row + ": " + string.Join(' ', UiHost.Instance!.NativeSet!.OpenWindows.Select(static window => window.Id.Value)));
            client.Strike(Key.Escape);
        }

        static bool IsOpen(string id) => UiHost.Instance!.NativeSet!.IsOpen(id);
    }

    [Fact]
    public void The_back_key_closes_the_skills_at_once_also_when_one_is_chosen()
    {
        var client = Start(ClientSetup.Phone);
        client.EnterWorld();
        client.Wait(1);
        client.Strike(Key.K);
        client.Until(() => Main.m_pUISkillTreeDlg.m_bVisible);
        client.Wait(0.5f);
        // Takes the first skill whose icon is visible; empty places are null and are passed over.
        // First throws if the open page shows none.
        client.Click(Main.m_pUISkillTreeDlg.m_pMySkillTree.Cast<__IconItemSkill?>().First(static skill => skill?.pUIIcon is { m_bVisible: true })!.pUIIcon!);
        client.Wait(0.5f);
        // Without a chosen skill the key press below would not test the case in the test's name.
        Assert.True(UiSlotGrid.SeciliVar);
        client.Strike(Key.Escape);
        client.Wait(0.3f);
        Assert.False(Main.m_pUISkillTreeDlg.m_bVisible);
    }

    [Fact]
    public void Its_buttons_turn_the_camera_and_have_the_character_sit()
    {
        var client = Start(ClientSetup.Phone);
        client.EnterWorld();
        var camera = CGameProcedure.s_pEng!;
        var (yaw, distance) = (camera.m_fRotYawVPGod, camera.m_fOffsetVPGod);

        client.Tap("btn_arkaya");
        // Half a turn, in radians, read right after the tap: the turn is immediate, while the
        // distance below gets a second to arrive. The sum is not wrapped, so the camera must not
        // wrap its angle either.
        Assert.Equal(yaw + MathF.PI, camera.m_fRotYawVPGod, 0.001f);
        client.Tap("btn_uzaklastir");
        client.Wait(1);
        Assert.Equal(distance + 1.2f, camera.m_fOffsetVPGod, 0.02f);
        // Both taps must count though nothing waits between them: from 1.2 beyond the start, two
        // steps of 1.2 end 1.2 short of it.
        client.Tap("btn_yaklastir");
        client.Tap("btn_yaklastir");
        client.Wait(1);
        Assert.Equal(distance - 1.2f, camera.m_fOffsetVPGod, 0.02f);

        client.Tap("btn_otur");
        client.Until(() => CGameBase.s_pPlayer!.m_bSitDown);
        client.Wait(2);
        client.Tap("btn_otur");
        client.Until(() => !CGameBase.s_pPlayer!.m_bSitDown);

        client.Tap("btn_serit");
        // Passes when there is no strip, when it has no node, or when its node is inactive; only
        // an active node fails.
        Assert.False(Main.m_pUITaskbar25 is { } strip && PortBridge.Current!.TryGetNode(strip, out var node) && node.Active);
        client.Wait(0.6f);
        client.Tap("btn_serit");
        client.Tap("btn_05");
    }

    [Fact]
    public void The_joystick_walks_unless_a_window_lies_over_it()
    {
        var client = Start(ClientSetup.Phone);
        client.EnterWorld();
        client.Wait(1);
        var start = CGameBase.s_pPlayer!.Position();
        var joystick = TouchJoystick.Instance!;
        // The joystick tells its centre in screen coordinates, but the pointer is moved in those
        // of the client.
        var middle = VirtualScreen.ScreenToClient(joystick.BaseCenterScreen.X, joystick.BaseCenterScreen.Y);
        client.Point((int)middle.X, (int)middle.Y);
        client.Press();
        // Still pressed, the finger slides 100 pixels up, and holding it there for a second must
        // carry the character more than 2 units.
        client.Point((int)middle.X, (int)middle.Y - 100);
        client.Wait(1);
        client.Release();
        Assert.True((CGameBase.s_pPlayer.Position() - start).Magnitude() > 2);

        client.Tap("btn_menu");
        client.Tap("btn_m_etkinlikler");
        // Obscured has to follow the window both ways: true once it lies over the joystick, false
        // again after it closes.
        client.Until(() => joystick.Obscured);
        client.Tap("btn_close");
        client.Until(() => !joystick.Obscured);
    }

    [Fact]
    public void It_rests_without_allocating()
    {
        var client = Start(ClientSetup.Phone with { HasQuickLine = true }); // the slow one keeps copies
        client.EnterWorld();
        // Four quests and eight party members fill the HUD, so that a full one is measured and not
        // an empty one.
        for (var quest = 100; quest <= 103; quest++)
            CUIQuest.s_Quests[quest] = QuestState.InProgress;
        COffline2622QuestMiniTip.Refresh25();
        for (var i = 0; i < 8; i++)
            Main.m_pUIPartyOrForce.MemberAdd(9000 + i, "Garrow" + i, 20, 201, 400, 400, 300, 300);
        // Far from people: the signs over their heads float, which is no matter of the HUD's.
        client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, new Velquor.Practice.Server.Spot(600, 500));
        client.UntilInWorld();
        // What the arrival sets off has to be over before the counters are read, or it would be
        // counted as unrest.
        client.Wait(5);
        var (busy, packed) = (0, GuiCanvas.Rebuilds);
        for (var frame = 0; frame < 60; frame++)
        {
            // Nothing but the frame lies between the two readings. Frames that allocate are
            // counted, not bytes, and only what this thread allocates.
            var before = GC.GetAllocatedBytesForCurrentThread();
            Loop.Step();
            busy += GC.GetAllocatedBytesForCurrentThread() > before ? 1 : 0;
        }
        Assert.InRange(busy, 0, 3); // the time, and a ping
        // Rebuilds keeps counting from before, so only the difference belongs to these 60 frames.
        Assert.InRange(GuiCanvas.Rebuilds - packed, 0, 4);
    }

    [Fact]
    public void It_goes_while_the_story_is_told()
    {
        var client = Start(ClientSetup.Phone with { Story = true });
        client.EnterWorld();
        client.Wait(1);
        Assert.Equal((true, 0), (COffline2622MainStory.Showing, Shown));
        COffline2622MainStory.MobilGec25();
        COffline2622MainStory.MobilGec25();
        client.Until(() => !COffline2622MainStory.Showing);
        // The HUD gets two frames to come back after the story has ended.
        client.Step(2);
        Assert.Equal(1, Shown);
    }

    /// <summary>
    /// Meant for one call in each test: a second would replace the first client, and Dispose would
    /// end only the last.
    /// </summary>
    private WholeClient Start(ClientSetup setup) => _client = new WholeClient(setup).Start();
}

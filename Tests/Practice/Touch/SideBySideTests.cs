/*
 * Checks on a running phone client that windows and HUD parts which show together leave each other
 * room. Each test enters the world, opens windows by taps, toggles or commands, often resizes the
 * screen, and waits before it measures, since layout settles over some frames. Places are read
 * through Open, which finds a window by its id among the open ones.
 */
using System.Numerics;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.SkillBarPlay;

namespace Velquor.Tests.Practice;

/// <summary>Windows of the phone that are used together.</summary>
public sealed class SideBySideTests : IDisposable
{
    private static readonly string[] s_pet = ["re_pet_hpbar", "co_pet_hotkey"];

    /// <summary>
    /// xUnit creates the class anew for each test, so every test starts a client of its own and
    /// Dispose ends it.
    /// </summary>
    private readonly WholeClient _client = new WholeClient(ClientSetup.Phone).Start();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_auto_hunt_makes_room_for_the_skill_tree_and_the_tree_fills_the_ring()
    {
        _client.EnterWorld();
        // The taps below need the bar's skills, so the test waits for the loading flag.
        _client.Until(() => Bar.m_bLoaded25);
        _client.Tap("btn_genie_open");
        _client.Tap("btn_04");
        _client.Wait(1);
        _client.Picture("touch/hunt-and-skills");
        var (hunt, tree) = (Open("re_genie"), Open("re_skill"));
        // The rectangle has the window's unscaled width; times its scale it can be added to the
        // position.
        var width = hunt.Rect.Rect.Width * hunt.Entity.LocalScale.X;
        // Either the hunt ends where the tree begins, or it already stands at the left edge and
        // can go no farther.
        Assert.True(hunt.Rect.Pos.X + width <= tree.Rect.Pos.X || hunt.Rect.Pos.X == 0);

        // The windows hide the lines of what they answer.
        _client.Drag(InTree(Sprint), COffline2622Genie.s_pInstance!.ShownArea(3)!);
        _client.Tap("mobil_agac_dokun_string_4");
        _client.Picture("touch/hunt-and-skills-answers");
        // The order matters: the first notice answers the drag of Sprint, the second the tap in
        // the tree.
        Assert.Equal(["Only attack skills can be placed in this slot.", "Skill points can be distributed after the first job change."], _client.Notices);

        _client.Drag(InTree(Strike), COffline2622Genie.s_pInstance.ShownArea(3)!);
        _client.Step(2);
        // The same slot that turned Sprint away takes Strike and now holds its number.
        Assert.Equal(Strike, COffline2622Genie.MobilYuvaDeger25(3));

        _client.Click(COfflineUI.Find(COffline2622Genie.s_pInstance, "btn_close")!); // the tree covers the button that opened it
        _client.Wait(0.5f);
        _client.Picture("touch/ring-skills");
        _client.Drag(InTree(Sprint), Slot(3));
        // The ring takes the very skill that the hunt's slot refused.
        Assert.Equal(Sprint, Bar.OfflineSkillAt(0, 3));
    }

    [Fact]
    public void The_presets_stand_in_the_middle_of_any_screen_until_a_finger_has_moved_them()
    {
        _client.EnterWorld();
        COffline2622HotkeyPreset.Toggle();
        _client.Wait(0.5f);
        var window = Open("re_hotkeypreset");
        var start = window.Rect.Pos;
        // 1920 comes last on purpose: there the window is back at its starting place, with which
        // the drag below is compared.
        foreach (var width in (int[])[1500, 1920])
        {
            AppWindow.Resize(width, 1080);
            _client.Wait(0.5f);
            // One comparison holds two rules: the window is in the middle at both widths, and its
            // place equals the start only at 1920, so at 1500 it must really have moved.
            Assert.Equal((MobilPlatformUi.MerkezKonum(window), width == 1920), (window.Rect.Pos, window.Rect.Pos == start));
        }
        Span<Vector3> corners = stackalloc Vector3[4];
        window.Rect.Corners(corners);
        // Corners 0 and 2 lie across from each other, which gives the middle; 20 pixels below the
        // upper edge the finger meets the title.
        var title = VirtualScreen.ScreenToClient((corners[0].X + corners[2].X) / 2, corners[1].Y - 20);
        _client.Drag((int)title.X, (int)title.Y, (int)title.X - 200, (int)title.Y + 50);
        Assert.True(window.Rect.Pos.X < start.X - 100);
        // The finger also went 50 down, yet the height must stay as it was.
        Assert.Equal(start.Y, window.Rect.Pos.Y);
        var left = window.Rect.Pos;
        // The first toggle closes the window and the second opens it, which must not bring it back
        // to the middle.
        COffline2622HotkeyPreset.Toggle();
        _client.Wait(0.3f);
        COffline2622HotkeyPreset.Toggle();
        _client.Wait(0.5f);
        Assert.Equal(left, Open("re_hotkeypreset").Rect.Pos);
    }

    [Fact]
    public void The_ring_stands_beside_the_bag_on_any_screen()
    {
        _client.EnterWorld();
        MobilRefKomut.Pencere(CGameProcedure.s_pProcMain!, "inv");
        foreach (var (width, height) in ((int, int)[])[(2400, 1080), (1920, 1080), (1024, 768)])
        {
            AppWindow.Resize(width, height);
            _client.Wait(1);
            _client.Picture($"touch/ring-and-bag-{width}");
            var bag = Open("re_inventory");
            // The bag's visible part begins farther in than its rectangle, so that offset, scaled,
            // is added to its position.
            var left = bag.Rect.Pos.X + MobilTakimCerceve.GorunurVoz(bag) * bag.Entity.LocalScale.X;
            // The attack button's right edge may reach the bag's visible edge, but not pass it.
            Assert.InRange(MobilPencereDuzen.Yer(Thumbs.Part("btn_saldir"), bag.Set!.Layers[0].Entity).Max.X, 0, left);
            Assert.Equal(width == 1024, TouchJoystick.Instance!.Obscured); // there the ring has no other room than over the joystick
        }
        // The same command closes the bag. The screen is still 1024 wide, so only the closing can
        // free the joystick.
        MobilRefKomut.Pencere(CGameProcedure.s_pProcMain!, "inv");
        _client.Wait(0.5f);
        Assert.False(TouchJoystick.Instance!.Obscured);
    }

    [Fact]
    public void The_pets_box_is_away_while_the_ring_stands_in_its_place()
    {
        _client.EnterWorld();
        COffline2622Pet.Update(isOut: true, "Wilhelmina", 12, 410, 510, 6300, 42, 100, COffline2622Pet.MODE_ATTACK);
        MobilRefKomut.Pencere(CGameProcedure.s_pProcMain!, "cmd");
        _client.Wait(1);
        _client.Picture("touch/ring-and-pet");
        // The boxes stay open and merely turn transparent; Open would throw if they were closed.
        Assert.All(s_pet, static id => Assert.Equal(0, Open(id).Entity.Get<GuiGroup>()!.Alpha));
        MobilRefKomut.Pencere(CGameProcedure.s_pProcMain!, "cmd");
        _client.Wait(1);
        // Coming back means taking touches again, not just being seen.
        Assert.All(s_pet, static id => Assert.True(Open(id).Entity.Get<GuiGroup>() is { Alpha: 1, BlocksHits: true }));
    }

    [Fact]
    public void The_pets_window_leaves_its_bar_free()
    {
        _client.EnterWorld();
        // The pet has to be out first, or its bars would not be there to compare with.
        COffline2622Pet.Update(isOut: true, "Wilhelmina", 12, 410, 510, 6300, 42, 100, COffline2622Pet.MODE_ATTACK);
        _client.Wait(0.5f);
        COffline2622PetWindow.Toggle2622();
        foreach (var width in (int[])[1920, 2400])
        {
            AppWindow.Resize(width, 1080);
            _client.Wait(1);
            _client.Picture($"touch/pet-window-{width}");
            var window = MobilRefHud.Kutu(Open("re_pet_various_frame"));
            Assert.All(s_pet, id => Assert.True(window.Max.X < MobilRefHud.Kutu(Open(id)).X));
        }
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    public void The_scores_of_a_war_leave_the_pets_bar_free(int width, int height)
    {
        _client.EnterWorld();
        AppWindow.Resize(width, height);
        EventExhibits.Moon(_client);
        _client.Wait(0.5f);
        // Measured before any pet is out, this is the place to which the scores must return.
        var home = MobilRefHud.Kutu(Open("re_score_luna"));
        // Out, away and out again: the middle round proves the way back, and the last leaves the
        // pet out for the final check.
        foreach (var isOut in (bool[])[true, false, true])
        {
            COffline2622Pet.Update(isOut, "Wilhelmina", 12, 410, 510, 6300, 42, 100, COffline2622Pet.MODE_ATTACK);
            _client.Wait(0.5f);
            if (!isOut)
                Assert.Equal(home, MobilRefHud.Kutu(Open("re_score_luna")));
        }
        EventExhibits.Monuments(_client);
        _client.Wait(0.5f);
        _client.Picture($"touch/pet-and-scores-{width}");
        // Both score windows must end to the left of the pet's health bar.
        Assert.All((string[])["re_score_luna", "co_battlescore"], static id => Assert.True(MobilRefHud.Kutu(Open(id)).Max.X < MobilRefHud.Kutu(Open(s_pet[0])).X));
    }

    /// <summary>
    /// Single throws unless exactly one open window has the id, so each call also checks that the
    /// window is open.
    /// </summary>
    private static UiWindow Open(string id) => UiHost.Instance!.NativeSet!.OpenWindows.Single(window => window.Id.Value == id);
}

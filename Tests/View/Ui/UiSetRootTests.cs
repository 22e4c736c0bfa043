/*
 * Checks how a UiSetRoot loads windows from templates, stacks them in layers, closes them and
 * remembers their places. Tests write templates with the helpers of UiTest and step the loop until
 * a window has arrived. Positions count from the upper left corner with y upwards, so a window 50
 * below the top stands at -50. Stacking is read with Order, from back to front.
 */
using System.Numerics;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.View;

public sealed class UiSetRootTests : UiTest
{
    /// <summary>
    /// The style of a window that Escape and CloseAllPopups leave open.
    /// </summary>
    private const uint Hud = UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE;

    [Fact]
    public void A_window_is_loaded_once_and_all_who_wait_get_it_in_turn()
    {
        Template("ferry");
        List<string> got = [];
        Set.Preload("ferry");
        Set.Load("Ferry", window => got.Add("first " + window?.Id));
        Set.Load("ferry", window => got.Add("second " + window?.Id));
        // Even after Preload nobody is called before the loop has stepped. Once the window is
        // there, a further Load calls back before it returns.
        Assert.Empty(got);
        StepUntil(() => got.Count == 2);
        Assert.Equal(["first ferry", "second ferry"], got);
        Assert.Same(Set.Find("FERRY"), Set.Find("ferry"));
        Set.Load("ferry", _ => got.Add("at once"));
        Assert.Equal("at once", got[^1]);
        // One preload and three loads, in two spellings of the id, make a single window, and
        // loading does not open it.
        Assert.Equal((1, false), (Set.WindowCount, Set.IsOpen("ferry")));
    }

    [Fact]
    public void A_window_without_a_template_or_with_a_damaged_one_stays_away_until_it_can_be_loaded()
    {
        using var log = Warnings();
        // A failed load adds 1 and a window adds 100, so the sum tells how often each came.
        var told = 0;
        Set.Load("weir", window => told += window ? 100 : 1);
        Assert.Equal(1, told);
        Assert.Null(Set.LoadSync("weir"));

        // A name without a value makes the template unreadable as JSON. Unlike a missing file,
        // this is only reported after steps of the loop.
        Template("weir", more: """, "nothingOfTheKind" """);
        Set.Load("weir", window => told += window ? 100 : 1);
        StepUntil(() => told == 2);
        Assert.Null(Set.LoadSync("weir"));
        // Two calls of Load and two of LoadSync have failed by now, and there are four warnings.
        Assert.Equal(4, log.Count(line => line.Contains("ui/pc/weir", StringComparison.Ordinal)));

        Template("weir");
        // The earlier failures are not held against the id: with a sound template the sum goes
        // from 2 to 102.
        Set.Load("weir", window => told += window ? 100 : 1);
        StepUntil(() => told == 102);
    }

    [Fact]
    public void A_second_window_of_an_id_has_a_name_of_its_own_which_is_free_again_when_it_goes()
    {
        Template("letter");
        var first = Set.Adopt("Letter", Set.LoadSync("letter")!);
        var second = Set.Adopt("letter", Set.LoadSync("letter")!);
        Assert.Equal(("letter", "letter#2"), (first.Name, second.Name));
        Assert.Same(second, Set.Find("letter#2"));
        second.Entity.Destroy();
        // Destroy frees the count and the name at once, although the entity still has its parent.
        Assert.Equal(1, Set.WindowCount);
        Assert.Same(second.Entity.Parent, first.Entity.Parent);
        Assert.Equal("letter#2", Set.Adopt("letter", Set.LoadSync("letter")!).Name);
    }

    [Fact]
    public void A_window_stands_where_its_template_says_and_the_layers_have_the_size_of_the_games_screen()
    {
        var window = Opened("chart");
        Assert.Equal(new Vector2(100, -50), window.Rect.Pos);
        var layer = Set.Layers[(int)UiLayer.Windows];
        Assert.Same(layer.Entity, window.Entity.Parent);
        // The layer has the game's size and is scaled up to the screen by height: 1080 / 768 is
        // about 1.41, and 1080 / 800 below gives 1.35.
        Assert.Equal((new Vector2(1024, 768), 1080 / 768f), (layer.Size, layer.Entity.LocalScale.X));
        Assert.True(window.Entity.Get<GuiCanvas>());

        (VirtualScreen.VirtualW, VirtualScreen.VirtualH) = (1365, 800);
        Loop.Step();
        Assert.Equal((new Vector2(1365, 800), 1.35f), (layer.Size, layer.Entity.LocalScale.X));
        // A width of zero is refused, and the old one stays.
        Set.SetDesignSize(0, 800);
        Assert.Equal(1365, Set.DesignW);

        AppWindow.Resize(1024, 600); // lower than a canvas may be, which then lacks a sixth of its height
        Loop.Step();
        // Five sixths of 1080 are 900, and 900 / 800 is 1.125.
        Assert.Equal(1.125f, layer.Entity.LocalScale.X, 0.001f);
    }

    [Fact]
    public void Modal_windows_stay_in_front_of_their_layer_with_a_curtain_right_behind_them()
    {
        var map = Opened("map");
        var bag = Opened("bag");
        var question = Opened("question", UISTYLE_MODAL);
        map.Focus();
        // Focus lifts the map over the bag but not over the modal question. The curtain lies
        // directly behind the question and so covers both.
        Assert.Equal(["bag", "map", "KipliPerde", "question"], Order(map));
        Assert.Same(map, Set.TopWindow);

        var other = Opened("other", UISTYLE_MODAL);
        // There is one curtain, which moves behind the newest modal window and so covers the older
        // one too.
        Assert.Equal(["bag", "map", "question", "KipliPerde", "other"], Order(map));
        other.Close();
        Assert.Equal(["bag", "map", "KipliPerde", "question"], Order(map).Where(name => name != "other"));
        // Destroyed without being closed first, the last modal window must still take the curtain
        // down.
        question.Entity.Destroy();
        Assert.False(map.Entity.Parent!.Child("KipliPerde")!.Active);
        Assert.True(bag.IsOpen);
    }

    [Fact]
    public void A_window_that_is_always_on_top_stays_in_front_and_closes_first()
    {
        var options = Opened("options", UISTYLE_ALWAYSTOP);
        var map = Opened("map");
        map.Focus();
        Assert.Equal(["map", "options"], Order(map));
        // Escape goes by what lies in front and not by focus, so options closes although the map
        // was focused last.
        Assert.True(Set.Escape());
        Assert.Equal((true, false), (map.IsOpen, options.IsOpen));
    }

    [Fact]
    public void Escape_closes_the_front_window_that_it_can_close()
    {
        var map = Opened("map");
        var bar = Opened("bar", Hud);
        var hint = Opened("hint");
        hint.SetKind(WindowKind.Overlay);
        Assert.Same(Set.Layers[(int)UiLayer.Overlay].Entity, hint.Entity.Parent);
        // The bar and the hint were opened after the map, but Escape passes over both.
        Assert.True(Set.Escape());
        Assert.False(map.IsOpen);
        Assert.False(Set.Escape());
        // When this hook answers true, Escape does too, even with nothing left to close. It is
        // static, so it is cleared again.
        UiSetRoot.EscapeOncesi = () => true;
        Assert.True(Set.Escape());
        UiSetRoot.EscapeOncesi = null;

        map.Open();
        var question = Opened("question", UISTYLE_MODAL);
        Set.CloseAllPopups();
        Assert.Equal((false, false, true, true), (map.IsOpen, question.IsOpen, bar.IsOpen, hint.IsOpen));
    }

    [Fact]
    public void A_window_opens_where_the_character_left_it_but_never_outside_the_screen()
    {
        TestPlayer.Name = "Merel";
        var map = Opened("map");
        map.Rect.Pos = new Vector2(814, -20); // 10 from the right edge
        Set.OnUserMoved(map);
        map.Close();
        map.Rect.Pos = default;
        map.Open();
        Assert.Equal(new Vector2(814, -20), map.Rect.Pos);
        map.Dock(Edge.BottomRight, 0.5f, 0.5f, 0, 0);
        // The window measures 200 by 100, so 1024 - 200 = 824 and 768 - 100 = 668.
        Assert.Equal(new Vector2(824, -668), map.Rect.Pos);
        map.Rect.Pos = new Vector2(814, -20);
        Set.OnUserMoved(map);

        Set.SetDesignSize(2048, 768);
        map.Open();
        // The gap of 10 to the right edge is kept on the wider screen: 2048 - 200 - 10 = 1838.
        Assert.Equal(new Vector2(1838, -20), map.Rect.Pos);
        map.Rect.Size = new Vector2(3000, 100);
        map.Open();
        // Wider than the screen, the window cannot fit, and its left edge wins.
        Assert.Equal(new Vector2(0, -20), map.Rect.Pos);

        TestPlayer.Name = "Harl";
        map.Rect.Pos = new Vector2(5, -5);
        map.Open();
        // Places are kept by character; Harl has none yet, so the window stays where it is.
        Assert.Equal(new Vector2(5, -5), map.Rect.Pos);

        // The HUD keeps its places elsewhere, and a hint always comes at its own.
        map.SetKind(WindowKind.Hud);
        Set.OnUserMoved(map);
        Assert.Equal(0, WindowLayoutStore.Instance.Count("Harl"));
        map.SetKind(WindowKind.Overlay);
        Set.OnUserMoved(map);
        map.Rect.Pos = default;
        map.Open();
        // The hint's place was stored, as the count shows, but Open does not use it.
        Assert.Equal((1, Vector2.Zero), (WindowLayoutStore.Instance.Count("Harl"), map.Rect.Pos));
    }

    [Fact]
    public void All_windows_for_small_screens_are_loaded_ahead()
    {
        // Set before the templates are written, so that they land at the addresses of this set.
        UiSets.Override = UiSet.Mobil;
        Template("map");
        Template("bag");
        // This record is static. It is emptied so that the first Create has both windows to load;
        // the second finds nothing left to do.
        UiSetRoot.s_Isitilan.Clear();
        UiSetRoot.Create(UiSet.Mobil);
        Assert.Equal(2, UiSetRoot.SicakBekleyen);
        StepUntil(() => UiSetRoot.SicakHazir == 2);
        UiSetRoot.Create(UiSet.Mobil);
        Assert.Equal(0, UiSetRoot.SicakBekleyen);
    }

    private static IEnumerable<string> Order(UiWindow window)
    {
        foreach (var child in window.Entity.Parent!)
            yield return child.Name;
    }
}

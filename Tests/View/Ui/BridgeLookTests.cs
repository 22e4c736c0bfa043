/*
 * Checks how states, texts, visibility and places set on the game's controls reach the engine
 * objects that mirror them. A test writes a template with Template and Node, loads it with Load,
 * changes a control by its own methods and reads the mirrored object through Go. Most changes show
 * at once, but the visibility of a window inside a window waits for Loop.Step. Regions are counted
 * from the top left of the screen, while positions of engine objects are relative to their parent
 * with y pointing up.
 */
using System.Numerics;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.View;

/// <summary>What shows of a window, and how its controls look.</summary>
public sealed class BridgeLookTests : BridgeTest
{
    private const string Reference = """, "generatorVersion": 200 """;
    /// <summary>
    /// Node puts the comma before components itself, so this starts without one, unlike Reference
    /// and the meta fragments.
    /// </summary>
    private const string Swapped = """{ "type": "GuiImage" }, { "type": "GuiButton", "look": "Swap" }""";

    [Fact]
    public void A_button_shows_the_picture_of_its_state()
    {
        // The two images have the same type and place; the "reserved": 1 in the meta of "down"
        // marks it as the picture of the pressed state.
        Template("ferry", kids: Node(UiNodeType.Button, "bell", 0, 0, 40, 20, """{ "type": "GuiButton" }""",
            string.Join(',', Node(UiNodeType.Image, "normal", 0, 0, 40, 20), Node(UiNodeType.Image, "down", 0, 0, 40, 20, meta: """, "reserved": 1 """), Node(UiNodeType.String, "caption", 0, 0, 40, 20))));
        var bell = COfflineUI.Find<CQ7UIButton>(Load(new CQ7UIBase()), "bell")!;
        // There is no picture for the disabled state, so it shows "normal" and merely stops
        // reacting. NORMAL comes last to prove that a disabled button reacts again.
        foreach (var (state, isDown, reacts) in ((byte, bool, bool)[])[(UI_STATE_BUTTON_DOWN, true, true), (UI_STATE_BUTTON_DISABLE, false, false), (UI_STATE_BUTTON_NORMAL, false, true)])
        {
            bell.SetState(state);
            Assert.Equal((isDown, !isDown, true, reacts), (Shows("down"), Shows("normal"), Shows("caption"), Go(bell).Get<GuiButton>()!.Interactable));
        }

        bool Shows(string id) => Go(bell.GetChildByID(id)!).Active;
    }

    [Fact]
    public void A_newer_design_greys_what_it_has_no_drawing_for()
    {
        Template("ferry", more: Reference, kids: Node(UiNodeType.Button, "bell", 0, 0, 40, 20, Swapped) + "," + Node(UiNodeType.Button, "oar", 50, 0, 40, 20, Swapped));
        var window = Load(new CQ7UIBase());
        // A sprite named "bell_gri" counts as no drawing: disabling empties OnDisabled and tints
        // the image to half brightness. "oar_pasif" is kept and shown in full white.
        foreach (var (id, name, light) in ((string, string, float)[])[("bell", "bell_gri", 0.5f), ("oar", "oar_pasif", 1)])
        {
            var button = COfflineUI.Find<CQ7UIButton>(window, id)!;
            var (shown, image) = (Go(button).Get<GuiButton>()!, Go(button).Get<GuiImage>()!);
            shown.OnPressed = Drawing("pressed");
            shown.OnSelected = Drawing("selected");
            shown.OnDisabled = Drawing(name);
            button.SetState(UI_STATE_BUTTON_DISABLE);
            Assert.Equal((new Color(light, light, light), light == 1), (image.Color, (bool)shown.OnDisabled));
            // Pressing has to undo the grey as well as change the sprite, otherwise "bell" would
            // stay at 0.5.
            button.SetState(UI_STATE_BUTTON_DOWN);
            Assert.Equal((Color.White, "pressed"), (image.Color, image.Sprite!.Name));
            // At rest the button shows the OnSelected sprite, not a sprite of its own image.
            button.SetState(UI_STATE_BUTTON_NORMAL);
            Assert.Equal("selected", image.Sprite.Name);
        }
    }

    [Fact]
    public void A_button_that_stays_down_keeps_its_picture_under_the_pointer()
    {
        Template("ferry", kids: Node(UiNodeType.Button, "bell", 0, 0, 40, 20, Swapped));
        var bell = COfflineUI.Find<CQ7UIButton>(Load(new CQ7UIBase()), "bell")!;
        var (shown, image) = (Go(bell).Get<GuiButton>()!, Go(bell).Get<GuiImage>()!);
        (shown.OnPressed, shown.OnSelected) = (Drawing("pressed"), Drawing("selected"));
        // While the game holds the button down, Look is None, so the engine has no swap left that
        // could replace "pressed" when the pointer passes. NORMAL sets it back to Swap.
        bell.SetState(UI_STATE_BUTTON_DOWN);
        Assert.Equal((GuiLook.None, "pressed"), (shown.Look, image.Sprite!.Name));
        bell.SetState(UI_STATE_BUTTON_NORMAL);
        Assert.Equal((GuiLook.Swap, "selected"), (shown.Look, image.Sprite.Name));
    }

    [Fact]
    public void A_text_shows_the_lines_that_the_game_has_scrolled_to_in_the_games_font()
    {
        Template("ferry", kids: Node(UiNodeType.String, "log", 0, 0, 90, 80, """{ "type": "GuiText", "size": 10 }"""));
        var log = COfflineUI.Find<CQ7UIString>(Load(new CQ7UIBase()), "log")!;
        var shown = Go(log).Get<GuiText>()!;
        log.SetString("one\ntwo\nthree");
        // Start lines count from zero, so 1 leaves out "one". The size is still the template's 10,
        // as the game has set no font yet.
        log.SetStartLine(1);
        Assert.Equal(("two\nthree", 10f), (shown.Text, shown.Size));
        // 15 becomes 20, the ratio of points to pixels at 96 dots per inch (15 * 96 / 72). The
        // scrolled text has to survive the change of font.
        log.SetFont("Arial", 15, true, false);
        Assert.Equal(("two\nthree", 20f, FontBits.Bold), (shown.Text, shown.Size, shown.Bits));
    }

    [Fact]
    public void What_the_phones_layout_hides_stays_hidden_until_the_game_asks_for_it()
    {
        Template("ferry", kids: Node(UiNodeType.Group15, "group", 0, 0, 90, 50, """{ "type": "MobilRefGizli" }""", Node(UiNodeType.Image, "inside", 0, 0, 9, 9, """{ "type": "MobilRefGizli" }""")));
        var group = COfflineUI.Find(Load(new CQ7UIBase()), "group")!;
        group.SetVisible(false);
        // Showing the control the usual way is not enough: the object stays inactive until Unhide
        // is called.
        group.SetVisible(true);
        Assert.False(Go(group).Active);
        // Switched off by hand, so that the check below proves that Unhide reaches the children
        // too.
        Go(group.m_Children[0]).Active = false;
        Bridge.Unhide(group);
        Assert.Equal((true, true), (Go(group).Active, Go(group.m_Children[0]).Active));
    }

    [Fact]
    public void A_window_inside_a_window_follows_at_the_end_of_the_frame_and_goes_with_its_control()
    {
        Template("ferry");
        Template("map");
        var window = Load(new CQ7UIBase());
        var map = new CQ7UIBase();
        // The parent is the window and not the manager, which is why Load is not used here.
        map.Init(window);
        Assert.True(map.LoadFromFile(@"ui\map.uif"));
        // Kept in a variable because Go asserts that the control still has an object, which no
        // longer holds after Dispose.
        var go = Go(map);
        Assert.Equal((Go(window), true), (go.Parent, go.Active));
        // The object stays active until the step ends the frame. Dispose below needs no step: the
        // object is gone at once.
        map.SetVisible(false);
        Assert.True(go.Active);
        Loop.Step();
        Assert.False(go.Active);
        map.Dispose();
        Assert.Equal((false, 0), (go.Alive, Go(window).ChildCount));
    }

    [Fact]
    public void A_picture_is_cut_by_the_area_that_it_lies_in()
    {
        // With Node's default offset of (100, 50), "round" spans x 100 to 140 and "box" 150 to
        // 190, both y 50 to 90.
        Template("ferry", more: Reference, kids: string.Join(',',
            Node(UiNodeType.Area, "round", 0, 0, 40, 40, """{ "type": "MobilRefDaire" }"""), Node(UiNodeType.Area, "box", 50, 0, 40, 40, """{ "type": "GuiRectMask" }""")));
        var window = Load(new CQ7UIBase());
        var (round, box) = (Go(COfflineUI.Find(window, "round")!), Go(COfflineUI.Find(window, "box")!));
        round.Get<MobilRefDaire>()!.material = new Material(Shader.Find("Velquor/UI/DaireKirp")!);
        var face = new CQ7UIImage();
        face.Init(window);
        // The face is 18 wide. At 130 it ends at 148, past the edge of "round", and still belongs
        // to it; at 300 it meets neither area and hangs on the window itself.
        foreach (var (left, cutBy) in ((int, Entity)[])[(110, round), (130, round), (160, box), (300, Go(window))])
        {
            face.SetRegion(new _RECT(left, 60, left + 18, 78));
            Assert.Equal((cutBy, cutBy == round), (Go(face).Parent, (bool)Go(face).Get<GuiImage>()!.Material));
            // The position counts from the parent's left edge: 160 - 150 = 10 in "box", 130 - 100
            // = 30 in "round", 300 - 100 = 200 in the window.
            Assert.Equal(left - (cutBy == box ? 150 : 100), Go(face).Rect!.Pos.X);
        }
    }

    /// <summary>
    /// The areas are 50 apart, so moving by 50 puts "left" exactly where "right" was; a face
    /// matched against areas that have not moved yet would change its parent. Moving by -300 takes
    /// both areas off the screen.
    /// </summary>
    [Theory]
    [InlineData(7, 0)]
    [InlineData(50, 0)]
    [InlineData(-300, 80)]
    public void A_cut_picture_goes_with_its_window(int dx, int dy)
    {
        Template("ferry", more: Reference, kids: string.Join(',', Node(UiNodeType.Area, "left", 0, 0, 40, 40, """{ "type": "GuiRectMask" }"""), Node(UiNodeType.Area, "right", 50, 0, 40, 40, """{ "type": "GuiRectMask" }""")));
        var window = Load(new CQ7UIBase());
        CQ7UIImage[] faces = [new(), new()];
        for (var i = 0; i < 2; i++)
        {
            faces[i].Init(window);
            // Face i starts 4 to the right of and 6 below the corner of area i, at (100 + 50 * i,
            // 50). That gives (4, -6) in the engine, before and after the move.
            faces[i].SetRegion(new _RECT(104 + 50 * i, 56, 122 + 50 * i, 74));
        }
        window.MoveOffset(dx, dy);
        Assert.Equal([("left", new Vector2(4, -6)), ("right", new Vector2(4, -6))], faces.Select(face => (Go(face).Parent!.Name, Go(face).Rect!.Pos)));
    }

    /// <summary>
    /// The sprites share one white texture, so tests tell them apart by Name.
    /// </summary>
    private static Sprite Drawing(string name) => new(Texture.White, new RectF(0, 0, 1, 1), new Vector2(0.5f)) { Name = name };
}

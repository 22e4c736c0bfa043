/*
 * Checks that the engine's objects keep up with the game's tree of controls. Template and Node
 * describe a window, Load builds it, and Go leads from a control of the game to its Entity. The
 * tests then add, copy, move, remove or dispose controls through the game's own methods and look
 * at the entities, while NotingWindow keeps the messages it gets in News. Some things wait for a
 * frame, such as the rows of a list and the opening of a window made by code.
 */
using System.Numerics;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.View;

/// <summary>Lists, and controls that come and go while their window stands.</summary>
public sealed class BridgeChildrenTests : BridgeTest
{
    private const string List = """{ "type": "UiListStyle", "content": "&content", "fontSize": 12, "bold": true }""";
    private const string Content = """{ "name": "content", "rect": {}, "components": [ { "type": "GuiStack" } ] }""";
    private const string Text = """{ "type": "GuiText", "size": 12 }""";

    [Fact]
    public void A_list_fills_its_rows_once_a_frame_and_keeps_them()
    {
        Template("ferry", kids: Node(UiNodeType.List, "places", 0, 0, 90, 90, List, Content));
        var window = Load(new NotingWindow());
        var list = COfflineUI.Find<CQ7UIList>(window, "places")!;
        var content = Go(list).Child("content")!;
        for (var i = 0; i < 12; i++)
            list.AddString($"Landing {i}");
        list.SetCurSel(1);
        // Adding only notes the rows. They are made together in the next step, so twelve strings
        // cost one filling.
        Assert.Equal(0, content.ChildCount);
        Loop.Step();
        Assert.Equal(12, content.ChildCount);
        Assert.Equal(["Landing 0", "Landing 1"], Children(content)[..2].Select(row => row.Get<GuiText>()!.Text));
        // The second row was chosen before there were any rows, and must still come out in the
        // colour of the selection.
        Assert.Equal([Color.White, new Color(1, 1, 76 / 255f)], Children(content)[..2].Select(row => row.Get<GuiText>()!.Color));
        // The 12 of the style is shown as 12 × 4 / 3 = 16.
        Assert.Equal((FontBits.Bold, 16f), (content.ChildAt(0).Get<GuiText>()!.Bits, content.ChildAt(0).Get<GuiSize>()!.PreferredHeight));

        // A click on the row's object must move the selection of the game's list and tell the
        // window.
        content.ChildAt(2).Get<PortListRow>()!.OnPointerClick(new PointerEvent());
        Assert.Equal((2, ("places", UIMSG_LIST_SELCHANGE)), (list.m_iCurSel, window.News[^1]));
        Bridge.ListRowClicked(list, 3, isDouble: true);
        Assert.Equal(("places", UIMSG_LIST_DBLCLK), window.News[^1]);

        list.ResetContent();
        list.AddString("Home");
        Loop.Step();
        // Rows are kept for later use: twelve objects remain, and the eleven without a string are
        // inactive.
        Assert.Equal((12, 1), (content.ChildCount, Children(content).Count(row => row.Active)));
    }

    [Fact]
    public void What_the_game_adds_stands_in_front_and_goes_with_its_control()
    {
        Template("bag", kids: string.Join(',', Node(UiNodeType.Area, "0", 0, 0, 40, 40), Node(UiNodeType.String, "0", 0, 0, 40, 40, Text), Node(UiNodeType.Image, "lid", 0, 0, 9, 9)));
        var window = Load(new CQ7UIBase(), "bag");
        Picture("ui/simge/esya/itemicon_eel", 32, 32);
        var group = new CQ7UIBase { m_szID = "group" };
        var icon = new CQ7UIIcon { m_szID = "eel" };
        group.AddChild(icon);
        icon.SetTex(@"ui\itemicon_eel.dxt");
        // A region in screen coordinates, 32 × 32 like the picture. With the window's corner at
        // (100, 50) the icon comes to (4, -4) in it, as y counts upwards in the engine.
        icon.SetRegion(new _RECT(104, 54, 136, 86));
        window.AddChild(group);
        Assert.Equal(Go(group), Go(icon).Parent);
        // The icon already has a parent, so this moves its object from the group to the window.
        window.AddChild(icon);
        COffline2622Window.Backdrop25(window, window.m_rcRegion, 0xFF203040);
        // The picture arrives some frames later, so the test waits for the sprite.
        StepUntil(() => Go(icon).Get<GuiImage>()!.Sprite);
        // The backdrop comes first although it was added last. The area and the count share the id
        // 0, and the count is the one at the end, in front of the icon.
        Assert.Equal(["CQ7UIImage", "0", "lid", "group", "eel", "0"], Children(Go(window)).Select(child => child.Name)); // the count stays readable
        Assert.Equal(new Vector2(4, -4), Go(icon).Rect!.Pos);

        // Held before the control is disposed, to see that its object dies with it.
        var (icons, lid) = (Go(icon), window.GetChildByID("lid")!);
        icon.Dispose();
        Assert.False(icons.Alive);
        window.RemoveChild(lid);
        Assert.False(Go(lid).Active); // it may come back
        window.AddChild(lid);
        Assert.True(Go(lid).Active);
    }

    [Fact]
    public void A_text_of_the_game_is_written_in_the_font_that_the_game_gives_it()
    {
        Template("ferry", kids: Node(UiNodeType.String, "title", 0, 0, 90, 20, Text));
        var window = Load(new CQ7UIBase());
        var (title, more) = (COfflineUI.Find<CQ7UIString>(window, "title")!, new CQ7UIString());
        // The other way round from SetFont: size 12 of the layout is 12 × 3 / 4 = 9 for the game.
        Assert.Equal(9, title.GetFontHeight());
        // This text has no node in the template and gets its object through Init.
        more.Init(window);
        more.SetString("Eels");
        foreach (var text in (CQ7UIString[])[title, more])
        {
            text.SetFont("Arial", 12, true, false);
            Assert.Equal((16, FontBits.Bold), (Go(text).Get<GuiText>()!.Size, Go(text).Get<GuiText>()!.Bits));
        }
    }

    [Fact]
    public void Copied_rows_have_objects_of_their_own()
    {
        Template("ferry", kids: Node(UiNodeType.Base, "row", 0, 0, 180, 20, kids: string.Join(',',
            Node(UiNodeType.Image, "ground", 0, 0, 180, 20, """{ "type": "GuiImage", "color": [1, 0, 0, 1] }"""),
            Node(UiNodeType.Button, "go", 150, 0, 30, 20, """{ "type": "GuiButton" }""", inX: 100),
            Node(UiNodeType.String, "name", 4, 0, 90, 20, Text))));
        var window = Load(new CQ7UIBase());
        var row = window.GetChildByID("row")!;
        // Puts the button's object before the picture's, so a copy that paired controls and
        // objects by position would mix them up.
        Go(row).ChildAt(1).SiblingIndex = 0; // whatever the order of the objects
        var copies = Enumerable.Range(1, 3).Select(i => COfflineUI.CloneAt(row, window, 100, 50 + 20 * i, $"row{i}")!).ToArray();
        copies[1].GetChildByID<CQ7UIString>("name")!.SetString("Merel");
        copies[1].GetChildByID("go")!.SetVisible(false);
        Assert.Equal(["", "Merel", ""], copies.Select(copy => Go(copy.GetChildByID("name")!).Get<GuiText>()!.Text));
        Assert.Equal([true, false, true], copies.Select(copy => Go(copy.GetChildByID("go")!).Active));
        // The copies are asked for at y 70, 90 and 110 on the screen, which is 20, 40 and 60 below
        // the window's corner.
        Assert.Equal([new(0, -20), new(0, -40), new Vector2(0, -60)], copies.Select(copy => Go(copy).Rect!.Pos));
        Assert.Equal(new Vector2(150, 0), Go(copies[2].GetChildByID("go")!).Rect!.Pos);
        Assert.All(copies, copy => Assert.Equal(new Color(1, 0, 0), Go(copy.GetChildByID("ground")!).Get<GuiImage>()!.Color));

        var go = Go(copies[0]);
        copies[0].Dispose();
        // The row itself and two copies are left.
        Assert.Equal((false, 3), (go.Alive, Go(window).ChildCount));
    }

    [Fact]
    public void A_window_that_only_code_knows_gets_one_of_the_engine_for_its_copies()
    {
        Template("ferry", kids: Node(UiNodeType.Image, "ornament", 0, 0, 20, 20, """{ "type": "GuiImage" }"""));
        // Loaded without being set up as a window, just to have something to copy from.
        var template = new CQ7UIBase();
        Assert.True(template.LoadFromFile(@"ui\ferry.uif"));
        var (window, group) = (new NotingWindow(), new CQ7UIBase());
        window.Init(CGameProcedure.s_pUIMgr);
        window.SetRegion(new _RECT(10, 20, 210, 120));
        window.AddChild(group);
        var copy = COfflineUI.Clone(template.m_Children[0], group)!;
        // The engine's window is named after the class in small letters, with kod_ in front.
        var shown = Set.Find("kod_notingwindow")!;
        // It takes its place from the region at once but opens with the next step.
        Assert.Equal((false, new Vector2(10, -20), Go(group)), (shown.IsOpen, shown.Rect.Pos, Go(copy).Parent));
        Loop.Step();
        Assert.True(shown.IsOpen);
        window.Dispose();
        Assert.Null(Set.Find("kod_notingwindow"));
    }

    [Fact]
    public void A_released_window_is_not_closed_as_the_player_would()
    {
        Template("ferry", kids: Node(UiNodeType.Button, "btn_close", 0, 0, 9, 9));
        var window = Load(new NotingWindow());
        var close = window.m_Children[0];
        // Taking the button out and putting it back must not leave a second link that reports a
        // click when the window goes.
        window.RemoveChild(close);
        window.AddChild(close);
        window.Dispose();
        Assert.Empty(window.News);
        Assert.Equal((false, 0), (Bridge.IsBridged(close), Set.WindowCount));
    }

    private static Entity[] Children(Entity of) => [.. Enumerable.Range(0, of.ChildCount).Select(of.ChildAt)];
}

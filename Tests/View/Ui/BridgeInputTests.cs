/*
 * Plays a finger on the engine's objects and checks what reaches the game's controls, and the
 * other way round. Tap, Point and Hold act on the entity that Go finds for a control, the bridge
 * passes the change on, and NotingWindow keeps the messages in News. The tests also set values
 * from the game's side and read them back from the engine's components, so both sides have to
 * agree after a change on either.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.View;

public sealed class BridgeInputTests : TouchTest
{
    /// <summary>
    /// Two components in one string, put as they are into the list of a node.
    /// </summary>
    private const string Button = """{ "type": "GuiImage" }, { "type": "GuiButton" }""";

    [Fact]
    public void A_tap_on_a_button_reaches_the_window()
    {
        // Boots has the style of a check button, so a tap turns it on or off, while bell only
        // reports its click.
        Template("ferry", kids: string.Join(',',
            Node(UiNodeType.Button, "bell", 0, 0, 40, 20, Button),
            Node(UiNodeType.Button, "boots", 50, 0, 40, 20, Button, meta: $""", "style": {UISTYLE_BTN_CHECK} """)));
        var window = Load(new NotingWindow());
        var (bell, boots) = (COfflineUI.Find<CQ7UIButton>(window, "bell")!, COfflineUI.Find<CQ7UIButton>(window, "boots")!);
        Tap(Go(bell));
        Assert.Equal([("bell", UIMSG_BUTTON_CLICK)], window.News);

        foreach (var isTicked in (bool[])[true, false])
        {
            Tap(Go(boots));
            Assert.Equal(isTicked, boots.CheckOn25);
        }
        boots.SetState(UI_STATE_BUTTON_DOWN); // ticked by code
        Tap(Go(boots));
        Assert.False(boots.CheckOn25);

        // Bell was tapped once before, so a single message at the end means that the disabled
        // button sent none.
        bell.SetState(UI_STATE_BUTTON_DISABLE);
        Tap(Go(bell));
        Assert.Single(window.News, events => events.Id == "bell");
    }

    [Fact]
    public void Bars_move_the_games_and_stop_where_those_can()
    {
        const string knob = """{ "name": "knob", "rect": { "anchorMin": [0, 0], "anchorMax": [1, 0.2], "size": [0, 0] }, "components": [ { "type": "GuiImage" } ] }""";
        Template("ferry", kids: string.Join(',',
            Node(UiNodeType.ScrollBar, "wind", 0, 0, 20, 90, """{ "type": "GuiImage" }, { "type": "GuiScrollBar", "knob": "&knob" }""",
                Node(UiNodeType.TrackBar, "track", 0, 0, 20, 90, """{ "type": "UiRange", "max": 3 }""", knob)),
            Node(UiNodeType.TrackBar, "lamp", 50, 0, 90, 20, """{ "type": "GuiImage" }, { "type": "GuiSlider" }, { "type": "UiRange", "max": 10, "value": 4 }""")));
        var window = Load(new NotingWindow());
        var wind = COfflineUI.Find<CQ7UIScrollBar>(window, "wind")!;
        var bar = Go(wind).Get<GuiScrollBar>()!;
        var hold = bar.Entity.Get<UiKaydirmaTut>()!;
        Point(Go(wind), 0.5f, 0.9f);
        Hold(true);
        bar.Value = 0.5f;
        Assert.Equal((2, true), (wind.GetCurrentPos(), hold.Tutuluyor)); // 1.5 goes to the even number
        // While the finger holds the bar, a position set by the game must not pull it away. It
        // shows once the finger lets go, as 1 of 3.
        wind.SetCurrentPos(1);
        Assert.Equal(0.5f, bar.Value);
        Hold(false);
        Assert.Equal((1 / 3f, false), (bar.Value, hold.Tutuluyor));
        wind.SetCurrentPos(3);
        Assert.Equal(1, bar.Value);

        var lamp = COfflineUI.Find<CQ7UITrackBar>(window, "lamp")!;
        var slider = Go(lamp).Get<GuiSlider>()!;
        // The start value 4 of 10 puts the slider at 0.4.
        Assert.Equal((4, 0.4f), (lamp.m_iCurPos, slider.Value));
        // 2.5 is rounded to the even 2, and 2.1 gives 2 again. Both moves send a message, though
        // the position stays the same the second time.
        foreach (var value in (float[])[0.25f, 0.21f])
        {
            slider.Value = value;
            Assert.Equal(2, lamp.m_iCurPos);
        }
        Assert.Equal(2, window.News.Count(events => events == ("lamp", UIMSG_TRACKBAR_POS)));
        Assert.Equal(("wind", UIMSG_SCROLLBAR_POS), window.News[0]);
    }

    [Fact]
    public void A_box_and_the_games_say_the_same()
    {
        Template("ferry", kids: Node(UiNodeType.Edit, "name", 0, 0, 90, 20, """{ "type": "GuiImage" }, { "type": "GuiInput", "textPart": "&shown" }""",
            Node(UiNodeType.String, "shown", 0, 0, 90, 20, """{ "type": "GuiText", "text": "Eels" }""")));
        var window = Load(new NotingWindow());
        var edit = COfflineUI.Find<CQ7UIEdit>(window, "name")!;
        var box = Go(edit).Get<GuiInput>()!;
        // The text of the child named in textPart is what the game's box starts with.
        Assert.Equal("Eels", edit.GetString());
        Tap(Go(edit));
        // One tap must give the focus to the game's box and the engine's alike.
        Assert.Equal((true, true, true), (edit.HaveFocus(), PortBridge.HasNativeEdit(edit), PortBridge.NativeEditFocused));
        box.Text = "Şişko";
        // The game keeps text in its own form, so the typed words are compared after ToGame.
        Assert.Equal(Q7Lang.ToGame("Şişko"), edit.GetString());
        edit.SetString("Pim");
        Assert.Equal("Pim", box.Text);
        box.Submitted.Raise(box.Text);
        // The manager has a turn before the window is asked for the return.
        CGameProcedure.s_pUIMgr!.Tick();
        Assert.Equal([("name", UIMSG_EDIT_RETURN)], window.News);
        edit.KillFocus();
        Assert.False(box.Accepting);
    }

    [Fact]
    public void Taps_beside_the_controls_are_clicks_of_a_mouse()
    {
        Template("ferry", kids: Node(UiNodeType.Area, "shore", 20, 20, 40, 40) + "," + Node(UiNodeType.Static, "fog", 100, 0, 50, 50, """{ "type": "GuiImage" }, { "type": "MobilRefKarart" }"""));
        var window = Load(new NotingWindow());
        // The fractions count from the lower left: 0.15 × 200 = 30 across and (1 - 0.7) × 100 = 30
        // down, which is inside the shore.
        Tap(Go(window), 0.15f, 0.7f); // (30, 30) in a window of 200 x 100
        Assert.Equal(("shore", UIMSG_BUTTON_CLICK), window.News[0]);
        // The window's corner at (100, 50) plus (30, 30).
        Assert.Equal(new _POINT(130, 80), TouchInput.Cursor);
        Assert.Equal(TouchInput.Cursor, CGameProcedure.s_pLocalInput!.MouseGetPos());
        window.SetPos(100, 50);
        // Kept to show that the tap on the fog does not even move the game's mouse.
        var seen = CQ7UIBase.s_ptMouse25;
        Tap(Go(COfflineUI.Find(window, "fog")!)); // too dark to touch
        Assert.Equal(seen, CQ7UIBase.s_ptMouse25);
    }

    [Fact]
    public void With_a_mouse_the_games_manager_has_the_clicks()
    {
        // With this set, the tap that reaches the window in the first test sends no message, as
        // the bridge leaves clicks to the manager.
        UiNative25.PortMouse = true;
        Template("ferry", kids: Node(UiNodeType.Button, "bell", 0, 0, 40, 20, Button));
        var window = Load(new NotingWindow());
        Tap(Go(COfflineUI.Find(window, "bell")!));
        Assert.Empty(window.News);
    }
}

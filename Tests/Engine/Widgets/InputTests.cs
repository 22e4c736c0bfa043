namespace Velquor.Tests.Engine.Widgets;

/// <summary>A box of 100 x 20 at the lower left corner, and a keyboard. "|" in an expected text is the caret, and "[" the other end of what is marked.</summary>
public sealed class InputTests : WidgetTest
{
    private readonly GuiInput input;
    private readonly GuiText text;
    private readonly Keyboard keys;
    private readonly List<string> told = [];

    public InputTests()
    {
        keys = Keyboard.Current!;
        input = Box("input", Canvas, 0, 0, 100, 20).Add<GuiInput>();
        text = Text("text");
        (input.TextPart, input.Placeholder) = (text, Text("placeholder"));
        foreach (var (signal, name) in new[] { (input.Changed, "changed"), (input.Submitted, "submitted"), (input.Selected, "selected"), (input.Deselected, "deselected") })
            signal.Add(now => told.Add($"{name} {now}"));
        Point(500, 500);
    }

    private GuiText Text(string name)
    {
        var rect = new Entity(name, input.Entity, rect: true).Rect!;
        rect.AnchorMax = Vector2.One;
        rect.Size = default;
        rect.AnchorMin = default;
        var text = rect.Entity.Add<GuiText>();
        (text.Size, text.Align) = (14, TextAlign.Left | TextAlign.Middle);
        return text;
    }

    private void Type(string typed)
    {
        foreach (var c in typed)
            keys.Text.Raise(c);
    }

    // Such as "ctrl+shift+LeftArrow A".
    private void Strike(string struck)
    {
        foreach (var one in struck.Split(' '))
        {
            var parts = one.Split('+');
            var held = new KeyboardState();
            held[Key.LeftCtrl] = parts.Contains("ctrl");
            held[Key.LeftMeta] = parts.Contains("cmd");
            held[Key.LeftShift] = parts.Contains("shift");
            held[Key.RightAlt] = parts.Contains("alt");
            Input.Queue(keys, held);
            Ombra.Loop.Step();
            keys.Struck.Raise(Enum.Parse<Key>(parts[^1]));
        }
        Input.Queue(keys, new KeyboardState());
        Ombra.Loop.Step();
    }

    private float X(int place) => text.Entity.ToWorld.M41 + text.CaretAt(place).X;

    private void Marked(string expected)
    {
        AppWindow.Clipboard = "";
        var plain = expected.Replace("[", "").Replace("|", "");
        Assert.Equal(plain, input.Text);
        Strike("ctrl+C");
        int caret = expected.IndexOf('|'), other = expected.IndexOf('[');
        Assert.Equal(other < 0 ? "" : plain[Math.Min(caret, other)..(Math.Max(caret, other) - 1)], AppWindow.Clipboard);
    }

    [Fact]
    public void Only_what_is_selected_takes_the_keyboard()
    {
        Type("x");
        Assert.True(input.Placeholder!.Enabled);
        Point(50, 10);
        Click();
        Type("ığ\u0001şİ\b");
        Assert.Equal(("ığş", "ığş", false), (input.Text, text.Text, input.Placeholder.Enabled));
        Point(500, 500);
        Hold(right: true);
        Hold();
        Assert.True(input.Accepting);
        Click();
        Type("y");
        Assert.Equal((false, "ığş"), (input.Accepting, input.Text));
        input.Activate();
        Type("\rz");
        input.Deactivate();
        Assert.Equal("selected |changed ı|changed ığ|changed ığş|changed ığşİ|changed ığş|deselected ığş|selected ığş|submitted ığş|changed ığşz|deselected ığşz", string.Join('|', told));
    }

    [Fact]
    public void On_a_Mac_the_commands_are_those_with_Cmd()
    {
        input.Activate();
        Type("kalkan");
        Platform.IsMac = true;
        try
        {
            Strike("ctrl+A ctrl+X");
            Assert.Equal("kalkan", input.Text);
            Strike("cmd+A cmd+X");
            Assert.Equal(("", "kalkan"), (input.Text, AppWindow.Clipboard));
        }
        finally
        {
            Platform.IsMac = false;
        }
    }

    [Theory]
    [InlineData("End", "eski kılıç, yeni kalkan|")]
    [InlineData("Home", "|eski kılıç, yeni kalkan")]
    [InlineData("shift+Home", "|eski kılıç, yeni kalkan[")]
    [InlineData("ctrl+LeftArrow ctrl+LeftArrow", "eski kılıç, |yeni kalkan")]
    [InlineData("Home ctrl+RightArrow ctrl+shift+RightArrow", "eski [kılıç, |yeni kalkan")]
    [InlineData("shift+LeftArrow shift+LeftArrow LeftArrow", "eski kılıç, yeni kalk|an")]
    [InlineData("shift+Home RightArrow", "eski kılıç, yeni kalkan|")]
    [InlineData("LeftArrow Delete", "eski kılıç, yeni kalka|")]
    [InlineData("ctrl+Backspace ctrl+Backspace", "eski kılıç, |")]
    [InlineData("Home ctrl+Delete", "|kılıç, yeni kalkan")]
    [InlineData("ctrl+A", "[eski kılıç, yeni kalkan|")]
    [InlineData("ctrl+A Delete", "|")]
    [InlineData("ctrl+alt+A", "eski kılıç, yeni kalkan|")]
    public void Keys_move_mark_and_delete(string struck, string expected)
    {
        input.Activate();
        Type("eski kılıç, yeni kalkan");
        Strike(struck);
        Marked(expected);
        Type("!");
        int from = expected.IndexOfAny(['|', '[']), to = expected.LastIndexOfAny(['|', '[']);
        Assert.Equal(expected[..from] + "!" + expected[(to + 1)..], input.Text);
    }

    [Fact]
    public void What_is_cut_comes_back_elsewhere_in_one_line_and_within_the_limit()
    {
        input.Limit = 12;
        input.Activate();
        Type("kılıç");
        Strike("shift+Home ctrl+X ctrl+V ctrl+V");
        Assert.Equal("kılıçkılıç", input.Text);
        AppWindow.Clipboard = "\u0007a\r\nb\tc\r\n";
        Strike("ctrl+V");
        Assert.Equal("kılıçkılıça ", input.Text);
        input.Text = "";
        Strike("ctrl+V");
        Assert.Equal("a b c", input.Text);
        Type("x");
        input.Text = "longer than the limit";
        Assert.Equal("longer than ", input.Text);
        Strike("ctrl+A"); // makes room in a full box
        Type("x");
        Assert.Equal("x", input.Text);
    }

    [Fact]
    public void A_password_shows_no_letter_and_is_never_copied()
    {
        input.Password = true;
        input.Activate();
        AppWindow.Clipboard = "mine";
        Type("gizli söz");
        Strike("ctrl+A ctrl+C ctrl+X");
        Assert.Equal(("gizli söz", "•••••••••", "mine"), (input.Text, text.Text, AppWindow.Clipboard));
        Strike("End ctrl+Backspace");
        Assert.Equal("", input.Text);
    }

    [Fact]
    public void A_sign_of_two_units_stays_whole()
    {
        input.Limit = 5;
        input.Activate();
        Type("a😀b");
        Strike("LeftArrow LeftArrow");
        Type("c");
        Assert.Equal("ac😀b", input.Text);
        Strike("Delete");
        Assert.Equal("acb", input.Text);
        input.Limit = 4; // one unit of it would fit
        Type("😀");
        Assert.Equal("acb", input.Text);
    }

    [Fact]
    public void The_mouse_places_the_caret_marks_words_and_drags()
    {
        input.Text = "eski kılıç yeni";
        Ombra.Loop.Step();
        Point(X(7), 10);
        Click();
        Marked("eski kı|lıç yeni");
        Click();
        Marked("eski [kılıç| yeni");
        Click();
        Marked("[eski kılıç yeni|");
        Ombra.Loop.Step(60);
        Hold(left: true);
        Point(X(9), 10);
        Hold();
        Marked("eski kı[lı|ç yeni");
    }

    [Fact]
    public void A_long_text_moves_so_that_its_caret_is_seen()
    {
        text.Margins = new(4, 0, 0, 0);
        input.Activate();
        Type("a text that is wider than its box");
        Assert.Equal(100 - Feel.CaretPixels, X(input.Text.Length), 0.1f);
        Strike("Home");
        Assert.InRange(X(0), 0, 4);
        Strike("End");
        input.Deactivate();
        Assert.Equal((4f, new Vector4(4, 0, 0, 0)), (X(0), text.Margins));
    }

    [Fact]
    public void In_many_lines_enter_writes_and_the_arrows_change_the_line()
    {
        input.Entity.Rect!.Size = new(300, 60);
        (input.SingleLine, text.Align) = (false, TextAlign.Left | TextAlign.Top);
        input.Activate();
        Type("birinci\rik\rüçüncü\rdört\rbeş");
        Assert.Equal("birinci\nik\nüçüncü\ndört\nbeş", input.Text);
        var last = text.CaretAt(input.Text.Length);
        Assert.InRange(text.Entity.ToWorld.M42 + last.Y, 0, 5); // in sight
        Strike("UpArrow UpArrow UpArrow Home");
        Marked("birinci\n|ik\nüçüncü\ndört\nbeş");
        Strike("shift+DownArrow shift+End");
        Marked("birinci\n[ik\nüçüncü|\ndört\nbeş");
        Strike("ctrl+Home");
        Marked("|birinci\nik\nüçüncü\ndört\nbeş");
    }

    [Fact]
    public void A_box_that_was_left_and_entered_again_takes_each_key_once()
    {
        input.Text = "abc";
        input.Activate();
        input.Deactivate();
        input.Activate();
        Strike("End LeftArrow");
        Type("x");
        Marked("abx|c");
    }

    [Fact]
    public void A_proposed_text_still_gives_way_when_the_box_was_left_and_entered_again()
    {
        input.Text = "20";
        input.MarkAll();
        input.Activate();
        input.Deactivate();
        input.Activate();
        Type("5");
        Marked("5|");
    }

    [Fact]
    public void A_held_enter_submits_once()
    {
        input.Activate();
        told.Clear();
        Input.Queue(keys, new KeyboardState(Key.Enter));
        Ombra.Loop.Step();
        Type("\r");
        Ombra.Loop.Step();
        Type("\r");
        Assert.Equal(["submitted "], told);
    }

    [Fact]
    public void Code_may_change_the_text_under_the_caret()
    {
        input.Activate();
        Type("ab");
        input.SetQuiet("@Kara ");
        Type("c");
        Assert.Equal("@Kara c", input.Text);
        Strike("Home RightArrow");
        input.SetQuiet("xy");
        Type("z");
        Assert.Equal("xzy", input.Text);
        text.Text = "x";
        Ombra.Loop.Step();
        Assert.Equal("xzy", text.Text);
        input.Entity.Active = false;
        Assert.False(input.Accepting);
        Assert.Equal("deselected xzy", told[^1]);
    }

    [Fact]
    public void On_a_touch_device_its_keyboard_writes_into_the_box()
    {
        Platform.Touch = true;
        try
        {
            input.SetQuiet("Pi");
            input.Activate();
            ScreenKeyboard.Type('m');
            Ombra.Loop.Step();
            Assert.Equal("Pim", input.Text);
            input.SetQuiet("Merel");
            ScreenKeyboard.Type('\r');
            Ombra.Loop.Step();
            Assert.Equal(["selected Pi", "changed Pim", "submitted Merel", "deselected Merel"], told);
            input.Limit = 5; // it is full, until what is marked gives way
            input.Activate();
            input.MarkAll();
            Ombra.Loop.Step();
            Write("V");
            Write("i");
            Assert.Equal("Vi", input.Text);
            Write("ll😀");
            Assert.Equal("Vill", input.Text);
            Write("\b😀");
            Write("\b");
            Assert.Equal("Vil", input.Text);
            ScreenKeyboard.Cancel();
            Ombra.Loop.Step();
            Assert.False(input.Accepting);
        }
        finally
        {
            Platform.Touch = false;
        }

        static void Write(string typed)
        {
            foreach (var c in typed)
                ScreenKeyboard.Type(c);
            Ombra.Loop.Step();
        }
    }
}

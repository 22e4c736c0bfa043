/*
 * Checks how SoftKeyboard ties a touch device's keyboard to the focused edit box. A test focuses a
 * box, changes the keyboard's text or state as a player would, and calls SoftKeyboard.Tick, which
 * carries the change into the box. Focus, platform flags and the running host are static state, so
 * Dispose undoes them in order.
 */
namespace Velquor.Tests.View;

/// <summary>The keyboard of a device with a touch screen, for the text boxes of the game.</summary>
public class SoftKeyboardTests : InputTest
{
    private readonly CQ7UIEdit _name = new(), _password = new();

    public SoftKeyboardTests()
    {
        Platform.Touch = MobileBoot.TouchPlatform = true;
        // The variable turns on the touch log, which the password test reads.
        TouchInput.Init([], name => name == "VELQUOR_TOUCHLOG" ? "1" : null);
        var host = new Entity("host").Add<TessunGame>();
        (host.Enabled, host.Running) = (false, true);
        EngineLog.Level = EngineLogLevel.Info; // players' games keep less
        CQ7UIEdit.CreateEditWindow(null, default);
        _name.SetString("Kara");
        _password.SetStyle(Q7UIDef.UISTYLE_EDIT_PASSWORD);
        _password.SetString("reed");
    }

    public override void Dispose()
    {
        TessunGame.Instance!.Running = false;
        CQ7UIBase.s_pFocusedEdit?.KillFocus();
        // With the focus gone, this tick lets the keyboard go while the platform still counts as
        // touch; the flag falls after it.
        SoftKeyboard.Tick();
        Platform.Touch = false;
        base.Dispose();
    }

    /// <summary>
    /// From Kara: a changed last letter, a shorter text, an empty one, a longer one with Turkish
    /// letters, and a wholly different one.
    /// </summary>
    [Theory]
    [InlineData("Karb")]
    [InlineData("Ka")]
    [InlineData("")]
    [InlineData("Karakuş ĞİŞ")]
    [InlineData("reeds")]
    public void The_box_follows_what_is_written(string text)
    {
        Focus(_name);
        Assert.Equal("Kara", SoftKeyboard.Keyboard!.Text);
        SoftKeyboard.Keyboard.Text = text;
        SoftKeyboard.Tick();
        Assert.Equal(text, Q7Lang.FromGame(_name.GetString()));
    }

    [Fact]
    public void Letters_that_the_keyboard_cannot_show_stay_in_the_box()
    {
        _name.SetString(Q7Lang.ToGame("Ömer"));
        Focus(_name);
        // The keyboard starts empty instead of showing a part of the name. What is typed is added
        // behind the text in the box: Ömer and 7 give Ömer7.
        Assert.Equal("", SoftKeyboard.Keyboard!.Text);
        SoftKeyboard.Keyboard.Text = "7";
        SoftKeyboard.Tick();
        Assert.Equal("Ömer7", Q7Lang.FromGame(_name.GetString()));
    }

    [Fact]
    public void Another_box_gets_a_keyboard_of_its_own_and_a_password_is_never_logged()
    {
        Focus(_name);
        var first = SoftKeyboard.Keyboard!;
        Focus(_password);
        // The first keyboard is closed, and the one for the password is masked.
        Assert.Equal((false, true, true), (first.Active, SoftKeyboard.Keyboard!.Masked, SoftKeyboard.IsOpen));
        SoftKeyboard.Tick();
        SoftKeyboard.Keyboard.Text = "reedling";
        SoftKeyboard.Tick();
        Assert.Equal("reedling", _password.GetString());
        // The log gives the length of the text, 4 for reed, in place of the text. As reedling
        // begins with the same letters, the next check covers both passwords.
        Assert.Contains(Log, line => line.Contains("durum Visible metin (4)"));
        Assert.DoesNotContain(Log, line => line.Contains("reed"));
    }

    [Fact]
    public void A_closed_keyboard_comes_back_with_the_next_tap()
    {
        Focus(_name);
        SoftKeyboard.Keyboard!.Active = false;
        SoftKeyboard.Tick();
        // One tick is not enough to believe that the keyboard was closed; after the loop has run
        // on, the next tick gives it up.
        Assert.True(SoftKeyboard.Active); // it may only have opened
        Loop.Step(60);
        SoftKeyboard.Tick();
        Assert.False(SoftKeyboard.Active);
        SoftKeyboard.Tick();
        // A further tick does not open it by itself; that takes the tap below.
        Assert.False(SoftKeyboard.Active);

        // Press and lift each get their own step and tick, so that TouchInput sees a whole tap
        // before SoftKeyboard is asked again.
        Input.Queue(Input.Add<TouchScreen>("screen"), new Touch(1, TouchPhase.Began, default, default));
        Loop.Step();
        TouchInput.Tick();
        Input.Queue(TouchScreen.Current!, new Touch(1, TouchPhase.Ended, default, default));
        Loop.Step();
        TouchInput.Tick();
        SoftKeyboard.Tick();
        Assert.True(SoftKeyboard.IsOpen);
    }

    /// <summary>
    /// Focus and tick go together, so that SoftKeyboard.Keyboard belongs to this box on return.
    /// </summary>
    private static void Focus(CQ7UIEdit box)
    {
        box.SetFocus();
        SoftKeyboard.Tick();
    }
}

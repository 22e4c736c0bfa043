/*
 * Tests SettingsBinder on a page with one row for each kind of control: check, scroll, step and
 * button. The constructor builds the page; a test then binds a control to a key with a getter and
 * a setter and drives it by SetValue, ShowValues or Click. What a control shows comes from the
 * getter, so a setter that ignores a value leaves the control as it was.
 */
namespace Velquor.Tests.View;

public sealed class SettingsBinderTests : UiTest
{
    private readonly SettingsBinder _binder;
    private readonly List<string> _changed = [];
    private int _value = 1;

    public SettingsBinderTests()
    {
        var page = SettingsUi.Page(Host.Canvases.Widgets[3].Entity, "page", 5);
        foreach (var kind in (string[])["check", "scroll", "step", "button"])
        {
            var (control, _) = SettingsUi.Row(page, "row_" + kind, 5);
            switch (kind)
            {
                case "check": SettingsUi.Check(control, kind, 5); break;
                case "scroll": SettingsUi.Scroll(control, kind, 5); break;
                // Also makes step_down, step_up and step_value, which the first test binds by
                // these names.
                case "step": SettingsUi.Step(control, kind, 5); break;
                default: SettingsUi.WideButton(control, kind, "Press", 5); break;
            }
        }
        _binder = new SettingsBinder(page);
        _binder.Changed += _changed.Add;
    }

    [Theory]
    [InlineData(3, 3)]
    [InlineData(9, 4)]
    [InlineData(-9, 0)]
    public void A_stepper_and_a_slider_go_to_the_nearest_value_in_their_range(int wanted, int reached)
    {
        _binder.BindStep("step_down", "step_up", "step_value", "step", 0, 4, () => _value, value => _value = value, value => $"{value} m");
        // A tuple is evaluated from left to right, so _value is read after SetValue has run: 9
        // ends as 4 in both.
        Assert.Equal((reached, reached), (_binder.SetValue("step", wanted), _value));
        Assert.Equal($"{reached} m", _binder.Find<GuiLabel>("step_value")!.Text);
        // At an end of the range the button leading out of it is off; at 4 only step_down works.
        Assert.Equal((reached > 0, reached < 4), (_binder.Find<GuiButton>("step_down")!.Interactable, _binder.Find<GuiButton>("step_up")!.Interactable));

        // Starts from 1 again, so that the slider cannot pass on what the stepper left behind.
        _value = 1;
        _binder.BindScroll("scroll", "scroll_value", "scroll", 0, 4, () => _value, value => _value = value);
        _binder.ShowValues();
        Assert.Equal((reached, $"{reached}"), (_binder.SetValue("scroll", wanted), _binder.Find<GuiLabel>("scroll_value")!.Text));
    }

    [Fact]
    public void Showing_a_value_sets_nothing()
    {
        var sets = 0;
        _binder.BindCheck("check", "check", () => _value != 0, _ => sets++);
        _binder.BindScroll("scroll", null, "scroll", 0, 100, () => 70, _ => sets++);
        _binder.ShowValues();
        Assert.Equal((0, true, 70f), (sets, _binder.Find<GuiToggle>("check")!.On, _binder.Find<GuiSlider>("scroll")!.Value));
        Assert.Empty(_changed);
        _binder.SetValue("check", 0);
        Assert.Equal((1, true), (sets, _binder.Find<GuiToggle>("check")!.On)); // its setter did not take it
        // Changed is raised even though the setter kept the old value.
        Assert.Equal(["check"], _changed);
    }

    [Fact]
    public void A_key_without_a_control_is_told_and_stays_unbound()
    {
        var (clicks, told) = (0, new List<string>());
        void Hear(EngineLogLevel level, string text) => told.Add(text);
        EngineLog.Written += Hear;
        // No control is named "nothing", so the binder logs a message ending in the key and binds
        // nothing.
        _binder.BindCheck("nothing", "lost", () => true, _ => { });
        EngineLog.Written -= Hear;
        Assert.Contains(told, text => text.EndsWith("lost", StringComparison.Ordinal));
        _binder.BindButton("button", "button", () => clicks++);
        // int.MinValue is the answer both for an unknown key and for a button, which holds no
        // value.
        Assert.Equal((false, int.MinValue, int.MinValue), (_binder.Has("lost"), _binder.GetValue("lost"), _binder.GetValue("button")));
        Assert.Equal((false, true, 1), (_binder.Click("lost"), _binder.Click("button"), clicks));
    }
}

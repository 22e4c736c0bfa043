/*
 * Checks how a GuiButton shows its state, by tint or by picture, and when a press counts. Button
 * makes one at the canvas's corner with a different colour for each state. The tests move the
 * pointer, press, and switch the button or a GuiGroup above it, then read the target image or
 * count clicks.
 */
namespace Velquor.Tests.Engine.Widgets;

public sealed class ControlTests : WidgetTest
{
    private static readonly Color Lit = new(1.2f, 1, 1), Dark = new(0.5f, 0.5f, 0.5f), Chosen = new(0, 1, 0), Off = new(0, 0, 0, 0.5f);

    private GuiButton Button()
    {
        var button = Box("button", Canvas, 0, 0, 50, 50).Add<GuiButton>();
        button.Highlighted = Lit;
        button.PressedTint = Dark;
        button.SelectedTint = Chosen;
        button.DisabledTint = Off;
        // Without a fade the tint changes at once and can be read without further steps.
        button.Fade = 0;
        return button;
    }

    [Fact]
    public void A_control_shows_the_first_state_that_holds()
    {
        var button = Button();
        var group = Canvas.Add<GuiGroup>();
        Point(100, 100);
        Color Tint() => button.Target!.Tint;
        Assert.Equal(Color.White, Tint());
        Point(10, 10);
        Assert.Equal(Lit, Tint());
        Hold(left: true);
        Assert.Equal(Dark, Tint());
        Hold();
        Assert.Equal(Lit, Tint());
        Point(100, 100);
        // The click has left the button selected, which shows only now that the pointer no longer
        // lights it up.
        Assert.Equal(Chosen, Tint());
        group.Interactable = false;
        Assert.Equal(Off, Tint());
        group.Destroy();
        // A click on empty ground takes the selection away.
        Click();
        Assert.Equal((Color.White, null), (Tint(), GuiEvents.Current!.Selected));
        button.Interactable = false;
        Assert.Equal(Off, Tint());
        button.Look = GuiLook.None;
        Assert.Equal(Color.White, Tint());
    }

    [Fact]
    public void Colours_fade_and_pictures_stand_in_for_the_own_one()
    {
        var button = Button();
        var image = (GuiImage)button.Target!;
        (button.Fade, button.Highlighted) = (0.1f, Color.Black);
        Point(10, 10);
        Ombra.Loop.Step(3); // of a sixtieth each
        // Three sixtieths are half of the fade of 0.1 seconds, so red is about 0.5 on its way from
        // 1 to 0.
        Assert.InRange(image.Tint.R, 0.3f, 0.7f);
        Ombra.Loop.Step(6);
        Assert.Equal(Color.Black, image.Tint);

        var (own, pressed) = (new Sprite(Texture.White, default, default), new Sprite(Texture.White, default, default));
        image.Sprite = own;
        button.OnPressed = pressed;
        button.Look = GuiLook.Swap;
        Hold(left: true);
        // The swap leaves the own picture alone and lays another over it; the black highlight no
        // longer tints.
        Assert.Equal((own, pressed, Color.White), (image.Sprite, image.Override, image.Tint));
        Hold();
        Assert.Null(image.Override);
    }

    [Fact]
    public void Only_a_button_that_reacts_is_pressed()
    {
        var button = Button();
        var clicks = 0;
        button.Clicked.Add(() => clicks++);
        Point(10, 10);
        Click();
        button.Press();
        Hold(right: true);
        Hold();
        // One click and one call of Press; the right button adds none.
        Assert.Equal(2, clicks);
        var group = Canvas.Add<GuiGroup>();
        group.Interactable = false;
        Click();
        button.Press();
        group.Interactable = true;
        button.Interactable = false;
        // Neither way in may count while the group or the button itself is switched off.
        Click();
        button.Press();
        Assert.Equal(2, clicks);
    }
}

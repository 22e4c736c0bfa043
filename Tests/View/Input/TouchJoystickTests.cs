/*
 * Checks the geometry of the on-screen joystick: where a finger hits it or the menu button, how
 * far a movement steers, and where the base stands. Until ApplyRef gives it a fixed place, the
 * base moves to a finger that lands in the float zone and goes back when the finger leaves.
 * Positions count from the bottom left.
 */
using System.Numerics;

namespace Velquor.Tests.View;

/// <summary>The window has 1080 lines, so that a unit is a pixel.</summary>
public class TouchJoystickTests : InputTest
{
    private readonly TouchJoystick _joystick;

    public TouchJoystickTests()
    {
        _joystick = TouchJoystick.Ensure(null);
        _joystick.SetVisible(true);
    }

    /// <summary>
    /// The base is 260 wide around (230, 430). A finger 170 away still hits although the radius is
    /// 130, and one at 180 misses. A hidden joystick is not hit at all.
    /// </summary>
    [Theory]
    [InlineData(230 + 170, 430, true, true)]
    [InlineData(230 + 180, 430, false, false)]
    [InlineData(1920 - 330, 1080 - 60, true, false)] // the menu button
    public void Fingers_find_joystick_and_menu(float x, float y, bool hit, bool isJoystick)
    {
        Assert.Equal(hit, _joystick.Hit(new Vector2(x, y), out var joystick));
        Assert.Equal(isJoystick, joystick);
        _joystick.SetVisible(false);
        Assert.False(_joystick.Hit(new Vector2(x, y), out _));
    }

    [Fact]
    public void It_floats_until_the_HUD_gives_it_a_place()
    {
        var finger = new Vector2(384, 540);
        Assert.True(_joystick.FloatZone(finger) && !_joystick.FloatZone(new Vector2(384, 756)));
        // The base has moved under the finger, so the first direction is zero.
        Assert.Equal(Vector2.Zero, _joystick.JoystickBegin(finger));
        Assert.Equal(new Vector2(0, 0.5f), _joystick.JoystickMove(finger + new Vector2(0, 65)));
        Assert.Equal(Vector2.UnitX, _joystick.JoystickMove(finger + new Vector2(260, 0)));
        Assert.Equal(102.5f, Node("knob").Rect!.Pos.X);
        Assert.Equal(finger, _joystick.BaseCenterScreen);
        _joystick.JoystickEnd();
        Assert.Equal(new RectF(100, 300, 260, 260), _joystick.BaseScreenRect);

        _joystick.ApplyRef(null, null, 200, 80, new Vector2(200, 300), new Sprite(Texture.White, new RectF(0, 0, 1, 1), default), 0.5f);
        Assert.False(_joystick.FloatZone(finger));
        Assert.False(_joystick.Hit(finger, out _));
        // A base of 200 around (200, 300) begins at (100, 200). With a fixed place, the earlier
        // finger position no longer starts the joystick.
        Assert.Equal(new RectF(100, 200, 200, 200), _joystick.BaseScreenRect);
        Assert.Equal(["fill", "arrows", "knob"], Enumerable.Range(0, 3).Select(i => Node("base").ChildAt(i).Name));
    }

    [Fact]
    public void What_covers_the_joystick_leaves_the_menu()
    {
        _joystick.SetObscured(true);
        // The centre of the base no longer answers, while the menu button still does.
        Assert.False(_joystick.Hit(new Vector2(230, 430), out _));
        Assert.True(_joystick.MenuHit(new Vector2(1590, 1020)));
        Assert.False(Node("base").Active);
    }

    private Entity Node(string name)
    {
        var all = new List<Entity>();
        _joystick.Entity.Tree(all);
        // Single fails the test if the name is missing or occurs twice.
        return all.Single(node => node.Name == name);
    }
}

using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.View;

/// <summary>A window on a phone, whose texts are fitted to their boxes.</summary>
public abstract class PhoneTest : TouchTest
{
    static PhoneTest() => ComponentTypes.Register(typeof(MobilKatman).Assembly);

    protected PhoneTest()
    {
        MobilStandart.Kur();
        Window = Opened("sign");
    }

    private protected UiWindow Window { get; }

    /// <summary>An object of the window at a box that counts from the parent's upper left corner.</summary>
    private protected static Entity Box(string name, Entity parent, float x, float y, float width, float height)
    {
        var rect = new Entity(name, parent, rect: true).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        (rect.Pos, rect.Size) = (new Vector2(x, -y), new Vector2(width, height));
        return rect.Entity;
    }

    /// <summary>Lets time go by in which watched windows are looked at, four times a second.</summary>
    private protected static void Watch()
    {
        for (var end = Clock.Unscaled + 0.9; Clock.Unscaled < end;)
            Loop.Step();
    }

    /// <summary>A text in one line, as layouts have them.</summary>
    private protected GuiText Text(string text, float width, float height, string name = "label", Entity? parent = null)
    {
        var shown = Box(name, parent ?? Window.Entity, 0, 0, width, height).Add<GuiText>();
        shown.Text = text;
        shown.Size = 20;
        shown.Wrap = false;
        shown.Hits = false;
        shown.Align = TextAlign.Left | TextAlign.Middle;
        return shown;
    }
}

/*
 * Builds the joystick and the menu button from entities and white sprites drawn in code, and later
 * swaps in the look of the HUD. Ensure calls Build once, right after it adds the component, and
 * ApplyRef needs the nodes that Build leaves in _base, _knob and _menu. ApplyRef also writes
 * _refCenter, _baseSize and _knobSize, from which the other methods work out hits and the knob's
 * travel, so picture and touch area change together.
 */
using System.Numerics;

namespace Velquor.View;

// What the joystick looks like.
public sealed partial class TouchJoystick
{
    private const int Order = 20000; // in front of everything
    private const float MenuSize = 84;
    private const string Arrows = "arrows", Fill = "fill";

    /// <summary>
    /// MenuCenterScreen repeats this offset from the window's corner for hits. In a window of 1920
    /// by 1080 at scale 1 the middle is at (1590, 1020), and a finger hits from 1548 to 1632
    /// across.
    /// </summary>
    private static readonly Vector2 s_menuPlace = new(-330, -60); // from the upper right corner
    private static readonly Vector2 s_middle = new(0.5f);

    // Made by Ensure, before anybody sees the joystick
    private GuiCanvas _canvas = null!;
    private RectNode _base = null!, _knob = null!, _menu = null!;

    /// <summary>Gives the joystick the pictures and the place that the HUD has for it.</summary>
    /// <param name="centerFromBottomLeft">Its middle.</param>
    /// <param name="arrows">Shown below the knob.</param>
    /// <param name="arrowsFrac">Their size, as a share of the joystick's.</param>
    public void ApplyRef(Sprite? ring, Sprite? knob, float baseSize, float knobSize, Vector2 centerFromBottomLeft, Sprite? arrows = null, float arrowsFrac = 1)
    {
        // JoystickEnd puts the base back here, so the new place has to be kept as well as shown.
        _refCenter = centerFromBottomLeft;
        _baseSize = baseSize;
        _knobSize = knobSize;
        Floating = false;
        _base.Pos = centerFromBottomLeft;
        _base.Size = new Vector2(baseSize);
        _knob.Size = new Vector2(knobSize);
        Dress(_base, ring);
        Dress(_knob, knob);
        if (_base.Entity.Child(Fill) is { } fill)
            fill.Active = false;
        if (arrows == null)
            return;
        // A second call finds the image of the first one instead of adding another. The size 0 is
        // a placeholder, since the next line sets it in both cases.
        var shown = _base.Entity.Child(Arrows)?.Rect ?? Image(Arrows, _base.Entity, arrows, Color.White, 0);
        shown.Size = new Vector2(baseSize * arrowsFrac);
        shown.Entity.SiblingIndex = _knob.Entity.SiblingIndex;
        var image = shown.Entity.Get<GuiImage>()!;
        (image.Sprite, image.KeepAspect) = (arrows, true);
    }

    /// <summary>
    /// Has to run before SetVisible, which switches _canvas and, through JoystickEnd, moves _knob
    /// and _base.
    /// </summary>
    private void Build()
    {
        var canvas = new Entity("canvas", Entity, rect: true);
        canvas.Add<VelquorCanvasScaler>();
        _canvas = canvas.Add<GuiCanvas>();
        _canvas.Order = Order;

        Sprite ring = Ring(128, 0.78f, 1), disc = Ring(128, 0, 1);
        _base = Image("base", canvas, ring, new Color(1, 1, 1, 0.35f), BaseSize);
        // Image anchors to the middle of the parent. The lower left corner replaces that here,
        // while the pivot stays in the middle, so Pos is the joystick's centre counted from the
        // window's corner, as _refCenter is.
        _base.AnchorMin = Vector2.Zero;
        _base.AnchorMax = Vector2.Zero;
        _base.Pos = _refCenter;
        Image(Fill, _base.Entity, disc, new Color(0, 0, 0, 0.25f), BaseSize);
        // As a child of the base, anchored to its middle, the knob rests at Pos zero and goes
        // along when the base floats. JoystickMove shifts it by up to 260 / 2 - 110 / 4 = 102.5
        // units.
        _knob = Image("knob", _base.Entity, disc, new Color(1, 1, 1, 0.75f), KnobSize);

        _menu = Image("menu", canvas, disc, new Color(0, 0, 0, 0.55f), MenuSize);
        _menu.AnchorMin = Vector2.One;
        _menu.AnchorMax = Vector2.One;
        _menu.Pos = s_menuPlace;
        // MenuButton is read here once; later changes go through SetMenuVisible. MenuHit asks for
        // this same flag, so a hidden button takes no fingers.
        _menu.Entity.Active = MenuButton;
        var sign = new Entity("text", _menu.Entity, rect: true);
        sign.Rect!.Fill();
        var text = sign.Add<GuiText>();
        text.Text = "≡";
        text.Size = 40;
        text.Bits = FontBits.Bold;
        text.Align = TextAlign.Center | TextAlign.Middle;
        text.Hits = false;
    }

    private static RectNode Image(string name, Entity parent, Sprite sprite, Color color, float size)
    {
        var entity = new Entity(name, parent, rect: true);
        var image = entity.Add<GuiImage>();
        image.Sprite = sprite;
        image.Color = color;
        image.Hits = false;
        var rect = entity.Rect!;
        rect.AnchorMin = s_middle;
        rect.AnchorMax = s_middle;
        rect.Pivot = s_middle;
        rect.Size = new Vector2(size);
        return rect;
    }

    /// <summary>
    /// Without a sprite the node keeps its picture and tint. With one the tint becomes white, or
    /// the faint colours from Build would dim the HUD's picture.
    /// </summary>
    private static void Dress(RectNode rect, Sprite? sprite)
    {
        if (sprite != null && rect.Entity.Get<GuiImage>() is { } image)
            (image.Sprite, image.Color) = (sprite, Color.White);
    }

    // A white ring with soft edges. Its radii are shares of half the size.
    private static Sprite Ring(int size, float inner, float outer)
    {
        var pixels = new byte[size * size * 4];
        // Colour is white everywhere, also where alpha becomes 0, so that filtering at the edge
        // blends in no dark fringe.
        Array.Fill(pixels, byte.MaxValue);
        var middle = (size - 1) / 2f;
        for (var i = 0; i < size * size; i++)
        {
            var distance = Vector2.Distance(new Vector2(i % size, i / size), new Vector2(middle));
            // Each factor fades over one pixel around its radius. For size 128 and inner 0.78 the
            // middle is 63.5: alpha rises between distances of about 49 and 50 and falls between
            // 63 and 64. With inner 0 the second factor is 1 throughout, which gives a full disc.
            var alpha = Math.Clamp(middle * outer - distance + 0.5f, 0, 1) * Math.Clamp(distance - middle * inner + 0.5f, 0, 1);
            pixels[i * 4 + 3] = (byte)(byte.MaxValue * alpha);
        }
        var texture = new Texture(size, size) { Wrap = TextureWrap.Clamp };
        texture.Set(pixels);
        texture.Finish(false);
        return new Sprite(texture, new RectF(0, 0, size, size), s_middle);
    }
}

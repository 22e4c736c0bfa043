/*
 * Holds the building blocks from which the questions for a quantity and for ticks are put
 * together. Kutu creates an empty rectangle and places it through Yerles, while Yazi creates a
 * text that its caller still has to place. Dugme combines them into a tappable button with a
 * caption, and Plain and Sliced add images that only decorate. None of these keeps state; each
 * works on the parent or node it is given.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// What the question is made of. Places count from the parent's upper left corner.
public sealed partial class MobilSecimKutu
{
    private static readonly Color s_button = Rgb(30, 30, 40), s_buttonEdge = Rgb(150, 120, 60);

    private static Color Rgb(byte red, byte green, byte blue) => new(red / 255f, green / 255f, blue / 255f);

    // What the game wrote in its own letters. In English: "translate".
    private static string Cevir(string? text) => string.IsNullOrEmpty(text) ? "" : Q7Lang.FromGame(text);

    // In English: "fill".
    private static void Doldur(RectNode rect) => rect.Fill();

    // In English: "place".
    private static void Yerles(RectNode rect, float x, float y, float width, float height)
    {
        // Anchor and pivot share the upper left corner, so callers can count y downward: y = 96
        // becomes a position of -96.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        rect.Pos = new Vector2(x, -y);
        rect.Size = new Vector2(width, height);
    }

    // In English: "box".
    private static RectNode Kutu(RectNode parent, string name, float x, float y, float width, float height)
    {
        var rect = new Entity(name, parent.Entity, rect: true, parent.Entity.Layer).Rect!;
        Yerles(rect, x, y, width, height);
        return rect;
    }

    // In English: "text".
    private static GuiText Yazi(RectNode parent, string name, string text, float size, TextAlign align, Color color)
    {
        var written = new Entity(name, parent.Entity, rect: true, parent.Entity.Layer).Add<GuiText>();
        // Hits is off so that a caption does not take the tap meant for the button beneath it, and
        // with Rich off, markup in a text is shown as written.
        written.Wrap = written.Hits = written.Rich = false;
        written.Size = size;
        written.Align = align;
        written.Color = color;
        written.Text = text;
        return written;
    }

    // In English: "button".
    private static GuiButton Dugme(
        RectNode parent, string name, string caption, float x, float y, float width, float height, Color color, Action onTap, bool outlined)
    {
        const float pressed = 0.7f;
        var rect = Kutu(parent, name, x, y, width, height);
        // This image keeps its hits, unlike those from Plain, since it is what the finger meets.
        var ground = rect.Entity.Add<GuiImage>();
        ground.Color = s_button;
        if (outlined)
            Outline(rect.Entity, s_buttonEdge);
        var button = rect.Entity.Add<GuiButton>();
        button.Target = ground;
        button.Highlighted = Color.White;
        button.PressedTint = new Color(pressed, pressed, pressed);
        button.Clicked.Add(onTap);
        // The caption is a child that fills the button; AdetSor fetches it with Down to change its
        // text or size.
        Doldur(Yazi(rect, "yazi", caption, TitleSize, TextAlign.Center | TextAlign.Middle, color).Entity.Rect!);
        return button;
    }

    private static void Outline(Entity node, Color color)
    {
        var edge = node.Add<GuiOutline>();
        edge.Color = color;
        edge.Distance = new Vector2(2, -2);
    }

    /// <summary>
    /// Takes no hits, so a tap on a tick's frame or mark reaches the row behind it.
    /// </summary>
    private static GuiImage Plain(Entity node, Color color)
    {
        var image = node.Add<GuiImage>();
        image.Color = color;
        image.Hits = false;
        return image;
    }

    /// <summary>
    /// White leaves the sprite's own colours as they are.
    /// </summary>
    private static GuiImage Sliced(Entity node, Sprite sprite)
    {
        var image = Plain(node, Color.White);
        image.Sprite = sprite;
        image.Mode = GuiDraw.Sliced;
        return image;
    }
}

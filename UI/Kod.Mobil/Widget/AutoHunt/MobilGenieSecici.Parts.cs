/*
 * Provides the pieces from which a list over another window is built, taking their look from that
 * window's own texts and pictures. Find and Resimli fetch the sources, and Kopya and Yazi each
 * place a new node through Box and copy the style onto it. A source may be null, in which case the
 * new component keeps its default look. Press makes such a picture tappable.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// The list looks like the window that it lies over. Places count from the parent's upper left corner.
public sealed partial class MobilGenieSecici
{
    private const float TextSize = 32;

    // The window's title, where it has no ordinary text.
    private GuiText? Plain => Find<GuiText>("str_add_skill") ?? Find<GuiText>("h2 'Tirnavel Ridod'");

    /// <summary>
    /// Null if the name is not found or nothing below it has the component; inactive objects count
    /// too.
    /// </summary>
    private T? Find<T>(string name) where T : Component => MobilPencereDuzen.Bul(_w.Entity, name)?.Down<T>(inactive: true);

    // The first picture of an object that shows something. In English: "with a picture".
    private static GuiImage? Resimli(Entity? node)
    {
        // A null node leaves the list empty, so the result is null as well.
        var images = new List<GuiImage>();
        node?.All(images, inactive: true);
        return images.Find(static image => image.Sprite);
    }

    private static void Fill(RectNode rect, float beyond)
    {
        rect.Fill(new Vector2(-beyond));
    }

    private static Entity Box(RectNode parent, string name, float x, float y, float width, float height)
    {
        var rect = new Entity(name, parent.Entity, rect: true, parent.Entity.Layer).Rect!;
        // With anchors and pivot in the upper left corner and y growing upwards, a place 40 down
        // becomes -40.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        rect.Pos = new Vector2(x, -y);
        rect.Size = new Vector2(width, height);
        return rect.Entity;
    }

    // In English: "copy".
    private static GuiImage Kopya(RectNode parent, string name, GuiImage? source, float x, float y, float width, float height)
    {
        var image = Box(parent, name, x, y, width, height).Add<GuiImage>();
        // Pictures let taps through until Press turns hits on.
        image.Hits = false;
        if (source)
            (image.Sprite, image.Mode, image.Color, image.PixelScale) = (source.Sprite, source.Mode, source.Color, source.PixelScale);
        return image;
    }

    // In English: "text".
    private static void Yazi(
        RectNode parent, string name, GuiText? source, string words, float x, float y, float width, float height, TextAlign align, Color? color = null)
    {
        var text = Box(parent, name, x, y, width, height).Add<GuiText>();
        if (source)
        {
            text.Font = source.Font;
            text.SharedStyle = source.SharedStyle;
            text.Color = source.Color;
            text.Bits = source.Bits;
        }
        // Set after the source's style, so that these hold whatever was copied.
        text.AutoSize = text.Wrap = text.Hits = text.Rich = text.ControlCodes = false;
        text.Size = TextSize;
        text.Overflow = TextOverflow.Ellipsis;
        text.Align = align;
        // A given colour wins; otherwise the source's stays, or the default without a source.
        text.Color = color ?? text.Color;
        text.Text = Q7Lang.FromGame(words);
    }

    /// <summary>
    /// Adds a button at each call, so call it once for an image.
    /// </summary>
    private static void Press(GuiImage image, Action pressed)
    {
        image.Hits = true;
        var button = image.Entity.Add<GuiButton>();
        button.Target = image;
        button.Clicked.Add(pressed);
    }
}

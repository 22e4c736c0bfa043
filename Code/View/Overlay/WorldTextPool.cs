/*
 * Turns the calls of one frame into elements on a canvas. Label and the marks fetch an element
 * with Keyed, which stamps it with the current frame, and note its wanted place with Put. EndFrame
 * then releases elements with an older stamp, has KeepApart move the rest to where they can be
 * read, moves the rising numbers and raises the stamp. The order matters, since the stamp must not
 * change before the old elements are sorted out.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>
/// The texts and marks over the characters, on one canvas behind all windows. The game names each of them in every frame;
/// an element stays with its owner and line for as long as it does, and goes back to the pool in the first frame in which it does not.
/// </summary>
public sealed partial class WorldTextPool
{
    public const string CanvasName = UiCanvases.WorldTextName;
    public const int SortingOrder = UiCanvases.WorldTextOrder;

    /// <summary>The texts that are made in advance. In English: "pool beforehand".</summary>
    public const int OnHavuz80 = 48;

    private const int NameLine = 0, ClanLine = 1, RankLine = 4, SymbolLine = 5, PartyLine = 6, LinesOfOwner = 8;
    private const float LeastMove = 0.5f, PlaneBeyondNear = 0.02f;

    private readonly GuiCanvas _canvas;
    private readonly RectNode _screen;
    private readonly FontFace _font = FontFace.Named("Gulim", "Arial", "Tahoma");
    private readonly Dictionary<long, Item> _items = new(1024);
    /// <summary>
    /// Holds the same elements as _items, as a list that can be walked backwards while entries are
    /// removed.
    /// </summary>
    private readonly List<Item> _active = new(1024);
    private readonly Stack<Item> _freeText = new(256), _freeIcon = new(64);
    /// <summary>
    /// Starts at 1 because Release sets an element's stamp to 0, which must not pass for the
    /// current frame.
    /// </summary>
    private int _stamp = 1;

    public WorldTextPool(Entity parent)
    {
        var layer = new Entity(CanvasName, parent, rect: true, Layers.Gui);
        _canvas = layer.Add<GuiCanvas>();
        _canvas.Order = SortingOrder;
        _canvas.GammaColors = true;
        _canvas.Enabled = false;
        _screen = new Entity("WorldScreen", layer, rect: true, Layers.Gui).Rect!;
        // The origin is the lower left corner, so heights count upwards; Put turns the game's
        // distances from the top round.
        _screen.AnchorMin = _screen.AnchorMax = _screen.Pivot = default;
        for (var i = 0; i < OnHavuz80; i++)
            Release(NewText());
    }

    public bool Visible => _canvas.Enabled;

    public void SetVisible(bool on)
    {
        _canvas.Enabled = on;
        if (!on)
            ReleaseAll();
    }

    public void Label(int owner, int line, int centreX, int top, string? text, uint color, int pixelHeight, bool bold, int clanId)
    {
        // Without a text the element is not stamped, so a label that stood here goes at the end of
        // the frame.
        if (text == null)
            return;
        using var measured = new AllocScope(this);
        var item = Keyed(owner, line, isIcon: false);
        var label = item.Text!;
        // Compares the text as the game gave it, so that ToDisplay and the measuring below run
        // only after a change.
        var isNew = item.Raw != text;
        if (isNew)
        {
            label.Text = UiText.ToDisplay(text);
            TextRebuilds++;
        }
        item.Raw = text;
        if (item.Color != color)
            (item.Color, label.Color) = (color, UiElement.ToColor(color));
        if (item.Size != pixelHeight || item.Bold != bold)
        {
            item.SetFace(pixelHeight, bold);
            isNew = true;
        }
        if (isNew)
            (item.Width, item.Height) = (label.PreferredWidth, text.Contains('\n') ? label.PreferredHeight : pixelHeight);
        Put(item, centreX, top, centreX - item.Width / 2, new Vector2(item.Width, item.Height));
        if (line == ClanLine && ShowClanSymbol)
            SymbolBefore(label, owner, clanId, centreX, top);
    }

    /// <summary>Hides what was not named in this frame, and moves the rising numbers on.</summary>
    public void EndFrame(Camera? cam, Camera? uiCam)
    {
        // The scope has to close before EndMeasuring, which reads the sum that its Dispose adds
        // to.
        using (new AllocScope(this))
        {
            if ((uiCam ?? cam) is { } camera)
            {
                (_canvas.Camera, _canvas.PlaneDistance) = (camera, camera.Near + PlaneBeyondNear);
                MapScreen();
            }
            ReleaseUnnamed();
            KeepApart();
            TickFloats(cam);
            ActiveFloats = _floats.Count;
            _stamp++;
        }
        EndMeasuring();
    }

    public void ReleaseAll()
    {
        // The lists of the running frame are emptied as well, or KeepApart would move elements
        // that already wait in the pool.
        _active.ForEach(Release);
        _active.Clear();
        _items.Clear();
        _named.Clear();
        _plates.Clear();
        _signs.Clear();
        _standing.Clear();
        while (_floats.Count > 0)
            Retire(_floats.Count - 1);
        ActiveLabels = ActiveIcons = ActiveFloats = 0;
    }

    private static void Move(Item item, Vector2 place)
    {
        // Measured from the place last written, so slow drift adds up and is written once it
        // reaches half a pixel on either axis.
        if (Vector2.Abs(item.Pos - place) is { X: < LeastMove, Y: < LeastMove })
            return;
        item.Rt.Pos = item.Pos = place;
        Moves++;
    }

    private static void RemoveUnordered<T>(List<T> list, int index)
    {
        list[index] = list[^1];
        list.RemoveAt(list.Count - 1);
    }

    // Has the pixels of the game's screen fill the camera's view.
    private void MapScreen()
    {
        var view = _canvas.PixelRect;
        // An empty view keeps the last mapping instead of shrinking everything to a scale of 0.
        if (view.Width <= 0 || view.Height <= 0)
            return;
        var size = new Vector2(VirtualScreen.VirtualW, VirtualScreen.VirtualH);
        (_screen.Pos, _screen.Size) = (default, size);
        _screen.Entity.LocalScale = new Vector3(view.Width / size.X, view.Height / size.Y, 1);
    }

    private void ReleaseUnnamed()
    {
        var icons = 0;
        for (var i = _active.Count - 1; i >= 0; i--)
        {
            var item = _active[i];
            if (item.Stamp == _stamp)
            {
                icons += item.Icon is null ? 0 : 1;
                continue;
            }
            // The key must go before the element is free, or its old owner would find it again
            // after somebody else had got it.
            _items.Remove(item.Key);
            RemoveUnordered(_active, i);
            Release(item);
        }
        (ActiveLabels, ActiveIcons) = (_active.Count - icons, icons);
    }

    private static long KeyOf(int owner, int line) => (long)owner * LinesOfOwner + (line & LinesOfOwner - 1);

    private Item Keyed(int owner, int line, bool isIcon)
    {
        var key = KeyOf(owner, line);
        if (!_items.TryGetValue(key, out var item))
        {
            _items[key] = item = isIcon ? AcquireIcon() : AcquireText();
            item.Key = key;
            _active.Add(item);
            // Names lie over everything else: the sign of a stall must not hide who stands before it.
            item.Go.SiblingIndex = line == NameLine ? int.MaxValue : 0;
        }
        item.Stamp = _stamp;
        return item;
    }
}

using System.Numerics;

namespace Velquor.View;

// The elements, and the stacks on which they wait.
public sealed partial class WorldTextPool
{
    private Item AcquireText() => Shown(_freeText.TryPop(out var item) ? item : NewText());

    private Item AcquireIcon() => Shown(_freeIcon.TryPop(out var item) ? item : NewIcon());

    private static Item Shown(Item item)
    {
        item.Go.Active = true;
        return item;
    }

    private void Release(Item item)
    {
        (item.Go.Active, item.Stamp) = (false, 0);
        (item.Icon is null ? _freeText : _freeIcon).Push(item);
    }

    private Item NewText()
    {
        var entity = NewElement("t", pivot: new Vector2(0.5f, 1));
        var label = entity.Add<GuiLabel>();
        label.Font = _font;
        label.Align = GuiAlign.Top;
        label.Wrap = false;
        label.CutHeight = false;
        label.Hits = false;

        // Dark on all sides, so that the letters can be read over the sky as well as over the ground.
        var outline = entity.Add<GuiOutline>();
        (outline.Color, outline.Distance) = (new Color(0, 0, 0, 1), Vector2.One);
        PoolTexts++;
        return new Item(entity) { Text = label };
    }

    private Item NewIcon()
    {
        var entity = NewElement("i", pivot: Vector2.UnitY);
        var picture = entity.Add<GuiPicture>();
        picture.Hits = false;
        PoolIcons++;
        return new Item(entity) { Icon = picture };
    }

    private Entity NewElement(string name, Vector2 pivot)
    {
        var entity = new Entity(name, _screen.Entity, rect: true, Layers.Gui);
        var rect = entity.Rect!;
        rect.AnchorMin = default;
        rect.AnchorMax = default;
        rect.Pivot = pivot;
        return entity;
    }

    /// <summary>A text or a picture, with what it was given last.</summary>
    private sealed class Item(Entity go)
    {
        public const int NoSize = -1;

        private const int Margin = 4;

        public readonly Entity Go = go;
        public readonly RectNode Rt = go.Rect!;
        public long Key;

        /// <summary>The frame in which it was named last; 0 while it is free or rises.</summary>
        public int Stamp;

        /// <summary>The text as the game has it.</summary>
        public string? Raw;

        public uint? Color;
        public int Size = NoSize;
        public bool Bold;
        public Vector2 Pos = Vector2.NaN;

        /// <summary>Where the game wants it, in this frame.</summary>
        public Vector2 Place;

        /// <summary>Whether it stood above its place in the last frame, or aside.</summary>
        public bool MadeWay;

        /// <summary>How much room the text takes.</summary>
        public float Width, Height;

        public GuiLabel? Text { get; init; }

        public GuiPicture? Icon { get; init; }

        public void SetFace(int pixelHeight, bool bold)
        {
            (Size, Bold) = (Text!.Size, Text.Bold) = (pixelHeight, bold);
            Rt.Size = new Vector2(Margin, pixelHeight + Margin);
        }
    }
}

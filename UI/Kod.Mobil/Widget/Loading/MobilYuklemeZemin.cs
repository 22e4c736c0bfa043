using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Fills the screen around the loading picture with a dark copy of it. In English: "mobile loading ground".</summary>
public sealed class MobilYuklemeZemin : Component
{
    private const string NodeName = "mobil_yukleme_zemin", PictureNames = "img_";
    private const float UsualAspect = 4 / 3f;

    private static readonly Color Koyu = new(0.3f, 0.3f, 0.3f); // In English: "dark".

    // In English: "ground" and "last".
    private GuiImage? _zemin;
    private Sprite? _son;

    protected override void OnLateUpdate()
    {
        _zemin ??= Make();
        if (Shown() is not { } sprite)
        {
            if (_zemin.Enabled)
                _zemin.Enabled = false;
            return;
        }
        if (sprite != _son)
            _zemin.Sprite = _son = sprite;
        if (!_zemin.Enabled)
            _zemin.Enabled = true;
        Cover(_zemin.Entity.Rect!, sprite);
        PutBehindPictures(_zemin.Entity);
    }

    // The first of the window's pictures that shows.
    private Sprite? Shown()
    {
        for (var i = 0; i < Entity.ChildCount; i++)
        {
            var child = Entity.ChildAt(i);
            if (child.Active && child.Name.StartsWith(PictureNames, StringComparison.Ordinal) && child.Get<GuiImage>() is { Enabled: true, Sprite: { } sprite })
                return sprite;
        }
        return null;
    }

    private GuiImage Make()
    {
        var rect = new Entity(NodeName, Entity, rect: true, Entity.Layer).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0.5f);
        var image = rect.Entity.Add<GuiImage>();
        image.Color = Koyu;
        image.Hits = false;
        return image;
    }

    // Over the whole canvas in the picture's own shape: what is too much lies beyond the edges.
    private void Cover(RectNode ground, Sprite sprite)
    {
        if (Entity.Up<GuiCanvas>()?.Root.Entity.Rect is not { } canvas)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        canvas.Corners(corners);
        var toWindow = Entity.ToLocal;
        Vector3 low = Vector3.Transform(corners[0], toWindow), high = Vector3.Transform(corners[2], toWindow);
        var aspect = sprite.Size.Y > 0 ? sprite.Size.X / sprite.Size.Y : UsualAspect;
        var width = MathF.Max(high.X - low.X, (high.Y - low.Y) * aspect);
        ground.Size = new Vector2(width, width / aspect);
        ground.Pos = new Vector2(low.X + high.X, low.Y + high.Y) / 2 - Entity.Rect!.Rect.Center;
    }

    // Above the rectangles that the window draws first.
    private void PutBehindPictures(Entity ground)
    {
        var index = 0;
        while (index < Entity.ChildCount && (Entity.ChildAt(index) == ground || Entity.ChildAt(index).Get<UiShape>() != null))
            index++;
        index -= ground.SiblingIndex < index ? 1 : 0;
        if (ground.SiblingIndex != index)
            ground.SiblingIndex = index;
    }
}

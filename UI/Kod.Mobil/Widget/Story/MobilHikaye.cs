using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Makes the prologue readable: its text stands on a shade over the pictures, as large as fits, and all else is black. In English: "mobile story".</summary>
/// <remarks>The alpha of the first picture is that of the whole prologue.</remarks>
public sealed partial class MobilHikaye : Component
{
    private const float OrtuAlfa = 0.42f; // In English: "shade's alpha".
    private const float Beyond = 4000, SmallestBox = 10, LeastStep = 0.25f; // the last is squared

    // In English: "text", "lower part", "picture", "black" and "shade".
    private GuiText? _yazi;
    private RectNode? _r1, _r2, _alt;
    private GuiImage? _resim, _siyahIm, _ortuIm;

    private float Fade => _resim ? _resim.Color.A : 1;

    protected override void OnLateUpdate()
    {
        SiyahZemin();
        FindParts();
        if (!_yazi || !_r1 || _yazi.Entity.Parent is not { Rect: { } around } parent || PictureArea(around) is not { } box)
            return;
        Cover(parent, box);
        var (dx, dy) = (InsetX * box.Width, InsetY * box.Height);
        FitText(around, new RectF(box.X + dx, box.Y + dy, box.Width - 2 * dx, box.Height - 2 * dy));

        // Above the pictures the shade, then the foot and the text, then what takes the taps.
        PutInFront(parent, [_ortuIm!.Entity, _alt ? _alt.Entity : null, _yazi.Entity, Entity.Child(MobilPlatformUi.StoryTouch)]);
    }

    // In English: "black ground".
    private void SiyahZemin()
    {
        if (!_siyahIm)
        {
            var black = new Entity("mobil_hikaye_siyah", Entity, rect: true, Entity.Layer);
            black.Rect!.Fill(new Vector2(-Beyond));
            _siyahIm = black.Add<GuiImage>();
            _siyahIm.Color = Color.Black;
            _siyahIm.Hits = false;
        }
        if (_siyahIm.Entity.SiblingIndex != 0)
            _siyahIm.Entity.SiblingIndex = 0;
        FadeTo(_siyahIm, Fade);
        if (Entity.Child(MobilPlatformUi.StoryGround)?.Get<GuiImage>() is { } ground)
            FadeTo(ground, Fade);
    }

    // The game loads its parts one after the other.
    private void FindParts()
    {
        if (_yazi is not { Alive: true, Entity.ActiveInTree: true })
        {
            _yazi = Aktif("str_mainstory")?.Get<GuiText>();
            _olculen = null;
            Malzeme(_yazi);
        }
        if (_resim is not { Alive: true, Entity.ActiveInTree: true })
            _resim = Aktif("img_background1")?.Get<GuiImage>();
        _r1 = _resim ? _resim.Entity.Rect : null;
        if (_r2 is not { Alive: true, Entity.ActiveInTree: true })
            _r2 = Aktif("img_background2")?.Rect;
        if (_alt is not { Alive: true, Entity.ActiveInTree: true })
            _alt = Aktif("co_quest_mainstory_3_us")?.Rect;
    }

    // In English: "active".
    private Entity? Aktif(string name)
    {
        Entity.Tree(s_nodes, inactive: false);
        var found = s_nodes.Find(node => node.Name == name);
        s_nodes.Clear();
        return found;
    }

    // What the pictures cover and the screen shows, without the foot; as the parent of the text counts. Null while it is being laid out.
    private RectF? PictureArea(RectNode around)
    {
        var area = In(around, _r1!);
        if (_r2)
            area = Around(area, In(around, _r2));
        var bottom = area.Y;
        if (_alt && In(around, _alt).Max.Y is var foot && foot > area.Y && foot < area.Max.Y)
            bottom = foot;
        var (left, top, right) = (area.X, area.Max.Y, area.Max.X);
        if (Entity.Up<GuiCanvas>()?.Root.Entity.Rect is { } canvas)
        {
            var screen = In(around, canvas);
            (left, right) = (Math.Max(left, screen.X), Math.Min(right, screen.Max.X));
            (bottom, top) = (Math.Max(bottom, screen.Y), Math.Min(top, screen.Max.Y));
        }
        return right - left < SmallestBox || top - bottom < SmallestBox ? null : new RectF(left, bottom, right - left, top - bottom);
    }

    private static RectF In(RectNode around, RectNode rect)
    {
        Vector2 low = Kose(around, rect, upper: false), high = Kose(around, rect, upper: true);
        return new RectF(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    // In English: "corner".
    private static Vector2 Kose(RectNode around, RectNode rect, bool upper)
    {
        var corner = Vector3.Transform(new Vector3(upper ? rect.Rect.Max : rect.Rect.Min, 0), rect.Entity.ToWorld * around.Entity.ToLocal);
        return new Vector2(corner.X, corner.Y);
    }

    private static RectF Around(RectF a, RectF b)
    {
        Vector2 low = Vector2.Min(a.Min, b.Min), high = Vector2.Max(a.Max, b.Max);
        return new RectF(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private void Cover(Entity parent, RectF box)
    {
        if (!_ortuIm || _ortuIm.Entity.Parent != parent)
        {
            if (_ortuIm)
                _ortuIm.Entity.Destroy();
            _ortuIm = new Entity("mobil_hikaye_ortu", parent, rect: true, Entity.Layer).Add<GuiImage>();
            _ortuIm.Hits = false;
            _ortuIm.Color = Color.Black with { A = OrtuAlfa };
        }
        Put(_ortuIm.Entity.Rect!, parent.Rect!, box);
        FadeTo(_ortuIm, OrtuAlfa * Fade);
    }

    // Held at its middle, in the parent's.
    private static void Put(RectNode rect, RectNode around, RectF box)
    {
        var middle = new Vector2(0.5f);
        if (rect.AnchorMin != middle || rect.AnchorMax != middle || rect.Pivot != middle)
            rect.AnchorMin = rect.AnchorMax = rect.Pivot = middle;
        var at = box.Center - around.Rect.Center;
        if (Vector2.DistanceSquared(rect.Pos, at) > LeastStep)
            rect.Pos = at;
        if (Vector2.DistanceSquared(rect.Size, box.Size) > LeastStep)
            rect.Size = box.Size;
    }

    private static void FadeTo(GuiImage image, float alpha)
    {
        if (!Num.Near(image.Color.A, alpha))
            image.Color = Color.Black with { A = alpha };
    }

    // Those that hang elsewhere stay there. Nothing moves when they stand in that order already.
    private static void PutInFront(Entity parent, ReadOnlySpan<Entity?> nodes)
    {
        var (from, isInOrder) = (parent.ChildCount, true);
        for (var i = nodes.Length - 1; i >= 0; i--)
            isInOrder &= nodes[i]?.Parent != parent || nodes[i]!.SiblingIndex == --from;
        if (isInOrder)
            return;
        foreach (var node in nodes)
        {
            if (node?.Parent == parent)
                node.SiblingIndex = int.MaxValue;
        }
    }
}

using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Makes a strip below the target's frame of the time that is left. In English: "mobile time box".</summary>
public sealed class MobilSureKutusu : Component
{
    // In English: "width", "height" and "top".
    private const float EN = 340, BOY = 46, UST = 130;

    private const float LeastStep = 0.25f, LeastScaleStep = 1e-10f; // both squared

    // While the target is a player, its frame has buttons where the boxes stand.
    private const float ButtonRow = 64;

    private static readonly Vector2 s_topLeft = new(0, 1);

    private UiWindow _w = null!;

    [OnOpening("co_time")]
    internal static void Kur(UiWindow w)
    {
        var box = w.Entity.GetOrAdd<MobilSureKutusu>();
        box._w = w;
        box.Uygula();
    }

    /// <summary>Places one of the boxes below the target's frame.</summary>
    internal static void Place(UiWindow w, float scale, float x, float y)
    {
        var wanted = new Vector3(scale, scale, 1);
        if (Vector3.DistanceSquared(w.Entity.LocalScale, wanted) >= LeastScaleStep)
            w.Entity.LocalScale = wanted;
        var rect = w.Rect;
        if (rect.AnchorMin != s_topLeft || rect.AnchorMax != s_topLeft)
            rect.AnchorMin = rect.AnchorMax = rect.Pivot = s_topLeft;
        var at = new Vector2(x, y + (MobilHedefCerceve.Shown is { HasButtons: true } ? ButtonRow : 0));
        if (MobilRefHud.Instance is { } hud)
            at = hud.BesideBanner(w, at);
        Step(rect, at with { Y = -at.Y }, rect.Size);
    }

    protected override void OnLateUpdate()
    {
        if (_w && _w.IsOpen)
            Uygula();
    }

    // In English: "apply".
    private void Uygula()
    {
        if (_w.Entity.Parent?.Rect is not { } layer)
            return;
        Step(_w.Rect, _w.Rect.Pos, new Vector2(EN, BOY));
        Place(_w, 1, MathF.Round((layer.Rect.Width - EN) / 2), UST);
        Kutu("resim0", 0, 0, EN, BOY, null);
        Kutu("str_note", 14, 0, 190, BOY, TextAlign.Left | TextAlign.Midline);
        Kutu("str_time", 206, 0, 120, BOY, TextAlign.Right | TextAlign.Midline);
    }

    // In English: "box".
    private void Kutu(string child, float x, float y, float width, float height, TextAlign? align)
    {
        if (_w.Entity.Child(child) is not { Rect: { } rect } node || rect.AnchorMin != rect.AnchorMax)
            return;
        Step(rect, new Vector2(x + rect.Pivot.X * width, -y - (1 - rect.Pivot.Y) * height), new Vector2(width, height));
        if (align is not { } wanted || node.Get<GuiText>() is not { } text)
            return;
        text.Align = wanted;
        text.Wrap = false;
        text.Overflow = TextOverflow.Overflow;
    }

    private static void Step(RectNode rect, Vector2 at, Vector2 size)
    {
        if (Vector2.DistanceSquared(rect.Size, size) > LeastStep)
            rect.Size = size;
        if (Vector2.DistanceSquared(rect.Pos, at) > LeastStep)
            rect.Pos = at;
    }
}

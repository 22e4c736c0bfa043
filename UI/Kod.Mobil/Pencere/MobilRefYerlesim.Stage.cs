using System.Numerics;

namespace Velquor.UI.Mobil;

// Windows as wide as the stage: what stands left, in the middle and right of them follows the edges of a wider or narrower screen.
public static partial class MobilRefYerlesim
{
    private const float StageTolerance = 10, FrameTolerance = 10;

    // A third and two thirds of the drawing's width, and of the stage's height.
    private const float LeftThird = 520, RightThird = 1040, UpperThird = 388, LowerThird = 776;

    private static readonly string[] s_layers = ["Gorunum_alt", "Gorunum_ust"];

    private static bool FillsStage(RectNode rect) => rect.Rect.Width >= SahneW - StageTolerance;

    private static bool HasSlots(Entity window) => window.Down<UiSlot>(inactive: true) is not null;

    // In English: "widen".
    private static void Genislet(UiWindow w, float designW, float winX, Vector4 insets)
    {
        if (!FillsStage(w.Rect) || HasSlots(w.Entity))
            return;
        var width = designW - insets.X - insets.Z;
        var scale = DarOlcek(width);
        float extra = width - SahneW * scale, from = winX - insets.X;
        foreach (var child in w.Entity)
        {
            if (child.Rect is not { } rect || child.Get<MobilRefDuzenli>() is not null)
                continue;
            if (!s_layers.Contains(child.Name) && !CocuklarIkiYanda(rect))
            {
                Kaydir(rect, extra, from, scale);
                continue;
            }
            foreach (var inner in child)
            {
                if (inner.Rect is { } part)
                    Kaydir(part, extra, from, scale);
            }
        }
    }

    // Moves one object from where it stood at first. In English: "shift".
    private static void Kaydir(RectNode t, float extra, float winX, float s)
    {
        var entity = t.Entity;
        if (entity.Get<MobilRefDuzenli>() is not null)
            return;
        var first = entity.Get<MobilRefTaban>();
        if (first is null)
        {
            first = entity.Add<MobilRefTaban>();
            first.konum = t.Pos;
        }
        if (first.boyut == default)
            first.boyut = t.Rect.Size;
        if (float.IsNaN(first.konum.X + first.konum.Y + s + extra + winX))
            return;

        var at = new Vector2((SideOf(t) + 1) * extra / 2 - winX + first.konum.X * s, first.konum.Y);
        if (s < 1)
            at = Shrunk(at, t, first, s);
        Scale(entity, s);
        t.Pos = new Vector2(MathF.Round(at.X), MathF.Round(at.Y));
    }

    // What stands low on the stage keeps its lower edge, what stands in the middle its middle.
    private static Vector2 Shrunk(Vector2 at, RectNode t, MobilRefTaban first, float s)
    {
        if (t.Entity.Parent is { Rect: { } around } parent && parent.Get<UiWindowRoot>() is null)
            at += (s - 1) * (parent.Get<MobilRefTaban>()?.konum ?? around.Pos);
        var lost = (1 - s) * first.boyut.Y;
        return (first.boyut.Y * 0.5f - first.konum.Y) switch
        {
            > LowerThird => at with { Y = first.konum.Y - lost },
            >= UpperThird => at with { Y = first.konum.Y - lost / 2 },
            _ => at,
        };
    }

    // -1 left, 0 in the middle, 1 right.
    private static int SideOf(RectNode t)
    {
        float middle;
        if (t.Entity.Get<MobilRefIz>() is { kutu: { Width: > 0 } drawn })
        {
            middle = drawn.X + drawn.Width / 2;
        }
        else
        {
            var x = t.Rect.Width / 2;
            for (var node = t.Entity; node?.Rect is { } rect && node.Get<UiWindowRoot>() is null; node = node.Parent)
                x += node.Get<MobilRefTaban>()?.konum.X ?? rect.Pos.X;
            middle = x / MobilRef_K;
        }
        return middle < LeftThird ? -1 : middle > RightThird ? 1 : 0;
    }

    // In English: "children on two sides".
    private static bool CocuklarIkiYanda(RectNode t)
    {
        int? side = null;
        foreach (var child in t.Entity)
        {
            if (!child.Active || child.Rect is not { } rect)
                continue;
            var own = SideOf(rect);
            if (own != (side ??= own))
                return true;
        }
        return false;
    }
}

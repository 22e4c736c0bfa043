using System.Numerics;

namespace Velquor.View;

/// <summary>Small controls take touches beyond their edges. Where two of them would overlap, each reaches half the way to the other.</summary>
/// <remarks>In English: "overlap of touches".</remarks>
public static class UiDokunmaCakisma
{
    private const float MostEdge = 0.3f;

    private static readonly List<GuiGraphic> s_all = [];
    private static readonly List<GuiGraphic> s_G = [];
    private static readonly List<RectF> s_B = [];

    /// <summary>Settles everything below an object. In English: "resolve the tree".</summary>
    public static void CozAgac(Entity? kok)
    {
        if (!kok)
            return;
        kok.All(s_all, inactive: true);
        HashSet<Entity> parents = [.. s_all.Where(static g => g.Hits && Reaches(g)).Select(static g => g.Entity.Parent).OfType<Entity>()];
        s_all.Clear();
        foreach (var parent in parents)
            Coz(parent);
    }

    /// <summary>Settles the children of an object among each other. In English: "resolve".</summary>
    public static void Coz(Entity? ust)
    {
        s_G.Clear();
        s_B.Clear();
        if (!ust)
            return;
        var any = false;
        foreach (var child in ust)
        {
            // A picture that others lie on takes the touches that miss them, and is no neighbour of theirs.
            if (child.Rect is not { } rect || child.Get<GuiGraphic>() is not { Hits: true } graphic || child.Get<UiNodeMeta>() is { type: UiNodeType.Image })
                continue;
            s_G.Add(graphic);
            s_B.Add(RectF.From(rect.Rect.Min + new Vector2(child.LocalPosition.X, child.LocalPosition.Y), rect.Rect.Size));
            any |= Reaches(graphic);
        }
        for (var i = 0; any && i < s_G.Count; i++)
        {
            for (var j = i + 1; j < s_G.Count; j++)
                Settle(i, j);
        }
        s_G.Clear();
    }

    /// <summary>Lets a graphic reach at most so far beyond its left and right edge, or beyond its lower and upper one.</summary>
    /// <remarks>In English: "limit".</remarks>
    public static void Sinirla(GuiGraphic g, float azami, bool yatay)
    {
        var inset = g.HitInset;
        if (yatay)
            (inset.X, inset.Z) = (Math.Max(inset.X, -azami), Math.Max(inset.Z, -azami));
        else
            (inset.Y, inset.W) = (Math.Max(inset.Y, -azami), Math.Max(inset.W, -azami));
        g.HitInset = inset;
    }

    /// <summary>Where a rectangle takes touches.</summary>
    /// <param name="r">The rectangle.</param>
    /// <param name="p">How far inside its edges: left, bottom, right, top.</param>
    /// <remarks>In English: "filled".</remarks>
    public static RectF Dolgulu(RectF r, Vector4 p) => new(r.X + p.X, r.Y + p.Y, r.Width - p.X - p.Z, r.Height - p.Y - p.W);

    private static bool Reaches(GuiGraphic g) => g.HitInset.LengthSquared() >= 1e-10f;

    private static void Settle(int i, int j)
    {
        GuiGraphic g = s_G[i], h = s_G[j];
        RectF a = s_B[i], b = s_B[j];
        if (!Reaches(g) && !Reaches(h) || a.Width <= 0 || a.Height <= 0 || b.Width <= 0 || b.Height <= 0)
            return;
        var gap = Gap(a, b);
        if (gap is { X: < 0, Y: < 0 })
        {
            if (!TakeTurns(-gap, Vector2.Min(a.Size, b.Size)) && !Lies(a, b) && !Lies(b, a))
                Limit(0, gap.Y < gap.X);
        }
        else if (Gap(Dolgulu(a, g.HitInset), Dolgulu(b, h.HitInset)) is { X: < 0, Y: < 0 })
        {
            var isBeside = gap.X >= 0 && (gap.Y < 0 || gap.X <= gap.Y);
            Limit(MathF.Floor((isBeside ? gap.X : gap.Y) / 2), isBeside);
        }

        void Limit(float most, bool sideways)
        {
            Sinirla(g, most, sideways);
            Sinirla(h, most, sideways);
        }
    }

    // How far two rectangles are apart; below 0 by how much they overlap.
    private static Vector2 Gap(RectF a, RectF b) => Vector2.Max(a.Min, b.Min) - Vector2.Min(a.Max, b.Max);

    // Of two that share more than an edge only one shows at a time, as a single button in place of a pair.
    private static bool TakeTurns(Vector2 shared, Vector2 smaller) => shared.X > smaller.X * MostEdge && shared.Y > smaller.Y * MostEdge;

    // Controls inside others keep their reach.
    private static bool Lies(RectF inner, RectF outer) => inner.X >= outer.X && inner.Y >= outer.Y && inner.Max.X < outer.Max.X && inner.Max.Y < outer.Max.Y;
}

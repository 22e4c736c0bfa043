using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Practice.Builder;

/// <summary>How far buttons, fields and ticks take touches beyond their edges: as far as a finger needs, but at most half the way to whatever else takes them.</summary>
internal sealed class TouchMargins
{
    // What a finger needs on the phone's stage, in its units.
    private const float Finger = 131;

    // What lies beside a window belongs to others.
    private const float Beyond = 12;

    private static readonly Vector2 s_narrowStage = new(1552, 1164);

    private readonly Dictionary<LayoutNode, Vector4> _insets = [];

    public TouchMargins(LayoutDesign design)
    {
        var root = design.Root;
        var scale = design is { Place: null, Family: not "Giris" } && design.Rule is MobilKural.Yuzer or MobilKural.TamEkran
            ? MobilPlatformUi.ScaleIn(s_narrowStage, new Vector2(root.Box.Width, root.Box.Height), MobilPlatformUi.FloatMaxScale)
            : 1;
        var places = new List<(LayoutNode Node, Reach Reach)>();
        Collect(root, places);
        var window = new RectF(-Beyond / scale, -Beyond / scale, root.Box.Width + 2 * Beyond / scale, root.Box.Height + 2 * Beyond / scale);
        foreach (var (node, reach) in places)
            reach.Grow(Wants(node) ? Finger / scale : 0, window);
        for (var i = 0; i < places.Count; i++)
        {
            for (var j = i + 1; j < places.Count; j++)
                Reach.Part(places[i].Reach, places[j].Reach);
        }
        foreach (var (node, reach) in places)
            _insets[node] = reach.Inset;
    }

    /// <summary>Of a control that takes touches beyond its edges, as <see cref="GuiGraphic.HitInset"/>.</summary>
    public Vector4 Of(LayoutNode node) => _insets.GetValueOrDefault(node);

    private static void Collect(LayoutNode parent, List<(LayoutNode, Reach)> into)
    {
        foreach (var node in parent.Kids)
        {
            if (Takes(node))
                into.Add((node, new Reach(node.Box, MobilPencereDuzen.CloseScale(node.Name, node.Box.Width, node.Box.Height))));
            // The parts of a bar or a list go with it.
            if (node.Type is not (UiNodeType.ScrollBar or UiNodeType.List or UiNodeType.TrackBar))
                Collect(node, into);
        }
    }

    private static bool Wants(LayoutNode node) => node.Type is UiNodeType.Button or UiNodeType.Edit || node.Keys["act"] != null && !node.IsPart;

    private static bool Takes(LayoutNode node) =>
        Wants(node) || node.Type is UiNodeType.Area or UiNodeType.Icon or UiNodeType.List or UiNodeType.ScrollBar or UiNodeType.TrackBar;

    /// <summary>Where one control takes touches, y down.</summary>
    private sealed class Reach
    {
        private readonly Vector2 _min, _max;
        private readonly float _scale;
        private Vector2 _from, _to;

        public Reach(RectI box, float scale)
        {
            _scale = scale;
            _min = _from = new Vector2(box.X, box.Y);
            _max = _to = _min + new Vector2(box.Width, box.Height) * scale;
        }

        // The engine counts in the control's own units: left, bottom, right, top; beyond the edge is below 0.
        public Vector4 Inset => new Vector4(Whole(_from.X - _min.X), Whole(_max.Y - _to.Y), Whole(_max.X - _to.X), Whole(_from.Y - _min.Y));

        public void Grow(float wanted, RectF window)
        {
            var more = Vector2.Max(new Vector2(wanted) - (_max - _min), Vector2.Zero) / 2;
            _from = Vector2.Min(_min, Vector2.Max(_min - more, window.Min));
            _to = Vector2.Max(_max, Vector2.Min(_max + more, window.Max));
        }

        /// <summary>Where two would meet, each reaches half the way. What lies on another never shows beside it, or belongs to it.</summary>
        public static void Part(Reach a, Reach b)
        {
            if (Overlap(a._min, a._max, b._min, b._max) || !Overlap(a._from, a._to, b._from, b._to))
                return;
            var gap = Vector2.Max(a._min, b._min) - Vector2.Min(a._max, b._max);
            if (gap.X >= gap.Y)
            {
                var (left, right) = a._min.X < b._min.X ? (a, b) : (b, a);
                var middle = (left._max.X + right._min.X) / 2;
                left._to.X = Math.Min(left._to.X, middle);
                right._from.X = Math.Max(right._from.X, middle);
            }
            else
            {
                var (upper, lower) = a._min.Y < b._min.Y ? (a, b) : (b, a);
                var middle = (upper._max.Y + lower._min.Y) / 2;
                upper._to.Y = Math.Min(upper._to.Y, middle);
                lower._from.Y = Math.Max(lower._from.Y, middle);
            }
        }

        private static bool Overlap(Vector2 aMin, Vector2 aMax, Vector2 bMin, Vector2 bMax) =>
            aMin.X < bMax.X && bMin.X < aMax.X && aMin.Y < bMax.Y && bMin.Y < aMax.Y;

        // Towards the control, so that halves never overlap.
        private float Whole(float inset) => MathF.Ceiling(Math.Min(0, inset) / _scale);
    }
}

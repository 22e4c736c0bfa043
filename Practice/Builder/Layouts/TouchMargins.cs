using System.Globalization;
using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Practice.Builder;

/// <summary>How far buttons, fields and ticks take touches beyond their edges: as far as a finger needs, but at most half the way to whatever else takes them.</summary>
internal sealed class TouchMargins
{
    // What a finger needs on the phone's stage, in its units, and what it gets along with.
    private const float Finger = 131, LeastFinger = MobilStandart.DokunmaMin;

    // What lies beside a window belongs to others, so only what is too small for a finger reaches farther.
    private const float Beyond = 12, FarBeyond = 36;

    // The game enlarges the screens before it at least so much.
    private const float EntryScale = 1.3f;

    private static readonly Vector2 s_narrowStage = new(1552, 1164);

    private readonly Dictionary<LayoutNode, Vector4> _insets = [];

    public TouchMargins(LayoutDesign design)
    {
        var root = design.Root;
        var scale = design switch
        {
            { Family: "Giris" } => EntryScale,
            { Place: null, Rule: MobilKural.Yuzer or MobilKural.TamEkran } => MobilPlatformUi.ScaleIn(s_narrowStage, new Vector2(root.Box.Width, root.Box.Height), MobilPlatformUi.FloatMaxScale),
            _ => 1,
        };
        var places = new List<(LayoutNode Node, TouchReach Reach)>();
        Collect(root, places);

        var reaches = places.ConvertAll(place => place.Reach);
        var size = new Vector2(root.Box.Width, root.Box.Height);
        Vector2 near = new(Beyond / scale), far = new(FarBeyond / scale);
        foreach (var (node, reach) in places)
        {
            if (!Wants(node))
                continue;
            reach.Grow((IsCell(node) ? LeastFinger : Finger) / scale, reaches, -near, size + near);
            reach.Grow(LeastFinger / scale, reaches, -far, size + far);
        }
        for (var i = 0; i < reaches.Count; i++)
        {
            for (var j = i + 1; j < reaches.Count; j++)
                TouchReach.Part(reaches[i], reaches[j]);
        }
        foreach (var (node, reach) in places)
            _insets[node] = reach.Inset;
    }

    /// <summary>Of a control that takes touches beyond its edges, as <see cref="GuiGraphic.HitInset"/>.</summary>
    public Vector4 Of(LayoutNode node) => _insets.GetValueOrDefault(node);

    /// <summary>Whether the phone makes an area a cell for items: by its id.</summary>
    public static bool IsCell(LayoutNode node) =>
        node.Type == UiNodeType.Area && (node.Id.StartsWith("a_", StringComparison.Ordinal) || int.TryParse(node.Id, NumberStyles.None, CultureInfo.InvariantCulture, out _));

    private static void Collect(LayoutNode parent, List<(LayoutNode, TouchReach)> into)
    {
        foreach (var node in parent.Kids)
        {
            if (Takes(node))
                into.Add((node, new TouchReach(node.Box, MobilPencereDuzen.CloseScale(node.Name, node.Box.Width, node.Box.Height))));
            // The parts of a bar or a list go with it.
            if (node.Type is not (UiNodeType.ScrollBar or UiNodeType.List or UiNodeType.TrackBar))
                Collect(node, into);
        }
    }

    private static bool Wants(LayoutNode node) => node.Type is UiNodeType.Button or UiNodeType.Edit or UiNodeType.TrackBar || IsCell(node) || node.Keys["act"] != null && !node.IsPart;

    private static bool Takes(LayoutNode node) =>
        Wants(node) || node.Type is UiNodeType.Area or UiNodeType.Icon or UiNodeType.List or UiNodeType.ScrollBar or UiNodeType.TrackBar;
}

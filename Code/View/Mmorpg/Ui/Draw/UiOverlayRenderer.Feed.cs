/*
 * Turns the front list of recorded operations into pooled elements, once for each call of Feed.
 * Each node first forgets what it used, then each visible operation takes the next element of its
 * kind below its host, and Finish hides what is left over and sorts the rest. Nodes live across
 * frames with their pools, and the frame stamp tells which of them were drawn on this time.
 */
using System.Numerics;

namespace Velquor.View;

// The way from the recorded operations to the elements.
public sealed partial class UiOverlayRenderer
{
    private readonly Dictionary<RectNode, Node> _nodes = [];
    private readonly List<RectNode> _gone = [];
    private int _frameStamp;

    /// <summary>How many operations the last frame had, and how many of each kind were looked at.</summary>
    public int LastOps { get; private set; }
    public int[] LastOpsByKind { get; } = new int[UiOp.KindCount];

    /// <summary>How many of them were drawn, and how many not, since they are hidden or the engine shows the same.</summary>
    public int LastNativeOps { get; private set; }
    public int LastNativeSkipped { get; private set; }

    /// <summary>How many elements show them.</summary>
    public int LastElements { get; private set; }

    /// <param name="scaled">Whether pixels of the game's screen have another size than those of the window.</param>
    internal void Feed(bool scaled)
    {
        // Cleared before the early return, so a frame without a bridge or a list reports zeros,
        // while the elements stay as they were.
        Array.Clear(LastOpsByKind);
        LastNativeOps = LastNativeSkipped = LastElements = LastOps = 0;
        if (PortBridge.Current is not { } bridge || Ops is not { } ops)
            return;

        _frameStamp++;
        // Nodes that get no operation this time must begin too, or Finish would leave their old
        // elements showing.
        foreach (var node in _nodes.Values)
            node.Begin();
        ReadOnlySpan<UiOp> all = ops.Front.AsSpan(0, ops.FrontCount);
        Node? last = null;
        foreach (ref readonly var op in all[FirstSeen(all)..])
        {
            LastOpsByKind[(int)op.Kind]++;
            if (!bridge.OverlayHost(op, out var host, out var origin))
            {
                LastNativeSkipped++;
                continue;
            }
            LastNativeOps++;
            // Neighbouring operations with the same host skip the lookup.
            if (!ReferenceEquals(last?.Rt, host))
                last = NodeOf(host);
            // Must be set before Show, since Next hands it to the element.
            last.NativeOrigin = origin;
            last.Stamp = _frameStamp;
            Show(last, op, ops, scaled);
        }
        Finish();
        // Counts the whole list, also what lay before the last clear, which the counts by kind
        // leave out.
        LastOps = all.Length;
    }

    // What was drawn before the screen was cleared cannot be seen.
    private static int FirstSeen(ReadOnlySpan<UiOp> all)
    {
        // Runs from the end to find the last clear: with clears at 0 and 5 of 8 operations, 5 to 7
        // are shown. Index 0 needs no test, as it is the result anyway.
        for (var i = all.Length - 1; i > 0; i--)
            if (IsClear(all[i]))
                return i;
        return 0;
    }

    private static bool IsClear(in UiOp op) => op.Kind == UiOpKind.Fill && (op.State & UiOpState.ScreenClear) != 0;

    private Node NodeOf(RectNode host)
    {
        if (!_nodes.TryGetValue(host, out var node))
            _nodes[host] = node = new Node(host);
        return node;
    }

    private void Show(Node node, in UiOp op, UiDrawList ops, bool scaled)
    {
        // A pool must hold one element type only, because Next casts what it finds there; both
        // image kinds share a pool as both use UiImageQuad.
        switch (op.Kind)
        {
            case UiOpKind.Image:
                node.Next<UiImageQuad>(PoolImage).Set(op, node.Karart(op.Color), scaled, MaterialOf(op.State, UiImageQuad.TextureOf(op) != null, node.Daire));
                break;
            case UiOpKind.ImageFlat:
                node.Next<UiImageQuad>(PoolImage).SetFlat(op, node.Karart(op.Color), MaterialOf(op.State, false, node.Daire));
                break;
            case UiOpKind.Text:
                node.Next<UiTextElement>(PoolText).Sync(op.Src as CQ7UIString);
                break;
            case UiOpKind.ScreenText:
                // Each pass takes an element of its own, and later passes lie in front.
                for (var pass = 0; pass < UiTextElement.ScreenPasses(op); pass++)
                {
                    (var x, var y, var color) = UiTextElement.ScreenPass(op, pass);
                    node.Next<UiTextElement>(PoolScreen).SyncScreen(op.Src as CDFont, x, y, color);
                }
                break;
            case UiOpKind.Cooldown:
                node.Next<CooldownWedge>(PoolCooldown).Set(op);
                break;
            case UiOpKind.Minimap:
                node.Next<MinimapMarks>(PoolMinimap).Set(op, ops.FrontXY, ops.FrontColor);
                break;
            case UiOpKind.RenderTexture:
                node.Next<CharacterPreview>(PoolPreview).Set(op);
                break;
            default:
                node.Next<UiShape>(PoolShape).Set(op);
                // A clear goes behind the other children of the node, not just behind the elements
                // drawn here.
                if (IsClear(op))
                    node.MoveBehind();
                break;
        }
    }

    private void Finish()
    {
        foreach ((var host, var node) in _nodes)
        {
            // The node of a dead host is dropped with its pools, and its elements are not counted.
            if (!host.Alive)
            {
                _gone.Add(host);
                continue;
            }
            // A node not drawn on has used nothing, so End hides its whole pools and skips the
            // sorting.
            LastElements += node.End(isDrawn: node.Stamp == _frameStamp);
        }
        foreach (var host in _gone)
            _nodes.Remove(host);
        _gone.Clear();
    }
}

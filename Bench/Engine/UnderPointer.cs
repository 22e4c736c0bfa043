/*
 * Compares the engine's search for what lies under a point with testing 2,700 rectangles in an
 * array. SetUp builds the windows, copies each node's rectangle into rects and runs a frame; Ours
 * and Bare then ask 100 times each about the same pixel.
 */
using System.Numerics;

namespace Velquor.Bench.Engine;

/// <summary>What the events ask in every frame, with a pointer over the world beside many open windows.</summary>
internal sealed class UnderPointer() : EngineRatio("what lies under the pointer, 45 windows of 60 nodes, beside testing their rectangles in an array", limit: 8)
{
    private const int Times = 100;

    private readonly RectF[] rects = new RectF[45 * 60];
    private GuiEvents events = null!;
    /// <summary>
    /// Must lie on no node: a hit would let a search stop early, so both sides throw on one instead
    /// of giving a wrong ratio.
    /// </summary>
    private Vector2 pixel = new(5, 5);

    protected override void SetUp()
    {
        events = new Entity("events").Add<GuiEvents>();
        var canvas = new Entity("canvas", rect: true);
        canvas.Add<GuiCanvas>();
        for (var i = 0; i < rects.Length; i++)
        {
            // Every 60th node first opens a new window, which the line after this block then finds
            // by number: node 125 goes into window 2.
            if (i % 60 == 0)
            {
                var window = new Entity("window", canvas, rect: true);
                window.Add<GuiCanvas>();
                window.Add<GuiHits>();
            }
            var node = new Entity("node", canvas.ChildAt(i / 60), rect: true);
            node.Add<GuiImage>();
            // The rectangle is relative to its node, so the position is added to bring it to the
            // pointer's coordinates.
            rects[i] = RectF.From(new Vector2(node.Position.X, node.Position.Y) + node.Rect!.Rect.Min, node.Rect.Rect.Size);
        }
        Loop.Step();
    }

    protected override void Ours()
    {
        for (var i = 0; i < Times; i++)
            if (events.Top(pixel) is not null)
                throw new InvalidOperationException("Nothing lies there.");
    }

    protected override void Bare()
    {
        for (var i = 0; i < Times; i++)
            foreach (ref readonly var rect in rects.AsSpan())
                if (rect.Contains(pixel))
                    throw new InvalidOperationException("Nothing lies there.");
    }
}

/*
 * Renders a tree of windows once, pairs the recorded operations with a bare copy of the tree, and
 * then times real frames against walks over that copy. Both sides record into the same list, so
 * the ratio shows what ticking and rendering the controls cost beyond visiting nodes and storing
 * operations. A frame that allocates fails the measurement whatever its time.
 */
namespace Velquor.Bench;

/// <summary>A frame of 40 open windows of 60 controls, beside a bare walk over the same tree that records the same.</summary>
internal sealed class WindowFrame() : Measurement("a frame of 40 open windows: time beside a bare walk that records the same", limit: 1.5)
{
    private const int Windows = 40;
    private const int Buttons = 15;
    /// <summary>
    /// 15 buttons with an image and a caption make 45 controls; with 14 images and the window
    /// itself that is 60.
    /// </summary>
    private const int Images = 14;

    private readonly CUIManager _root = new();
    private readonly UiDrawList _list = new(1024, 256);

    public override double Run()
    {
        UiDraw.Sink = _list;
        for (var i = 0; i < Windows; i++)
            AddWindow(new _RECT(20 * i, 0, 20 * i + 200, 300));
        _root.Render();
        UiDraw.EndFrame();
        // Copied out, because later frames reuse the list.
        var operations = new Queue<UiOp>(_list.Front[.._list.FrontCount]);
        var bare = Bare(_root, operations);

        var allocated = AllocatedBy(Frame, 100);
        var bareFrame = () =>
        {
            Walk(bare);
            _list.Swap();
        };
        // Clears away the garbage of the set-up, so that its collection is less likely to fall
        // into the timed frames.
        GC.Collect();
        var ratio = TimesAsLongAtBest(1000, Frame, bareFrame);
        _root.Dispose();
        UiDraw.Sink = null;
        Remark = $"{allocated:0} bytes a frame";
        return allocated > 0 ? double.PositiveInfinity : ratio;
    }

    private void Frame()
    {
        _root.Tick();
        _root.Render();
        UiDraw.EndFrame();
    }

    private void Walk(Node node)
    {
        // A hidden child is skipped with everything below it.
        foreach (var child in node.Children)
        {
            if (child.Visible)
                Walk(child);
        }
        if (node.Draws)
            _list.Add() = node.Operation;
    }

    // In the order of drawing, in which the operations stand too.
    private static Node Bare(CQ7UIBase control, Queue<UiOp> operations)
    {
        var node = new Node { Visible = control.m_bVisible };
        // Only the head of the queue is looked at: a control that recorded nothing leaves it for a
        // later one. Each node can hold one operation.
        if (operations.TryPeek(out var operation) && operation.Owner == control)
        {
            node.Operation = operations.Dequeue();
            node.Draws = true;
        }
        // The children run from last to first, and each call takes from the shared queue, so
        // another order would leave operations without their owners.
        node.Children = [.. control.m_Children.Reverse().Select(child => Bare(child, operations))];
        return node;
    }

    private void AddWindow(_RECT region)
    {
        // Stands 20 pixels right of the one before, so the windows overlap: the first spans 0 to
        // 200, the last 780 to 980.
        var window = new COffline2622Window();
        window.SetRegion(region);
        for (var i = 0; i < Buttons; i++)
        {
            var button = new CQ7UIButton();
            button.AddChild(new CQ7UIImage { m_bFlat25 = true });
            var caption = new CQ7UIString();
            caption.SetFont("Arial", 9, false, false);
            caption.SetString("Button");
            button.AddChild(caption);
            window.AddChild(button);
        }
        for (var i = 0; i < Images; i++)
            window.AddChild(new CQ7UIImage { m_bFlat25 = true });
        _root.AddChild(window);
    }

    private sealed class Node
    {
        public Node[] Children = [];
        public UiOp Operation;
        public bool Visible, Draws;
    }
}

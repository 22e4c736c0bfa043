/*
 * Checks how UiOverlayRenderer turns the list of UiDraw calls into UiElement children of the
 * overlay layer. Frame runs the drawings, closes the list with EndFrame and steps the loop; Shown
 * then reads the active elements in child order, which is the order they lie in. Elements that a
 * frame does not need stay in the layer, inactive, and serve later frames. The layer may also hold
 * objects of others, such as windows, that the renderer has to leave alone.
 */
namespace Velquor.Tests.View;

/// <summary>What windows draw by themselves, as elements below the engine's nodes.</summary>
public sealed class OverlayTests : UiTest
{
    private readonly UiOverlayRenderer _overlay;
    private readonly CQ7UIBase _window = new();

    public OverlayTests()
    {
        OmbraHostHooks.Install();
        _ = Set;
        _overlay = new Entity("overlay").Add<UiOverlayRenderer>();
        _overlay.Install(new Entity("camera").Add<Camera>());
    }

    private Entity Layer => Set.Layers[(int)UiLayer.Overlay].Entity;

    /// <summary>
    /// Objects without a UiElement give null and drop out at OfType, so a foreign window in the
    /// layer does not count.
    /// </summary>
    private IEnumerable<UiOpKind> Shown =>
        Enumerable.Range(0, Layer.ChildCount).Select(i => Layer.ChildAt(i).Get<UiElement>()).OfType<UiElement>().Where(element => element.Entity.Active).Select(element => element.Kind);

    private static void Frame(params Action[] draws)
    {
        foreach (var draw in draws)
            draw();
        UiDraw.EndFrame();
        Loop.Step();
    }

    private static void Flat() => UiDraw.ImageFlat(new _RECT(10, 20, 30, 40), 0xFF804020);

    private static void Line() => UiDraw.Line(0, 0, 5, 5, 1);

    /// <summary>
    /// Covers the whole 1024 by 768 screen; screenClear marks that what came before it is hidden.
    /// </summary>
    private void Clear() => UiDraw.Fill(_window, 0, 0, 1024, 768, 0xFF000000, screenClear: true);

    [Fact]
    public void Things_lie_over_each_other_as_they_were_drawn()
    {
        var other = new Entity("window", Layer, rect: true);
        Frame(Flat, Line, Flat);
        Assert.Equal([UiOpKind.ImageFlat, UiOpKind.Line, UiOpKind.ImageFlat], Shown);
        // The foreign object leaves between two frames, so child places shift and the renderer
        // cannot rely on those of the frame before.
        other.SetParent(null);
        Frame(Line, Flat, Line, Flat);
        Assert.Equal([UiOpKind.Line, UiOpKind.ImageFlat, UiOpKind.Line, UiOpKind.ImageFlat], Shown);
        Frame(Line);
        Assert.Equal([UiOpKind.Line], Shown);
        // One drawing needs one element, yet the four of the frame before remain as children,
        // three of them inactive.
        Assert.Equal((1, 1, 4), (_overlay.LastOps, _overlay.LastElements, Layer.ChildCount));
        Frame();
        Assert.Empty(Shown);
    }

    [Fact]
    public void What_was_drawn_before_the_screen_was_cleared_is_left_out()
    {
        var other = new Entity("window", Layer, rect: true);
        Frame(Flat, Clear, Line, Flat);
        // Four drawings were made, but Flat came before Clear and gets no element, which leaves
        // three.
        Assert.Equal((4, 3), (_overlay.LastOps, _overlay.LastElements));
        // The clearing fill goes to the very bottom, below the foreign window, so that it does not
        // cover it. Later drawings lie above the window.
        Assert.Equal(UiOpKind.Fill, Layer.ChildAt(0).Get<UiElement>()!.Kind);
        Assert.Same(other, Layer.ChildAt(1));
        Assert.Equal([UiOpKind.Line, UiOpKind.ImageFlat], new[] { 2, 3 }.Select(i => Layer.ChildAt(i).Get<UiElement>()!.Kind));
    }

    [Fact]
    public void A_frame_like_the_one_before_changes_nothing_and_allocates_nothing()
    {
        var label = new CQ7UIString();
        label.SetFont("Arial", 9, false, false);
        label.SetRegion(new _RECT(0, 0, 100, 20));
        label.SetString("Heron Flats");
        var font = new CDFont("Arial", 9);
        font.InitDeviceObjects(null);
        font.SetText("eels");
        var arrow = new __VertexTransformedColor[3];
        void Draw()
        {
            Clear();
            Flat();
            Line();
            UiDraw.Frame(new _RECT(1, 1, 9, 9), 7);
            UiDraw.TooltipFrame(new _RECT(1, 1, 9, 9), 1, 2, 3);
            UiDraw.Text(label);
            UiDraw.ScreenText(font, 100, 50, 0xFFFFFFFF, outlined: true);
            UiDraw.Cooldown(new _RECT(0, 0, 32, 32), 0.5f, 0x80000000, 0xFF000000);
            var first = UiDraw.MinimapBegin(default, 1);
            UiDraw.MinimapPoint(5, 5, 0xFF00FF00, true);
            UiDraw.MinimapEnd(first, arrow);
            UiDraw.RenderTexture(Texture.White, new __D3DViewport9(0, 0, 10, 10));
        }
        // Warms up first: lists and elements grow to their final size, so that what is measured
        // afterwards is a steady state.
        for (var i = 0; i < 50; i++)
            Frame(Draw);
        var (rebuilds, allocated) = (UiElement.Rebuilds, GC.GetAllocatedBytesForCurrentThread());
        for (var i = 0; i < 50; i++)
        {
            Draw();
            UiDraw.EndFrame();
            // Feed is called directly instead of Loop.Step, so the count holds the overlay's work
            // and not that of the rest of the loop.
            _overlay.Feed(scaled: false);
        }
        Assert.Equal((0, 0), (UiElement.Rebuilds - rebuilds, GC.GetAllocatedBytesForCurrentThread() - allocated));
        // More elements than calls, as some drawings need several.
        Assert.Equal(14, _overlay.LastElements);

        // The drawings stay the same but the screen's height does not, and the elements depend on
        // it, so the 14 have to be rebuilt.
        VirtualScreen.VirtualH++;
        Frame(Draw);
        Assert.True(UiElement.Rebuilds - rebuilds >= 14);
    }

    [Fact]
    public void Nodes_that_are_gone_take_their_elements_along()
    {
        Frame(Flat);
        Layer.Destroy();
        // A new layer takes the old one's place in the set. The renderer has to look it up again
        // and make a fresh element, since the old one was destroyed with its parent.
        Set.Layers[(int)UiLayer.Overlay] = new Entity("new", Host.Entity, rect: true).Rect!;
        Frame(Flat);
        Assert.Equal([UiOpKind.ImageFlat], Shown);
        Assert.Equal(1, _overlay.LastElements);
    }
}

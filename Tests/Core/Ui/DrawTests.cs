/*
 * Checks what the interface records for drawing. Most tests build a small tree of elements on a
 * UiStage, let it draw, and compare the recorded UiOp values with the elements that own them; the
 * minimap and the draw list are driven directly and read back from their buffers. Recording and
 * reading use two sides of a list, so an operation can be read only after a swap, which
 * UiDraw.EndFrame brings about for the stage. xUnit makes a new instance for each test, so each
 * starts with its own stage.
 */
namespace Velquor.Tests.Core;

public sealed class DrawTests : IDisposable
{
    private readonly UiStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void The_back_is_drawn_first_and_nothing_is_cut_at_its_window()
    {
        var window = _stage.Add(new TestWindow(0, 0, 100, 100));
        var back = window.Add(UiStage.Picture(0), 200, 200, 300, 300);
        var hidden = window.Add(UiStage.Picture(0), 0, 0, 10, 10);
        var front = window.Add(UiStage.Picture(0), 0, 0, 10, 10);
        hidden.SetVisible(false);
        // The back picture lies at 200 to 300, outside the window's 0 to 100, and is still
        // expected, ahead of the picture added after it. The hidden one leaves no operation at
        // all.
        Assert.Equal([back, front], _stage.Draw().Select(op => op.Owner));
        Assert.Equal(0, UiDraw.Depth);
    }

    [Fact]
    public void A_dialog_without_a_parent_is_drawn_by_its_opener()
    {
        var window = _stage.Add(new TestWindow(0, 0, 100, 100));
        var dialog = new TestWindow(0, 0, 50, 50);
        var picture = dialog.Add(UiStage.Picture(0), 0, 0, 10, 10);
        // The dialog is never added to the stage; passing the window as opener is what brings its
        // picture into the drawing.
        dialog.ShowWindow(1, window);
        Assert.Same(picture, Assert.Single(_stage.Draw()).Owner);
        dialog.Dispose();
        Assert.Empty(_stage.Draw());
    }

    [Fact]
    public void An_image_shows_its_texture_and_none_without_one()
    {
        var loads = 0;
        // Returns true only for paths that begin with a lower-case "ui", compared ordinally, so
        // "UI\\Picture.dxt" loads only because it arrives here in lower case.
        CQ7Texture.HostLoadTexture = (string path, bool _, out ContentTexture texture) =>
        {
            texture = new ContentTexture { Host = path, Width = 64, Height = 32 };
            loads++;
            return path.StartsWith("ui", StringComparison.Ordinal);
        };
        var window = _stage.Add(new TestWindow(0, 0, 100, 100));
        var image = window.Add(new CQ7UIImage(), 1, 2, 30, 40);
        Assert.Empty(_stage.Draw());
        image.SetTex("UI\\Picture.dxt");
        image.SetUVRect(0.25f, 0, 0.5f, 1);
        image.SetColor(0x80FFFFFF);
        var op = Assert.Single(_stage.Draw());
        Assert.Equal((UiOpKind.Image, image, 0.25f, 0.5f, 0x80FFFFFFu, 3), (op.Kind, op.Src, op.U0, op.U1, op.Color, op.I0));
        Assert.Equal((5, 6, 0, 0, -1), (UiOpState.SrcBlend(op.State), UiOpState.DestBlend(op.State), UiOpState.ColorOp(op.State), UiOpState.AlphaOp(op.State), UiOpState.AlphaRef(op.State)));
        Assert.Equal("ui\\picture.dxt", op.Tex!.HostTexture);

        image.SetTex("missing.dxt");
        Assert.Empty(_stage.Draw());
        // Drawing twice shows that a failed load is remembered: the count stays at two, one load
        // for the picture and one for the missing file.
        Assert.Empty(_stage.Draw());
        Assert.Equal(2, loads);
    }

    [Fact]
    public void The_frames_of_an_image_follow_each_other()
    {
        Utilities.HostUnscaledTime = () => _stage.Time;
        var window = _stage.Add(new TestWindow(0, 0, 100, 100));
        // The 10 in the payload sets the pace of the frames. Time 0.05 gives frame 0, 0.25 gives
        // frame 2, and 0.35 gives 3, which wraps to frame 0 as there are three.
        var file = UifWriter.Write(new UifNode { Children = [new UifNode { Type = UiNodeType.Image, Payload = new UifImage("", new __FLOAT_RECT(0, 0, 1, 1), 0xFFFFFFFF, 10) }] });
        using var reader = new FileReader();
        reader.OpenMemory(file, "test");
        window.Load(reader);
        var image = (CQ7UIImage)window.m_Children[0];
        var frames = Enumerable.Range(0, 3).Select(UiStage.Picture).ToArray();
        foreach (var frame in frames)
            image.AddChild(frame);
        image.SetRegion(new _RECT(0, 0, 20, 20));

        _stage.Time = 0.05;
        Assert.Same(frames[0], Assert.Single(_stage.Draw()).Owner);
        _stage.Time = 0.25;
        Assert.Same(frames[2], Assert.Single(_stage.Draw()).Owner);
        _stage.Time = 0.35;
        var shown = Assert.Single(_stage.Draw());
        Assert.Equal((frames[0], 20f), (shown.Owner, shown.R));
        // The clock is static and its lambda holds this test's stage, so it is taken back before
        // other tests draw.
        Utilities.HostUnscaledTime = null;
    }

    [Fact]
    public void The_dots_of_the_minimap_stand_in_the_order_of_drawing()
    {
        var first = UiDraw.MinimapBegin(new _RECT(0, 0, 100, 100), 2);
        for (var i = 0; i < 5; i++)
            UiDraw.MinimapPoint(i, 10 * i, (uint)i, onTop: i >= 3);
        var arrow = new __VertexTransformedColor[8];
        arrow[0].Set(50, 60, 0.9f, 1, 0xFF00FF00);
        UiDraw.MinimapEnd(first, arrow);
        // Ends the recording, so that the dots can be read from the front side below.
        UiDraw.EndFrame();

        var op = _stage.Drawn.Front[0];
        Assert.Equal((UiOpKind.Minimap, 0, 5, 3, 6), (op.Kind, op.I0, op.I1, op.I2, op.I3));
        // Each point takes two floats, so index 6 is where dot 3 begins. Dots 3 and 4 are followed
        // by the arrow's first corner, which is therefore entry 5 in the colours.
        Assert.Equal([3f, 30f, 4f, 40f, 50f, 60f], _stage.Drawn.FrontXY[6..12]);
        Assert.Equal(0xFF00FF00, _stage.Drawn.FrontColor[5]);
    }

    [Fact]
    public void A_frame_is_read_while_the_next_one_is_recorded_and_keeps_nothing_alive()
    {
        var list = new UiDrawList(0, 0);
        // Src points at the list itself only to have some reference whose clearing can be checked
        // at the end.
        for (var i = 0; i < 3; i++)
            list.Add() = new UiOp { I0 = i, Src = list };
        list.Swap();
        list.Add() = new UiOp { I0 = 9 };
        Assert.Equal([0, 1, 2], list.Front[..list.FrontCount].Select(op => op.I0));
        // The first swap brings the 9 to the front, the second the side that held 0 to 2, now
        // emptied. Its whole buffer is checked, beyond the count too, since a leftover Src would
        // keep a closed element in memory.
        list.Swap();
        list.Swap();
        Assert.Equal(0, list.FrontCount);
        Assert.All(list.Front, op => Assert.Null(op.Src));
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        var window = _stage.Add(new TestWindow(0, 0, 500, 500));
        for (var i = 0; i < 20; i++)
        {
            var button = window.Add(new CQ7UIButton(), 0, 20 * i, 100, 20 * i + 18);
            button.AddChild(UiStage.Picture(0));
            var text = new CQ7UIString();
            button.AddChild(text);
            text.SetFont("Arial", 9, false, false);
            text.SetString("Button");
        }
        void Frame()
        {
            window.MouseProc(0, new _POINT(50, 50), new _POINT(50, 50));
            window.Tick();
            window.Render();
            UiDraw.EndFrame();
        }
        // Buffers and caches may grow in the first frames, on both sides of the draw list; only
        // the frame after these is measured.
        for (var i = 0; i < 3; i++)
            Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Frame();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}

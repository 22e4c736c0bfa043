/*
 * Draws with UiDraw and compares the finished pixels, to fix exactly which pixels shapes,
 * cooldowns, map marks and pictures cover. The constructor starts the loop, builds the host and
 * its layers and installs the overlay renderer on a camera with a black background. Draw then runs
 * one frame and copies the screen into _pixels, which the indexer and At read by the game's
 * coordinates. Pixels that nothing covered are therefore Black.
 */
using System.Numerics;

namespace Velquor.Tests.View;

/// <summary>What windows draw by themselves, in the pixels of a real window that is as large as the game's screen.</summary>
public sealed class OverlayPictureTests : IDisposable
{
    private const uint Red = 0xFFFF0000, Green = 0xFF00FF00, Blue = 0xFF0000FF, White = 0xFFFFFFFF, Black = 0xFF000000;

    private readonly UiHost _host;
    private byte[] _pixels = [];

    public OverlayPictureTests()
    {
        // The window and the virtual screen are the same size, so one unit of the game is one
        // pixel and tests can name pixels directly. Size and set are chosen before EnsureNativeSet
        // builds the layers.
        Loop.Init(new LoopOptions { Width = 1024, Height = 768 });
        UiSets.Override = UiSet.PC;
        (VirtualScreen.VirtualW, VirtualScreen.VirtualH) = (1024, 768);
        OmbraHostHooks.Install();
        _host = UiHost.Ensure(new Entity("host"), Layers.Gui);
        _host.EnsureNativeSet();
        var camera = new Entity("camera").Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, Color.Black);
        _host.Entity.Parent!.Add<UiOverlayRenderer>().Install(camera);
    }

    public void Dispose()
    {
        Loop.Quit();
        Loop.Step();
    }

    private void Draw(Action draw)
    {
        draw();
        // EndFrame closes the list of drawings before the step renders it. Capturing before the
        // step would give the previous frame.
        UiDraw.EndFrame();
        Loop.Step();
        _pixels = Capture.Pixels();
    }

    private static (CQ7Texture, CQ7UIImage) WhiteAndRed(string name)
    {
        var texture = new CQ7Texture();
        texture.Create(2, 1, D3D9.D3DFMT_A8R8G8B8, 1);
        texture.m_lpTexture!.LockRect(0, out var bits);
        // In memory this format runs blue, green, red, alpha, so the second pixel, 0000FFFF, is
        // opaque red.
        Convert.FromHexString("FFFFFFFF" + "0000FFFF").CopyTo(bits!, 0);
        texture.m_lpTexture.UnlockRect(0);
        texture.FileNameSet(name);
        // The texture has to be registered under its name before SetTex asks for that name, since
        // no such picture exists on disk.
        CQ7Base.s_MngTex.Add(texture);
        var image = new CQ7UIImage();
        image.SetTex(name);
        return (texture, image);
    }

    // 0xAARRGGBB at a pixel from the top left.
    private uint this[int x, int y]
    {
        get
        {
            // Captured rows start at the bottom, so row y from the top is row 767 - y. A pixel
            // takes four bytes: red, green, blue, alpha.
            var at = ((767 - y) * 1024 + x) * 4;
            return (uint)(_pixels[at + 3] << 24 | _pixels[at] << 16 | _pixels[at + 1] << 8 | _pixels[at + 2]);
        }
    }

    private uint[] At(params (int X, int Y)[] points) => [.. points.Select(point => this[point.X, point.Y])];

    [Fact]
    public void Shapes_fill_the_pixels_that_the_old_device_filled()
    {
        Draw(() =>
        {
            UiDraw.Fill(null, 10, 10, 20, 20, Red);
            UiDraw.Frame(new _RECT(30, 10, 40, 20), 0x00FF00); // a frame is never clear
            UiDraw.Line(50, 10, 50, 20, Blue);
            UiDraw.TooltipFrame(new _RECT(60, 10, 80, 30), Red, Green, Blue);
        });
        // The right and bottom edges of a fill are left out: 19 is filled and 20 is not.
        Assert.Equal([Red, Red, Black, Black, Black], At((10, 10), (19, 19), (9, 10), (20, 10), (10, 20)));
        // A frame does include its right and bottom edges: (40, 20) is green, and its inside stays
        // clear.
        Assert.Equal([Green, Green, Green, Green, Black, Black, Black], At((30, 10), (40, 10), (40, 20), (30, 20), (31, 11), (29, 10), (41, 20)));
        // A line covers both of its end points and is one pixel wide.
        Assert.Equal([Blue, Blue, Black, Black], At((50, 10), (50, 20), (51, 15), (49, 15)));
        // From the outside in: one pixel of the second colour, one of the third, then the first as
        // the filling.
        Assert.Equal([Green, Green, Blue, Blue, Red, Red], At((60, 10), (80, 30), (61, 11), (79, 29), (62, 12), (78, 28)));
    }

    [Fact]
    public void Half_of_a_cooldown_covers_the_left_half_within_a_band()
    {
        Draw(() => UiDraw.Cooldown(new _RECT(100, 100, 148, 148), 0.5f, Red, Green));
        // The middle is at x = 124, so 122 is covered and 126 is not. The band follows the covered
        // half, which leaves (140, 102) black.
        Assert.Equal([Green, Green, Green, Red, Red, Black, Black], At((101, 101), (102, 124), (120, 102), (106, 106), (122, 140), (126, 124), (140, 102)));
        // An amount above 1 counts as a full cooldown: both halves are covered and the band
        // reaches the right edge.
        Draw(() => UiDraw.Cooldown(new _RECT(100, 100, 148, 148), 7, Red, Green));
        Assert.Equal([Red, Red, Green], At((122, 124), (126, 124), (146, 124)));
    }

    [Fact]
    public void Marks_of_the_map_lie_below_and_above_the_arrow()
    {
        Draw(() =>
        {
            // The result of MinimapBegin has to be handed to MinimapEnd, which adds the arrow;
            // points drawn in between go below or above it by onTop.
            var first = UiDraw.MinimapBegin(default, 1);
            UiDraw.MinimapPoint(200, 200, Red, onTop: false);
            UiDraw.MinimapPoint(220, 200, Green, onTop: true);
            UiDraw.MinimapEnd(first,
            [
                new __VertexTransformedColor { x = 190, y = 190, color = Blue },
                new __VertexTransformedColor { x = 240, y = 190, color = Blue },
                new __VertexTransformedColor { x = 190, y = 240, color = Blue },
            ]);
        });
        // (221, 201) lies inside the arrow, whose slanted edge is at x + y = 430, so its black
        // belongs to the green mark. At (223, 200) the arrow shows again.
        Assert.Equal([Blue, Green, Black, Blue], At((200, 200), (220, 200), (221, 201), (223, 200)));
    }

    [Fact]
    public void Of_a_picture_only_the_part_that_shows_is_drawn()
    {
        var (texture, image) = WhiteAndRed("overlay\\part");
        void Pictures()
        {
            UiDraw.Image(image, new _RECT(300, 300, 340, 320), new __FLOAT_RECT(0, 0, 1, 1), White);
            UiDraw.Image(image, new _RECT(400, 300, 440, 320), new __FLOAT_RECT(1, 0, 0, 1), White);
        }

        // Drawn once before Filled changes, so that the second, equal call proves that a change of
        // the texture alone is noticed.
        Draw(Pictures);
        ((Texture)texture.m_lpTexture!.HostTexture!).Filled = new RectF(0.5f, 0, 0.5f, 1);
        Draw(Pictures);
        // With just the right half filled, the first picture shows x 320 to 340. The second runs u
        // from 1 to 0, so its filled half is on the left, 400 to 420.
        Assert.Equal([Black, Red, Red, Black], At((310, 310), (338, 310), (402, 310), (430, 310)));
        image.Dispose();
        CQ7MngBekletme86.Bosalt();
    }

    [Fact]
    public void Pictures_are_multiplied_darkened_and_cut_to_circles()
    {
        var (_, image) = WhiteAndRed("overlay\\test");
        void Picture() => UiDraw.Image(image, new _RECT(300, 300, 340, 320), new __FLOAT_RECT(0, 0, 1, 1), 0xFF804020);

        Draw(Picture);
        // White times the colour gives the colour itself; red keeps only its red part, 0x80.
        Assert.Equal([0xFF804020, 0xFF800000, Black], At((302, 310), (338, 310), (340, 310)));

        var layer = _host.NativeSet!.Layers[(int)UiLayer.Overlay].Entity;
        // 0.25 darkens what lies in the layer by a quarter: 0x80, 0x40 and 0x20 become 0x60, 0x30
        // and 0x18.
        layer.Add<MobilRefKarart>().Oran = 0.25f;
        Draw(Picture);
        Assert.Equal([0xFF603018], At((302, 310)));
        image.Dispose();
        CQ7MngBekletme86.Bosalt();
    }
}

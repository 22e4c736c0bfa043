/*
 * Records 2,000 small pictures in eight textures, draws them through the game's overlay and
 * compares the shortest frame with that of a bare loop, which gets the same rectangles and
 * textures. Show records and lays out, and Frame adds the drawing, so the remark can tell the two
 * parts apart.
 */
using Silk.NET.OpenGL;
using Velquor.Bench.Engine;

namespace Velquor.Bench;

/// <summary>
/// Frames in which the game's windows record pictures that overlap, each with another texture than the one before. What is
/// recorded, looked through, laid out and drawn counts. Needs a screen.
/// </summary>
internal sealed class RecordedQuads() : Measurement("2,000 recorded pictures: times as long as a bare loop of OpenGL calls", limit: 2)
{
    private const int Quads = 2000, Textures = 8, Frames = 300, Side = 12;

    private readonly CQ7UIImage[] _images = new CQ7UIImage[Textures];
    private UiOverlayRenderer _overlay = null!;

    public override double Run()
    {
        Loop.Init(new LoopOptions { Width = 1024, Height = 768 });
        UiSets.Override = UiSet.PC;
        OmbraHostHooks.Install();
        var host = new Entity("host");
        UiHost.Ensure(host, Layers.Gui).EnsureNativeSet();
        _overlay = host.Add<UiOverlayRenderer>();
        _overlay.Install(host.Add<Camera>());
        for (var i = 0; i < Textures; i++)
            _images[i] = Picture(i);

        var gl = GL.GetApi(AppWindow.GlFunction);
        // Some frames go first, so that work done only once stays out of the timing.
        Loop.Step(3);
        var ours = Shortest(Frame, gl);
        var allocated = AllocatedBy(Frame, Frames);
        Remark = $"{ours * 1e6:0} µs a frame, {ShortestOf(Frames, Show) * 1e6:0} µs of them until all is laid out; {allocated:0} bytes";
        var bare = Shortest(new BareQuads(gl, Enumerable.Range(0, Quads).Select(FromBottom), [.. _images.Select(Shown)]).Draw, gl);

        foreach (var image in _images)
            image.Dispose();
        CQ7MngBekletme86.Bosalt();
        UiDraw.Sink = null;
        Loop.Quit();
        Loop.Step();
        // Any allocation gives infinity, which fails however fast the frames were.
        return allocated > 0 ? double.PositiveInfinity : ours / bare;
    }

    private void Frame()
    {
        Show();
        Pipeline.DrawFrame();
    }

    private void Show()
    {
        for (var i = 0; i < Quads; i++)
            UiDraw.Image(_images[i % Textures], Place(i), new __FLOAT_RECT(0, 0, 1, 1), 0xFFFFFFFF);
        UiDraw.EndFrame();
        _overlay.Feed(scaled: false);
        GuiCanvas.UpdateAll();
    }

    private static double Shortest(Action draw, GL gl) => ShortestOf(Frames, () =>
    {
        draw();
        // Waits until the drawing is done, or little more than issuing the calls would be timed.
        gl.Finish();
    });

    /// <summary>
    /// Rows of 100, 8 apart and 12 wide, so neighbours overlap by 4: i = 205 is column 5 of row 2,
    /// with left 40, top 24, right 52 and bottom 36.
    /// </summary>
    private static _RECT Place(int i) => new(i % 100 * 8, i / 100 * Side, i % 100 * 8 + Side, i / 100 * Side + Side);

    /// <summary>
    /// OpenGL counts from the lower edge of the window, which is 768 high: i = 205 gives 768 - 36 =
    /// 732.
    /// </summary>
    private static RectF FromBottom(int i) => new(Place(i).left, 768 - Place(i).bottom, Side, Side);

    private static Ombra.Texture Shown(CQ7UIImage image) => (Ombra.Texture)image.m_pTexRef!.m_lpTexture!.HostTexture!;

    private static CQ7UIImage Picture(int i)
    {
        var texture = new CQ7Texture();
        texture.Create(16, 16, D3D9.D3DFMT_A8R8G8B8, 1);
        texture.m_lpTexture!.LockRect(0, out var bits);
        // Colour and alpha get the same byte, from 255 for the first picture down to 115 for the
        // eighth, so only the first is opaque.
        bits.AsSpan().Fill((byte)(255 - i * 20));
        texture.m_lpTexture.UnlockRect(0);
        texture.FileNameSet($"bench\\{i}");
        // SetTex below gets only a name, so the manager has to hold the texture first.
        CQ7Base.s_MngTex.Add(texture);
        var image = new CQ7UIImage();
        image.SetTex(texture.m_szFileName);
        return image;
    }
}

/*
 * Draws the same 2,000 pictures first through the engine and then through BareQuads, and returns
 * the ratio of their shortest times. Both take places from Place and go through the textures in
 * the same turn. The engine's time and draw count must be read before BareQuads is made, since
 * that changes the state of the shared OpenGL context.
 */
using Silk.NET.OpenGL;

namespace Velquor.Bench.Engine;

/// <summary>
/// Pictures that overlap, each with another texture than the one before, so that every one is a draw of its own. Needs a screen.
/// </summary>
internal sealed class MixedQuads() : Measurement("2,000 quads in mixed textures: times as long as a bare loop of OpenGL calls", limit: 2)
{
    private const int Quads = 2000, Textures = 8, Frames = 300;

    private readonly Ombra.Texture[] textures = new Ombra.Texture[Textures];

    public override double Run()
    {
        Loop.Init(new LoopOptions { Width = 1024, Height = 768 });
        var gl = GL.GetApi(AppWindow.GlFunction);
        Fill();
        Loop.Step(3);
        var ours = Shortest(Pipeline.DrawFrame, gl);
        Profiler.Start("standard");
        Loop.Step(2);
        Remark = $"{Profiler.Read("standard")} draws, {ours * 1e6 / Quads:0.00} µs each";

        var bare = Shortest(new BareQuads(gl, Enumerable.Range(0, Quads).Select(Place), textures).Draw, gl);
        Loop.Quit();
        Loop.Step();
        return ours / bare;
    }

    /// <summary>
    /// Finish waits until the drawing is done, so the time covers more than handing over the calls.
    /// </summary>
    private static double Shortest(Action draw, GL gl) => ShortestOf(Frames, () =>
    {
        draw();
        gl.Finish();
    });

    /// <summary>
    /// 100 to a row, 8 pixels apart but 12 wide, so neighbours overlap by 4. Picture 250 stands at
    /// 400, 24.
    /// </summary>
    private static RectF Place(int i) => new(i % 100 * 8, i / 100 * 12, 12, 12);

    private void Fill()
    {
        var canvas = new Entity("canvas", rect: true).Add<GuiCanvas>();
        for (var i = 0; i < Textures; i++)
        {
            textures[i] = new Ombra.Texture(16, 16);
            textures[i].Set([.. Enumerable.Repeat((byte)(255 - i * 20), 16 * 16 * 4)]);
        }
        for (var i = 0; i < Quads; i++)
        {
            var picture = new Entity("picture", canvas.Entity, rect: true).Add<GuiPicture>();
            var rect = picture.Entity.Rect!;
            // With anchors and pivot at zero, Pos counts from the canvas's bottom left, as the
            // places in BareQuads do.
            rect.AnchorMin = default;
            rect.AnchorMax = default;
            rect.Pivot = default;
            rect.Pos = Place(i).Min;
            rect.Size = Place(i).Size;
            picture.Texture = textures[i % Textures];
        }
    }
}

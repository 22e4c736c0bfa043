using Silk.NET.OpenGL;

namespace Velquor.Bench.Engine;

/// <summary>A frame of many things, with all their bones moved, beside the same draws without an engine. Needs a screen.</summary>
internal sealed class WorldDraws(string what, int characters, int parts)
    : Measurement($"{what}: times the processor time of a bare loop of OpenGL calls", limit: 1.5)
{
    private const int Frames = 40;

    public override double Run()
    {
        Loop.Init(new LoopOptions { Width = 1280, Height = 720 });
        Graphics.ResetSettings();
        var gl = GL.GetApi(AppWindow.GlFunction);
        var world = new SampleWorld(characters, parts);
        Profiler.Start("triangles");
        Loop.Step(3);
        var triangles = Profiler.Read("triangles");

        var ours = LeastProcessorTime(Frames, () =>
        {
            world.Animate();
            Pipeline.DrawFrame();
            gl.Finish();
        });
        // It draws where the engine drew last, and as that did.
        var loop = new BareWorld(gl, world);
        var bare = LeastProcessorTime(Frames, () =>
        {
            loop.Draw();
            gl.Finish();
        });
        Remark = $"{triangles} triangles, {ours * 1e3:0.0} ms beside {bare * 1e3:0.0}";
        Loop.Quit();
        Loop.Step();
        return ours / bare;
    }
}

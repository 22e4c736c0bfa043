using Silk.NET.OpenGL;

namespace Velquor.Bench.Engine;

/// <summary>The same view with each graphics preset. Needs a screen; a graphics card's own work does not show in it.</summary>
internal sealed class PresetCosts() : Measurement("a graphics preset: the largest share of the next higher one's processor time", limit: 0.97)
{
    // What keeps the processors busy for a while meets one preset and not its neighbour.
    private const int Rounds = 3;

    public override double Run()
    {
        Loop.Init(new LoopOptions { Width = 1280, Height = 720 });
        var gl = GL.GetApi(AppWindow.GlFunction);
        var world = new SampleWorld(characters: 20, parts: 300);
        world.AddGround();
        world.Sun.Shadow = LightShadow.Soft;
        var graphics = VelquorSettings.Current.graphics = new VelquorGraphicsSettings();
        var costs = new double[VelquorGraphicsSettings.Presets.Length];
        Array.Fill(costs, double.MaxValue);
        for (var round = 0; round < Rounds; round++)
        {
            for (var i = 0; i < costs.Length; i++)
                costs[i] = Math.Min(costs[i], CostOf(VelquorGraphicsSettings.Presets[i]));
        }
        Remark = string.Join(", ", VelquorGraphicsSettings.Presets.Zip(costs, (preset, seconds) => $"{preset} {seconds * 1e3:0} ms"));
        VelquorSettings.Current.graphics = null;
        StaticState.End(Lifetime.Host);
        Loop.Quit();
        Loop.Step();
        return costs.Zip(costs.Skip(1), (lower, higher) => lower / higher).Max();

        double CostOf(string preset)
        {
            graphics.ApplyPreset(preset, touch: false);
            VelquorGraphics.Apply(true);
            return LeastProcessorTime(10, () =>
            {
                Pipeline.DrawFrame();
                gl.Finish();
            });
        }
    }
}

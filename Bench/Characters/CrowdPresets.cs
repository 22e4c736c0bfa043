using Silk.NET.OpenGL;

namespace Velquor.Bench.Characters;

/// <summary>What 200 players add to the processor time of a drawn frame, with each graphics preset.</summary>
internal sealed class CrowdPresets()
    : Measurement("crowd in the client: with a preset, the largest share of what it costs with the next higher one", limit: 1)
{
    private const int Frames = 8;

    public override double Run()
    {
        using var crowd = new ClientCrowd(draws: true);
        var gl = GL.GetApi(AppWindow.GlFunction);
        var empty = Array.ConvertAll(VelquorGraphicsSettings.Presets, SecondsWith);
        crowd.Use("yuksek");
        crowd.Gather(200);
        var costs = VelquorGraphicsSettings.Presets.Zip(empty, (preset, without) => SecondsWith(preset) - without).ToArray();
        Remark = string.Join(", ", VelquorGraphicsSettings.Presets.Zip(costs, (preset, seconds) => $"{preset} {seconds * 1e3:0} ms"));
        return costs.Zip(costs.Skip(1), (lower, higher) => lower / higher).Max();

        double SecondsWith(string preset)
        {
            crowd.Use(preset);
            return LeastProcessorTime(Frames, () =>
            {
                crowd.Frame();
                gl.Finish();
            });
        }
    }
}

using Silk.NET.OpenGL;

namespace Velquor.Bench.Characters;

/// <summary>What 200 players add to the processor time of a drawn frame, with each graphics preset.</summary>
internal sealed class CrowdPresets()
    : Measurement("crowd in the client: with a preset, the largest share of what it costs with the next higher one", limit: 1)
{
    private const int Turns = 15, ShowAll = 0, ShowNobody = 2;

    public override double Run()
    {
        using var crowd = new ClientCrowd(draws: true);
        var gl = GL.GetApi(AppWindow.GlFunction);
        crowd.Use("yuksek");
        crowd.Gather(200);
        var costs = Array.ConvertAll(VelquorGraphicsSettings.Presets, CostWith);
        Remark = string.Join(", ", VelquorGraphicsSettings.Presets.Zip(costs, (preset, cost) => $"{preset} {cost:0} ms"));
        return costs.Zip(costs.Skip(1), (lower, higher) => lower / higher).Max();

        // The rest of the picture costs more than the crowd, and not always the same. So frames with and without players take turns.
        double CostWith(string preset)
        {
            crowd.Use(preset);
            var costs = new double[Turns];
            foreach (ref var cost in costs.AsSpan())
                cost = MillisecondsOf(ShowAll) - MillisecondsOf(ShowNobody);
            Array.Sort(costs);
            return costs[Turns / 2];
        }

        double MillisecondsOf(int shown)
        {
            CPlayerOtherMgr.s_iHidePlayers25 = shown;
            Frame(); // who comes or goes costs once
            var before = Environment.CpuUsage.TotalTime;
            Frame();
            return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
        }

        void Frame()
        {
            crowd.Frame();
            gl.Finish();
        }
    }
}

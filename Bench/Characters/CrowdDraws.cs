using Silk.NET.OpenGL;

namespace Velquor.Bench.Characters;

/// <summary>
/// A whole frame of the client, from its messages to the finished picture, beside the draw calls of one such frame made again and again
/// with the same shaders, buffers and values.
/// </summary>
internal sealed class CrowdDraws()
    : Measurement("crowd in the client: a drawn frame with 200 in view, times the processor time of its bare draw calls", limit: 1.5)
{
    private const int Turns = 21;

    public override double Run()
    {
        using var crowd = new ClientCrowd(draws: true);
        var recording = new RecordingGpu(Graphics.Gpu);
        Graphics.Gpu = recording; // to the engine a new card, which gets all textures and meshes anew
        crowd.Gather(200);
        var gl = GL.GetApi(AppWindow.GlFunction);

        // They take turns, so that both meet the same load of the machine and draw nearly the same picture.
        var turns = Enumerable.Range(0, Turns).Select(_ =>
        {
            recording.Record(crowd.Frame);
            gl.Finish();
            return (Bare: ProcessorTimeOf(recording.Replay), Ours: ProcessorTimeOf(crowd.Frame));
        });
        var (bare, ours) = turns.OrderBy(turn => turn.Ours / turn.Bare).ElementAt(Turns / 2);
        Remark = $"{recording.Draws} draws, {ours:0.0} ms beside {bare:0.0}, on {Graphics.DeviceName}";
        return ours / bare;

        double ProcessorTimeOf(Action body)
        {
            var before = Environment.CpuUsage.TotalTime;
            body();
            gl.Finish();
            return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
        }
    }
}

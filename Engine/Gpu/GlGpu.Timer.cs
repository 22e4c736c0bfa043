using Silk.NET.OpenGL;

namespace Ombra;

internal sealed unsafe partial class GlGpu
{
    // The card answers late: asking for the newest span would make the processor wait for it.
    private readonly uint[] timers = new uint[4];
    private int nextTimer;
    private bool timing;

    public double Milliseconds { get; private set; }

    public void Time(bool begin)
    {
        if (begin == timing) return;
        timing = begin;
        if (!begin)
        {
            gl.EndQuery(QueryTarget.TimeElapsed);
            nextTimer = (nextTimer + 1) % timers.Length;
            return;
        }
        ref uint timer = ref timers[nextTimer];
        if (timer == 0)
        {
            timer = gl.GenQuery();
        }
        else
        {
            ulong ready = 0, nanoseconds = 0;
            gl.GetQueryObject(timer, QueryObjectParameterName.ResultAvailable, &ready);
            if (ready != 0)
            {
                gl.GetQueryObject(timer, QueryObjectParameterName.Result, &nanoseconds);
                Milliseconds = nanoseconds / 1e6;
            }
        }
        gl.BeginQuery(QueryTarget.TimeElapsed, timer);
    }
}

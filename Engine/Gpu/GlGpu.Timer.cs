using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Ombra;

internal sealed unsafe partial class GlGpu
{
    // The card answers late: asking for the newest span would make the processor wait for it.
    private readonly uint[] timers = new uint[4];
    private int nextTimer;
    private bool timing;
    private long began;

    public double Milliseconds { get; private set; }

    public void Time(bool begin)
    {
        if (begin == timing)
            return;
        timing = begin;
        if (software)
        {
            TimeSoftware(begin);
            return;
        }
        if (!begin)
        {
            gl.EndQuery(QueryTarget.TimeElapsed);
            nextTimer = (nextTimer + 1) % timers.Length;
            return;
        }
        ref var timer = ref timers[nextTimer];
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

    // A driver that draws in software works on tiles, and its clock may tell the time of the last ones only. The picture has to be
    // finished before it can be shown anyhow, so waiting for it here costs nothing.
    private void TimeSoftware(bool begin)
    {
        if (begin)
        {
            began = Stopwatch.GetTimestamp();
            return;
        }
        gl.Finish();
        Milliseconds = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }
}

using System.Collections;

namespace Ombra;

/// <summary>
/// Code that runs in steps over several frames. A step yields none (next frame), another enumerator, or a <see cref="Wait"/>.
/// However it ends, its <c>finally</c> blocks run exactly once.
/// </summary>
public sealed class Routine
{
    private static readonly GapList<Routine> All = new(static (r, at) => r.at = at);

    private readonly Stack<IEnumerator> steps = new(2);
    private Component owner = null!;
    private int at = -1;
    private bool stepping;

    // What the routine waits for; frame is the first one in which it may go on.
    private int frame;
    private Wait.Kind kind;
    private double until;
    private Func<bool>? done;

    // The next routine of the same component.
    internal Routine? Next;

    private Routine() { }

    public bool Running { get; private set; }

    public void Stop()
    {
        if (!Running)
            return;
        Running = false;
        if (at >= 0)
            All.RemoveAt(at);
        owner.Routines.Remove(this);
        if (!stepping)
            Dispose(); // else as soon as the step returns
    }

    /// <summary>Steps a routine to its end without frames; waits for time are skipped, loads go on between the steps.</summary>
    public static void RunNow(IEnumerator steps)
    {
        var routine = new Routine { Running = true };
        routine.steps.Push(steps);
        try
        {
            while (routine.Advance(out var current))
            {
                Arrive();
                if (current is not Wait { Done: { } done })
                    continue;
                for (; !done(); Arrive())
                    Thread.Sleep(1);
            }
        }
        finally
        {
            routine.Dispose();
        }

        static void Arrive()
        {
            Loop.RunPosted();
            Assets.FinishLoads();
        }
    }

    internal static Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine { owner = owner };
        routine.steps.Push(steps);
        if (!owner.Alive || owner.Entity is not { ActiveInTree: true })
        {
            EngineLog.Warn($"{owner.GetType().Name} on {owner.Entity} is not active and starts no routine.");
            routine.Dispose();
            return routine;
        }
        routine.Running = true;
        All.Add(routine);
        owner.Routines.Add(routine);
        routine.Step();
        return routine;
    }

    /// <summary>Resumes all whose wait is over, in the order in which they were started.</summary>
    internal static void ResumeAll(bool endOfFrame)
    {
        All.Close();
        var count = All.Count;
        for (var i = 0; i < count; i++)
            if (All.Items[i] is { } routine && routine.Ready(endOfFrame))
                routine.Step();
    }

    private bool Ready(bool endOfFrame)
    {
        if (endOfFrame != (kind == Wait.Kind.EndOfFrame) || Clock.Frame < frame)
            return false;
        return kind switch
        {
            Wait.Kind.Seconds => Clock.Now >= until,
            Wait.Kind.Real => Clock.Unscaled >= until,
            Wait.Kind.Until => done!(),
            _ => true,
        };
    }

    private void Step()
    {
        stepping = true;
        var more = false;
        object? current = null;
        try
        {
            more = Advance(out current);
        }
        catch (Exception e)
        {
            Faults.Report(e, owner, "A routine");
        }
        stepping = false;
        if (!Running)
            Dispose();
        else if (more)
            WaitFor(current as Wait);
        else
            Stop();
    }

    private bool Advance(out object? current)
    {
        current = null;
        while (steps.TryPeek(out var top))
        {
            var more = top.MoveNext();
            if (!Running)
                return false; // stopped by its own step
            if (!more)
            {
                steps.Pop();
                (top as IDisposable)?.Dispose();
                continue;
            }
            current = top.Current;
            if (current is not IEnumerator inner)
                return true;
            steps.Push(inner);
        }
        return false;
    }

    private void WaitFor(Wait? wait)
    {
        kind = wait?.What ?? Wait.Kind.Frames;
        done = wait?.Done;
        frame = Clock.Frame + 1;
        switch (kind)
        {
            case Wait.Kind.Frames when wait is not null: frame = Clock.Frame + Math.Max(1, (int)wait.Amount); break;
            case Wait.Kind.Seconds: until = Clock.Now + wait!.Amount; break;
            case Wait.Kind.Real: until = Clock.Unscaled + wait!.Amount; break;
            case Wait.Kind.EndOfFrame when !Loop.Ending: frame = Clock.Frame; break;
        }
    }

    private void Dispose()
    {
        while (steps.TryPop(out var step))
        {
            try
            {
                (step as IDisposable)?.Dispose();
            }
            catch (Exception e)
            {
                Faults.Report(e, owner, "The end of a routine");
            }
        }
    }
}

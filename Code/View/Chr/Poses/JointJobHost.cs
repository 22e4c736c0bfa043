namespace Velquor.View;

/// <summary>Runs the game's joint job on the engine's workers.</summary>
internal sealed class JointJobHost : IJointJobHost, IJobBody
{
    // Fewer joints are posed sooner than the workers wake up.
    private const int FewestForWorkers = 30_000;

    private JointJob25? _job;
    private JobHandle _handle;

    public bool Start(JointJob25 job, int count, int unit)
    {
        if (job.Joints < FewestForWorkers)
            return false;
        _job = job;
        _handle = Jobs.Start(this, count, unit);
        return true;
    }

    public void Complete() => _handle.Complete();

    public void Run(int from, int to)
    {
        for (var i = from; i < to; i++)
            _job!.Execute(i);
    }
}

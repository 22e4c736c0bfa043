namespace Ombra;

/// <summary>A job under way. The default value is one that is done.</summary>
public readonly record struct JobHandle
{
    private readonly Job? job;
    private readonly int run;

    internal JobHandle(Job job) => (this.job, run) = (job, job.Run);

    public bool Done => job is null || Jobs.IsDone(job, run);

    /// <summary>Helps with the job until it is done. An exception of the body appears here, once. Calling it again is harmless.</summary>
    public void Complete()
    {
        if (job is not null)
            Jobs.Complete(job, run);
    }
}

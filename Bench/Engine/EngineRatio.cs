namespace Velquor.Bench.Engine;

/// <summary>The time of something that the engine does, beside the least that any program would have to do for it.</summary>
internal abstract class EngineRatio(string name, double limit) : Measurement(name, limit)
{
    private const int Runs = 40;

    public override double Run()
    {
        Loop.Init(new LoopOptions { Headless = true });
        SetUp();
        return TimesAsLong(Runs, Ours, Bare, Tidy);
    }

    protected abstract void SetUp();

    protected abstract void Ours();

    protected abstract void Bare();

    /// <summary>Takes away what a run of ours left; its time does not count.</summary>
    protected virtual void Tidy() { }
}

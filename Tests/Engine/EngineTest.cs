namespace Velquor.Tests.Engine;

/// <summary>
/// Starts the engine afresh for each test, without a window, and keeps its log.
/// Make entities in the constructor or the test: field initialisers run before the start, which destroys what stands.
/// </summary>
public abstract class EngineTest : IDisposable
{
    protected List<string> Log { get; } = [];

    protected EngineTest() : this(new LoopOptions { Headless = true, Width = 1920, Height = 1080 }) { }

    protected EngineTest(LoopOptions options)
    {
        EngineLog.Written += Keep;
        Ombra.Loop.Init(options);
    }

    public virtual void Dispose()
    {
        World.Clear();
        EngineLog.Written -= Keep;
        GC.SuppressFinalize(this);
    }

    private void Keep(EngineLogLevel level, string text)
    {
        lock (Log)
            Log.Add($"{level}: {text}");
    }
}

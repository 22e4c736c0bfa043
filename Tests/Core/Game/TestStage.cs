namespace Velquor.Tests.Core;

/// <summary>A procedure that writes down what happens to it, and answers packets as the test wants.</summary>
internal sealed class TestStage(string name, List<string> log) : CGameProcedure
{
    /// <summary>How many frames the start takes.</summary>
    public int StartFrames { get; set; } = 1;

    public override void Init() => log.Add(name + " starts");

    public override bool InitStepped25()
    {
        if (--StartFrames > 0)
        {
            log.Add(name + " is starting");
            return false;
        }
        return base.InitStepped25();
    }

    public override void InitAbort25() => log.Add(name + " gives up");

    public override void Release()
    {
        log.Add(name + " ends");
        base.Release();
    }

    public override void Tick() => log.Add(name + " ticks");

    public override void Render() => log.Add(name + " draws");
}

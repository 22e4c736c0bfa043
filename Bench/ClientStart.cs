namespace Velquor.Bench;

/// <summary>The time from the start of the client's process to its first frame, beside that of a program which only opens a window.</summary>
internal sealed class ClientStart() : Measurement("start of the client up to its first frame: time beside a program with an empty window", limit: 5)
{
    /// <summary>Has this program be the one with the empty window.</summary>
    public const string EmptyWindow = "--empty-window";

    /// <summary>What both programs say.</summary>
    public const string Shown = "first frame";

    /// <summary>Opens a window, shows a frame and says so.</summary>
    public static int ShowEmptyWindow()
    {
        Loop.Init(new LoopOptions { Title = "Bench", Width = 1280, Height = 800 });
        Loop.Step();
        Console.Error.WriteLine(Shown);
        Loop.Quit();
        Loop.Step();
        return 0;
    }

    public override double Run()
    {
        using var programs = new StartedPrograms();
        var client = programs.Least([Shown], "Velquor", "-data", programs.Player, "-verboselog").Seconds[0];
        var empty = programs.Least([Shown], "Bench", EmptyWindow).Seconds[0];
        Remark = $"{client:0.00} s and {empty:0.00} s";
        return client / empty;
    }
}

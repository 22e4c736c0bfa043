namespace Velquor.View;

public static partial class VelquorGraphics
{
    /// <summary>The features whose settings the player is offered. The rows of all others stay hidden.</summary>
    public static readonly HashSet<string> RowLive =
    [
        "A-02", "A-03", "A-04", "A-04b", "A-05", "A-06", "A-07", "A-08", "A-09", "A-10", "A-11", "A-12", "A-13", "A-14", "A-15", "A-16", "A-17",
        "A-20", "A-21", "A-23", "A-24", "A-30", "A-31", "A-32", "A-33", "A-34", "A-36", "A-37", "A-38",
        "A-40", "A-41", "A-42", "A-43", "A-44", "A-45", "A-46", "A-47", "A-48", "A-49", "A-52", "A-54", "A-55", "A-59", "A-62", "A-63", "A-64", "telemetry",
    ];
}

namespace Velquor.Tests.Practice;

/// <summary>How a <see cref="WholeClient"/> starts: the player's machine, and what his folder has from before.</summary>
internal sealed record ClientSetup
{
    /// <summary>The size of the window. At this one a pixel of the window is one of the game's screen.</summary>
    public (int Width, int Height) Size { get; init; } = (1229, 768);

    public UiSet Set { get; init; } = UiSet.PC;

    /// <summary>Whether the device has a touch screen in place of a mouse; the left button then is a finger.</summary>
    public bool Touch { get; init; }

    /// <summary>"EN" or "TR"; null for a player who has not chosen yet.</summary>
    public string? Language { get; init; } = "EN";

    /// <summary>Whether the logo comes before the log-in.</summary>
    public bool Intro { get; init; }

    /// <summary>Files in the player's folder: names and texts.</summary>
    public Dictionary<string, string> Files { get; init; } = [];

    /// <summary>More words for the command line.</summary>
    public string[] Options { get; init; } = [];

    /// <summary>The version that the client tells the servers, when not its own.</summary>
    public string? Version { get; init; }

    /// <summary>Seconds that each frame counts.</summary>
    public float FrameTime { get; init; } = 1 / 30f;
}

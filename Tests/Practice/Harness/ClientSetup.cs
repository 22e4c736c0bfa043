namespace Velquor.Tests.Practice;

/// <summary>How a <see cref="WholeClient"/> starts: the player's machine, and what his folder has from before.</summary>
internal sealed record ClientSetup
{
    /// <summary>A phone, 1080 pixels high.</summary>
    public static ClientSetup Phone => new() { Set = UiSet.Mobil, Touch = true, Size = (1920, 1080) };

    /// <summary>The device that has a set of windows.</summary>
    public static ClientSetup On(UiSet set) => set == UiSet.PC ? new ClientSetup() : Phone;

    /// <summary>The size of the window. At this one a pixel of the window is one of the game's screen.</summary>
    public (int Width, int Height) Size { get; init; } = (1229, 768);

    public UiSet Set { get; init; } = UiSet.PC;

    /// <summary>Whether the device has a touch screen in place of a mouse; the left button then is a finger.</summary>
    public bool Touch { get; init; }

    /// <summary>Whether the finger taps just where it should, and alone: for tests that measure places.</summary>
    public bool HasSteadyFinger { get; init; }

    /// <summary>Pixels an inch. A phone is as high as a hand is wide, whatever its pixels.</summary>
    public float Dpi => Touch ? 420f * Size.Height / 1080 : 96;

    /// <summary>How many pixels the device covers at the left and the right edge of the screen.</summary>
    public (int Left, int Right) CutOut { get; init; }

    /// <summary>"EN" or "TR"; null for a player who has not chosen yet.</summary>
    public string? Language { get; init; } = "EN";

    /// <summary>How large the player wants his texts, in per cent. Only phones heed it.</summary>
    public string FontSize { get; init; } = Environment.GetEnvironmentVariable("FONT") ?? "100";

    /// <summary>Whether the logo comes before the log-in.</summary>
    public bool Intro { get; init; }

    /// <summary>Whether new characters see the prologue.</summary>
    public bool Story { get; init; }

    /// <summary>Whether beginners see their tip.</summary>
    public bool Tip { get; init; }

    /// <summary>The least level that a character has when it enters.</summary>
    public byte Level { get; init; }

    /// <summary>Whether the board of daily rewards opens by itself when one waits, as it does from the second level on in a realm with residents.</summary>
    public bool Board { get; init; }

    /// <summary>Whether the realm has its residents and takes the words for trying things.</summary>
    public bool IsLively { get; init; }

    /// <summary>Whether messages take no time, for tests that count single frames.</summary>
    public bool HasQuickLine { get; init; } = Environment.GetEnvironmentVariable("LINE") == "quick";

    /// <summary>Whether the client's program plays in the same realm.</summary>
    public bool MeetsPrograms { get; init; }

    /// <summary>Whether shaders are compiled ahead, as players have it. Most tests draw next to nothing.</summary>
    public bool WarmsShaders { get; init; }

    /// <summary>Files in the player's folder: names and texts.</summary>
    public Dictionary<string, string> Files { get; init; } = [];

    /// <summary>The folder of the built-in content, when not the practice realm's.</summary>
    public string? Content { get; init; }

    /// <summary>More words for the command line.</summary>
    public string[] Options { get; init; } = [];

    /// <summary>The version that the client tells the servers, when not its own.</summary>
    public string? Version { get; init; }

    /// <summary>What fits the windows to the device, when not the client's own.</summary>
    public IPlatformUi? Adapter { get; init; }

    /// <summary>Runs once the engine stands, before the client starts.</summary>
    public Action? BeforeStart { get; init; }

    /// <summary>Seconds that each frame counts.</summary>
    public float FrameTime { get; init; } = 1 / 30f;

    /// <summary>What follows the program on the command line.</summary>
    public string[] Words(int logInPort) =>
    [
        .. Options, .. Touch ? ["-touch-device"] : Array.Empty<string>(),
        "-safe-area", $"{CutOut.Left},0,{CutOut.Right},0", "-ui-set", Set == UiSet.Mobil ? "mobil" : "pc", "-centralPort", $"{logInPort}",
    ];

    /// <summary>Fills the player's folder.</summary>
    public void WriteFiles(string folder)
    {
        if (Language != null)
            File.WriteAllText(Path.Combine(folder, "Option.ini"), $"[Velquor]\nLanguage={Language}\nLanguageChosen=1\nFontScale={FontSize}\n");
        foreach (var (name, text) in Files)
            File.WriteAllText(Path.Combine(folder, name), text);
    }
}

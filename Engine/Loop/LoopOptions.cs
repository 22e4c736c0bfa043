namespace Ombra;

/// <summary>How the engine starts.</summary>
public sealed record LoopOptions
{
    /// <summary>No window, no graphics card and no sound device; everything else works as always.</summary>
    public bool Headless { get; init; }

    /// <summary>Headless, yet with the graphics card, so that <see cref="Capture"/> gets real pictures. It needs no screen.</summary>
    public bool Offscreen { get; init; }

    /// <summary>Seconds that each frame counts, however long it takes; 0 = as long as it takes. None = a sixtieth when headless, else 0.</summary>
    public float? FixedStep { get; init; }

    /// <summary>
    /// Whether loads are finished a slice in each frame, as players have it. Otherwise each ends with its frame, so that how many frames it
    /// takes does not depend on the machine. None = in slices unless frames count a fixed time.
    /// </summary>
    public bool? LoadsInSlices { get; init; }

    public string Title { get; init; } = "";

    /// <summary>The size of the window's content in points: pixels of a plain screen.</summary>
    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>Pixels an inch of the screen, for runs without one.</summary>
    public float Dpi { get; init; } = AppWindow.PlainDpi;
}

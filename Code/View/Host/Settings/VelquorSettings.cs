namespace Velquor.View;

/// <summary>The player's settings of the client. The fields are those of settings.json, in the order of the file.</summary>
public sealed partial class VelquorSettings
{
    /// <summary>The format of the file.</summary>
    public int version = 2;

    /// <summary>The one word that chose the quality before there were graphics settings: "dusuk", "orta" or "yuksek".</summary>
    public string quality = "yuksek";

    public bool vsync = true;

    /// <summary>Frames a second that are not exceeded, 0 for no limit.</summary>
    public int frameLimit;

    /// <summary>Whether the client draws less while little happens.</summary>
    public bool powerSave;

    // From 0 to 1
    public float masterVolume = 1;
    public float musicVolume = 1;
    public float sfxVolume = 1;
    public float uiVolume = 1;
    public float ambientVolume = 1;
    public float hudScale = 1;
    public float hudAlpha = 1;

    public string hudLayout = "";

    /// <summary>The player's own keys as JSON text, empty for none.</summary>
    public string inputBindings = "";

    /// <summary>Whether the volumes hold those of the game's options too.</summary>
    public bool volumesMerged;

    /// <summary>There from the first <see cref="Load"/> on.</summary>
    public VelquorGraphicsSettings? graphics;

    /// <summary>The settings in use.</summary>
    public static VelquorSettings Current { get; set; } = new();

    /// <summary>The size or opacity of the HUD has changed.</summary>
    public static event Action? HudChanged;

    /// <summary>The player wants to move the parts of the HUD.</summary>
    public static event Action? HudEditRequested;

    /// <summary>Whether there is a HUD that heeds its size and opacity.</summary>
    public static bool HudListens => HudChanged != null;

    /// <summary>Whether there is a HUD whose parts the player can move.</summary>
    public static bool HudCanBeEdited => HudEditRequested != null;

    public static void RaiseHudChanged() => HudChanged?.Invoke();

    public static void RaiseHudEdit() => HudEditRequested?.Invoke();

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => HudChanged = HudEditRequested = null;
}

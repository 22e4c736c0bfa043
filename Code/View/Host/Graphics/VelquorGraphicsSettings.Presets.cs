/*
 * Turns a preset's name into its place in Presets, and that place into frame limit, engine quality
 * level and a column of values for the record. ApplyPreset writes the common values first and
 * then, for touch, overwrites some of them, so the order of the two blocks matters. Fields it
 * doesn't assign, such as brightness, colorFilter and earthquake, keep the player's choice.
 * VelquorGraphics.MarkCustomInto applies the presets to copies of a record to find its name, so a
 * value added here also decides what still counts as a preset.
 */
namespace Velquor.View;

// The presets: fixed values for most of the record.
public sealed partial record VelquorGraphicsSettings
{
    /// <summary>
    /// An index into Presets, that of "yuksek".
    /// </summary>
    private const int HighestOnTouch = 3;

    /// <summary>The names of the presets, lowest first.</summary>
    public static readonly string[] Presets = ["cokdusuk", "dusuk", "orta", "yuksek", "ultra"];

    /// <summary>The place of a name in <see cref="Presets"/>, -1 when it is none.</summary>
    public static int PresetIndex(string? name) => Array.IndexOf(Presets, name);

    /// <summary>Frames a second that a preset allows, 0 for no limit.</summary>
    public static int PresetFrameLimit(string? name, bool touch) => touch ? 30 : name switch
    {
        "cokdusuk" => 30,
        "dusuk" or "orta" => 60,
        "yuksek" => 144,
        _ => 0,
    };

    /// <summary>The engine's quality level that belongs to a preset.</summary>
    public static string QualityLevelFor(string? name, bool touch) => PresetIndex(name) switch
    {
        0 or 1 => touch ? "Mobil Düşük" : "PC Düşük",
        2 => touch ? "Mobil Orta" : "PC Orta",
        < 0 when touch => "Mobil Düşük",
        _ => touch ? "Mobil Yüksek" : "PC",
    };

    /// <summary>Takes the values of a preset; an unknown name changes nothing.</summary>
    /// <param name="touch">The smaller form for devices with a touch screen, which have no "ultra".</param>
    public void ApplyPreset(string? name, bool touch)
    {
        // The match is exact, so null and the name for the player's own values both give -1 and
        // leave the record as it is.
        var i = PresetIndex(name);
        if (i < 0)
            return;
        if (touch)
            i = Math.Min(i, HighestOnTouch);
        // Stored after the cut: "ultra" on touch is kept as "yuksek".
        preset = Presets[i];

        renderScale = Of(60, 75, 90, 100, 100);
        upscaler = Of(1, 1, 1, 0, 0);
        autoResolution = Of(true, true, false, false, false);
        bgFrameLimit = Of(5, 15, 15, 30, 30);
        viewDist = Of(256, 320, 400, 512, 512);
        objectDist = Of(25, 40, 100, 100, 100);
        meshLod = Of(0, 0, 2, 2, 3);
        terrainDetail = Of(0, 0, 1, 2, 2);
        gpuDriven = Of(0, 1, 1, 1, 1);
        occlusion = Of(false, true, true, true, true);
        skyDetail = Of(0, 0, 1, 1, 1);
        waterQuality = Of(0, 0, 1, 1, 1);
        weather = Of(20, 40, 70, 100, 100);
        shadowQuality = Of(0, 0, 2, 3, 4);
        shadowDistance = Of(40, 40, 40, 60, 80);
        charShadow = Of(1, 1, 2, 2, 2);
        shadowCasters = Of(0, 0, 10, 20, 50);
        addLights = Of(0, 1, 2, 2, 2);
        ssao = Of(false, false, false, false, true);
        charDetail = Of(0, 0, 1, 2, 2);
        cloth = Of(0, 0, 1, 2, 3);
        // 0 means all players. The options have other steps, so ToOption25 shows the nearest: 50
        // becomes 40, 100 becomes 80 and 200 becomes 150.
        visiblePlayers = Of(50, 100, 200, 0, 0);
        nameDistance = Of(24, 32, 48, 48, 64);
        nameMax = touch ? 40 : 0;
        previewScale = Of(1, 1, 2, 2, 2);
        texWorld = Of(2, 1, 0, 0, 0);
        texChar = Of(1, 1, 0, 0, 0);
        aniso = Of(0, 2, 4, 8, 16);
        bloom = Of(0, 0, 1, 2, 2);
        toneColor = vignette = Of(false, false, true, true, true);
        antiAlias = Of(0, 1, 2, 3, 5);
        otherPlayerFx = Of(0, 1, 2, 2, 2);
        npcFx = Of(false, true, true, true, true);
        envFx = Of(0, 1, 2, 2, 2);
        fxDetail = Of(0, 0, 2, 2, 2);
        fxResolution = Of(1, 1, 0, 0, 0);
        weaponFx = Of(1, 1, 2, 2, 2);
        fxPreload = Of(false, true, true, true, true);
        playerMotion = Of(0, 1, 2, 2, 2);
        if (!touch)
            return;

        // From here on touch values replace those set above; what isn't named again keeps its
        // common value.
        renderScale = Of(75, 75, 90, 100, 100);
        upscaler = Of(0, 0, 1, 0, 0);
        autoResolution = false;
        bgFrameLimit = 0;
        viewDist = 100;
        objectDist = Of(60, 80, 100, 100, 100);
        shadowQuality = Of(0, 0, 2, 2, 2);
        charShadow = Of(1, 1, 1, 2, 2);
        addLights = Of(0, 1, 1, 1, 1);
        texWorld = Of(1, 1, 0, 0, 0);
        texChar = Of(1, 0, 0, 0, 0);
        // The highest touch preset keeps bloom 2, toneColor, vignette and antiAlias 3 from above.
        // The lower ones go on and lose them.
        if (i == HighestOnTouch)
            return;
        bloom = 0;
        toneColor = false;
        vignette = false;
        antiAlias = 0;

        // Picks the column by i, which is already cut for touch. Arguments follow the order of
        // Presets, and the last serves every index above 3, so a further preset needs a further
        // parameter.
        T Of<T>(T lowest, T low, T middle, T high, T ultra) => i switch { 0 => lowest, 1 => low, 2 => middle, 3 => high, _ => ultra };
    }
}

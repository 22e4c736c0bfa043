namespace Velquor.View;

/// <summary>The player's choices of graphics, as they stand in settings.json.</summary>
public sealed partial record VelquorGraphicsSettings
{
    /// <summary>The present format of the record.</summary>
    public const int Schema = 2;

    /// <summary>What <see cref="preset"/> is when the values are those of no preset.</summary>
    public const string Custom = "ozel";

    public int schema = Schema;
    public string preset = "orta";

    // What was found out about the machine
    public string detected = "";
    public string deviceKey = "";

    public int renderScale = 90;
    public int upscaler = 1;
    public bool autoResolution;
    public int bgFrameLimit = 15;

    public int viewDist = 400;
    public int objectDist = 100;
    public int meshLod = 2;
    public int terrainDetail = 1;
    public int gpuDriven = 1;

    // Changes of older records that are made once
    public bool grdOffMigrated;
    public bool grdFixMigrated;

    public bool occlusion = true;
    public int skyDetail = 1;
    public int waterQuality = 1;
    public int weather = 70;

    public int shadowQuality = 2;
    public int shadowDistance = 40;
    public int charShadow = 1;
    public int shadowCasters = 10;
    public int addLights = 2;
    public bool ssao;

    public int charDetail = 1;
    public int cloth = 1;
    public int visiblePlayers = 200;
    public int hidePlayers;
    public int nameDistance = 48;
    public int nameMax;
    public int previewScale = 2;

    public int texWorld;
    public int texChar;
    public int texBudget;
    public int aniso = 4;

    public int bloom = 1;
    public bool toneColor = true;
    public bool vignette = true;
    public int antiAlias = 2;
    public int brightness = 5;
    public int colorFilter;

    public int otherPlayerFx = 2;
    public bool npcFx = true;
    public int envFx = 2;
    public int fxDetail = 1;
    public int fxResolution;
    public int weaponFx = 2;
    public bool earthquake = true;
    public bool targetFx = true;
    public bool fxPreload = true;
    public bool cinematic;

    // As above
    public bool mobil86Migrated;
    public bool zuEqMigrated;

    public bool shaderWarmup = true;
    public int perfHud;
    public bool telemetry = true;
    public int playerMotion = 2;
    public int graphicsApi;
}

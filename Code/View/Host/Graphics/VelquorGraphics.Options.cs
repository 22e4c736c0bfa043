namespace Velquor.View;

// The game has options of its own, which its older windows change. The graphics settings are the original, and both are kept alike.
public static partial class VelquorGraphics
{
    private const string FrameOption = "Frame/SecPerFrame", MusicOption = "Sound/BGMVolume", SoundOption = "Sound/EffectVolume";
    private const string MigratedKey = "GraphicsMigrated";
    private const int CustomPreset = 5;

    /// <summary>How many other players are shown, by the number of the option; 0 for all. In English: "values of the visible ones".</summary>
    public static readonly int[] GorunenDegerler88 = [20, 40, 80, 150, 0];

    // What each option held when it was last made like the graphics. Options are coarser, so only what differs from this was chosen there.
    private static readonly Dictionary<string, int> s_Written = new(StringComparer.Ordinal);

    /// <summary>Hears of it when the game's options are loaded, applied or saved.</summary>
    public static void Hooks()
    {
        COption25.HostAfterLoad = static () => ToOption25();
        // The switch of the options reaches the record with all others, after they were applied.
        COption25.HostApplyPostFx = static _ =>
        {
            if (G != null)
                OmbraPostFx.Apply(G);
        };
        COption25.HostAfterApply = static () =>
        {
            if (G != null)
                FromOption25();
        };
        CUIOption.HostAfterSave25 = static (viewDistance, shadows, lowTextures) =>
        {
            if (G != null)
                FromPortOption(viewDistance, shadows, lowTextures);
        };
        CUIOption.HostGraphics = static () => G is { } graphics ? (graphics.viewDist, graphics.charShadow > 0, HasLowTextures(graphics)) : null;
        CUIQuenbyHelper25.HostLowestPreset25 = LowestPreset;
    }

    /// <summary>The number of the option that is nearest to a count of other players. In English: "index of the visible ones".</summary>
    public static int GorunenDizin88(int players)
    {
        var all = GorunenDegerler88.Length - 1;
        return players < 1 ? all : Enumerable.Range(0, all).MinBy(step => Math.Abs((long)GorunenDegerler88[step] - players));
    }

    /// <summary>Copies the graphics settings into the game's options, which cut off what they have no room for.</summary>
    public static void ToOption25(VelquorGraphicsSettings? record = null)
    {
        if ((record ?? G) is not { } graphics)
            return;
        Set("ViewPort/Distance", graphics.viewDist);
        var settings = VelquorSettings.Current;
        Set(FrameOption, settings.frameLimit >= 1 ? settings.frameLimit : Mobile ? VelquorFrameRate.TouchFps : COption25.MoreFrames);
        Set(MusicOption, Percent(settings.musicVolume));
        Set(SoundOption, Percent(settings.sfxVolume));
        Switch("WeaponEffect/EffectVisible", graphics.weaponFx > 0);
        Switch("EarthQuake/Use", graphics.earthquake);
        Switch("TargetFx/Use", graphics.targetFx);
        Switch("LocalEffect/EffectVisible", graphics.otherPlayerFx > 0);
        Switch("NpcFx/Use", graphics.npcFx);
        Switch("Graphic2/Effect", HasPostFx(graphics));
        Set("Graphic2/Shadow", graphics.shadowQuality);
        Set("DXType/SHADOW", SimpleShadow(graphics));
        Set("Graphic2/Water", graphics.waterQuality < 1 ? 0 : 2);
        Switch("DXType/WATER", graphics.waterQuality > 0);
        Set("Graphic2/Trr", graphics.terrainDetail);
        Set("Graphic2/Bright", graphics.brightness);
        Set("Graphic2/ColorFilter", graphics.colorFilter);
        Switch("Graphic2/Filter", graphics.aniso > 0);
        Set("Velquor/GPreset", VelquorGraphicsSettings.PresetIndex(graphics.preset) is >= 0 and var preset ? preset : CustomPreset);
        Set("Velquor/RenderScale", graphics.renderScale);
        Set("Velquor/TexQuality", graphics.texWorld);
        Set("Velquor/FxDetail", graphics.fxDetail);
        Set("Velquor/VisiblePlayers", GorunenDizin88(graphics.visiblePlayers));
        Set("Velquor/CharDetail", graphics.charDetail);
        Set("DXType/DXType", 1);
    }

    /// <summary>Takes back what the player changed in the game's options, puts it into effect and saves it. A preset comes first, and what was chosen beside it stays.</summary>
    public static void FromOption25()
    {
        var graphics = G!;
        if (IsChosen("Velquor/GPreset", out var preset) && preset < CustomPreset)
            SetPreset(VelquorGraphicsSettings.Presets[preset]);

        var old = graphics with { };
        if (IsChosen("Velquor/RenderScale", out var scale))
            graphics.renderScale = scale;
        if (IsChosen("Velquor/TexQuality", out var textures))
            graphics.texWorld = graphics.texChar = textures;
        if (IsChosen("Velquor/FxDetail", out var fxDetail))
            graphics.fxDetail = fxDetail;
        if (IsChosen("Velquor/VisiblePlayers", out var players))
            graphics.visiblePlayers = GorunenDegerler88[players];
        if (IsChosen("Velquor/CharDetail", out var charDetail))
            graphics.charDetail = charDetail;
        if (IsChosen("ViewPort/Distance", out var distance))
            graphics.viewDist = distance;
        if (IsChosen("WeaponEffect/EffectVisible", out var weaponFx))
            graphics.weaponFx = Level(weaponFx, old.weaponFx);
        if (IsChosen("EarthQuake/Use", out var earthquake))
            graphics.earthquake = earthquake > 0;
        if (IsChosen("TargetFx/Use", out var targetFx))
            graphics.targetFx = targetFx > 0;
        if (IsChosen("LocalEffect/EffectVisible", out var othersFx))
            graphics.otherPlayerFx = Level(othersFx, old.otherPlayerFx);
        if (IsChosen("NpcFx/Use", out var npcFx))
            graphics.npcFx = npcFx > 0;
        if (IsChosen("Graphic2/Effect", out var effects))
        {
            graphics.bloom = Level(effects, old.bloom);
            graphics.toneColor = graphics.vignette = effects > 0;
        }
        // Two windows show shadows and water, each in steps of its own; this tells which one counts.
        var simple = COption25.On("DXType/DXType");
        if (IsChosen(simple ? "DXType/SHADOW" : "Graphic2/Shadow", out var shadow))
            graphics.shadowQuality = simple ? 2 * shadow : shadow;
        if (IsChosen(simple ? "DXType/WATER" : "Graphic2/Water", out var water))
            graphics.waterQuality = water > 0 ? 1 : 0;
        if (IsChosen("Graphic2/Trr", out var terrain))
            graphics.terrainDetail = terrain;
        if (IsChosen("Graphic2/Bright", out var brightness))
            graphics.brightness = brightness;
        if (IsChosen("Graphic2/ColorFilter", out var colors))
            graphics.colorFilter = colors;
        if (IsChosen("Graphic2/Filter", out var filter))
            graphics.aniso = filter > 0 ? Math.Max(2, old.aniso) : 0;
        if (IsChosen(FrameOption, out var limit))
            VelquorSettings.Current.frameLimit = LimitOf(limit);
        TakeVolumes(VelquorSettings.Current);

        if (!SameValues(graphics, old))
            MarkCustom();
        ApplyAndSave();
    }

    /// <summary>Takes what the player saved in the game's options window. That has coarser steps, so what it showed anyway is no change.</summary>
    public static void FromPortOption(int viewDistance, int shadows, int lowTextures)
    {
        var graphics = G!;
        var old = graphics with { };
        if (viewDistance != COptionDlg.ViewDistanceAsSaved(old.viewDist))
            graphics.viewDist = viewDistance;
        if (shadows == 0 || old.charShadow == 0)
            graphics.charShadow = shadows != 0 ? 1 : 0;
        if (HasLowTextures(old) != (lowTextures != 0))
            graphics.texWorld = graphics.texChar = lowTextures != 0 ? 1 : 0;
        if (!SameValues(graphics, old))
            MarkCustom();
        ApplyGame(graphics);
        ToOption25();
        VelquorSettings.Save();
    }

    /// <summary>Takes the lowest preset.</summary>
    public static void LowestPreset()
    {
        SetPreset(VelquorGraphicsSettings.Presets[0]);
        ApplyAndSave();
    }

    /// <summary>Writes the graphics settings into Option.ini too, for whoever reads them there.</summary>
    public static void MirrorToIni()
    {
        ToOption25();
        if (G is not { } graphics || !COption25.Loaded)
            return;
        var path = OmbraOptionWindow.IniPath;
        var ini = new CIni();
        if (COption25.Save(path) && ini.LoadFile(path))
        {
            ini.SetInt("ViewPort", "Distance", graphics.viewDist);
            ini.SetInt("Shadow", "Use", graphics.charShadow > 0 ? 1 : 0);
            ini.SetInt("Texture", "LOD_Chr", graphics.texChar);
            ini.SetInt("Texture", "LOD_Shape", graphics.texWorld);
            ini.SetInt("Texture", "LOD_Terrain", graphics.texWorld);
            ini.SetString("Velquor", MigratedKey, "1");
            if (ini.SaveFile(path))
                return;
        }
        EngineLog.Warn("[Velquor] Option.ini yansıtılamadı: " + path);
    }

    /// <summary>Takes the limit of frames from the game's options when the player changed it there.</summary>
    internal static void TakeFrameOption(int framesPerSecond)
    {
        // Options know no limit above theirs: without a choice of the player they must not replace it.
        if (framesPerSecond == s_Written.GetValueOrDefault(FrameOption) || LimitOf(framesPerSecond) == VelquorSettings.Current.frameLimit)
            return;
        VelquorSettings.Current.frameLimit = LimitOf(framesPerSecond);
        VelquorSettings.Save();
    }

    private static int LimitOf(int option) => option > COption25.MostFrames ? 0 : option;

    private static int Percent(float share) => (int)MathF.Round(Math.Clamp(share, 0, 1) * 100);

    // The options have one volume for all that is no music.
    private static void TakeVolumes(VelquorSettings settings)
    {
        if (IsChosen(MusicOption, out var music))
            settings.musicVolume = music / 100f;
        if (IsChosen(SoundOption, out var sounds))
            settings.sfxVolume = settings.uiVolume = settings.ambientVolume = sounds / 100f;
        AudioSystem.ApplySettings();
    }

    private static void ApplyAndSave()
    {
        Apply(true);
        ToOption25();
        VelquorSettings.Save();
    }

    private static bool IsChosen(string option, out int value) => (value = COption25.Get(option)) != s_Written.GetValueOrDefault(option, value);

    private static void Set(string option, int value)
    {
        COption25.Set(option, value);
        s_Written[option] = COption25.StoredOf(option); // cut to what it has room for, and without what is changed there and not saved yet
    }

    private static void Switch(string option, bool on) => Set(option, on ? 1 : 0);

    private static bool HasPostFx(VelquorGraphicsSettings graphics) => graphics.bloom > 0 || graphics.toneColor;

    private static bool HasLowTextures(VelquorGraphicsSettings graphics) => graphics.texWorld > 0 || graphics.texChar > 0;

    private static int SimpleShadow(VelquorGraphicsSettings graphics) => Math.Clamp((graphics.shadowQuality + 1) / 2, 0, 2);

    // A switch that stays on keeps its level.
    private static int Level(int on, int old) => on > 0 ? Math.Max(1, old) : 0;

    [Reset(Lifetime.Host)]
    private static void ResetOptionsStatics()
    {
        CUIQuenbyHelper25.HostLowestPreset25 = null;
        s_Written.Clear();
    }
}

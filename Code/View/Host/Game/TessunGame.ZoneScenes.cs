using System.Globalization;

namespace Velquor.View;

// The engine's scene of the zone that the player is in. The terrain asks for it while a zone loads; it comes after the frame.
public sealed partial class TessunGame
{
    private const string ZoneSceneKeyPrefix = "zone/";
    private const int ZonePriority = 100;

    // Asked for to take the present scene away, which is no reason to warn
    private const int NoZone = -1;

    private static readonly List<Entity> s_zoneNodes = [];

    private string? _zoneScene;
    private string? _pendingZoneScene;
    private SceneHandle _zoneHandle;
    private Scene _loadedZone;

    /// <summary>Whether a zone's scene stands.</summary>
    public bool ZoneSceneActive => _loadedZone.Loaded;

    /// <summary>The number of the zone's scene, 0 without one.</summary>
    public int LoadedZoneScene => _loadedZone.Id;

    /// <summary>Whether the zone has a scene, be it there or on its way.</summary>
    public bool ZoneSceneRequested => _zoneScene != null;

    /// <summary>Whether the zone's scene is on its way, or the textures that its ground has on this device.</summary>
    public bool ZoneSceneComing => ZoneSceneRequested && (!ZoneSceneActive || ZoneMobileTextures.AreComing);

    /// <summary>The name of a terrain file's scene: "zone21" for "Map\Zone21.gtd".</summary>
    public static string ZoneSceneName(string? terrain) =>
        Path.GetFileNameWithoutExtension((terrain ?? "").Replace('\\', '/')).ToLowerInvariant();

    /// <summary>Whether a terrain file has a scene.</summary>
    public static bool ZoneSceneExists(string? terrain) => ZoneSceneName(terrain) is { Length: > 0 } name && ZoneSceneKeyKnown(ZoneSceneKeyPrefix + name);

    /// <summary>Whether the catalogs list a scene under a key.</summary>
    public static bool ZoneSceneKeyKnown(string key)
    {
        try
        {
            if (Assets.Catalogs.Count == 0)
                Assets.Init();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            EngineLog.Warn("Velquor: the catalog of the assets cannot be read: " + e.Message);
            return false;
        }
        if (Assets.Locate(key, typeof(Scene)).Count > 0)
            return true;
        EngineLog.Warn(string.Create(CultureInfo.InvariantCulture,
            $"Velquor: bölge sahnesi anahtarı katalogda yok: {key} (yer belirleyici {Assets.Catalogs.Count})"));
        return false;
    }

    /// <summary>Asks for the scene of a zone; the one before it goes.</summary>
    public void LoadZoneScene(int zone, string? terrain)
    {
        VelquorPerfStats.ZoneMark("istek", zone);
        using var step = VelquorMarkers.Sample(VelquorMarkers.ZoneLoadScene);
        var name = ZoneSceneName(terrain);
        var exists = ZoneSceneExists(terrain);
        OmbraShapeVisual.Clear();
        OmbraChrVisual.ClearCaches25();
        ZoneBakeHost.Clear();
        if (!exists)
        {
            if (zone != NoZone)
                EngineLog.Warn(string.Create(CultureInfo.InvariantCulture, $"Velquor: no Ombra scene for zone {zone} ({terrain})"));
            VelquorPerfStats.ZoneMark("sahne yok", zone);
            ReleaseZone();
            (_zoneScene, _pendingZoneScene) = (null, null);
            return;
        }
        if (name == _zoneScene && ZoneSceneActive)
        {
            VelquorPerfStats.ZoneMark("ayni sahne", zone);
            return;
        }
        if (name == _zoneScene && _zoneHandle.Valid)
            return; // on its way
        ReleaseZone();
        _zoneScene = _pendingZoneScene = name;
        HangWatchdog.Mark("zone scene load deferred");
    }

    /// <summary>Hears of each scene that stands.</summary>
    internal void FollowScenes()
    {
        World.SceneLoaded.Remove(OnSceneLoaded);
        World.SceneLoaded.Add(OnSceneLoaded);
    }

    private void InstallTerrain()
    {
        (CQ7TerrainManager.HostLoadZoneVisual, CQ7Terrain.HostZoneSceneExists) = (LoadZoneScene, ZoneSceneExists);
        CQ7TerrainManager.HostZoneVisualComing = () => ZoneSceneComing;
    }

    private void IssueZoneLoad(string name)
    {
        ZoneMobileTextures.Prefetch(name);
        var priority = Assets.Priority;
        try
        {
            Assets.Priority = ZonePriority;
            _zoneHandle = Assets.LoadScene(ZoneSceneKeyPrefix + name);
        }
        catch (KeyMissing e)
        {
            EngineLog.Error($"Velquor: cannot load zone scene {name}: {e.Message}");
            GoWithoutScene();
            return;
        }
        finally
        {
            Assets.Priority = priority;
        }
        _zoneHandle.Completed(handle => ZoneLoadEnded(handle, name));
        HangWatchdog.Mark("zone scene load started");
        VelquorPerfStats.ZoneMark("sahne istendi", 0);
    }

    // A scene that stands was announced before.
    private void ZoneLoadEnded(SceneHandle handle, string name)
    {
        if (handle.Ok)
            return;
        EngineLog.Error($"Velquor: cannot load zone scene {name} ({handle.Error})");
        if (handle == _zoneHandle)
            GoWithoutScene();
    }

    // The zone's loading ends here, so its timing does too.
    private void GoWithoutScene()
    {
        VelquorPerfStats.ZoneMark("sahne yok", 0);
        ReleaseZone();
        _zoneScene = null;
        if (Assets.Damage == null) // of which the player is told apart
        {
            CGameProcedure.TellUnasked(Q7Lang.L(
                "The ground of this zone could not be loaded.\nMake room on your device and check its connection, then come here again.",
                "Bu bölgenin zemini yüklenemedi.\nCihazında yer aç, bağlantını denetle, sonra buraya yeniden gel."), "");
        }
    }

    private void OnSceneLoaded(Scene scene)
    {
        if (_zoneScene == null || !string.Equals(scene.Name, _zoneScene, StringComparison.OrdinalIgnoreCase))
            return;
        HangWatchdog.Mark("zone scene loaded");
        VelquorPerfStats.ZoneMark("sahne yuklendi", 0);
        using var step = VelquorMarkers.Sample(VelquorMarkers.ZoneInit);
        _loadedZone = scene;
        foreach (var root in scene.Roots.ToArray())
            Strip(root);
        ZoneMobileTextures.Apply(scene, _zoneScene);
        CQ7MngBekletme86.Bosalt();
        Assets.UnloadUnused(VelquorLoadPhase.Collects);
    }

    // What a scene brings for its makers would get in the way of the game's own.
    private static void Strip(Entity root)
    {
        root.Tree(s_zoneNodes);
        foreach (var node in s_zoneNodes)
        {
            if (!node)
                continue;
            if (node.Get("ZUTestCharacter") != null)
            {
                node.Destroy();
                continue;
            }
            SwitchOff(node.Get<Camera>());
            SwitchOff(node.Get<SoundListener>());
            if (node.Get<Light>() is { Kind: LightKind.Directional } sun)
                sun.Enabled = false;
            SwitchOff(node.Get("ZUMinimapOverlay"));
        }
        s_zoneNodes.Clear();
        if (root && root.Child("EnvironmentFX") is { } effects)
            effects.Active = false;
    }

    private static void SwitchOff(Component? component)
    {
        if (component)
            component.Enabled = false;
    }

    private void ReleaseZone()
    {
        if (_zoneScene != null)
            ZoneMobileTextures.Release(_zoneScene);
        _zoneHandle.Unload();
        (_zoneHandle, _loadedZone) = (default, default);
    }

    [Reset(Lifetime.Host)]
    private static void ResetZoneScenesStatics() => s_zoneNodes.Clear();
}

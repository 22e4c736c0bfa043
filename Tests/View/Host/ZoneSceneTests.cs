/*
 * Checks how TessunGame swaps the 3D scene behind the player when the zone changes. The
 * constructor points Files.Data at a temporary folder, publishes two small scenes there as the
 * catalog "zones", and starts a headless loop with one host entity. LoadZoneScene starts work that
 * goes on over later frames, so the tests step the loop through Wait until the host or
 * VelquorPerfStats reports the end. Loop, Assets and Files.Data are static, which is why Dispose
 * puts them back.
 */
using System.Runtime.CompilerServices;

namespace Velquor.Tests.View;

public sealed class ZoneSceneTests : IDisposable
{
    private readonly TempFolder _folder = new();
    /// <summary>
    /// Read by the field initialiser, which runs before the constructor body puts the temporary
    /// folder in Files.Data; Dispose needs this earlier value.
    /// </summary>
    private readonly string _data = Files.Data;
    private readonly List<string> _log = [];
    private readonly TessunGame _host;

    public ZoneSceneTests()
    {
        Files.Data = _folder.Path;
        Loop.Init(new LoopOptions { Headless = true });
        // The published scenes name their components by text, so the assembly that holds
        // ZUTestCharacter is registered before a scene is loaded.
        ComponentTypes.Register(typeof(ZUTestCharacter).Assembly);
        Publish();
        _host = new Entity("host").Add<TessunGame>();
        _host.FollowScenes();
        Loop.Step();
        // Subscribed last, so _log holds what a test causes and not the lines of the start.
        EngineLog.Written += Keep;
    }

    public void Dispose()
    {
        EngineLog.Written -= Keep;
        Assets.RemoveCatalog("zones");
        Loop.Init(new LoopOptions { Headless = true });
        Files.Data = _data;
        _folder.Dispose();
    }

    /// <summary>
    /// Folder and extension fall away, with either kind of slash, and the rest becomes lower case:
    /// DATA\MAPS\Zone05.GTD gives zone05. Null gives an empty name.
    /// </summary>
    [Theory]
    [InlineData(@"Map\Zone21.gtd", "zone21")]
    [InlineData(@"DATA\MAPS\Zone05.GTD", "zone05")]
    [InlineData("maps/ISIK.gtd", "isik")]
    [InlineData(null, "")]
    public void A_scene_is_named_after_the_terrain(string? terrain, string name) => Assert.Equal(name, TessunGame.ZoneSceneName(terrain));

    [Fact]
    public void A_zone_shows_its_scene_without_what_its_makers_left_there()
    {
        _host.LoadZoneScene(210, @"Map\Flats.gtd");
        // The request counts at once, but the scene becomes active after some steps of the loop.
        Assert.Equal((true, false), (_host.ZoneSceneRequested, _host.ZoneSceneActive));
        Wait(() => _host.ZoneSceneActive);
        var scene = World.Scenes[^1];
        // Compare with Publish: the tester is gone, the camera's component and the directional
        // light are off, the point light still shines, and EnvironmentFX remains as an inactive
        // entity.
        Assert.Null(scene.Roots[0].Child("tester"));
        Assert.False(scene.Roots[0].Child("camera")!.Get<Camera>()!.Enabled);
        Assert.Equal((false, true), (scene.Roots[0].Child("sun")!.Get<Light>()!.Enabled, scene.Roots[0].Child("lamp")!.Get<Light>()!.Enabled));
        Assert.False(scene.Roots[0].Child("EnvironmentFX")!.Active);

        var standing = _host.LoadedZoneScene;
        // The same terrain in other letter case is the same scene, so the loaded one stays in
        // place.
        _host.LoadZoneScene(210, @"map\flats.GTD");
        Wait(() => VelquorPerfStats.ZoneLoading == false);
        Assert.Equal(standing, _host.LoadedZoneScene);

        // No scene was published under this name, so both flags are down without a step, and the
        // log tells why.
        _host.LoadZoneScene(220, "Nowhere.gtd");
        Assert.Equal((false, false), (_host.ZoneSceneRequested, _host.ZoneSceneActive));
        Assert.Contains("Velquor: no Ombra scene for zone 220 (Nowhere.gtd)", _log);
    }

    [Fact]
    public void Only_the_last_of_two_zones_is_loaded()
    {
        _host.LoadZoneScene(210, "Flats.gtd");
        // Asked for before the loop has stepped, so this request replaces one that has not
        // started.
        _host.LoadZoneScene(220, "Weir.gtd");
        Wait(() => _host.ZoneSceneActive);
        Assert.Equal(["main", "weir"], World.Scenes.Select(scene => scene.Name));

        _host.LoadZoneScene(210, "Flats.gtd");
        Loop.Step(); // the load is on its way
        _host.LoadZoneScene(220, "Weir.gtd");
        Wait(() => _host.ZoneSceneActive);
        Assert.Equal(["main", "weir"], World.Scenes.Select(scene => scene.Name));
    }

    [Fact]
    public void A_damaged_scene_ends_the_loading_all_the_same()
    {
        // The catalog stays whole, so the scene is still found; its data keeps its length but
        // turns to zeros, and the failure comes while loading.
        foreach (var file in Directory.GetFiles(_folder["zones"], "*", SearchOption.AllDirectories).Where(file => Path.GetFileName(file) != PackageWriter.CatalogName))
            File.WriteAllBytes(file, new byte[new FileInfo(file).Length]);
        _host.LoadZoneScene(210, "Flats.gtd");
        Assert.True(VelquorPerfStats.ZoneLoading);
        Wait(() => !VelquorPerfStats.ZoneLoading);
        Assert.Equal((false, false), (_host.ZoneSceneRequested, _host.ZoneSceneActive));
        Assert.Contains("sahne yok", VelquorPerfStats.LastZoneTimeline);
    }

    /// <summary>
    /// The compiler passes the source text of the condition as what, which Patience.Until gets as
    /// the name of the thing waited for.
    /// </summary>
    private static void Wait(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "") =>
        Patience.Until(done, static () => Loop.Step(), what: what);

    /// <summary>
    /// Builds the same tree for flats and weir. Node returns a number that serves as parent for the
    /// nodes below it, and -1 marks the root. The packages must be saved before AddCatalog can be
    /// given the catalog file.
    /// </summary>
    private void Publish()
    {
        var packages = new PackageWriter(Assets.PlatformFolder);
        foreach (var name in (string[])["flats", "weir"])
        {
            var tree = new TemplateWriter();
            var root = tree.Node("zone", -1, NodePlace.Start);
            tree.Node("ground", root, NodePlace.Start);
            tree.Component(tree.Node("camera", root, NodePlace.Start), nameof(Camera));
            tree.Component(tree.Node("tester", root, NodePlace.Start), nameof(ZUTestCharacter));
            tree.Component(tree.Node("sun", root, NodePlace.Start), nameof(Light), ("Kind", LightKind.Directional));
            tree.Component(tree.Node("lamp", root, NodePlace.Start), nameof(Light), ("Kind", LightKind.Point));
            tree.Node("EnvironmentFX", root, NodePlace.Start);
            packages.Add("zone/" + name, AssetKind.Scene, tree.Save());
        }
        packages.Save(_folder["zones"]);
        Assets.AddCatalog(Path.Combine(_folder["zones"], PackageWriter.CatalogName), "zones");
    }

    private void Keep(EngineLogLevel level, string text) => _log.Add(text);
}

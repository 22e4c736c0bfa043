/*
 * Loads one zone into a headless engine, adds a sun and a camera, and hands the zone and the
 * camera to tests. The constructor steps the loop until the zone is there; SetHour then colours
 * fog, light and sky dome from the zone's sky file, Follow places the camera, and Picture steps a
 * frame to save it. Engine warnings are gathered throughout, and one is enough to fail the test
 * after loading or on disposal.
 */
using System.Numerics;
using Velquor.Content.Formats;
using Change = Velquor.Content.Formats.SkyFile.ChangeType;

namespace Velquor.Tests.Practice;

/// <summary>A zone's scene on the bare engine, lit as its sky file says.</summary>
internal sealed class ShownZone : IDisposable
{
    private const string Catalog = "land";

    private readonly List<string> _complaints = [];
    private readonly SkyFile _sky;
    private readonly Light _sun;
    private readonly Material _dome;

    public ShownZone(string name, bool draws)
    {
        var content = BuiltContent.Folder;
        // Listens before the engine starts, so that warnings during start and loading count too.
        EngineLog.Written += Keep;
        Loop.Init(new LoopOptions { Headless = true, Offscreen = draws, FixedStep = 1 / 30f, Width = 1280, Height = 720 });
        ComponentTypes.Register(typeof(ZUZone).Assembly);
        Assets.AddCatalog(Path.Combine(content, Assets.PlatformFolder, PackageWriter.CatalogName), Catalog);
        // A warning also ends the wait, so a zone that fails to load with one fails the assertion
        // below instead of looping on.
        for (Assets.LoadScene("zone/" + name); ZUZone.Active.Count == 0 && _complaints.Count == 0; Thread.Yield())
            Loop.Step();
        Assert.Empty(_complaints);
        Zone = ZUZone.Active[0];
        _sky = Files.Read<SkyFile>(Zone.skyFile);
        _dome = Load<Material>("world/skydome");
        _sun = new Entity("sun").Add<Light>();
        Camera = new Entity("camera") { Tag = "MainCamera" }.Add<Camera>();
        Camera.Fov = 70;
        Camera.Near = .7f;
        Camera.Far = 512;
        Camera.Clear = ClearMode.Sky;
        _sun.Kind = LightKind.Directional;
    }

    /// <summary>All files that the builder makes.</summary>
    public static LandFiles Files => field ??= new LandFiles(new RealmContent(ContentSources.Folder).MadeFiles());

    public static string Pictures => Path.Combine(ContentSources.Repository, "artifacts", "pictures", "land");

    public ZUZone Zone { get; }

    public Camera Camera { get; }

    public void Dispose()
    {
        // The step after Quit runs while Keep still listens, so warnings from shutting down reach
        // the assertion at the end.
        Loop.Quit();
        Loop.Step();
        EngineLog.Written -= Keep;
        Assets.RemoveCatalog(Catalog);
        Assert.Empty(_complaints);
    }

    /// <summary>Stands where the game's camera does, behind somebody who looks along the yaw.</summary>
    public void Follow(float x, float z, float yaw, float pitch = 25, float distance = 7)
    {
        // Ground below 0 counts as 0, and the head is 1.5 above it. The camera then backs off
        // along its own forward, which keeps the head in the middle of the view at any pitch.
        var head = new Vector3(x, Math.Max(0, Zone.GetHeight(new Vector3(x, 0, z))) + 1.5f, z);
        Camera.Entity.Rotation = Num.Euler(pitch, yaw, 0);
        Camera.Entity.Position = head - Camera.Entity.Forward * distance;
    }

    public void SetHour(float hour, bool shadows = true)
    {
        // False sorts before true and the sort is stable, so the last entry is the latest change
        // already begun, given a file in order of time. Before the day's first change all are
        // false and the day's last one holds: with changes at 21600 and 64800, hour 3 (10800)
        // takes 64800 and hour 12 (43200) takes 21600. A type without changes throws.
        SkyFile.DayChange Now(Change type) =>
            _sky.Changes.Where(change => change.Type == (int)type).OrderBy(change => change.When <= hour * 3600).Last();
        var sky = ColorOf(Now(Change.SkyColor).P1);
        var fog = ColorOf(Now(Change.FogColor).P1);
        var ambient = ColorOf(Now(Change.Light0Color).P2);
        var support = ColorOf(Now(Change.Light1Color).P1);
        SceneLook.Fog = true;
        SceneLook.FogMode = FogMode.Linear;
        SceneLook.FogStart = Camera.Far * .75f;
        SceneLook.FogEnd = Camera.Far;
        (SceneLook.FogColor, SceneLook.SkyMaterial) = (ToColor(fog), _dome);
        SceneLook.Sky = ToColor(sky * .15f + ambient + support * .45f);
        SceneLook.Equator = ToColor(fog * .15f + ambient + support * .25f);
        SceneLook.Ground = ToColor(ambient * .8f);

        // The sun rises at 6 (up 0, east 1), stands highest at 12 (up 1, east 0) and sets at 18
        // (up 0, east -1). The light looks the opposite way, and the limit of .07 keeps shadows
        // off until about 16 minutes after six.
        var (up, east) = float.SinCosPi((hour - 6) / 12);
        _sun.Entity.Look(new Vector3(-east, -up, 1), Vector3.UnitY);
        (_sun.Color, _sun.Shadow) = (ToColor(ColorOf(Now(Change.Light0Color).P1)), shadows && up > .07f ? LightShadow.Soft : LightShadow.None);
        var clouds = Now(Change.CloudTex);
        (string, Vector4)[] values =
        [
            ("_TopColor", sky), ("_HorizonColor", fog), ("_SunDir", new(east, up, 0, 0)), ("_MoonDir", new(-east, -up, 0, 0)),
            ("_SunSize", new(.056f, .39f, .136f, 0)),
            ("_SunColor", ColorOf(Now(Change.SunColor).P1)), ("_GlowColor", ColorOf(Now(Change.GlowColor).P1)),
            ("_FlareColor", ColorOf(Now(Change.FlareColor).P1)),
            ("_Cloud1Color", ColorOf(Now(Change.Cloud1Color).P1)), ("_Cloud2Color", ColorOf(Now(Change.Cloud2Color).P1)),
            ("_MoonRect", new(4 / 6f, .25f, 5 / 6f, .5f)),
        ];
        foreach (var (property, value) in values)
            _dome.SetVector(Shader.Id(property), value);
        _dome.SetFloat(Shader.Id("_StarAlpha"), Now(Change.StarCount).P1 / 200f);
        _dome.SetFloat(Shader.Id("_MoonSize"), .24f);
        (string, string)[] pictures =
            [("_SunTex", _sky.Sun), ("_GlowTex", _sky.SunGlow), ("_FlareTex", _sky.SunFlare), ("_MoonTex", _sky.Moon),
                ("_Cloud1Tex", _sky.Clouds[clouds.P1]), ("_Cloud2Tex", _sky.Clouds[clouds.P2])];
        foreach (var (property, file) in pictures)
            _dome.SetTexture(Shader.Id(property), Load<Texture>(SceneAssets.TextureKey(file)));
    }

    /// <summary>Draws a frame and keeps it among the <see cref="Pictures"/>.</summary>
    public void Picture(string name)
    {
        Assert.Null(Capture.Save(Path.Combine(Pictures, name + ".png")));
        Loop.Step();
    }

    private static T Load<T>(string key) where T : class => Assets.Load<T>(key).Wait()!;

    private static Vector4 ColorOf(uint argb) => new(KitMath.Rgb(argb), (argb >> 24) / 255f);

    /// <summary>
    /// Drops W, so the alphas that SetHour's sums add up do not matter.
    /// </summary>
    private static Color ToColor(Vector4 color) => new(color.X, color.Y, color.Z);

    private void Keep(EngineLogLevel level, string text)
    {
        if (level >= EngineLogLevel.Warn)
            _complaints.Add(text);
    }
}

/*
 * Builds a headless host for window tests and takes it down again. The constructor prepares the
 * loop, the data folder, the screen sizes and the content catalog before it makes Host, which
 * relies on them. Tests then write files with Template and Picture, and use Opened to load and
 * open a window in one go. Much of this state is static, so Dispose has to run before the next
 * test starts.
 */
using System.Runtime.CompilerServices;

namespace Velquor.Tests.View;

/// <summary>The host of the engine's windows without a window of the system, with templates that the test writes.</summary>
public abstract class UiTest : IDisposable
{
    private readonly TempFolder _folder = new();
    /// <summary>
    /// Read before the constructor's body replaces it, so that Dispose can put it back.
    /// </summary>
    private readonly string _data = Files.Data;

    /// <summary>
    /// Templates name their components by type, such as UiWindowRoot, so the types must be known
    /// before one is loaded.
    /// </summary>
    static UiTest() => ComponentTypes.Register(typeof(UiHost).Assembly);

    protected UiTest(UiSet set = UiSet.PC, int width = 1920, int height = 1080)
    {
        Loop.Init(new LoopOptions { Headless = true, Width = width, Height = height });
        Files.Data = _folder["data"];
        UiSets.Override = set;
        (VirtualScreen.VirtualW, VirtualScreen.VirtualH) = (1024, 768);
        CQ7Base.s_CameraData.vp = new __D3DViewport9(0, 0, 1024, 768);
        Directory.CreateDirectory(_folder["content"]);
        Assets.AddFolder(_folder["content"], "test");
        Host = UiHost.Ensure(new Entity("host"), 5);
    }

    private protected UiHost Host { get; }

    private protected UiSetRoot Set => Host.EnsureNativeSet();

    private protected static LogLines Warnings() => new(LogLevel.warn);

    /// <summary>Puts a window's template where the set finds it.</summary>
    private protected void Template(string id, uint style = 0, string more = "", string kids = "", string size = "200, 100")
    {
        // A second call with the same id replaces the file. The text in more follows designSize
        // inside the component and therefore has to start with a comma.
        var file = Path.Combine(_folder["content"], UiSets.AddressFor(id) + ".json");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, $$"""
            { "name": "{{id}}", "rect": { "anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1], "size": [{{size}}] },
              "components": [ { "type": "UiWindowRoot", "windowId": "{{id}}", "style": {{style}}, "designPos": [100, 50], "designSize": [{{size}}] {{more}} } ], "kids": [ {{kids}} ] }
            """);
    }

    /// <summary>Puts a picture of this size at an address.</summary>
    private protected void Picture(string address, int width, int height)
    {
        var file = Path.Combine(_folder["content"], address + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var picture = new Texture(width, height);
        // Four bytes a pixel: a picture of 3 by 2 takes 24.
        picture.Set(new byte[4 * width * height]);
        File.WriteAllBytes(file, picture.ToPng());
    }

    /// <summary>Loads and opens a window.</summary>
    private protected UiWindow Opened(string id, uint style = 0)
    {
        Template(id, style);
        Set.Open(id);
        StepUntil(() => Set.IsOpen(id));
        return Set.Find(id)!;
    }

    private protected static void StepUntil(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "") =>
        Patience.Until(done, static () => Loop.Step(), what: what);

    public virtual void Dispose()
    {
        // The host goes first, while its catalog and folder still exist.
        Host.Entity.Destroy();
        Assets.RemoveCatalog("test");
        WindowLayoutStore.Instance.Use(null);
        CGameBase.s_pPlayer = null;
        CQ7Base.s_CameraData.vp = default;
        Files.Data = _data;
        _folder.Dispose();
    }
}

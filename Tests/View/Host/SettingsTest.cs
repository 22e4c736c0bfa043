/*
 * Moves the data folder to an empty temporary one, starts a headless engine of 1920 by 1080,
 * installs the hooks and loads the settings, then undoes this in Dispose. Derived tests write
 * files through the paths given here and call Restart to load them anew.
 */
namespace Velquor.Tests.View;

/// <summary>Gives each test settings and options of its own, in an empty folder.</summary>
public abstract class SettingsTest : IDisposable
{
    /// <summary>
    /// Read before the constructor changes it, so that Dispose can put it back.
    /// </summary>
    private readonly string _data = Files.Data;
    private readonly TempFolder _folder = new();

    protected SettingsTest()
    {
        // Has to come before Restart, which would otherwise load from the real data folder.
        Files.Data = _folder.Path;
        Loop.Init(new LoopOptions { Headless = true, Width = 1920, Height = 1080 });
        EngineLog.Written += Keep;
        UiSets.Override = UiSet.PC;
        VelquorGraphics.Hooks();
        OmbraOptionWindow.InstallHooks();
        Restart();
    }

    protected List<string> Log { get; } = [];

    protected string SettingsFile => _folder["settings.json"];

    protected string OptionFile => _folder["Option.ini"];

    protected static VelquorSettings Settings => VelquorSettings.Current;

    /// <summary>
    /// Looked up on each use, because Restart replaces the current object and a kept reference
    /// would go stale.
    /// </summary>
    protected static VelquorGraphicsSettings Graphics => VelquorSettings.Current.graphics!;

    public virtual void Dispose()
    {
        EngineLog.Written -= Keep;
        Loop.Init(new LoopOptions { Headless = true });
        // The path goes back before the folder is deleted, so nothing is left pointing at a
        // missing one.
        Files.Data = _data;
        _folder.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Forgets everything but the files and loads them.</summary>
    protected static void Restart()
    {
        VelquorSettings.Current = new VelquorSettings();
        VelquorSettings.Load();
    }

    private void Keep(EngineLogLevel level, string text) => Log.Add(text);
}

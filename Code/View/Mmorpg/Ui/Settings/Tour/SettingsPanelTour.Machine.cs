/*
 * SetUp records the player's files, the engine's quality and frame pacing, the input settings and
 * the window-active hook, then puts in its own keyboard and a hook that answers true. CleanUp
 * gives them back from those fields. Press and Release queue states on that keyboard, so SetUp has
 * to run before them.
 */
namespace Velquor.View;

// What the tour changes around the game, and gives back.
internal sealed partial class SettingsPanelTour
{
    private KeptSettings? _kept;
    private Keyboard? _kb;
    private InputSettings? _origSettings;
    private Func<bool>? _hAct;
    /// <summary>
    /// A quality of -1 means that SetUp had not read the engine's values yet, so CleanUp leaves all
    /// three alone.
    /// </summary>
    private int _origQuality = -1, _origVSync, _origFps;

    private void SetUp()
    {
        _kept = new KeptSettings();
        _origQuality = Graphics.Quality;
        _origVSync = Loop.VSync;
        _origFps = Loop.TargetRate;
        _origSettings = Input.Settings;
        Input.Settings = _origSettings with { BackgroundInput = true, GameViewOnly = true };
        _hAct = CLocalInput.HostIsWindowActive;
        CLocalInput.HostIsWindowActive = static () => true;
        _kb = Input.Add<Keyboard>("VelquorSettingsTourKeyboard");
        Release();
        _kb.MakeCurrent();
        VelquorFrameRate.SetFocus(true); // the limit to be seen is that of a window with the focus
    }

    protected override void CleanUp()
    {
        try
        {
            if (UiHost.Instance)
                UiHost.Instance.CloseSettings();
            // The engine's own values are written after this, so they have the last word over what
            // PutBack applies.
            _kept?.PutBack();
            if (_origQuality >= 0)
            {
                if (Graphics.Quality != _origQuality)
                    Graphics.SetQuality(_origQuality, true);
                (Loop.VSync, Loop.TargetRate) = (_origVSync, _origFps);
            }
            CLocalInput.HostIsWindowActive = _hAct ?? CLocalInput.HostIsWindowActive;
            if (_kb != null)
                Input.Remove(_kb);
            Input.Settings = _origSettings ?? Input.Settings;
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }

    private void Press(Key key)
    {
        // A state describes the whole keyboard: a second Press lets go of the first key.
        Input.Queue(_kb!, new KeyboardState(key));
        _kb!.MakeCurrent();
    }

    private void Release() => Input.Queue(_kb!, new KeyboardState());
}

/*
 * Sets up a keyboard, a mouse, an adapter and a CLocalInput of the tour's own, and puts the game's
 * input back afterwards. SetUp saves the hooks, settings and debug keys before it changes
 * anything, and CleanUp restores them. In between, Press queues device states, and Tick lends the
 * static hooks to _liA for one sample and then copies the adapter's key states to _sA. A frame has
 * to pass between Press and Tick for the queued state to arrive.
 */
namespace Velquor.View;

// The tour's own keyboard and mouse, and a copy of what stands between them and the game.
internal sealed partial class InputTour
{
    /// <summary>
    /// One byte for each scan code, refilled at the end of each Tick.
    /// </summary>
    private readonly byte[] _sA = new byte[256];
    private Keyboard _kb = null!;
    private Mouse _mouse = null!;
    private InputAdapter? _ad;
    private CLocalInput _liA = null!;
    private InputSettings _origSettings = null!;

    // What the game has, and what the tour puts in its place while it looks
    private Func<byte[], bool>? _hGet, _getA;
    private Func<int, bool>? _hVk, _vkA;
    private Func<bool>? _hAct;
    private Func<_POINT>? _hPos;

    private int[] _savedDebugKeys = [];
    private bool _savedL, _savedR;

    private InputAdapter Adapter => _ad!;

    // False without any actions.
    private bool SetUp()
    {
        (_hGet, _hVk) = (CLocalInput.HostGetKeyboardState, My3D.HostKeyDown);
        (_hAct, _hPos) = (CLocalInput.HostIsWindowActive, CLocalInput.HostGetCursorClientPos);
        _origSettings = Input.Settings;
        Input.Settings = _origSettings with { BackgroundInput = true, GameViewOnly = true };
        InputHost.SuspendGame = true;
        // A copy, because the set itself is emptied below.
        _savedDebugKeys = [.. TessunGame.DebugKeys];
        _savedL = TessunGame.DebugLButton;
        _savedR = TessunGame.DebugRButton;
        TessunGame.DebugKeys.Clear();
        TessunGame.DebugLButton = TessunGame.DebugRButton = false;
        (_kb, _mouse) = (Input.Add<Keyboard>("VelquorTourKeyboard"), Input.Add<Mouse>("VelquorTourMouse"));
        _ad = InputAdapter.Create(false);
        if (_ad == null)
        {
            Check("eylem haritası yüklendi (settings/input)", false); // the actions are there
            return false;
        }
        // Binds the actions to the tour's devices, so that keys pressed on the real keyboard don't
        // disturb the checks.
        _ad.Asset.Devices = [_kb, _mouse];
        _ad.ForceGameplay = true;
        _getA = _ad.GetKeyboardState;
        _vkA = _ad.IsVkDown;
        _liA = new CLocalInput();
        // Both devices start with everything up; Steps waits two frames before the first press.
        Input.Queue(_kb, new KeyboardState());
        Input.Queue(_mouse, new MouseState());
        Line($"aygıtlar: {_kb.Name}, {_mouse.Name}; eylem sayısı tabloda {InputPortMap.Entries.Length}"); // devices, actions in the table
        return true;
    }

    protected override void CleanUp()
    {
        try
        {
            // The hooks go back before the adapter behind _getA and _vkA is disposed.
            if (_hVk != null)
                RestoreHooks();
            if (_ad != null)
            {
                _ad.Asset.Devices = null;
                _ad.Dispose();
                _ad.Asset.Destroy();
            }
            Input.Remove(_kb);
            Input.Remove(_mouse);
            Input.Settings = _origSettings;
            TessunGame.DebugKeys.UnionWith(_savedDebugKeys);
            (TessunGame.DebugLButton, TessunGame.DebugRButton) = (_savedL, _savedR);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
        // Outside the try, so the game gets its input again even when something above throws.
        InputHost.SuspendGame = false;
    }

    private void RestoreHooks()
    {
        (CLocalInput.HostGetKeyboardState, My3D.HostKeyDown) = (_hGet, _hVk ?? My3D.AllKeysUp);
        (CLocalInput.HostIsWindowActive, CLocalInput.HostGetCursorClientPos) = (_hAct, _hPos);
    }

    // Takes a sample as the game does in each frame.
    private void Tick()
    {
        UseDevices();
        (CLocalInput.HostIsWindowActive, CLocalInput.HostGetCursorClientPos) = (s_True, s_Pos);
        try
        {
            // The double-click state is static and shared with the game's own input. The tour's
            // sample would change it, so it is kept and put back.
            var clicked = CLocalInput.DblClkStateGet();
            (CLocalInput.HostGetKeyboardState, My3D.HostKeyDown) = (_getA, _vkA!);
            _liA.Tick();
            CLocalInput.DblClkStateSet(clicked);
        }
        finally
        {
            // The hooks are static too. They have to return to the game even if the sample throws.
            RestoreHooks();
        }
        Adapter.GetKeyboardState(_sA);
    }

    private void UseDevices()
    {
        _kb.MakeCurrent();
        _mouse.MakeCurrent();
    }

    /// <summary>
    /// "&lt;Keyboard&gt;/j" splits into the device and "j", which the keyboard looks up. Later
    /// slashes stay in the control's name. A null path, one without a slash or another device gives
    /// null.
    /// </summary>
    private InputControl? Resolve(string? path) => path?.Split('/', 2) switch
    {
        [var device, var control] when device.Equals("<Keyboard>", StringComparison.OrdinalIgnoreCase) => _kb[control],
        [var device, var control] when device.Equals("<Mouse>", StringComparison.OrdinalIgnoreCase) => _mouse[control],
        _ => null,
    };

    /// <summary>
    /// Compares references, so a control of the mouse matches no key; callers take Key.None as that
    /// answer.
    /// </summary>
    private Key KeyOf(InputControl control) => Array.Find(Enum.GetValues<Key>(), key => key != Key.None && ReferenceEquals(_kb[key], control));

    // Leaves the control as the only one that is held, or none.
    private void Press(InputControl control, bool down)
    {
        // Each queued state replaces the whole device, so whatever was held on it before goes up.
        if (KeyOf(control) is var key and not Key.None)
            Input.Queue(_kb, down ? new KeyboardState(key) : new KeyboardState());
        else
            Input.Queue(_mouse, new MouseState { Left = Holds(_mouse.Left), Middle = Holds(_mouse.Middle), Right = Holds(_mouse.Right) });

        bool Holds(ButtonControl button) => down && ReferenceEquals(button, control);
    }
}

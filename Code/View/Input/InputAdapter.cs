using static Velquor.Core.CLocalInput;

namespace Velquor.View;

/// <summary>
/// Tells the game which of its keys are down, by the engine's input actions: so the player's own keys reach code that only knows
/// the usual ones.
/// </summary>
/// <remarks>
/// Actions count in the game itself. On the procedures before it, on a keypad, and where an action is missing, the keys are what they are.
/// </remarks>
public sealed partial class InputAdapter : IInput, IDisposable
{
    public const string AssetKey = "settings/input";

    /// <summary>The group of the bindings that the player changes.</summary>
    public const string SchemeKeyboardMouse = "Keyboard&Mouse";

    /// <summary>Tests play the game's own procedure without it.</summary>
    public bool ForceGameplay;

    private bool _spellsCode;

    // By scan code: whether the key was down when it was last asked for, and whether it went down beside the key of the system
    private readonly bool[] _wasDown = new bool[256], _isSystems = new bool[256];

    /// <param name="asset">The actions. They are changed by the player's own keys.</param>
    public InputAdapter(ActionAsset asset)
    {
        Asset = asset;
        Input.ControlsChanged.Add(OnActionChange);
        Input.DeviceChanged.Add(OnDeviceChange);
    }

    public ActionAsset Asset { get; }

    /// <summary>Whether the player's own keys count, as they do in the game itself.</summary>
    public bool InGameplay => ForceGameplay || CGameProcedure.s_pProcActive is CGameProcMain;

    /// <summary>Makes an adapter of the content's actions; null when there are none.</summary>
    /// <param name="applySavedBindings">With the player's own keys.</param>
    public static InputAdapter? Create(bool applySavedBindings)
    {
        if (!Assets.Has<ActionAsset>(AssetKey) || ContentLoader.Load<ActionAsset>(AssetKey) is not { } stored)
            return null;
        var adapter = new InputAdapter(stored.Copy());
        if (applySavedBindings)
            InputBindings.LoadFromSettings(adapter);
        return adapter;
    }

    /// <summary>Whether the player changed a key of the action.</summary>
    public static bool HasOverride(InputAction action) => Array.Exists(action.Bindings, binding => binding.Override != null);

    /// <summary>Hears no more of devices and bindings.</summary>
    public void Dispose()
    {
        Input.ControlsChanged.Remove(OnActionChange);
        Input.DeviceChanged.Remove(OnDeviceChange);
    }

    public bool GetKeyboardState(byte[] keys)
    {
        Refresh();
        Array.Clear(keys);
        var hasOwnKeys = InGameplay && !SpellsCode();
        if (Keyboard.Current is { } keyboard)
            RawInput.FillRaw(keyboard, keys, hasOwnKeys ? _suppress : null);
        if (hasOwnKeys)
        {
            foreach (var slot in _dik)
            {
                if (RawInput.ControlDown(slot.Control, slot.Tap))
                    keys[slot.Code] = RawInput.Down;
            }
        }
        LeaveOutSystems(keys);
        RawInput.AddDebugKeys(keys);
        TouchInput.ApplyKeys(keys, InGameplay);
        return true;
    }

    public bool IsVkDown(int virtualKey)
    {
        if (virtualKey is not (VK_LBUTTON or VK_RBUTTON or VK_MBUTTON))
            return RawInput.KeyboardVkDown(Keyboard.Current, virtualKey);
        if (virtualKey == VK_LBUTTON && (TouchInput.LButton || TessunGame.DebugLButton)
            || virtualKey == VK_RBUTTON && (TouchInput.RButton || TessunGame.DebugRButton))
            return true;
        if (TouchInput.Enabled || IsStray(virtualKey))
            return false;
        Refresh();
        if ((_vkMissing & 1 << virtualKey) != 0)
            return RawInput.VkDown(virtualKey);
        foreach (var slot in _vk)
        {
            if (slot.Code == virtualKey && RawInput.ControlDown(slot.Control, slot.Tap))
                return true;
        }
        return false;
    }

    // Cmd+C is no command of the game's, nor is the C that is still held when Cmd goes up. The W that was held before Cmd still walks.
    private void LeaveOutSystems(byte[] keys)
    {
        var hasSystemKey = Keyboard.Current?.HasSystemKey == true;
        for (var code = 0; code < _wasDown.Length; code++)
        {
            var isDown = keys[code] != 0;
            _isSystems[code] = isDown && (_isSystems[code] || hasSystemKey && !_wasDown[code]);
            _wasDown[code] = isDown;
            if (_isSystems[code])
                keys[code] = 0;
        }
    }

    // A digit that is still held when the keypad closes would else become the command on that key.
    private bool SpellsCode() => _spellsCode = CGameProcedure.IsCodeTyped || _spellsCode && Keyboard.Current?.Any.Down == true;

    private static bool IsStray(int virtualKey) => GuiEvents.Current is { } events
        && (virtualKey == VK_LBUTTON && events.IsStray(PointerButton.Left) || virtualKey == VK_RBUTTON && events.IsStray(PointerButton.Right));

    public float ReadWheel()
    {
        Refresh();
        if (_wheelMissing)
            return RawInput.ReadWheel();
        var turned = 0f;
        foreach (var control in _wheel)
            turned += control.Value;
        return turned;
    }
}

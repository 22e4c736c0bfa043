using static Velquor.Core.CLocalInput;

namespace Velquor.View;

/// <summary>
/// Tells the game which of its keys are down, by the engine's input actions: so the player's own keys reach code that only knows
/// the usual ones.
/// </summary>
/// <remarks>Actions count in the game itself. On the procedures before it, and where an action is missing, the keys are what they are.</remarks>
public sealed partial class InputAdapter : IInput, IDisposable
{
    public const string AssetKey = "settings/input";

    /// <summary>The group of the bindings that the player changes.</summary>
    public const string SchemeKeyboardMouse = "Keyboard&Mouse";

    /// <summary>Tests play the game's own procedure without it.</summary>
    public bool ForceGameplay;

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
        RawInput.AddDebugKeys(keys);
        var playing = InGameplay;
        if (Keyboard.Current is { } keyboard)
            RawInput.FillRaw(keyboard, keys, playing ? _suppress : null);
        TouchInput.ApplyKeys(keys, playing);
        if (!playing)
            return true;
        foreach (var slot in _dik)
        {
            if (RawInput.ControlDown(slot.Control, slot.Tap))
                keys[slot.Code] = RawInput.Down;
        }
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

namespace Velquor.View;

// The controls behind the actions, found once and again only after a change.
public sealed partial class InputAdapter
{
    private readonly record struct Slot(InputControl Control, int Code, bool Tap);

    // Scan codes of the actions that the player moved to other keys: the usual keys no longer press them.
    private readonly bool[] _suppress = new bool[256];

    private Slot[] _dik = [], _vk = [];
    private InputControl[] _wheel = [];

    // Buttons (a bit for each virtual key) and wheel without an action
    private int _vkMissing;
    private bool _wheelMissing;

    private bool _dirty = true; // they have to be looked for again

    private void OnActionChange(ActionAsset asset)
    {
        if (!ReferenceEquals(asset, Asset))
            return;
        _dirty = true;
        KeyTexts.ShowAll();
    }

    private void OnDeviceChange(InputDevice device) => _dirty = true;

    private void Refresh()
    {
        if (_dirty)
            Rebuild();
    }

    private void Rebuild()
    {
        Array.Clear(_suppress);
        _vkMissing = 0;
        _wheelMissing = false;
        _dirty = false;
        List<Slot> dik = [], vk = [];
        List<InputControl> wheel = [];
        foreach (var entry in InputPortMap.Entries)
        {
            if (entry.Kind == InputPortKind.None)
                continue;
            if (Asset.Find(entry.Action) is not { } action)
            {
                if (entry.Kind == InputPortKind.Vk)
                    _vkMissing |= 1 << entry.Code;
                _wheelMissing |= entry.Kind == InputPortKind.Wheel;
                continue;
            }
            if (entry.Kind == InputPortKind.Dik && HasOverride(action))
                _suppress[entry.Code] = true;
            foreach (var control in action.Controls)
            {
                if (entry.Kind != InputPortKind.Wheel)
                    (entry.Kind == InputPortKind.Dik ? dik : vk).Add(new Slot(control, entry.Code, entry.Tap));
                else if (control is not VectorControl)
                    wheel.Add(control);
            }
        }
        _dik = [.. dik];
        _vk = [.. vk];
        _wheel = [.. wheel];
    }
}

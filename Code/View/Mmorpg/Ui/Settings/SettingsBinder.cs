namespace Velquor.View;

/// <summary>Ties the controls of the settings panel to what they set. Every value is a whole number; a check is 0 or 1.</summary>
public sealed partial class SettingsBinder
{
    /// <summary>The value of a key that has none.</summary>
    private const int NoValue = int.MinValue;

    private readonly Entity _root;
    private readonly List<Bind> _binds = [];
    private readonly Dictionary<string, Bind> _byKey = new(StringComparer.Ordinal);
    private bool _showing;

    /// <param name="root">The node below which the controls are found.</param>
    public SettingsBinder(Entity root) => _root = root;

    /// <summary>The player changed the setting of a key.</summary>
    public event Action<string>? Changed;

    public enum Kind
    {
        Check,
        Scroll,
        Step,
        Button,
    }

    public int Count => _binds.Count;

    /// <summary>The keys in the order in which they were bound.</summary>
    public IEnumerable<string> Keys => _binds.Select(static bind => bind.Key);

    public bool Has(string key) => _byKey.ContainsKey(key);

    public Kind KindOf(string key) => _byKey.TryGetValue(key, out var bind) ? bind.Kind : Kind.Button;

    /// <summary>The present value of a setting; the least number for a button and an unknown key.</summary>
    public int GetValue(string key) => _byKey.TryGetValue(key, out var bind) && bind.Get != null ? bind.Get() : NoValue;

    /// <summary>Sets a value by moving the control as a player would, and gives what came of it.</summary>
    public int SetValue(string key, int value)
    {
        if (!_byKey.TryGetValue(key, out var bind) || bind.Get == null)
            return NoValue;
        value = Math.Clamp(value, bind.Min, bind.Max);
        if (bind.Toggle != null)
            bind.Toggle.On = value != 0;
        if (bind.Slider != null)
            bind.Slider.Value = value;
        if (bind.Kind == Kind.Step)
            Press(bind, value);
        return bind.Get();
    }

    /// <summary>Clicks a button; false when the key has none.</summary>
    public bool Click(string key)
    {
        if (!_byKey.TryGetValue(key, out var bind) || bind.Btn == null)
            return false;
        bind.Btn.Clicked.Raise();
        return true;
    }

    /// <summary>Has all controls show the present values.</summary>
    public void ShowValues()
    {
        foreach (var bind in _binds)
            Show(bind);
    }

    /// <summary>The control on the first node of a name, null when there is none.</summary>
    public T? Find<T>(string id) where T : class => Named(_root, id)?.Get<T>();

    private static Entity? Named(Entity node, string id)
    {
        if (node.Name == id)
            return node;
        foreach (var child in node)
        {
            if (Named(child, id) is { } found)
                return found;
        }
        return null;
    }

    private static void Press(Bind bind, int value)
    {
        for (var most = bind.Max - bind.Min + 1; most > 0 && bind.Get!() is var now && now != value; most--)
        {
            if ((now < value ? bind.Up : bind.Down) is not { Interactable: true } arrow)
                return;
            arrow.Clicked.Raise();
        }
    }

    private void Fire(Bind bind, int value)
    {
        if (_showing)
            return;
        bind.Set!(Math.Clamp(value, bind.Min, bind.Max));
        Show(bind);
        Changed?.Invoke(bind.Key);
    }

    private void Show(Bind bind)
    {
        if (bind.Get == null)
            return;
        _showing = true;
        try
        {
            var value = bind.Get();
            bind.Toggle?.SetQuiet(value != 0);
            if (bind.Slider != null && Whole(bind.Slider.Value) != value)
                bind.Slider.SetQuiet(value);
            bind.Down?.Interactable = bind.Min < value;
            bind.Up?.Interactable = value < bind.Max;
            bind.Label?.Text = bind.Fmt?.Invoke(value) ?? Digits(value);
        }
        finally
        {
            _showing = false;
        }
    }
}

using System.Globalization;

namespace Velquor.View;

// Finding the controls, and hearing of them.
public sealed partial class SettingsBinder
{
    public void BindCheck(string id, string key, Func<bool> get, Action<bool> set)
    {
        var bind = new Bind(Kind.Check, key) { Toggle = Find<GuiToggle>(id), Max = 1, Get = () => get() ? 1 : 0, Set = value => set(value != 0) };
        if (Add(bind, bind.Toggle))
            bind.Toggle!.Changed.Add(on => Fire(bind, on ? 1 : 0));
    }

    /// <param name="id">The node of the slider.</param>
    /// <param name="label">The node that shows the value, null for none.</param>
    /// <param name="key">The name of the setting.</param>
    /// <param name="min">The least value.</param>
    /// <param name="max">The greatest value.</param>
    /// <param name="get">The present value.</param>
    /// <param name="set">Puts a new value into effect.</param>
    /// <param name="fmt">What the player reads for a value; null for the number.</param>
    public void BindScroll(string id, string? label, string key, int min, int max, Func<int> get, Action<int> set, Func<int, string>? fmt = null)
    {
        var bind = new Bind(Kind.Scroll, key) { Slider = Find<GuiSlider>(id), Label = Text(label), Min = min, Max = max, Get = get, Set = set, Fmt = fmt };
        if (!Add(bind, bind.Slider))
            return;
        bind.Slider!.Min = min;
        bind.Slider.Max = max;
        bind.Slider.Whole = true;
        bind.Slider.Changed.Add(value => Fire(bind, Whole(value)));
    }

    /// <inheritdoc cref="BindScroll"/>
    /// <param name="down">The node of the arrow to the value before.</param>
    /// <param name="up">The node of the arrow to the next value.</param>
    public void BindStep(string down, string up, string? label, string key, int min, int max, Func<int> get, Action<int> set, Func<int, string>? fmt = null)
    {
        var bind = new Bind(Kind.Step, key)
        {
            Down = Find<GuiButton>(down), Up = Find<GuiButton>(up), Label = Text(label), Min = min, Max = max, Get = get, Set = set, Fmt = fmt,
        };
        if (!Add(bind, bind.Down ?? bind.Up))
            return;
        bind.Down?.Clicked.Add(() => Fire(bind, get() - 1));
        bind.Up?.Clicked.Add(() => Fire(bind, get() + 1));
    }

    public void BindButton(string id, string key, Action? act)
    {
        var bind = new Bind(Kind.Button, key) { Btn = Find<GuiButton>(id), Act = act };
        if (!Add(bind, bind.Btn))
            return;
        bind.Btn!.Clicked.Add(() =>
        {
            if (_showing)
                return;
            bind.Act?.Invoke();
            Changed?.Invoke(key);
        });
    }

    private static int Whole(float value) => (int)MathF.Round(value);

    private static string Digits(int value) => value.ToString(CultureInfo.InvariantCulture);

    private GuiLabel? Text(string? id) => id == null ? null : Find<GuiLabel>(id);

    private bool Add(Bind bind, Component? control)
    {
        if (!control)
        {
            EngineLog.Warn("[Velquor] ayar paneli: denetim yok — " + bind.Key);
            return false;
        }
        _binds.Add(bind);
        _byKey[bind.Key] = bind;
        return true;
    }

    /// <summary>A setting with its controls.</summary>
    private sealed class Bind(Kind kind, string key)
    {
        public Kind Kind { get; } = kind;
        public string Key { get; } = key;
        public GuiToggle? Toggle { get; init; }
        public GuiSlider? Slider { get; init; }
        public GuiButton? Down { get; init; }
        public GuiButton? Up { get; init; }
        public GuiButton? Btn { get; init; }
        public GuiLabel? Label { get; init; }
        public int Min { get; init; }
        public int Max { get; init; }
        public Func<int>? Get { get; init; }
        public Action<int>? Set { get; init; }
        public Func<int, string>? Fmt { get; init; }
        public Action? Act { get; init; }
    }
}

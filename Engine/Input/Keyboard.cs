/*
 * Holds a button control for each Key, further ones for modifiers and any key, and a signal for
 * typed text.
 */
namespace Ombra;

public sealed class Keyboard : InputDevice
{
    /// <summary>
    /// GetValues sorts by value and the indexer uses the value as the place, so Key must run from 0
    /// without gaps.
    /// </summary>
    private readonly ButtonControl[] keys = [.. Enum.GetValues<Key>().Select(k => new ButtonControl($"<Keyboard>/{k}"))];

    public static Keyboard? Current { get; private set; }

    public ButtonControl this[Key key] => keys[(int)key];

    // Either side.
    public ButtonControl Shift { get; } = new("<Keyboard>/shift");
    public ButtonControl Ctrl { get; } = new("<Keyboard>/ctrl");
    public ButtonControl Alt { get; } = new("<Keyboard>/alt");
    public ButtonControl Any { get; } = new("<Keyboard>/anyKey");

    /// <summary>Typed text, one 16-bit unit each, with dead keys resolved.</summary>
    public Signal<char> Text { get; } = new();

    public override void MakeCurrent() => Current = this;
}

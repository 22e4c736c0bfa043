/*
 * Keeps the held keys as bits of one 128-bit number, a key's value being the place of its bit.
 */
namespace Ombra;

/// <summary>Which keys of a keyboard are held.</summary>
public record struct KeyboardState
{
    private UInt128 held;

    public KeyboardState(params ReadOnlySpan<Key> held)
    {
        foreach (var key in held)
            this[key] = true;
    }

    public bool this[Key key]
    {
        readonly get => (held >> (int)key & 1) != 0;
        set => held = value ? held | Bit(key) : held & ~Bit(key);
    }

    internal readonly bool Any => held != 0;

    /// <summary>
    /// None has no bit, so setting it changes nothing and Any ignores it.
    /// </summary>
    private static UInt128 Bit(Key key) => key == Key.None ? 0 : UInt128.One << (int)key;
}

namespace Ombra;

/// <summary>Listeners that are called in the order added. They may add and remove listeners meanwhile: that counts from the next raise on.</summary>
public sealed class Signal
{
    private Action[] listeners = [];

    public void Add(Action listener) => listeners = [.. listeners, listener];

    public void Remove(Action listener) => listeners = Listeners.Without(listeners, listener);

    public void Clear() => listeners = [];

    public void Raise()
    {
        foreach (var listener in listeners)
        {
            try
            {
                listener();
            }
            catch (Exception e)
            {
                Faults.Report(e, listener, "A listener");
            }
        }
    }
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<T>
{
    private Action<T>[] listeners = [];

    public void Add(Action<T> listener) => listeners = [.. listeners, listener];

    public void Remove(Action<T> listener) => listeners = Listeners.Without(listeners, listener);

    public void Clear() => listeners = [];

    public void Raise(T value)
    {
        foreach (var listener in listeners)
        {
            try
            {
                listener(value);
            }
            catch (Exception e)
            {
                Faults.Report(e, listener, "A listener");
            }
        }
    }
}

internal static class Listeners
{
    /// <summary>The array without the first listener that equals this one.</summary>
    internal static T[] Without<T>(T[] listeners, T listener) where T : Delegate
    {
        var at = Array.IndexOf(listeners, listener);
        return at < 0 ? listeners : [.. listeners.AsSpan(0, at), .. listeners.AsSpan(at + 1)];
    }
}

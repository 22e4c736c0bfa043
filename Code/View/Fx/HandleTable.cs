namespace Velquor.View;

/// <summary>Values under small numbers. The number that was given back last is handed out first.</summary>
internal sealed class HandleTable<T>
{
    private const int FirstSize = 64;

    private readonly Stack<int> _free = new(FirstSize);
    private (bool Used, T Value)[] _slots = new (bool, T)[FirstSize];
    private int _top;

    public int Count => _top - _free.Count;

    public ref T this[int handle] => ref _slots[handle].Value;

    public bool Has(int handle) => (uint)handle < (uint)_top && _slots[handle].Used;

    public int Add(in T value)
    {
        if (!_free.TryPop(out var handle))
            handle = _top++;
        if (handle == _slots.Length)
            Array.Resize(ref _slots, 2 * handle);
        _slots[handle] = (true, value);
        return handle;
    }

    /// <summary>Gives a number back; one that is not in use is ignored.</summary>
    public void Remove(int handle)
    {
        if (!Has(handle))
            return;
        _slots[handle] = default;
        _free.Push(handle);
    }
}

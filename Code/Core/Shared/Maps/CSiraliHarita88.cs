using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Velquor.Core;

/// <summary>A map with hashed look-up that is enumerated in ascending order of its keys; text keys order ordinally.</summary>
/// <remarks>
/// The order is made up by the first enumeration after a change. A change ends running enumerations with an error: whoever
/// removes entries while walking copies the pairs first.
/// </remarks>
public class CSiraliHarita88<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>>
    where TKey : notnull
{
    private readonly IComparer<TKey>? _order;
    private readonly Dictionary<TKey, TValue> _entries;
    private TKey[] _keys = [];
    private TValue[] _values = [];
    private int _changes;
    private int _ordered = -1; // the count of changes for which the arrays hold

    /// <summary>
    /// An empty map with room for some entries; a comparer that also tells equality (as those of texts do) decides which
    /// keys are the same.
    /// </summary>
    public CSiraliHarita88(IComparer<TKey>? comparer = null, int capacity = 0)
    {
        if (comparer == null && typeof(TKey) == typeof(string))
            comparer = (IComparer<TKey>)StringComparer.Ordinal;
        _order = comparer;
        _entries = new(capacity, comparer as IEqualityComparer<TKey>);
    }

    public int Count => _entries.Count;

    /// <summary>The keys in ascending order.</summary>
    public IEnumerable<TKey> Keys
    {
        get
        {
            foreach (var (key, _) in this)
                yield return key;
        }
    }

    /// <summary>The values in ascending order of their keys.</summary>
    public IEnumerable<TValue> Values
    {
        get
        {
            foreach (var (_, value) in this)
                yield return value;
        }
    }

    /// <summary>The value of a key, which must be there to be read; setting adds or replaces it.</summary>
    public TValue this[TKey key]
    {
        get => _entries[key];
        set
        {
            _entries[key] = value;
            _changes++;
        }
    }

    /// <summary>Adds a key that is not there yet.</summary>
    public void Add(TKey key, TValue value)
    {
        _entries.Add(key, value);
        _changes++;
    }

    /// <summary>Adds a key unless it is there already, which gives false.</summary>
    public bool TryAdd(TKey key, TValue value)
    {
        if (!_entries.TryAdd(key, value))
            return false;
        _changes++;
        return true;
    }

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => _entries.TryGetValue(key, out value);

    public bool ContainsKey(TKey key) => _entries.ContainsKey(key);

    /// <summary>Removes a key; false when it was not there.</summary>
    public bool Remove(TKey key)
    {
        if (!_entries.Remove(key))
            return false;
        _changes++;
        return true;
    }

    public void Clear()
    {
        _entries.Clear();
        Array.Clear(_keys);
        Array.Clear(_values);
        _changes++;
    }

    public Enumerator GetEnumerator()
    {
        Order();
        return new Enumerator(this);
    }

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void Order()
    {
        if (_ordered == _changes)
            return;
        var count = _entries.Count;
        if (_keys.Length < count)
        {
            var room = Math.Max(count, 2 * _keys.Length);
            (_keys, _values) = (new TKey[room], new TValue[room]);
        }
        _entries.Keys.CopyTo(_keys, 0);
        _entries.Values.CopyTo(_values, 0);
        Array.Sort(_keys, _values, 0, count, _order);
        Array.Clear(_keys, count, _keys.Length - count); // removed entries must not stay alive here
        Array.Clear(_values, count, _values.Length - count);
        _ordered = _changes;
    }

    /// <summary>Walks the pairs in ascending order of their keys.</summary>
    public struct Enumerator : IEnumerator<KeyValuePair<TKey, TValue>>
    {
        private readonly CSiraliHarita88<TKey, TValue> _map;
        private readonly int _changes;
        private int _next;

        internal Enumerator(CSiraliHarita88<TKey, TValue> map) => (_map, _changes) = (map, map._changes);

        public KeyValuePair<TKey, TValue> Current { get; private set; }

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (_changes != _map._changes)
                throw new InvalidOperationException("The map was changed while it was walked; copy its pairs first.");
            if (_next == _map.Count)
                return false;
            Current = new(_map._keys[_next], _map._values[_next]);
            _next++;
            return true;
        }

        public void Reset() => _next = 0;

        public readonly void Dispose()
        {
        }
    }
}

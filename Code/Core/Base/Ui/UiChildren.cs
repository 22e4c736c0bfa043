using System.Collections;

namespace Velquor.Core;

/// <summary>The children of a control, front first.</summary>
/// <remarks>
/// Children may come, go and change places while they are walked: a walk sees the children that were there when it began
/// and skips those that have left since.
/// </remarks>
public sealed class UiChildren : IReadOnlyList<CQ7UIBase>
{
    private readonly CQ7UIBase _owner;
    private CQ7UIBase[] _items = [];

    // Walks over the present array. A change makes a new array instead of disturbing them.
    private int _walks;

    internal UiChildren(CQ7UIBase owner) => _owner = owner;

    public int Count { get; private set; }

    /// <summary>Goes up whenever a child comes or goes.</summary>
    internal int Version { get; private set; }

    public CQ7UIBase this[int index] => index < Count ? _items[index] : throw new ArgumentOutOfRangeException(nameof(index));

    /// <summary>The place of a child, 0 in front, -1 for any other control.</summary>
    public int IndexOf(CQ7UIBase? child) => Array.IndexOf(_items, child, 0, Count);

    public bool Contains(CQ7UIBase? child) => IndexOf(child) >= 0;

    /// <summary>Moves a child to another place. Nobody is told.</summary>
    public void Move(int from, int to)
    {
        CQ7UIBase child = this[from];
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)to, (uint)Count, nameof(to));
        if (from == to) return;
        Own(Count);
        if (from < to) Array.Copy(_items, from + 1, _items, from, to - from);
        else Array.Copy(_items, to, _items, to + 1, from - to);
        _items[to] = child;
    }

    /// <summary>The walk from front to back.</summary>
    public Walk GetEnumerator() => new(this, backwards: false);

    /// <summary>The walk from back to front, the order of drawing.</summary>
    public BackToFrontWalk BackToFront => new(this);

    IEnumerator<CQ7UIBase> IEnumerable<CQ7UIBase>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void Insert(int index, CQ7UIBase child)
    {
        Own(Count + 1);
        Array.Copy(_items, index, _items, index + 1, Count - index);
        _items[index] = child;
        Count++;
        Version++;
    }

    internal void RemoveAt(int index)
    {
        Own(Count);
        Count--;
        Version++;
        Array.Copy(_items, index + 1, _items, index, Count - index);
        _items[Count] = null!;
    }

    // Makes the array one that nobody walks over and that has room.
    private void Own(int room)
    {
        if (_walks == 0 && room <= _items.Length) return;
        var items = new CQ7UIBase[Math.Max(room, _items.Length < room ? 2 * _items.Length : _items.Length)];
        Array.Copy(_items, items, Count);
        _items = items;
        _walks = 0;
    }

    /// <summary>Makes <see cref="BackToFront"/> usable in a foreach.</summary>
    public readonly struct BackToFrontWalk(UiChildren children)
    {
        public Walk GetEnumerator() => new(children, backwards: true);
    }

    /// <summary>One walk over the children.</summary>
    public struct Walk : IEnumerator<CQ7UIBase>
    {
        private readonly UiChildren _children;
        private readonly CQ7UIBase[] _items;
        private readonly int _end;
        private readonly int _step;
        private int _index;

        internal Walk(UiChildren children, bool backwards)
        {
            _children = children;
            _items = children._items;
            _step = backwards ? -1 : 1;
            _index = backwards ? children.Count : -1;
            _end = backwards ? -1 : children.Count;
            children._walks++;
        }

        public readonly CQ7UIBase Current => _items[_index];

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            do
            {
                _index += _step;
                if (_index == _end) return false;
            }
            while (_items[_index].m_pParent != _children._owner);
            return true;
        }

        public readonly void Dispose()
        {
            if (_children._items == _items) _children._walks--;
        }

        void IEnumerator.Reset() => throw new NotSupportedException();
    }
}

using System.Collections;

namespace Velquor.Core;

/// <summary>The children of a control, front first.</summary>
/// <remarks>
/// Children may come, go and change places while they are walked: a walk sees the children that were there when it began
/// and skips those that have left since.
/// </remarks>
public readonly struct UiChildren : IReadOnlyList<CQ7UIBase>
{
    private readonly CQ7UIBase _owner;

    internal UiChildren(CQ7UIBase owner) => _owner = owner;

    public int Count => _owner.Kept.Count;

    public CQ7UIBase this[int index] => index < Count ? _owner.Kept.Items[index] : throw new ArgumentOutOfRangeException(nameof(index));

    /// <summary>The place of a child, 0 in front, -1 for any other control.</summary>
    public int IndexOf(CQ7UIBase? child) => Array.IndexOf(_owner.Kept.Items, child, 0, Count);

    public bool Contains(CQ7UIBase? child) => IndexOf(child) >= 0;

    /// <summary>Moves a child to another place. Nobody is told.</summary>
    public void Move(int from, int to)
    {
        var child = this[from];
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)to, (uint)Count, nameof(to));
        if (from == to)
            return;
        var items = _owner.Kept.ToChange(Count);
        if (from < to)
            Array.Copy(items, from + 1, items, from, to - from);
        else
            Array.Copy(items, to, items, to + 1, from - to);
        items[to] = child;
    }

    /// <summary>The walk from front to back.</summary>
    public Walk GetEnumerator() => new(_owner, backwards: false);

    /// <summary>The walk from back to front, the order of drawing.</summary>
    public BackToFrontWalk BackToFront => new(_owner);

    IEnumerator<CQ7UIBase> IEnumerable<CQ7UIBase>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void Insert(int index, CQ7UIBase child)
    {
        ref var kept = ref _owner.Kept;
        var items = kept.ToChange(kept.Count + 1);
        Array.Copy(items, index, items, index + 1, kept.Count - index);
        items[index] = child;
        kept.Count++;
        kept.Version++;
    }

    internal void RemoveAt(int index)
    {
        ref var kept = ref _owner.Kept;
        var items = kept.ToChange(kept.Count);
        kept.Count--;
        kept.Version++;
        Array.Copy(items, index + 1, items, index, kept.Count - index);
        items[kept.Count] = null!;
    }

    /// <summary>What a control keeps of its children.</summary>
    internal struct Store()
    {
        public CQ7UIBase[] Items = [];
        public int Count;

        /// <summary>Walks over the present array. A change makes a new array instead of disturbing them.</summary>
        public int Walks;

        /// <summary>Goes up whenever a child comes or goes.</summary>
        public int Version;

        /// <summary>The array, with room and walked over by nobody.</summary>
        public CQ7UIBase[] ToChange(int room)
        {
            if (Walks == 0 && room <= Items.Length)
                return Items;
            var items = new CQ7UIBase[room <= Items.Length ? Items.Length : Math.Max(room, 2 * Items.Length)];
            Array.Copy(Items, items, Count);
            Walks = 0;
            return Items = items;
        }
    }

    /// <summary>Makes <see cref="BackToFront"/> usable in a foreach.</summary>
    public readonly struct BackToFrontWalk
    {
        private readonly CQ7UIBase _owner;

        internal BackToFrontWalk(CQ7UIBase owner) => _owner = owner;

        public Walk GetEnumerator() => new(_owner, backwards: true);
    }

    /// <summary>One walk over the children.</summary>
    public struct Walk : IEnumerator<CQ7UIBase>
    {
        private readonly CQ7UIBase? _owner; // null for "window?.m_Children ?? []" without a window
        private readonly CQ7UIBase[] _items;
        private readonly int _end;
        private readonly int _step;
        private int _index;

        internal Walk(CQ7UIBase? owner, bool backwards)
        {
            _items = [];
            if (owner == null)
                return;
            ref var kept = ref owner.Kept;
            _owner = owner;
            _items = kept.Items;
            _step = backwards ? -1 : 1;
            _index = backwards ? kept.Count : -1;
            _end = backwards ? -1 : kept.Count;
            kept.Walks++;
        }

        public readonly CQ7UIBase Current => _items[_index];

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            do
            {
                _index += _step;
                if (_index == _end)
                    return false;
            }
            while (_items[_index].m_pParent != _owner);
            return true;
        }

        public readonly void Dispose()
        {
            if (_owner != null && _owner.Kept.Items == _items)
                _owner.Kept.Walks--;
        }

        void IEnumerator.Reset() => throw new NotSupportedException();
    }
}

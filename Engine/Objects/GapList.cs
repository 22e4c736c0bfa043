namespace Ombra;

/// <summary>
/// A dense list whose members know their index. Removing leaves a gap, so walking by index stays right whatever the members do;
/// <see cref="Close"/> removes the gaps while nobody walks; with <paramref name="closing"/> the list does so itself instead of growing.
/// </summary>
internal sealed class GapList<T>(Action<T, int> place, bool closing = false) where T : class
{
    private int gaps;

    internal T?[] Items = new T?[8];

    /// <summary>The length, gaps included.</summary>
    internal int Count;

    internal int Filled => Count - gaps;

    internal void Add(T item)
    {
        if (Count == Items.Length)
        {
            if (closing && gaps > Count / 2)
                Close();
            else
                Array.Resize(ref Items, Count * 2);
        }
        place(item, Count);
        Items[Count++] = item;
    }

    internal void RemoveAt(int at)
    {
        place(Items[at]!, -1);
        Items[at] = null;
        gaps++;
    }

    internal void Close()
    {
        if (gaps == 0)
            return;
        var to = 0;
        for (var from = 0; from < Count; from++)
        {
            if (Items[from] is not { } item)
                continue;
            if (to != from)
            {
                Items[to] = item;
                Items[from] = null;
                place(item, to);
            }
            to++;
        }
        Count = to;
        gaps = 0;
    }
}

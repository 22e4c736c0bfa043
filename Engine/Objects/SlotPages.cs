namespace Ombra;

/// <summary>Slots in pages that never move once they are made; freed slots are handed out again, the last one first.</summary>
internal sealed class SlotPages<T> where T : struct
{
    private const int PageSize = 512;

    private (T[] Page, int At)[] free = new (T[], int)[PageSize];
    private int freeCount;

    internal void Take(in T start, out T[] page, out int at)
    {
        if (freeCount == 0) Grow();
        (page, at) = free[--freeCount];
        page[at] = start;
    }

    internal void Give(T[] page, int at)
    {
        if (freeCount == free.Length) Array.Resize(ref free, free.Length * 2);
        free[freeCount++] = (page, at);
    }

    private void Grow()
    {
        var page = new T[PageSize];
        for (int i = PageSize - 1; i >= 0; i--) Give(page, i);
    }
}

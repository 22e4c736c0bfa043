namespace Ombra;

/// <summary>Where a page is still free above the pictures that lie on it. Each goes as low as it can.</summary>
internal sealed class PageSkyline(int size)
{
    // From left to right: where each step begins, and how high the pictures below it reach.
    private readonly List<(int X, int Top)> steps = [(0, 0)];

    /// <summary>Finds a place and takes it; false when the page has none left.</summary>
    internal bool TryPlace(int width, int height, out (int X, int Y) place)
    {
        place = (0, size);
        for (var i = 0; i < steps.Count && steps[i].X + width <= size; i++)
        {
            var y = Highest(i, steps[i].X + width);
            if (y < place.Y)
                place = (steps[i].X, y);
        }
        if (place.Y + height > size)
            return false;
        Cover(place.X, place.X + width, place.Y + height);
        return true;
    }

    private int Highest(int first, int end)
    {
        var top = 0;
        for (var i = first; i < steps.Count && steps[i].X < end; i++)
            top = Math.Max(top, steps[i].Top);
        return top;
    }

    private void Cover(int from, int to, int top)
    {
        var first = steps.FindIndex(step => step.X == from);
        var last = first;
        while (last + 1 < steps.Count && steps[last + 1].X <= to)
            last++;
        var behind = steps[last];
        steps.RemoveRange(first, last - first + 1);
        if (to < size)
            steps.Insert(first, (to, behind.Top));
        steps.Insert(first, (from, top));
    }
}

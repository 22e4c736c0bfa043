namespace Ombra;

/// <summary>Tells what the hand moved from the places of a pointer that is put elsewhere now and then.</summary>
internal struct PointerTrail(Vector2 start)
{
    private Vector2? put;

    /// <summary>The last place.</summary>
    public Vector2 Last { get; private set; } = start;

    /// <summary>The pointer will come from there.</summary>
    public void Put(Vector2 there) => put = there;

    /// <summary>The way from the place before to this one, as far as the hand went it.</summary>
    public Vector2 Follow(Vector2 place)
    {
        // Places from before still arrive after the pointer was put, and some window systems do not put it at all.
        if (put is { } there && Vector2.DistanceSquared(place, there) < Vector2.DistanceSquared(place, Last))
            (Last, put) = (there, null);
        var way = place - Last;
        Last = place;
        return way;
    }
}

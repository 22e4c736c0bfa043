namespace Ombra;

/// <summary>
/// Tells what the hand moved from the places of a pointer that is put elsewhere now and then. A mouse then goes on from there. But a pen, a remote desktop
/// and the host of a virtual machine say where the hand is, and know nothing of it.
/// </summary>
internal struct PointerTrail
{
    // Where it would be if it had not been put, or else if it had: as long as nobody knows which.
    private Vector2? other;
    private bool isOnItsWay, isObeyed;

    /// <summary>The last place.</summary>
    public Vector2 Last { get; private set; }

    /// <summary>The hand took the pointer back from where it was put.</summary>
    public bool IsTakenBack { get; private set; }

    /// <summary>From now on it may be another hand.</summary>
    public void Begin() => IsTakenBack = isObeyed = false;

    /// <summary>The pointer will come from there.</summary>
    public void Put(Vector2 there)
    {
        if (there != Last || isOnItsWay) // else no place follows
            (other, isOnItsWay) = (there, true);
    }

    /// <summary>The way from the place before to this one, as far as the hand went it.</summary>
    public Vector2 Follow(Vector2 place)
    {
        // Places from before still arrive after the pointer was put, and some window systems do not put it at all.
        if (other is { } there && Vector2.DistanceSquared(place, there) < Vector2.DistanceSquared(place, Last))
        {
            (Last, other) = (there, isObeyed ? null : Last);
            IsTakenBack = !isOnItsWay && !IsTakenBack;
            isOnItsWay = false;
        }
        else if (!isOnItsWay && !IsTakenBack && other != null && place != Last)
        {
            (isObeyed, other) = (true, null);
        }
        var way = place - Last;
        Last = place;
        if (!isOnItsWay)
            other += way;
        return way;
    }
}

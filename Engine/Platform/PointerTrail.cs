namespace Ombra;

/// <summary>
/// Tells how far the hand went from the places of a pointer that is put elsewhere now and then, and where it has to go so that no edge stops the hand.
/// A mouse goes on from where the pointer was put. But a pen, a remote desktop and the host of a virtual machine say where the hand is, and know nothing
/// of it.
/// </summary>
internal sealed class PointerTrail
{
    // Nearer to each other, the two places from which a way may begin tell nothing of the hand.
    private const float Apart = 80;

    // By how much a way differs from the one before, although nothing changed
    private const float Unsteady = 16;

    // However clear it was so far which hand it is, it may be another one by now.
    private const float Certain = 8;

    // From rest hardly a hand comes further before its place is told. But one that sends places may have moved on unseen: some systems drop what it moves
    // while the pointer is elsewhere. That is as strange as a way which differs so much from the one before.
    private const float Unseen = 128, OddityOfUnseen = 205;

    // How far a hand at rest comes at most in a second, and what is near however short the time is
    private const float QuickStart = 6000, NearestEdge = 32;

    // A hand that sends places may come that near to an edge. Should it be a mouse after all, it must not be stopped there.
    private const float Edge = 2;

    // The two places from which the next way may begin: where the pointer is, or to which it was put, and that to which the hand moved.
    private Vector2? pointer, hand;

    // Whether the pointer was put since the last frame ended, to which place, and where it should have been before
    private bool isPut;
    private Vector2? put, earlier;

    // To the last place, as it looked by itself: one that the hand never went would make the next one look right.
    private Vector2 way;

    // In this frame so far, and in the one before
    private Vector2 wayInFrame, wayBefore;

    // How many times as likely as a mouse is a hand that sends places
    private float odds = 1;

    private bool SendsPlaces => odds > 1;

    /// <summary>The pointer goes there. In the next frame the system tells that too, and what the hand still moved before.</summary>
    public void Put(Vector2 there) => (earlier, put, pointer, isPut) = (pointer, there, there, true);

    /// <summary>The hand goes on unseen.</summary>
    public void Lose() => hand = null;

    /// <summary>Whether the hand and the pointer are both there.</summary>
    public bool IsAt(Vector2 place) => pointer == place && hand == place;

    /// <summary>The way to this place, as far as the hand went it.</summary>
    public Vector2 Follow(Vector2 place)
    {
        var (hands, pointers) = (hand ?? place, pointer ?? place);
        pointer = place;
        if (isPut && (place == put || place == earlier))
            return default;
        var isUnseen = way == default && hands != pointers && Vector2.Distance(place, hands) > Unseen;
        var (ofMouse, ofPlaces) = (place - pointers, isUnseen ? default : place - hands);
        var oddsOfThis = Strangeness(ofMouse) / (isUnseen ? OddityOfUnseen * OddityOfUnseen : Strangeness(ofPlaces));
        if (isUnseen || Vector2.Distance(hands, pointers) > Apart)
            odds = Math.Clamp(odds * oddsOfThis, 1 / Certain, Certain);
        hand = place;
        way = oddsOfThis > 1 ? ofPlaces : ofMouse;
        var gone = SendsPlaces ? ofPlaces : ofMouse;
        wayInFrame += gone;
        return gone;
    }

    /// <summary>All places of a frame are told.</summary>
    public void EndFrame()
    {
        (wayBefore, wayInFrame, isPut) = (wayInFrame, default, false);
        if (wayBefore == default)
            way = default;
    }

    /// <summary>Where the pointer has to go so that the hand can go on for so many seconds; none while no edge of its room is near.</summary>
    public Vector2? AwayFromEdges(RectI room, float seconds)
    {
        if (pointer is not { X: var x, Y: var y })
            return null;
        var there = new Vector2(Inside(x, wayBefore.X, room.X, room.Width, seconds), Inside(y, wayBefore.Y, room.Y, room.Height, seconds));
        return there == pointer ? null : there;
    }

    // The same place, or one with much room when an edge is near: a hand at rest starts slowly, and one on its way gets quicker.
    private float Inside(float at, float way, int first, int length, float seconds)
    {
        var start = Math.Clamp(QuickStart * seconds, NearestEdge, Math.Max(NearestEdge, length / 4));
        var near = SendsPlaces ? Edge : Math.Min(Math.Max(2 * Math.Abs(way), start), length / 3);
        return at < first + near ? first + length - length / 3 : at > first + length - near ? first + length / 3 : at;
    }

    // A way looks like the one before, and is short after a rest.
    private float Strangeness(Vector2 next) => Unsteady * Unsteady + Vector2.DistanceSquared(next, way);
}

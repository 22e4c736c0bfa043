namespace Velquor.Tests.Engine.Platforms;

/// <summary>
/// A hand, chosen by chance, that turns a view on a simulated screen: a mouse, or one that sends places. The system tells each place of the pointer or one a
/// frame, and may be slow to put it elsewhere, or drop what a hand that sends places does then.
/// </summary>
internal sealed class SimulatedHand
{
    private const int Width = 1600, Height = 1000; // of the screen

    private readonly Random random;
    private readonly bool tellsAll, dropsPlaces;
    private readonly int frames, steps; // in a second
    private readonly float speedOfMouse; // by which the system makes its ways longer
    private readonly RectI window, room; // the second is what the screen shows of the first
    private readonly PointerTrail trail = new();

    // On the screen: where the hand is on its own, and the pointer, which keeps what lies between two pixels
    private Vector2 hand, pointer;

    // What the system still has to tell, and what it told last
    private readonly Queue<Vector2> places = new(), told = new();
    private Vector2 last;

    // What the hand will do, a step each
    private readonly Queue<Vector2> ways = new();
    private double time, timeOfHand;

    private bool sendsPlaces, turns, isOther;
    private float turned, wanted;

    // A system that drops the places of a hand begins with a put in a turn, and ends with the first step after the turn, but for an eighth of a second.
    private bool isCaught;
    private int stepsSincePut;

    public SimulatedHand(int seed)
    {
        random = new Random(seed);
        (sendsPlaces, tellsAll) = (random.Next(2) == 0, random.Next(2) == 0);
        dropsPlaces = tellsAll && random.Next(2) == 0;
        (frames, steps) = (One(30, 60, 144), One(125, 250, 500, 1000));
        speedOfMouse = Between(0.4f, 2.5f);
        window = One(new RectI(160, 100, 1280, 800), new RectI(0, 0, Width, Height), new RectI(600, 300, 1280, 800), new RectI(-280, -200, 1280, 800));
        var (left, top) = (Math.Max(0, -window.X), Math.Max(0, -window.Y));
        room = new RectI(left, top, Math.Min(window.Width, Width - window.X) - left, Math.Min(window.Height, Height - window.Y) - top);
        hand = pointer = new Vector2(Width, Height) / 2;
    }

    /// <summary>By how many pixels a turn may be off: each turns by a sixteenth of a degree. Where the hand went on unseen, nobody knows.</summary>
    public float Close => isOther ? 600 : Drops ? 200 : 10;

    private float Factor => sendsPlaces ? 1 : speedOfMouse;

    private bool Drops => sendsPlaces && dropsPlaces;

    /// <summary>What it is, as in "a mouse x 1.5, one place a frame, 30 frames and 125 steps a second".</summary>
    public override string ToString()
    {
        var told = Drops ? "some places" : tellsAll ? "all places" : "one place a frame";
        return FormattableString.Invariant($"{(sendsPlaces ? "places" : $"a mouse x {speedOfMouse:0.0}")}, {told}, {frames} frames and {steps} steps a second");
    }

    /// <summary>Turns the view some times, the last ones with a hand of the other kind, and says each time by how many pixels it went elsewhere than the hand.</summary>
    public IEnumerable<float> Play()
    {
        const int all = 12, withOther = 4;
        for (var turn = 0; turn < all; turn++)
        {
            if (turn == all - withOther)
                (sendsPlaces, hand, isOther) = (!sendsPlaces, pointer, true);
            if (turn == 0 || random.Next(3) > 0)
                GoTo(window.Min + room.Min + new Vector2(random.Next(room.Width), random.Next(room.Height)));
            if (random.Next(3) == 0)
                yield return Turn(random.Next(-3, 4), random.Next(-3, 4), 200); // a click that trembles
            var (way, speed) = (Between(100, 1600) * One(-1, 1), 200 * MathF.Pow(30, random.NextSingle()));
            yield return Turn(way, Between(-40, 40), speed);
            if (random.Next(3) == 0)
                yield return Turn(-way, 0, speed);
        }
    }

    private T One<T>(params ReadOnlySpan<T> all) => all[random.Next(all.Length)];

    private float Between(float least, float most) => least + random.NextSingle() * (most - least);

    private void GoTo(Vector2 place)
    {
        var way = (place - (sendsPlaces ? hand : pointer)) / Factor;
        Plan(way.X, way.Y, 1500);
        PlayFrames(0);
    }

    private float Turn(float x, float y, float speed)
    {
        PlayFrames(random.Next(5));
        var start = last;
        (turns, turned, wanted) = (true, 0, 0);
        KeepFromEdges(1f / frames);
        Plan(x / Factor, y / Factor, speed / Factor);
        PlayFrames(2);
        turns = false;
        Put(start);
        return MathF.Abs(turned - wanted);
    }

    // People start and stop within a tenth of a second, and go no straight line.
    private void Plan(float x, float y, float speed)
    {
        var (whole, start) = (new Vector2(x, y), Between(0.05f, 0.15f));
        var (length, gone) = (whole.Length(), 0f);
        for (var seconds = 1f / steps; gone < length; seconds += 1f / steps)
        {
            var end = MathF.Sqrt(2 * (length - gone) / (speed * start));
            var way = Math.Min(length - gone, speed * Math.Clamp(Math.Min(seconds / start, end), 0.05f, 1) / steps);
            gone += way;
            var along = whole / length * way;
            ways.Enqueue(along + new Vector2(-along.Y, along.X) * Between(-0.1f, 0.1f));
        }
    }

    // Until the hand has done what it will do, and then some more
    private void PlayFrames(int more)
    {
        while (ways.Count > 0 || more-- > 0)
        {
            var seconds = Between(0.9f, 1.1f) / frames;
            time += seconds;
            for (; ways.Count > 0 && timeOfHand < time; timeOfHand += 1.0 / steps)
                Step();
            timeOfHand = Math.Max(timeOfHand, time - 1.0 / steps);
            Tell();
            trail.EndFrame();
            KeepFromEdges(seconds);
        }
    }

    private void KeepFromEdges(float seconds)
    {
        if (turns && trail.AwayFromEdges(room, Math.Max(0.1f, seconds)) is { } there)
            Put(there);
    }

    private void Step()
    {
        var (way, before) = (ways.Dequeue() * Factor, sendsPlaces ? hand : pointer);
        var after = before + way;
        var onScreen = Vector2.Clamp(after, default, new Vector2(Width - 1, Height - 1));
        pointer = onScreen;
        if (sendsPlaces)
            hand = after = onScreen; // it has an edge of its own
        stepsSincePut++;
        if (isCaught)
            return;
        if (turns)
            wanted += after.X - before.X;
        if (tellsAll && (!Drops || stepsSincePut == 1 || stepsSincePut > steps / 8 || ways.Count == 0))
            places.Enqueue(InWindow(pointer));
    }

    private Vector2 InWindow(Vector2 place) => new Vector2(MathF.Floor(place.X), MathF.Floor(place.Y)) - window.Min;

    private void Tell()
    {
        if (!tellsAll)
            places.Enqueue(InWindow(pointer));
        while (places.TryDequeue(out var place))
            TellOnce(place);
        while (told.TryDequeue(out var place))
        {
            var way = trail.Follow(place);
            if (turns)
                turned += way.X;
        }
    }

    private void TellOnce(Vector2 place)
    {
        if (place != last)
            told.Enqueue(last = place);
    }

    private void Put(Vector2 there)
    {
        trail.Put(there);
        if (tellsAll && ways.Count > 0 && random.Next(8) == 0)
            Step(); // before the system acts
        (isCaught, stepsSincePut) = (Drops && turns, 0);
        pointer = there + window.Min;
        if (tellsAll)
            places.Enqueue(there);
        told.Enqueue(last = there);
    }
}

namespace Velquor.Core;

/// <summary>Finds a way over the ground, by the steps that the character can take.</summary>
internal static class WayFinder
{
    /// <summary>Townsfolk stand behind counters: from here one can talk to them.</summary>
    public const float NearEnough = 1.5f;

    private const float Cell = 1, Stride = 0.5f;
    private const float HighestReach = 2;

    // What a search may cost. A long way takes several, and each has to bring the character this much nearer.
    private const int MostCells = 5000;
    private const float LeastStage = 5;

    // As many cells are looked over for a straight line
    private const int LongestLeg = 40;

    private static readonly (int X, int Z)[] s_neighbours = [(1, 0), (0, 1), (-1, 0), (0, -1), (1, 1), (-1, 1), (-1, -1), (1, -1)];

    /// <summary>How far two places are apart on the map.</summary>
    public static float Away(__Vector3 from, __Vector3 to) => float.Hypot(to.x - from.x, to.z - from.z);

    /// <summary>Whether a place is neither above nor below another: whoever stands beside a bridge is not near to those on it.</summary>
    public static bool IsLevelWith(__Vector3 place, __Vector3 other) => MathF.Abs(place.y - other.y) < HighestReach;

    /// <summary>Whether the character can walk straight from one place to near another.</summary>
    public static bool IsFree(CPlayerMySelf player, __Vector3 from, __Vector3 to) => Walk(player, ref from, to, 0);

    /// <summary>Whether the character cannot take the next step to a place.</summary>
    public static bool IsBlocked(CPlayerMySelf player, __Vector3 to)
    {
        var (here, left) = (player.Position(), Away(player.Position(), to));
        return left > 0 && !player.MayStep(here, new __Vector3(to.x - here.x, 0, to.z - here.z) * (1 / left), Stride, out _);
    }

    /// <summary>Adds the corners of a way to near the goal, or as far towards it as is known, the last one first; none when there is no way.</summary>
    /// <param name="player">Who is to walk.</param>
    /// <param name="goal">Where to.</param>
    /// <param name="corners">Takes the way.</param>
    /// <param name="mayEndAt">Says of a place near the goal whether it will do.</param>
    public static void Find(CPlayerMySelf player, __Vector3 goal, List<__Vector3> corners, Predicate<__Vector3>? mayEndAt = null)
    {
        var start = player.Position();
        if (Walk(player, ref start, goal, NearEnough) && IsEnd(start))
        {
            corners.Add(start);
            return;
        }
        start = player.Position();
        var places = new Dictionary<(int, int), (__Vector3 Place, (int, int) Before, float Way)> { [(0, 0)] = (start, (0, 0), 0) };
        var open = new PriorityQueue<(int X, int Z), float>([((0, 0), 0)]);
        var done = new HashSet<(int, int)>();
        var (nearest, least) = ((0, 0), Away(start, goal) - LeastStage);
        while (done.Count < MostCells && open.TryDequeue(out var cell, out _))
        {
            if (!done.Add(cell))
                continue;
            var (place, _, way) = places[cell];
            var left = Away(place, goal);
            var isThere = left < NearEnough && IsEnd(place);
            if (isThere || left < least)
                (nearest, least) = (cell, left);
            if (isThere)
                break;
            foreach (var (x, z) in s_neighbours)
            {
                var next = (cell.X + x, cell.Z + z);
                if (done.Contains(next))
                    continue;
                var (at, to) = (place, new __Vector3(start.x + next.Item1 * Cell, place.y, start.z + next.Item2 * Cell));
                var length = way + Away(place, to);
                if (places.TryGetValue(next, out var known) && known.Way <= length || !Walk(player, ref at, to, 0))
                    continue;
                places[next] = (at, cell, length);
                open.Enqueue(next, length + Away(to, goal));
            }
        }
        if (nearest != (0, 0))
            AddCorners(player, places, nearest, corners);

        bool IsEnd(__Vector3 place) => IsLevelWith(place, goal) && mayEndAt?.Invoke(place) != false;
    }

    // From cell to cell the way is jagged: what can be walked straight is one leg.
    private static void AddCorners(
        CPlayerMySelf player, Dictionary<(int, int), (__Vector3 Place, (int, int) Before, float Way)> places, (int, int) last, List<__Vector3> corners)
    {
        var way = new List<__Vector3>();
        for (var cell = last; ; cell = places[cell].Before)
        {
            way.Add(places[cell].Place);
            if (cell == (0, 0))
                break;
        }
        way.Reverse();
        for (var i = 0; i < way.Count - 1;)
        {
            var next = i + 1;
            for (var farther = next + 1; farther < Math.Min(way.Count, i + LongestLeg) && IsFree(player, way[i], way[farther]); farther++)
                next = farther;
            corners.Insert(0, way[next]);
            i = next;
        }
    }

    // Step by step, until something is in the way or the place is near enough; "at" is where that was.
    private static bool Walk(CPlayerMySelf player, ref __Vector3 at, __Vector3 to, float near)
    {
        var left = Away(at, to);
        if (left <= near)
            return true;
        var direction = new __Vector3(to.x - at.x, 0, to.z - at.z) * (1 / left);
        while (left > near + 0.01f)
        {
            var step = Math.Min(Stride, left - near);
            if (!player.MayStep(at, direction, step, out var ground))
                return false;
            at = (at + direction * step) with { y = ground };
            left -= step;
        }
        return true;
    }
}

namespace Ombra;

/// <summary>
/// A mesh as cloth. Vertices at one place are one particle, so seams hold. Each free particle hangs on the neighbour through which the
/// way to a pin is shortest.
/// </summary>
internal sealed class ClothShape
{
    // Vertices nearer than this are at one place.
    private const float Weld = 1e-4f;

    // Particles of about one depth count as a row.
    private const int Rows = 8;

    internal ClothShape(Mesh mesh, ReadOnlySpan<bool> pinned)
    {
        var known = new Dictionary<Vector3, int>();
        var found = new List<Point>();
        PointOf = new int[mesh.VertexCount];
        for (var vertex = 0; vertex < PointOf.Length; vertex++)
        {
            var cell = Vector3.Round(mesh.Vertices[vertex] / Weld);
            if (known.TryAdd(cell, found.Count))
                found.Add(new Point(mesh.Vertices[vertex]));
            PointOf[vertex] = known[cell];
            found[known[cell]].Pinned |= pinned[vertex];
        }
        Points = [.. found];
        Triangles = [.. TrianglesOf(mesh)];
        Link();
        Hang();
        Spans = [.. Free.GroupBy(i => (int)MathF.Round(Points[i].Depth * Rows)).SelectMany(row => Across([.. row]))];
    }

    internal Point[] Points { get; }

    /// <summary>The particle of each vertex.</summary>
    internal int[] PointOf { get; }

    /// <summary>Three vertices each.</summary>
    internal int[] Triangles { get; }

    /// <summary>Particles that keep their distance: the ends of an edge, and the far corners of the two triangles at one.</summary>
    internal (int A, int B)[] Edges { get; private set; } = [];
    internal (int A, int B)[] Folds { get; private set; } = [];

    /// <summary>Each particle and the far end of its row. Without these a pleated cloth folds up into a rope when it is dragged.</summary>
    internal (int A, int B)[] Spans { get; }

    /// <summary>The particles that swing, each after the one on which it hangs. The others move with the entity.</summary>
    internal int[] Free { get; private set; } = [];

    private static IEnumerable<int> TrianglesOf(Mesh mesh) =>
        from part in Enumerable.Range(0, mesh.PartCount).Select(mesh.PartAt)
        where part.Kind == MeshKind.Triangles
        from at in Enumerable.Range(part.Start, part.Count / 3 * 3)
        select mesh.IndexAt(at) + part.BaseVertex;

    private IEnumerable<(int, int)> Across(int[] row)
    {
        int one = Farthest(row[0], row), other = Farthest(one, row);
        return row.Length < 2 ? [] : row.Select(i => (i, Farthest(i, [one, other])));

        int Farthest(int from, int[] among) => among.MaxBy(i => Vector3.DistanceSquared(Points[from].Rest, Points[i].Rest));
    }

    private void Link()
    {
        var opposite = new Dictionary<(int, int), int>();
        var folds = new HashSet<(int, int)>();
        for (var at = 0; at < Triangles.Length; at++)
        {
            var first = at - at % 3;
            int a = PointOf[Triangles[at]], b = PointOf[Triangles[first + (at + 1) % 3]], far = PointOf[Triangles[first + (at + 2) % 3]];
            if (a == b || opposite.TryAdd(Pair(a, b), far))
                continue;
            if (opposite[Pair(a, b)] != far)
                folds.Add(Pair(far, opposite[Pair(a, b)]));
        }
        (Edges, Folds) = ([.. opposite.Keys], [.. folds]);

        static (int, int) Pair(int a, int b) => (Math.Min(a, b), Math.Max(a, b));
    }

    private void Hang()
    {
        var neighbours = Edges.Concat(Edges.Select(static e => (A: e.B, B: e.A))).ToLookup(static e => e.A, static e => e.B);
        var waiting = new PriorityQueue<(int Point, int Parent), float>();
        for (var i = 0; i < Points.Length; i++)
            if (Points[i].Pinned)
                waiting.Enqueue((i, -1), 0);

        var free = new List<int>();
        float longest = 0;
        while (waiting.TryDequeue(out var next, out var way))
        {
            var point = Points[next.Point];
            if (point.Pin >= 0)
                continue;
            point.Parent = next.Parent;
            point.Pin = next.Parent < 0 ? next.Point : Points[next.Parent].Pin;
            point.Depth = way;
            longest = way;
            if (next.Parent >= 0)
                free.Add(next.Point);
            foreach (var other in neighbours[next.Point])
                if (Points[other].Pin < 0)
                    waiting.Enqueue((other, next.Point), way + Vector3.Distance(point.Rest, Points[other].Rest));
        }
        Free = [.. free];
        foreach (var i in Free)
            Points[i].Depth /= longest;
    }

    internal sealed class Point(Vector3 rest)
    {
        /// <summary>In the mesh's space.</summary>
        internal readonly Vector3 Rest = rest;
        internal bool Pinned;

        /// <summary>What it hangs on, -1 for one that does not swing; and the pin at the end of that way.</summary>
        internal int Parent = -1, Pin = -1;

        /// <summary>0 at the pins, 1 at the far hem.</summary>
        internal float Depth;
    }
}

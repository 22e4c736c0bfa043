/*
 * Draws a list of points as a flat ribbon turned towards each camera. SetPoints keeps the points
 * in a buffer that only grows; Emit has Build work out two corners for each point in static arrays
 * shared by all lines, and passes the used part to this renderer's own mesh. The sides depend on
 * the eye, so the mesh is built again at each Emit.
 */
namespace Ombra;

/// <summary>Draws a line of some width that faces the view.</summary>
public sealed class LineRenderer : Renderer
{
    private static Vector3[] corners = new Vector3[64];
    private static Vector2[] uvs = new Vector2[64];
    private static Color32[] colors = new Color32[64];
    private static int[] triangles = new int[192];

    private Mesh? mesh;
    /// <summary>
    /// Only the first count entries are valid; what lies behind them is left from a longer line.
    /// </summary>
    private Vector3[] points = [];
    private int count;

    /// <summary>The last point is joined to the first.</summary>
    [Stored] public bool Closed { get; set; }

    /// <summary>The points count in the world, not from the entity.</summary>
    [Stored] public bool World { get; set; }

    [Stored] public float Width { get; set; } = 1;
    [Stored] public Color Start { get; set; } = Color.White;
    [Stored] public Color End { get; set; } = Color.White;

    [Stored]
    private Vector3[] Points
    {
        // A range of an array is a copy, so what is stored has the exact length and no stale
        // points.
        get => points[..count];
        set => SetPoints(value);
    }

    public override Box WorldBox
    {
        get
        {
            var box = Box.Around(points.AsSpan(0, count));
            if (!World)
                box = box.Transformed(Entity.ToWorld);
            // The ribbon can turn to any side, so the box grows by half the width along all axes.
            return box with { Half = box.Half + new Vector3(Width / 2) };
        }
    }

    /// <summary>Replaces the points; nothing is allocated while there are not more than ever before.</summary>
    public void SetPoints(ReadOnlySpan<Vector3> points)
    {
        if (this.points.Length < points.Length)
            this.points = new Vector3[points.Length];
        points.CopyTo(this.points);
        count = points.Length;
    }

    internal override void Emit(in DrawPlace place)
    {
        // Two points at least also keep the division by rows - 1 in Build from being one by zero.
        if (count < 2 || !Shared)
            return;
        mesh ??= new Mesh { Name = "line", Dynamic = true };
        Build(mesh, place.Drawing.Eye, place.Drawing.Forward, place.Drawing.Camera.Ortho);
        Emit(place, mesh, Matrix4x4.Identity);
    }

    protected override void OnDestroy() => mesh?.Destroy();

    // Two corners at each point, to both sides of the line as it is seen. The picture is stretched over the whole line.
    private void Build(Mesh into, Vector3 eye, Vector3 forward, bool parallel)
    {
        // A closed line repeats its first point as a last row, so that the picture can end there
        // at 1 while it starts at 0: four points give five rows, a quarter apart.
        var rows = Closed ? count + 1 : count;
        // New arrays hold twice what is needed, so a line that grows point by point doesn't
        // allocate each time.
        if (corners.Length < rows * 2)
        {
            corners = new Vector3[rows * 4];
            uvs = new Vector2[rows * 4];
            colors = new Color32[rows * 4];
            triangles = new int[rows * 12];
        }
        var place = World ? Matrix4x4.Identity : Entity.ToWorld;
        for (var i = 0; i < rows; i++)
        {
            var at = At(i);
            // Adding the directions of the segments before and after a point lets the corners sit
            // evenly across the bend. The ends of an open line have only one segment.
            var along = (Closed || i < rows - 1 ? Direction(at, At(i + 1)) : default) + (Closed || i > 0 ? Direction(At(i - 1), at) : default);
            // In a parallel view all lines of sight run along forward, wherever the point is.
            var side = Vector3.Cross(along, parallel ? forward : at - eye);
            // Where the line runs straight at the eye or doubles back there is no side; both
            // corners then meet at the point, where normalizing would give no number.
            side = side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) * (Width / 2) : default;
            var share = i / (rows - 1f);
            (corners[2 * i], corners[2 * i + 1]) = (at + side, at - side);
            (uvs[2 * i], uvs[2 * i + 1]) = (new Vector2(share, 1), new Vector2(share, 0));
            colors[2 * i] = colors[2 * i + 1] = (Color32)Color.Lerp(Start, End, share);
            if (i == 0)
                continue;
            // Joins this row to the one before: row 1 gives the triangles 0, 1, 2 and 2, 1, 3.
            var last = 2 * i - 2;
            ReadOnlySpan<int> two = [last, last + 1, last + 2, last + 2, last + 1, last + 3];
            two.CopyTo(triangles.AsSpan((i - 1) * 6));
        }
        into.SetVertices(corners.AsSpan(0, rows * 2));
        into.SetUv(0, uvs.AsSpan(0, rows * 2));
        into.SetColors(colors.AsSpan(0, rows * 2));
        into.SetIndices(triangles.AsSpan(0, (rows - 1) * 6), true);

        // Wraps around both ends, so -1 is the last point and count is the first.
        Vector3 At(int i) => Vector3.Transform(points[(i + count) % count], place);
        static Vector3 Direction(Vector3 from, Vector3 to) => (to - from).LengthSquared() > 1e-12f ? Vector3.Normalize(to - from) : default;
    }
}

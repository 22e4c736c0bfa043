using System.Numerics;

namespace Velquor.View;

/// <summary>Lays the flat ring of the target's symbol on the ground as a grid, so that it does not cut into slopes.</summary>
public sealed class TargetDecal : IDisposable
{
    /// <summary>The points along each side.</summary>
    public const int N = 9;

    public const float Lift = 0.1f;

    private const int RingPart = 1, Corners = 4;
    private const float LowestGround = -1000, BoundsMargin = 0.05f;

    private readonly Vector3[] _pos = new Vector3[N * N];
    private readonly Vector2[] _uv = new Vector2[N * N];

    // Least x and z, most x, most z, most of both
    private readonly Vector2[] _cornerUv = new Vector2[Corners];

    private Mesh? _mesh;

    // The ring of this frame; null when there is none
    private CQ7SPart? _part;

    public static bool LastDrawn { get; private set; }

    public static long Draws { get; private set; }

    /// <summary>The grid that was laid last, row by row.</summary>
    internal ReadOnlySpan<Vector3> Points => _pos;

    /// <summary>Prepares the ring for this frame; false for a symbol whose part 1 is no quad.</summary>
    public bool Set(__Vector3 centre, CQ7Shape? symbol)
    {
        if (symbol?.Part(RingPart) is not { } part || CGameBase.ACT_WORLD is not { } world
            || part.Mesh() is not { m_iMaxNumVertices: Corners, m_pVertices: { Length: >= Corners } vertices })
            return false;
        var (min, max) = ReadQuad(vertices.AsSpan(0, Corners));
        var toWorld = OmbraChrVisual.ToOmbra(part.m_Matrix);
        for (var i = 0; i < _pos.Length; i++)
        {
            var share = new Vector2(i % N, i / N) / (N - 1);
            var local = min + (max - min) * share;
            var point = Vector3.Transform(new Vector3(local.X, 0, local.Y), toWorld);
            var ground = world.GetHeightAround(centre, point.X, point.Z);
            _pos[i] = point with { Y = (ground >= LowestGround ? ground : centre.y) + Lift };
            _uv[i] = Vector2.Lerp(Vector2.Lerp(_cornerUv[0], _cornerUv[1], share.X), Vector2.Lerp(_cornerUv[2], _cornerUv[3], share.X), share.Y);
        }
        _part = part;
        return true;
    }

    /// <summary>Draws the ring that was prepared in this frame.</summary>
    public void EndFrame(Camera? camera)
    {
        var part = _part;
        (_part, LastDrawn) = (null, false);
        if (part == null || !camera)
            return;
        if (!_mesh)
            _mesh = BuildMesh();
        _mesh.SetVertices(_pos);
        _mesh.SetUv(0, _uv);
        var bounds = Box.Around(_pos);
        _mesh.Box = bounds with { Half = bounds.Half + new Vector3(BoundsMargin) };
        OmbraShapeVisual.DrawPart(part, _mesh, Matrix4x4.Identity, camera);
        LastDrawn = true;
        Draws++;
    }

    public void Dispose()
    {
        _mesh?.Destroy();
        _mesh = null;
    }

    private (Vector2 Min, Vector2 Max) ReadQuad(ReadOnlySpan<__VertexT1> corners)
    {
        var (min, max) = (Vector2.PositiveInfinity, Vector2.NegativeInfinity);
        foreach (var corner in corners)
            (min, max) = (Vector2.Min(min, new(corner.x, corner.z)), Vector2.Max(max, new(corner.x, corner.z)));
        var middle = (min + max) / 2;
        foreach (var corner in corners)
            _cornerUv[(corner.z > middle.Y ? 2 : 0) + (corner.x > middle.X ? 1 : 0)] = new Vector2(corner.tu, corner.tv);
        return (min, max);
    }

    private Mesh BuildMesh()
    {
        var cells = Enumerable.Range(0, N * (N - 1)).Where(point => point % N < N - 1);
        var mesh = new Mesh { Name = "VelquorTargetDecal", Dynamic = true };
        mesh.SetVertices(_pos);
        mesh.SetNormals([.. Enumerable.Repeat(Vector3.UnitY, _pos.Length)]);
        mesh.SetIndices([.. cells.SelectMany(p => new[] { p, p + N, p + 1, p + 1, p + N, p + N + 1 })], wide: false);
        return mesh;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => (LastDrawn, Draws) = (false, 0);
}

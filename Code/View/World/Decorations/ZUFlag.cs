using System.Numerics;

namespace Velquor.View;

/// <summary>Gives its renderer the mesh of a flag, and waves it. The pole stands at x = 0.</summary>
public sealed class ZUFlag : Component
{
    /// <summary>The share of the height that is cloth, and the radians of wave along it.</summary>
    private const float ClothShare = 0.6f, WaveLength = 6;

    public float width = 2;

    /// <summary>Of the top edge.</summary>
    public float height = 3.5f;

    /// <summary>The number of quads from the pole to the free edge.</summary>
    public int segments = 8;

    public float waveAmplitude = 0.15f, waveSpeed = 2.5f;
    public bool animate = true;

    private Mesh? _mesh;
    private Vector3[] _corners = [];
    private Vector2[] _uv = [];

    public void Build()
    {
        int columns = Math.Max(1, segments), rows = Math.Max(1, segments / 2), stride = columns + 1;
        _uv = [.. Enumerable.Range(0, stride * (rows + 1)).Select(i => new Vector2((float)(i % stride) / columns, (float)(i / stride) / rows))];
        _corners = Array.ConvertAll(_uv, uv => new Vector3(uv.X * width, height * (1 - ClothShare * uv.Y), 0));
        var quads = Enumerable.Range(0, stride * rows).Where(i => i % stride < columns);
        int[] triangles = [.. quads.SelectMany(i => new[] { i, i + stride, i + 1, i + 1, i + stride, i + stride + 1 })];

        _mesh ??= new Mesh { Name = "flag", Dynamic = true };
        _mesh.Clear();
        _mesh.SetVertices(_corners);
        _mesh.SetUv(0, _uv);
        _mesh.SetNormals(Array.ConvertAll(_corners, _ => Vector3.UnitZ));
        _mesh.SetIndices(triangles, wide: _corners.Length > ushort.MaxValue);
        _mesh.RecalcBox();
        Entity.GetOrAdd<MeshRenderer>().Mesh = _mesh;
    }

    protected override void OnEnable() => Build();

    protected override void OnUpdate()
    {
        if (!animate || !_mesh)
            return;
        var phase = (float)(Clock.Now * waveSpeed % Math.Tau);
        for (var i = 0; i < _corners.Length; i++)
            _corners[i].Z = _uv[i].X * waveAmplitude * MathF.Sin(WaveLength * _uv[i].X + phase);
        _mesh.SetVertices(_corners);
        _mesh.RecalcBox();
    }

    protected override void OnDestroy() => _mesh?.Destroy();
}

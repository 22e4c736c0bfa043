namespace Ombra;

public enum ClothResult { NotBuilt, Built, NoMesh, DamagedMesh, NoPins }

/// <summary>
/// Lets the mesh of a renderer swing as cloth. The renderer keeps its mesh and draws a moved copy of it. While the solver is disabled, or
/// nobody sees the renderer, the mesh is drawn as it is, and the cloth starts from that shape again.
/// </summary>
[Order(late: 80)]
public sealed class ClothSolver : Component
{
    private MeshRenderer? renderer;
    private Mesh? source, moved;
    private ClothShape? shape;
    private ClothBody? body;
    private Vector3[] vertices = [], normals = [], normalOffsets = [];

    // Where gravity pointed in the mesh's space when it was built.
    private Vector3 builtDown;

    public ClothSettings Settings { get; set; } = new();

    public ClothCapsule? Capsule { get; set; }

    /// <summary>How the last <see cref="Build"/> ended.</summary>
    public ClothResult Result { get; private set; }

    /// <summary>Whether the cloth was moved in the last frame.</summary>
    public bool Swinging { get; private set; }

    /// <summary>The vertices as they are drawn while it swings, in the mesh's space.</summary>
    public ReadOnlySpan<Vector3> Vertices => vertices;

    /// <summary>Makes cloth of the renderer's present mesh, at once. Another mesh is drawn stiff until the next build.</summary>
    /// <param name="of">What shows the cloth; its entity is the wearer.</param>
    /// <param name="pinned">For each vertex whether it moves with the entity.</param>
    public bool Build(MeshRenderer of, ReadOnlySpan<bool> pinned)
    {
        Forget();
        Result = !of || !of.Mesh ? ClothResult.NoMesh
            : pinned.Length != of.Mesh.VertexCount || !pinned.Contains(true) ? ClothResult.NoPins
            : Take(of, of.Mesh, pinned);
        return Result == ClothResult.Built;
    }

    protected override void OnLateUpdate()
    {
        if (body is null || !renderer || !renderer.Visible || !ReferenceEquals(renderer.Mesh, source))
        {
            Rest();
            return;
        }
        var (place, turn) = (renderer.Entity.ToWorld, renderer.Entity.Rotation);
        if (!Swinging)
            body.Reset(place, turn);
        else if (Clock.Delta > 0)
            body.Advance(place, turn, Clock.Delta, Settings, Forces(turn));
        else
            return;
        Write(body.Places, renderer.Entity.ToLocal);
        (Swinging, renderer.Deformed) = (true, moved);
    }

    protected override void OnDisable() => Rest();

    protected override void OnDestroy() => Forget();

    private ClothResult Take(MeshRenderer of, Mesh mesh, ReadOnlySpan<bool> pinned)
    {
        try
        {
            moved = mesh.Copy();
        }
        catch (InvalidDataException)
        {
            return ClothResult.DamagedMesh;
        }
        renderer = of;
        source = mesh;
        moved.Dynamic = true;
        shape = new ClothShape(mesh, pinned);
        body = new ClothBody(shape);
        builtDown = Vector3.Transform(-Vector3.UnitY, Quaternion.Conjugate(of.Entity.Rotation));
        vertices = [.. mesh.Vertices];
        normals = new Vector3[mesh.VertexCount];
        normalOffsets = [.. mesh.VertexNormals];
        // The mesh's own normals are kept, and turn as much as the faces do.
        FindNormals();
        for (var i = 0; i < normalOffsets.Length; i++)
            normalOffsets[i] -= normals[i];
        return ClothResult.Built;
    }

    private ClothForces Forces(Quaternion turn)
    {
        var asBuilt = Math.Max(0, -Vector3.Transform(builtDown, turn).Y);
        var gravity = new Vector3(0, -Settings.Gravity * (1 - Settings.GravityFalloff * asBuilt), 0);
        var wind = ClothWind.Current;
        var (start, along, radius) = Capsule is { Running: true } ? Capsule.InWorld() : default;
        return new ClothForces(gravity, wind?.Blow ?? default, wind?.Turbulence ?? 1, start, along, radius > 0 ? radius + Settings.Radius : 0);
    }

    private void Write(ReadOnlySpan<Vector3> places, in Matrix4x4 toLocal)
    {
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = Vector3.Transform(places[shape!.PointOf[i]], toLocal);
        FindNormals();
        for (var i = 0; i < normalOffsets.Length; i++)
            normals[i] += normalOffsets[i];
        moved!.SetVertices(vertices);
        moved.SetNormals(normals);
        moved.RecalcBox();
    }

    private void FindNormals()
    {
        Array.Clear(normals);
        var triangles = shape!.Triangles;
        for (var at = 0; at < triangles.Length; at += 3)
        {
            var first = vertices[triangles[at]];
            var face = Vector3.Cross(vertices[triangles[at + 1]] - first, vertices[triangles[at + 2]] - first);
            for (var corner = at; corner < at + 3; corner++)
                normals[triangles[corner]] += face;
        }
        foreach (ref var normal in normals.AsSpan())
            normal /= Math.Max(normal.Length(), 1e-12f);
    }

    private void Rest()
    {
        Swinging = false;
        if (renderer is not null && ReferenceEquals(renderer.Deformed, moved))
            renderer.Deformed = null;
    }

    private void Forget()
    {
        Rest();
        moved?.Destroy();
        renderer = null;
        source = null;
        moved = null;
        shape = null;
        body = null;
    }
}

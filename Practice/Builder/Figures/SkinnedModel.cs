using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>A model that bends with a skeleton, shaded, at all levels of detail. One without joints of its own is worn by people.</summary>
internal sealed class SkinnedModel
{
    /// <summary>What reaches further below 0 than this, such as wings, is not built on the ground.</summary>
    private const float Sunken = .1f;

    private readonly KitLine _line;
    private readonly KitMesh[] _levels;

    public SkinnedModel(FigureSources sources, string name, KitLine line)
    {
        _line = line;
        var levels = Array.ConvertAll(Detail.Levels, detail => sources.Model(name, line, detail));
        var whole = levels[0].Joints.Count > 0 ? levels[0] : sources.Mannequin.Add(levels[0], System.Numerics.Matrix4x4.Identity);
        if (levels[0].Corners.Find(corner => corner.Paint.HasOwnTexture).Paint is { } paint)
            throw line.Fault($"\"{name}\" has the paint \"{paint.Name}\", which is not in the palette's texture");
        Joints = whole.Joints;
        _levels = Array.ConvertAll(levels, new Shading(whole, onGround: whole.Bounds.Low.Y > -Sunken).Apply);
    }

    public List<RestJoint> Joints { get; }

    public KitMesh Mesh(BodyBuild build, int level) => build.Apply(_levels[level], Joints);

    /// <summary>The file of its skins in a build, at a path without extension.</summary>
    public DataFile ToFile(string path, BodyBuild build)
    {
        var skeleton = build.Apply(Joints);
        var file = new Q7CPartSkinsFile { Name = FigureFiles.NameOf(path) };
        for (var level = 0; level < _levels.Length; level++)
            file.Skins[level] = ToSkin(Mesh(build, level), skeleton);
        return new DataFile(path + ".q7cskins", file.ToArray());
    }

    private Q7Skin ToSkin(KitMesh mesh, Skeleton skeleton)
    {
        var (vertices, vertexIndices) = mesh.Join(corner => (corner.Position, corner.Normal, corner.Binding));
        var (uvs, uvIndices) = mesh.Join(corner => corner.Paint.Uv(corner.U, corner.V));
        return new Q7Skin
        {
            FaceCount = mesh.Triangles,
            Positions = Array.ConvertAll(vertices, vertex => vertex.Position),
            Normals = Array.ConvertAll(vertices, vertex => vertex.Normal),
            FaceVertexIndices = vertexIndices,
            UVs = uvs,
            FaceUVIndices = uvIndices,
            SkinVertices = Array.ConvertAll(vertices, vertex => vertex.Binding switch
            {
                ({ } first, { } second, var share) => new Q7SkinVertex(vertex.Position, [Number(first), Number(second)], [1 - share, share]),
                var one => new Q7SkinVertex(vertex.Position, [one.Joint == null ? 0 : Number(one.Joint)]),
            }),
        };

        int Number(string joint) => skeleton.Find(joint, _line);
    }
}

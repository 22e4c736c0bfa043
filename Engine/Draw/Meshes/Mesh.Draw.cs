namespace Ombra;

public sealed partial class Mesh
{
    // The numbers under which shaders know the attributes.
    private const int Positions = 0, Normals = 1, Colors = 2, FirstUv = 3, BoneNumbers = 5, BoneShares = 6, StreamCount = 7;

    private readonly VertexStream[] streams = new VertexStream[StreamCount];
    private byte[] indexBytes = [];
    private bool indicesWide, indicesFresh;
    private GpuHandle? geometry;

    // How the graphics card has them: the length of each stream, to see whether they still fit.
    private readonly int[] lengths = new int[StreamCount];

    internal int IndexCount { get; private set; }

    internal int PartCount => Math.Max(1, parts.Count);

    /// <summary>A part by its number; the whole mesh when it has no parts.</summary>
    internal MeshPart PartAt(int part) => (uint)part < (uint)parts.Count ? parts[part] : new MeshPart(0, parts.Count == 0 && part == 0 ? IndexCount : 0);

    /// <summary>The name under which the card has the mesh as it is now.</summary>
    internal int Geometry()
    {
        var gpu = Graphics.Gpu;
        var lost = geometry is not { Current: true };
        if (lost)
        {
            Wake();
            geometry = new GpuHandle(gpu, GpuKind.Geometry, gpu.CreateGeometry());
        }
        var name = geometry!.Name;
        if (weightsFresh)
            PackWeights();
        if (indicesFresh || lost)
            gpu.UploadIndices(name, indexBytes.AsSpan(0, IndexCount * (indicesWide ? 4 : 2)), indicesWide, Dynamic);
        indicesFresh = false;

        bool fresh = false, fits = !lost;
        for (var i = 0; i < StreamCount; i++)
        {
            fresh |= streams[i].Fresh;
            fits &= streams[i].Length == lengths[i];
        }
        if (fresh || lost)
        {
            UploadStreams(gpu, name, fits);
            Rest();
        }
        return name;
    }

    private protected override void Free()
    {
        geometry?.Dispose();
        geometry = null;
    }

    private static int UvSet(int set)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(set);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(set, 1);
        return FirstUv + set;
    }

    private void UploadStreams(IGpu gpu, int name, bool fits)
    {
        // A mesh that is refilled all the time gets new room each time, so that nobody waits for the draws that still read the old one.
        var all = !fits || Dynamic;
        if (all)
        {
            var total = 0;
            foreach (ref var stream in streams.AsSpan())
                total += stream.Length;
            gpu.SizeVertices(name, total, Dynamic);
        }
        Span<GpuAttribute> attributes = stackalloc GpuAttribute[StreamCount];
        int count = 0, offset = 0;
        for (var i = 0; i < StreamCount; i++)
        {
            ref var stream = ref streams[i];
            // One that ends before the vertices do would be read beyond its end.
            if (stream.Length > 0 && stream.Length >= VertexCount * stream.Stride)
            {
                attributes[count++] = new GpuAttribute(i, stream.Parts, stream.Colors, offset, stream.Stride);
                if (all || stream.Fresh)
                    gpu.UploadVertices(name, offset, stream.Bytes);
            }
            lengths[i] = stream.Length;
            stream.Fresh = false;
            offset += stream.Length;
        }
        gpu.Arrange(name, attributes[..count]);
    }
}

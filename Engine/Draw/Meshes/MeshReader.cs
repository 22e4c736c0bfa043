namespace Ombra;

/// <summary>Makes meshes from packages.</summary>
internal sealed class MeshReader : IAssetReader<Mesh>
{
    public object Decode(AssetBlob blob)
    {
        var mesh = Mesh.Read(blob.Bytes.Span);
        mesh.Again = blob.Again(static again => Mesh.Read(again.Bytes.Span));
        return mesh;
    }

    public Mesh Finish(object decoded)
    {
        var mesh = (Mesh)decoded;
        mesh.Geometry(); // the card gets it while it loads, and not when it is first seen
        return mesh;
    }
}

namespace Ombra;

/// <summary>Makes meshes from packages.</summary>
internal sealed class MeshReader : IAssetReader<Mesh>
{
    public object Decode(AssetBlob blob) => Mesh.Read(blob.Bytes.Span);

    public Mesh Finish(object decoded) => (Mesh)decoded;
}

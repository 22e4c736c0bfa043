/*
 * Leaves decoding and finishing to a TypedRecordReader, then has the finished record make the
 * material; a record of another type is refused.
 */
namespace Ombra;

/// <summary>Materials are stored as <see cref="MaterialRecord"/>s.</summary>
internal sealed class MaterialReader : IAssetReader<Material>
{
    private readonly TypedRecordReader records = new();

    public object Decode(AssetBlob blob) => records.Decode(blob);

    public Material Finish(object decoded) => records.Finish(decoded) is MaterialRecord record ? record.Make() : throw new InvalidDataException("The record is no material.");
}

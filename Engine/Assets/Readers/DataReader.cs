/*
 * Passes a blob's bytes on undecoded, boxed between the two steps.
 */
namespace Ombra;

internal sealed class DataReader : IAssetReader<DataAsset>
{
    public object Decode(AssetBlob blob) => blob.Bytes;

    public DataAsset Finish(object decoded) => new((ReadOnlyMemory<byte>)decoded);
}

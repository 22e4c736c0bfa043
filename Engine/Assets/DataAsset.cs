namespace Ombra;

/// <summary>Raw bytes.</summary>
public sealed class DataAsset : EngineObject
{
    internal DataAsset(ReadOnlyMemory<byte> bytes) => Bytes = bytes;

    /// <summary>Valid until the asset is released, and empty then: nobody copies them.</summary>
    public ReadOnlyMemory<byte> Bytes { get; private set; }

    private protected override void Free() => Bytes = default;
}

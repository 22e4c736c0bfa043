namespace Ombra;

/// <summary>Raw bytes.</summary>
public sealed class DataAsset : EngineObject
{
    internal DataAsset() { }

    /// <summary>A view of the package itself, valid until the asset is released.</summary>
    public ReadOnlyMemory<byte> Bytes { get; internal set; }
}

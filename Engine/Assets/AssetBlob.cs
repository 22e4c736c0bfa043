namespace Ombra;

/// <summary>The stored bytes of one asset.</summary>
internal readonly record struct AssetBlob(string Key, ReadOnlyMemory<byte> Bytes);

namespace Ombra;

/// <summary>Turns stored bytes into an asset of one type, in two steps.</summary>
internal interface IAssetReader<T> where T : class
{
    /// <summary>Runs on a worker. Damaged bytes throw an <see cref="InvalidDataException"/>.</summary>
    object Decode(AssetBlob blob);

    /// <summary>Runs on the main thread, where the graphics card and the objects are.</summary>
    T Finish(object decoded);
}

/// <summary>Reads nothing; what is asked of it fails.</summary>
internal sealed class NoAssetReader<T> : IAssetReader<T> where T : class
{
    public object Decode(AssetBlob blob) => throw new InvalidDataException($"Nothing reads {typeof(T).Name}s.");

    public T Finish(object decoded) => throw new InvalidDataException($"Nothing reads {typeof(T).Name}s.");
}

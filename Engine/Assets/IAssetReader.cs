namespace Ombra;

/// <summary>Turns stored bytes into an asset of one type, in two steps.</summary>
internal interface IAssetReader<T> where T : class
{
    /// <summary>Runs on a worker. Damaged bytes throw an <see cref="InvalidDataException"/>.</summary>
    object Decode(AssetBlob blob);

    /// <summary>Runs on the main thread, where the graphics card and the objects are.</summary>
    T Finish(object decoded);
}

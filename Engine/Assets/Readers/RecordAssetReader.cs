namespace Ombra;

/// <summary>Reads assets that are stored as records. What they point to is loaded when they are finished.</summary>
internal abstract class RecordAssetReader<T> : IAssetReader<T> where T : class
{
    public virtual object Decode(AssetBlob blob)
    {
        var (key, place) = (blob.Key, blob.Entry?.Where);
        if (AssetStock.Find<object>(place) is { } kept)
            return kept;
        var told = new HashSet<string>(StringComparer.Ordinal);
        var decoded = Decode(RecordReader.Read(blob.Bytes.Span), fault =>
        {
            if (!told.Add(fault))
                return;
            EngineLog.Warn($"{typeof(T).Name} \"{key}\": {fault}.");
            AssetStock.Forget<object>(place); // whoever loads it next is told too
        });
        if (told.Count == 0)
            AssetStock.Keep(place, decoded, blob.Bytes.Length);
        return decoded;
    }

    public abstract T Finish(object decoded);

    /// <param name="record">What is stored.</param>
    /// <param name="fault">Told of what the program does not know; the asset does without it.</param>
    protected abstract object Decode(RecordObject record, Action<string> fault);
}

namespace Ombra;

/// <summary>Reads assets that are stored as records. What they point to is loaded when they are finished.</summary>
internal abstract class RecordAssetReader<T> : IAssetReader<T> where T : class
{
    public virtual object Decode(AssetBlob blob)
    {
        var told = new HashSet<string>(StringComparer.Ordinal);
        return Decode(RecordReader.Read(blob.Bytes.Span), fault =>
        {
            if (told.Add(fault))
                EngineLog.Warn($"{typeof(T).Name} \"{blob.Key}\": {fault}.");
        });
    }

    public abstract T Finish(object decoded);

    /// <param name="record">What is stored.</param>
    /// <param name="fault">Told of what the program does not know; the asset does without it.</param>
    protected abstract object Decode(RecordObject record, Action<string> fault);
}

namespace Ombra;

/// <summary>The stored bytes of one asset.</summary>
internal readonly record struct AssetBlob(string Key, ReadOnlyMemory<byte> Bytes)
{
    /// <summary>Where the bytes came from; none when they lie in no package.</summary>
    internal AssetEntry? Entry { get; init; }

    /// <summary>
    /// Reads the asset once more, for those that let go of what they were made of while nobody needs it. Null for one that cannot.
    /// </summary>
    /// <param name="read">Makes of the bytes what is needed again. They are gone afterwards.</param>
    internal Func<T>? Again<T>(Func<AssetBlob, T> read)
    {
        if (Entry is not { Package: not null } entry)
            return null;
        return () =>
        {
            var (bytes, hold) = entry.Open();
            using (hold)
                return read(new AssetBlob(entry.Key, bytes) { Entry = entry });
        };
    }
}

namespace Velquor.View;

/// <summary>Makes the lists of catalogs searchable.</summary>
internal static class KeyedList
{
    /// <summary>The values by their keys, the last one of each. Entries without a key or a value are left out.</summary>
    public static Dictionary<string, TValue> ByKey<T, TValue>(this List<T?> list, Func<T, string?> key, Func<T, TValue?> value)
        where T : class where TValue : class
    {
        var map = new Dictionary<string, TValue>(list.Count, StringComparer.Ordinal);
        foreach (var entry in list)
        {
            if (entry != null && key(entry) is { Length: > 0 } known && value(entry) is { } found)
                map[known] = found;
        }
        return map;
    }
}

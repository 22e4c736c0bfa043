namespace Ombra;

/// <summary>
/// A stored object: the name of its class, empty where the field that holds it says it, and its fields.
/// Values are none, bool, int, long, float, double, text, arrays of float, int and byte, lists as arrays of values,
/// objects, <see cref="NodeRef"/> and <see cref="AssetRef"/>.
/// </summary>
internal sealed record RecordObject(string Type, (string Name, object? Value)[] Fields)
{
    /// <summary>The field's value; none when it is missing.</summary>
    internal object? this[string name]
    {
        get
        {
            foreach (var (field, value) in Fields)
                if (field.Equals(name, StringComparison.OrdinalIgnoreCase))
                    return value;
            return null;
        }
    }

    /// <summary>The field's value in the given type; the fallback when it is missing.</summary>
    internal T Get<T>(string name, T fallback) =>
        this[name] switch
        {
            null => fallback,
            T value => value,
            var value => StoredValue.To(typeof(T), value) is T read ? read : fallback,
        };
}

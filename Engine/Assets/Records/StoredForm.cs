using System.Collections.Concurrent;

namespace Ombra;

/// <summary>What has to be known of a type to make its values out of stored ones. It is found once: a window alone has thousands of values.</summary>
internal sealed class StoredForm
{
    private static readonly ConcurrentDictionary<Type, StoredForm> Known = new();

    // The values of an enumeration by what was stored for them: its names are searched one by one.
    private readonly ConcurrentDictionary<object, object>? values;

    private StoredForm(Type type)
    {
        Type = type;
        Inner = Nullable.GetUnderlyingType(type) is { } inner ? Of(inner) : null;
        Element = StoredValue.ElementOf(type) is { } element ? Of(element) : null;
        IsData = type.IsDefined(typeof(StoredAttribute), false);
        IsObject = type.IsAssignableTo(typeof(EngineObject));
        Refers = IsObject || IsData || Element is { Refers: true };
        values = type.IsEnum ? new() : null;
    }

    internal Type Type { get; }

    /// <summary>What a nullable type holds.</summary>
    internal StoredForm? Inner { get; }

    /// <summary>What an array or a list holds.</summary>
    internal StoredForm? Element { get; }

    /// <summary>A class or structure whose fields are data.</summary>
    internal bool IsData { get; }

    /// <summary>An engine object.</summary>
    internal bool IsObject { get; }

    /// <summary>Whether values may point to engine objects, which only the main thread may look for.</summary>
    internal bool Refers { get; }

    internal static StoredForm Of(Type type) => Known.TryGetValue(type, out var known) ? known : Known.GetOrAdd(type, static t => new StoredForm(t));

    /// <summary>The value of an enumeration.</summary>
    /// <exception cref="InvalidDataException">It has none such.</exception>
    internal object Enumeration(object stored)
    {
        if (values!.TryGetValue(stored, out var known))
            return known;
        var read = stored switch
        {
            string text when Enum.TryParse(Type, text, ignoreCase: true, out var named) => named,
            int or long => Enum.ToObject(Type, stored),
            _ => null,
        };
        return read is not null && (Type.IsDefined(typeof(FlagsAttribute), false) || Enum.IsDefined(Type, read))
            ? values.GetOrAdd(stored, read)
            : throw StoredValue.Wrong(Type, stored);
    }
}

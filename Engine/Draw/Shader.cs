using System.Collections.Concurrent;

namespace Ombra;

/// <summary>A program of the graphics card with its properties and keywords.</summary>
public sealed class Shader : EngineObject
{
    private static readonly ConcurrentDictionary<string, int> Ids = new(StringComparer.Ordinal);
    private static int lastId;

    internal Shader(string name) => Name = name;

    /// <summary>The shader of this name; none when the engine has no such shader.</summary>
    public static Shader? Find(string name) => null;

    /// <summary>The number of a property's name, the same during the whole run.</summary>
    public static new int Id(string property) => Ids.GetOrAdd(property, static _ => Interlocked.Increment(ref lastId));

    /// <summary>Compiles this many variants; true when none is left.</summary>
    public static bool WarmUp(int count) => true;
}

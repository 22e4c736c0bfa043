using System.Collections.Concurrent;

namespace Ombra;

/// <summary>A program of the graphics card with its properties and keywords.</summary>
public sealed partial class Shader : EngineObject
{
    private static readonly ConcurrentDictionary<string, int> Ids = new(StringComparer.Ordinal);
    private static int lastId;

    private Shader(string name, ShaderSource source) => (Name, Source, expected) = (name, source, [.. source.Expected]);

    internal ShaderSource Source { get; }

    /// <summary>The shader of this name; none when neither the engine nor a registered assembly has it.</summary>
    public static Shader? Find(string name) => all.GetValueOrDefault(name);

    /// <summary>The number of a property's name, the same during the whole run.</summary>
    public static new int Id(string property) => Ids.GetOrAdd(property, static _ => Interlocked.Increment(ref lastId));

    /// <summary>Whether materials of this shader have the property.</summary>
    internal bool Has(int id) => Source.Values.Has(id) || MaterialState.Is(id) || TextureAt(id) >= 0;

    /// <summary>The place of a texture among those of the shader; -1 = it has none of this name.</summary>
    internal int TextureAt(int id)
    {
        for (var i = 0; i < Source.Textures.Count; i++)
            if (Source.Textures[i].Id == id)
                return i;
        return -1;
    }
}

using System.Reflection;

namespace Ombra;

/// <summary>Component classes by name, as assets and code that does not know the class ask for them. An assembly that joins them brings its shaders too.</summary>
public static class ComponentTypes
{
    private static readonly HashSet<Assembly> Registered = [typeof(Component).Assembly];
    private static readonly Dictionary<string, Type> Names = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, Type> Records = new(StringComparer.Ordinal);
    private static readonly Lock Gate = new();

    static ComponentTypes() => Add(typeof(Component).Assembly);

    /// <summary>Makes all component classes of an assembly known, its <see cref="Record"/> classes, and its shaders: the resources in "Shaders/". Again does nothing.</summary>
    public static void Register(Assembly assembly)
    {
        lock (Gate)
        {
            if (!Registered.Add(assembly))
                return;
            Add(assembly);
            Shader.AddFrom(assembly);
        }
    }

    /// <summary>
    /// The class with this full or short name. A full name whose namespace is not known still finds the class by its last part.
    /// </summary>
    public static Type? Find(string name)
    {
        lock (Gate)
        {
            return Names.GetValueOrDefault(name) ?? Names.GetValueOrDefault(name[(name.LastIndexOf('.') + 1)..]);
        }
    }

    /// <summary>The data asset class with this short name.</summary>
    internal static Type? FindRecord(string name)
    {
        lock (Gate)
            return Records.GetValueOrDefault(name);
    }

    private static void Add(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsSubclassOf(typeof(Record)) && !type.IsAbstract)
                Records.TryAdd(type.Name, type);
            if (!type.IsSubclassOf(typeof(Component)))
                continue;
            Names.TryAdd(type.FullName!, type);
            Names.TryAdd(type.Name, type);
        }
    }
}

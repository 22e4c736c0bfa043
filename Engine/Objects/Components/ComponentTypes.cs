using System.Reflection;

namespace Ombra;

/// <summary>Component classes by name, as assets and code that does not know the class ask for them.</summary>
public static class ComponentTypes
{
    private static readonly HashSet<Assembly> Registered = [];
    private static readonly Dictionary<string, Type> Names = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, Type> Records = new(StringComparer.Ordinal);
    private static readonly Lock Gate = new();

    static ComponentTypes() => Register(typeof(Component).Assembly);

    /// <summary>Makes all component classes of an assembly known, and its <see cref="Record"/> classes; again does nothing.</summary>
    public static void Register(Assembly assembly)
    {
        lock (Gate)
        {
            if (!Registered.Add(assembly))
                return;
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
}

using System.Collections.Concurrent;
using System.Reflection;

namespace Ombra;

/// <summary>What the engine knows of a component class, found once: its hooks, its order, its data and its living components.</summary>
internal sealed class ComponentType
{
    private static readonly ConcurrentDictionary<Type, ComponentType> Known = new();
    private static readonly ConcurrentDictionary<Type, int> Bits = new();
    private static int lastBit;

    /// <summary>All component classes met so far, in the order in which they were first used.</summary>
    internal static ComponentType[] All = [];

    internal readonly Type Class;
    internal readonly Hooks Hooks;
    internal readonly int UpdateOrder, LateOrder;

    /// <summary>One bit for the class, each of its bases and each of its interfaces; several types may share a bit.</summary>
    internal readonly ulong Mask;

    /// <summary>Living components of exactly this class, oldest first.</summary>
    internal readonly GapList<Component> Living = new(static (c, at) => c.LivingAt = at, closing: true);

    private StoredType? stored;

    private ComponentType(Type type)
    {
        Class = type;
        foreach (var (hook, method) in Component.HookMethods)
            if (type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)!.DeclaringType != typeof(Component))
                Hooks |= hook;
        if (type.GetCustomAttribute<OrderAttribute>() is { } order)
            (UpdateOrder, LateOrder) = (order.Update, order.Late);
        for (var t = type; t is not null && t != typeof(EngineObject); t = t.BaseType)
            Mask |= BitOf(t);
        foreach (var t in type.GetInterfaces())
            Mask |= BitOf(t);
    }

    /// <summary>The data of the class, as assets fill and clones copy them.</summary>
    internal StoredType Stored => stored ??= StoredType.Of(Class);

    internal static ComponentType Of(Type type)
    {
        if (Known.TryGetValue(type, out var known))
            return known;
        lock (Known)
        {
            if (Known.TryGetValue(type, out known))
                return known;
            known = new ComponentType(type);
            All = [.. All, known];
            Known[type] = known;
            return known;
        }
    }

    internal static ulong BitOf(Type type) => 1UL << (Bits.GetOrAdd(type, static _ => Interlocked.Increment(ref lastBit)) & 63);

    internal bool Has(Hooks hook) => (Hooks & hook) != 0;

    internal Component Make()
    {
        var component = (Component)Activator.CreateInstance(Class)!;
        component.Type = this;
        return component;
    }
}

/// <summary>The <see cref="ComponentType"/> of a class known at compile time.</summary>
internal static class ComponentType<T> where T : Component
{
    internal static readonly ComponentType Info = ComponentType.Of(typeof(T));
}

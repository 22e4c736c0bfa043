using System.Reflection;

namespace Ombra;

public sealed partial class Entity
{
    private Component[] components = [];
    private int componentCount;
    private ulong mask; // of all component classes on this entity

    /// <summary>On an active entity the component has been created and enabled when this returns, on an inactive one both wait.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(ComponentType<T>.Info);

    /// <summary>The component of this kind that it has, or a new one.</summary>
    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Adds a component of a class that is known only at run time.</summary>
    public Component Add(Type type) => Add(ComponentType.Of(type));

    /// <summary>Adds a component by the full or short name of its class; none when no registered class has it.</summary>
    public Component? Add(string typeName)
    {
        if (ComponentTypes.Find(typeName) is { IsAbstract: false } type)
            return Add(ComponentType.Of(type));
        EngineLog.Error($"There is no component class \"{typeName}\" to add to {this}.");
        return null;
    }

    /// <summary>The first component of this type, derived ones and interfaces included.</summary>
    public T? Get<T>() where T : class
    {
        if ((mask & TypeSearch<T>.Bit) == 0)
            return null;
        for (var i = 0; i < componentCount; i++)
            if (components[i] is T found)
                return found;
        return null;
    }

    /// <summary>The first component whose class has this full or short name.</summary>
    public Component? Get(string typeName)
    {
        if (ComponentTypes.Find(typeName) is not { } type)
            return null;
        for (var i = 0; i < componentCount; i++)
            if (type.IsInstanceOfType(components[i]))
                return components[i];
        return null;
    }

    /// <summary>Calls a method without arguments by its name; false when there is no such component or method.</summary>
    public bool Call(string component, string method)
    {
        if (!Alive || Get(component) is not { } target)
            return false;
        var found = target.GetType().GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
        if (found is null)
            return false;
        try
        {
            found.Invoke(target, BindingFlags.DoNotWrapExceptions, null, null, null);
        }
        catch (Exception e)
        {
            Faults.Report(e, target, method);
        }
        return true;
    }

    internal ReadOnlySpan<Component> Components => components.AsSpan(0, componentCount);

    internal Component Add(ComponentType type)
    {
        MainThread.Check();
        var component = type.Make();
        Put(component);
        if (Alive)
            Life.Begin(component);
        else
            component.Kill();
        return component;
    }

    /// <summary>Puts a component in its place without running any hook.</summary>
    internal void Put(Component component)
    {
        component.Entity = this;
        if (!Alive)
            return;
        if (componentCount == components.Length)
            Array.Resize(ref components, Math.Max(2, componentCount * 2));
        components[componentCount++] = component;
        mask |= component.Type.Mask;
        if (home is not null)
            component.Type.Living.Add(component);
    }

    internal void Drop(Component component)
    {
        var i = Array.IndexOf(components, component, 0, componentCount);
        if (i < 0)
            return;
        Array.Copy(components, i + 1, components, i, --componentCount - i);
        components[componentCount] = null!;
        mask = 0;
        for (i = 0; i < componentCount; i++)
            mask |= components[i].Type.Mask;
    }
}

namespace Ombra;

public sealed partial class Entity
{
    private static readonly List<Renderer> Renderers = [];

    /// <summary>The nearest component of this type on the entity itself or above it.</summary>
    public T? Up<T>(bool inactive = true) where T : class
    {
        var bit = TypeSearch<T>.Bit;
        for (var e = this; e is not null; e = e.parent)
            if ((e.mask & bit) != 0 && (inactive || e.inTree) && e.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The first component of this type on the entity itself or below it.</summary>
    public T? Down<T>(bool inactive = false) where T : class =>
        inactive || inTree ? First<T>(TypeSearch<T>.Bit, inactive) : null;

    /// <summary>Replaces the list's content by all components of this type on the entity and below it, in the order of the tree.</summary>
    public void All<T>(List<T> into, bool inactive = false) where T : class
    {
        into.Clear();
        if (inactive || inTree)
            Collect(into, TypeSearch<T>.Bit, inactive);
    }

    /// <summary>Replaces the list's content by the entity and everything below it, in the order of the tree.</summary>
    public void Tree(List<Entity> into, bool inactive = true)
    {
        into.Clear();
        if (inactive || inTree)
            Collect(into, inactive);
    }

    /// <summary>The box around all renderers on the entity and below it; none without one.</summary>
    public Box? WorldBounds()
    {
        All(Renderers);
        Box? bounds = null;
        foreach (var renderer in Renderers)
            bounds = bounds is { } b ? Box.Around(b, renderer.WorldBox) : renderer.WorldBox;
        Renderers.Clear();
        return bounds;
    }

    private T? First<T>(ulong bit, bool inactive) where T : class
    {
        if ((mask & bit) != 0 && Get<T>() is { } own)
            return own;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children.Items![i];
            if ((inactive || child.active) && child.First<T>(bit, inactive) is { } found)
                return found;
        }
        return null;
    }

    private void Collect<T>(List<T> into, ulong bit, bool inactive) where T : class
    {
        if ((mask & bit) != 0)
            for (var i = 0; i < componentCount; i++)
                if (components[i] is T found)
                    into.Add(found);
        for (var i = 0; i < children.Count; i++)
        {
            var child = children.Items![i];
            if (inactive || child.active)
                child.Collect(into, bit, inactive);
        }
    }

    private void Collect(List<Entity> into, bool inactive)
    {
        into.Add(this);
        for (var i = 0; i < children.Count; i++)
        {
            var child = children.Items![i];
            if (inactive || child.active)
                child.Collect(into, inactive);
        }
    }
}

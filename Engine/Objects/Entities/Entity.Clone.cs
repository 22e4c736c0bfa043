namespace Ombra;

public sealed partial class Entity
{
    // The copy of this entity while a clone is being made.
    internal Entity? Twin;

    /// <summary>
    /// Copies the whole tree below <paramref name="parent"/> as its last child, with all stored data; references inside the tree point into the copy.
    /// Listeners and children marked <see cref="NoClone"/> are not copied.
    /// </summary>
    public Entity Clone(Entity? parent, string? name = null)
    {
        MainThread.Check();
        var from = Cloner.Begin();
        Entity copy;
        try
        {
            copy = CopyTree(parent, parent is null ? World.MainData : parent.home);
            if (name is not null)
                copy.Name = name;
            Cloner.CopyData(from);
        }
        finally
        {
            Cloner.End(from);
        }
        GuiTree.Ordered(copy);
        copy.Switch(copy.home is not null && (parent is null || parent.inTree));
        return copy;
    }

    // The top is the copy of the whole: a tree may be cloned into itself, and then it must not be copied too.
    private Entity CopyTree(Entity? newParent, SceneData? scene, Entity? top = null)
    {
        var copy = new Entity(Name, newParent, Rect is not null, layer, scene)
        {
            inTree = false, active = active, tag = tag, Hidden = Hidden, NoClone = NoClone,
        };
        Cloner.Pair(this, copy);
        copy.Place.Position = Place.Position;
        copy.Place.Rotation = Place.Rotation;
        copy.Place.Scale = Place.Scale;
        if (Rect is { } rect)
            copy.Rect!.Take(rect);
        if (componentCount > 0)
            copy.components = new Component[componentCount];
        for (var i = 0; i < componentCount; i++)
            copy.Put(components[i].Type.Make());
        if (children.Count > 0 && copy.Alive)
            copy.children.Items = new Entity[children.Count];
        top ??= copy;
        for (var i = 0; i < children.Count; i++)
            if (children.Items![i] is { NoClone: false } child && !ReferenceEquals(child, top))
                child.CopyTree(copy, copy.home, top);
        return copy;
    }

    /// <summary>The copy of one of the components while a clone is being made.</summary>
    internal Component? TwinOf(Component component)
    {
        if (Twin is not { } twin)
            return null;
        var at = Array.IndexOf(components, component, 0, componentCount);
        return (uint)at < (uint)twin.componentCount ? twin.components[at] : null;
    }
}

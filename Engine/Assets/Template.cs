namespace Ombra;

/// <summary>A stored tree of entities from which any number of copies is made.</summary>
public sealed class Template : EngineObject
{
    private readonly Func<Entity>? again;
    private Entity? prototype;

    /// <param name="prototype">The tree.</param>
    /// <param name="again">Makes it once more; none when it is all that there is.</param>
    internal Template(Entity prototype, Func<Entity>? again = null)
    {
        this.prototype = prototype;
        this.again = again;
        Name = prototype.Name;
    }

    /// <summary>Whether the tree has to be made again for the next copy.</summary>
    public bool Rests => prototype is null;

    internal Entity Prototype => prototype ??= again!();

    /// <summary>A copy of the tree, with all hooks run when it is active.</summary>
    public Entity Spawn(Entity? parent = null, bool active = true)
    {
        if (!Alive)
            EngineLog.Error($"{this} was released; what is made of it is empty.");
        Prototype.Active = active;
        return Prototype.Clone(parent);
    }

    /// <summary>
    /// The tree itself, switched off, in place of a copy. For what is made once: the next one takes longer, since the tree has to be made again.
    /// </summary>
    public Entity Take()
    {
        if (again is null || !Alive)
            return Spawn(active: false);
        var tree = Prototype;
        prototype = null;
        tree.Active = false;
        Entity.Enter(World.Main, [tree]);
        return tree;
    }

    /// <summary>What a component on the root of the stored tree says; it is not to be changed.</summary>
    public T? Read<T>() where T : class => Prototype.Get<T>();

    /// <summary>Lets go of the tree until the next copy, which then takes longer. For what has one copy most of the time.</summary>
    public void Rest()
    {
        if (again is null || !Alive)
            return;
        prototype?.Destroy();
        prototype = null;
    }

    private protected override void Free() => prototype?.Destroy();
}

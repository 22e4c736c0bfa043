namespace Ombra;

/// <summary>A stored tree of entities from which any number of copies is made.</summary>
public sealed class Template : EngineObject
{
    internal Template(Entity prototype) => (Prototype, Name) = (prototype, prototype.Name);

    internal Entity Prototype { get; }

    /// <summary>A copy of the tree, with all hooks run when it is active.</summary>
    public Entity Spawn(Entity? parent = null, bool active = true)
    {
        if (!Alive)
            EngineLog.Error($"{this} was released; what is made of it is empty.");
        Prototype.Active = active;
        return Prototype.Clone(parent);
    }

    private protected override void Free() => Prototype.Destroy();
}

namespace Ombra;

/// <summary>A stored tree of entities from which any number of copies is made.</summary>
public sealed class Template : EngineObject
{
    internal Template(Entity prototype) => Prototype = prototype;

    internal Entity Prototype { get; }

    /// <summary>A copy of the tree, with all hooks run when it is active.</summary>
    public Entity Spawn(Entity? parent = null, bool active = true)
    {
        Prototype.Active = active;
        return Prototype.Clone(parent);
    }
}

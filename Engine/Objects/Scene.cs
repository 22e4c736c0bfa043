namespace Ombra;

/// <summary>A set of root entities that come and go together. The default value is no scene.</summary>
public readonly record struct Scene(int Id)
{
    public string Name => World.Data(this)?.Name ?? "";

    public bool Loaded => World.Data(this) is not null;

    public IReadOnlyList<Entity> Roots => World.Data(this)?.Roots ?? (IReadOnlyList<Entity>)[];
}

namespace Ombra;

/// <summary>Stands in a stored tree for one of its entities, or for the entity's rectangle or component of the named class.</summary>
public readonly record struct NodeRef(int Node, string Type = "")
{
    /// <summary>The type that stands for the rectangle.</summary>
    public const string Rect = nameof(RectNode);
}

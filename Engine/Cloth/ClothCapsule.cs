namespace Ombra;

/// <summary>What cloth stays out of: everything near a line along the entity's y axis, with the entity in its middle.</summary>
public sealed class ClothCapsule : Component
{
    [Stored] public float Radius { get; set; } = 0.1f;

    /// <summary>Of the line; the round ends reach further.</summary>
    [Stored] public float Length { get; set; } = 0.5f;

    /// <summary>The line from its lower end, and the radius, in the world.</summary>
    internal (Vector3 Start, Vector3 Along, float Radius) InWorld()
    {
        var place = Entity.ToWorld;
        var along = place.Y.AsVector3() * Length;
        return (place.Translation - along / 2, along, Radius * place.X.AsVector3().Length());
    }
}

namespace Ombra;

/// <summary>Hides what stands below it and beyond its area, and keeps touches out there.</summary>
public abstract class GuiMask : Component
{
    /// <summary>Whether this window pixel lies in the area that the mask leaves.</summary>
    internal abstract bool Holds(Vector2 pixel);

    internal override void Switched() => GuiTree.Changed(Entity);
}

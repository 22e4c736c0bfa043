namespace Ombra;

/// <summary>Hides what stands below it and beyond its area, and keeps touches out there.</summary>
public abstract class GuiMask : Component
{
    internal override void Switched() => GuiTree.Changed(Entity);
}

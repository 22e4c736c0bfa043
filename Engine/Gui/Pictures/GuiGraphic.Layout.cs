namespace Ombra;

public abstract partial class GuiGraphic
{
    private static readonly VertexBuilder Builder = new();

    private GuiMesh mesh;
    private RectF builtFor;
    private GuiChanges changes = GuiChanges.Shape;

    /// <summary>The canvas that shows it, and its place in that one's list; it may have left the canvas since.</summary>
    internal CanvasContent? Shown;

    internal int At;

    /// <summary>Set by the canvas.</summary>
    internal GuiScope Scope;

    internal ref readonly GuiMesh Mesh => ref mesh;

    /// <summary>What it is drawn with while it has no <see cref="Material"/> of its own.</summary>
    internal virtual Material Standard => Ombra.Material.Gui;

    /// <summary>The size that the node should have to show all of the graphic, when it is this wide; 0 or less sets no limit.</summary>
    internal virtual Vector2 SizeWanted(float width) => default;

    /// <summary>Whether the vertices are still right when a unit has this many pixels.</summary>
    internal virtual bool Suits(float pixels) => true;

    /// <summary>Called in the layout pass for each graphic that changed, after the vertices of all were built. What it changes waits for the next frame.</summary>
    internal virtual void Built() { }

    internal void Mark(GuiChanges more)
    {
        if (changes == GuiChanges.None)
            Shown?.Touch(this);
        changes |= more;
    }

    /// <summary>Takes the graphic into a canvas; true when the layout has something to do for it.</summary>
    internal bool Enter(CanvasContent content, int at, in GuiScope scope, float pixels)
    {
        Shown = content;
        At = at;
        Scope = scope;
        if (Outdated(pixels))
            changes |= GuiChanges.Shape;
        return changes != GuiChanges.None;
    }

    /// <summary>The graphic may have another place or size than at the last layout.</summary>
    internal void Follow(in GuiScope scope, float pixels)
    {
        if (Scope != scope)
        {
            Scope = scope;
            Mark(GuiChanges.Look);
        }
        if (Outdated(pixels))
            Mark(GuiChanges.Shape);
    }

    /// <summary>Forgets the changes and builds the vertices when they are among them; true when only values changed, not number or order.</summary>
    internal bool Renew()
    {
        var builds = (changes & GuiChanges.Shape) != 0;
        changes = GuiChanges.None;
        if (!builds)
            return true;
        builtFor = Entity.Rect!.Rect;
        Builder.Clear();
        try
        {
            Build(Builder);
            foreach (var component in Entity.Components)
                if (component is GuiEffect { Running: true } effect)
                    effect.Apply(Builder);
        }
        catch (Exception e)
        {
            Faults.Report(e, this, "Building the vertices");
            Builder.Clear();
        }
        return mesh.Take(Builder);
    }

    private bool Outdated(float pixels) => Entity.Rect!.Rect != builtFor || !Suits(pixels);

    internal override void Switched()
    {
        if (Alive && Entity.Rect is null)
            EngineLog.Error($"{this} is on an entity without a rectangle, so no canvas draws it.");
        GuiTree.Changed(Entity);
        GuiTree.Asks(Entity);
    }
}

/// <summary>What changed about a graphic.</summary>
[Flags]
internal enum GuiChanges : byte
{
    None = 0,
    /// <summary>Place, colour factor, material, texture or clip rectangle: the same vertices are written again.</summary>
    Look = 1,
    /// <summary>The vertices themselves.</summary>
    Shape = 2,
}

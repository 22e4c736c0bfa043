namespace Ombra;

/// <summary>Base of everything that a canvas draws. A colour of alpha 0 draws nothing and still takes touches.</summary>
public abstract partial class GuiGraphic : Component
{
    [Stored] public Color Color { get; set => Set(ref field, value); } = Color.White;

    /// <summary>Multiplied in when drawn; it stays when <see cref="Color"/> changes.</summary>
    [Stored] public Color Tint { get; set => SetLook(ref field, value); } = Color.White;

    /// <summary>Multiplied in when drawn; it stays when <see cref="Color"/> changes.</summary>
    [Stored] public float Alpha { get; set => SetLook(ref field, value); } = 1;

    /// <summary>Whether it takes touches.</summary>
    [Stored] public bool Hits { get; set => Change(ref field, value); } = true;

    /// <summary>How far inside its edges it takes them: left, bottom, right, top; negative reaches beyond.</summary>
    [Stored]
    public Vector4 HitInset
    {
        get;
        set
        {
            if (Change(ref field, value))
                Shown?.ForgetReach();
        }
    }

    /// <summary>None = <see cref="Ombra.Material.Gui"/>, and for letters one of their own.</summary>
    [Stored] public Material? Material { get; set => SetLook(ref field, value); }

    /// <summary>None = as the texture itself says.</summary>
    public SamplerState? Sampler { get; set => SetLook(ref field, value); }

    public virtual Texture? Texture { get => null; set { } }

    /// <summary>Has the vertices built again in the next layout, and everything else about the graphic read anew.</summary>
    public void Dirty()
    {
        Mark(GuiChanges.Shape);
        if (Entity is not null)
            GuiTree.Asks(Entity);
    }

    /// <summary>Adds the graphic's vertices, in its own space.</summary>
    protected virtual void Build(VertexBuilder into) { }

    /// <summary>For values on which the vertices depend.</summary>
    private protected void Set<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            Dirty();
    }

    /// <summary>For values that only say how the vertices are drawn.</summary>
    private protected void SetLook<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            Mark(GuiChanges.Look);
    }
}

namespace Ombra;

/// <summary>Base of everything that a canvas draws. A colour of alpha 0 draws nothing and still takes touches.</summary>
public abstract partial class GuiGraphic : Component
{
    private Color color = Color.White, tint = Color.White;
    private float alpha = 1;
    private bool hits = true;
    private Vector4 hitInset;
    private Material? material;
    private SamplerState? sampler;

    [Stored]
    public Color Color
    {
        get => color;
        set
        {
            if (Change(ref color, value)) Dirty();
        }
    }

    /// <summary>Multiplied in when drawn; it stays when <see cref="Color"/> changes.</summary>
    [Stored]
    public Color Tint
    {
        get => tint;
        set
        {
            if (Change(ref tint, value)) Mark(GuiChanges.Look);
        }
    }

    /// <summary>Multiplied in when drawn; it stays when <see cref="Color"/> changes.</summary>
    [Stored]
    public float Alpha
    {
        get => alpha;
        set
        {
            if (Change(ref alpha, value)) Mark(GuiChanges.Look);
        }
    }

    /// <summary>Whether it takes touches.</summary>
    [Stored]
    public bool Hits
    {
        get => hits;
        set => Change(ref hits, value);
    }

    /// <summary>How far inside its edges it takes them: left, bottom, right, top; negative reaches beyond.</summary>
    [Stored]
    public Vector4 HitInset
    {
        get => hitInset;
        set
        {
            if (Change(ref hitInset, value)) Shown?.ForgetReach();
        }
    }

    /// <summary>None = <see cref="Ombra.Material.Gui"/>, and for letters one of their own.</summary>
    [Stored]
    public Material? Material
    {
        get => material;
        set
        {
            if (Change(ref material, value)) Mark(GuiChanges.Look);
        }
    }

    /// <summary>None = as the texture itself says.</summary>
    public SamplerState? Sampler
    {
        get => sampler;
        set
        {
            if (Change(ref sampler, value)) Mark(GuiChanges.Look);
        }
    }

    public virtual Texture? Texture { get => null; set { } }

    /// <summary>Has the vertices built again in the next layout, and everything else about the graphic read anew.</summary>
    public void Dirty()
    {
        Mark(GuiChanges.Shape);
        if (Entity is not null) GuiTree.Asks(Entity);
    }

    /// <summary>Adds the graphic's vertices, in its own space.</summary>
    protected virtual void Build(VertexBuilder into) { }
}

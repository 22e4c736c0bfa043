namespace Ombra;

/// <summary>Base of everything that a canvas draws. A colour of alpha 0 draws nothing and still takes touches.</summary>
public abstract partial class GuiGraphic : Component
{
    [Stored] public Color Color { get; set; } = Color.White;

    /// <summary>Multiplied in when drawn; it stays when <see cref="Color"/> changes.</summary>
    [Stored] public Color Tint { get; set; } = Color.White;

    /// <summary>Multiplied in when drawn; it stays when <see cref="Color"/> changes.</summary>
    [Stored] public float Alpha { get; set; } = 1;

    /// <summary>Whether it takes touches.</summary>
    [Stored] public bool Hits { get; set; } = true;

    /// <summary>How far inside its edges it takes them: left, bottom, right, top; negative reaches beyond.</summary>
    [Stored] public Vector4 HitInset { get; set; }

    /// <summary>None = <see cref="Ombra.Material.Gui"/>.</summary>
    [Stored] public Material? Material { get; set; }

    /// <summary>None = as the texture itself says.</summary>
    public SamplerState? Sampler { get; set; }

    public virtual Texture? Texture { get => null; set { } }

    /// <summary>Has the vertices built again in the next layout.</summary>
    public void Dirty() { }

    /// <summary>Adds the graphic's vertices, in its own space.</summary>
    protected virtual void Build(VertexBuilder into) { }

    internal void BuildInto(VertexBuilder into) => Build(into);
}

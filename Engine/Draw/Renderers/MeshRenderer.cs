namespace Ombra;

/// <summary>Draws a mesh where its entity stands.</summary>
public sealed class MeshRenderer : Renderer
{
    [Stored] public Mesh? Mesh { get; set; }

    public override Box WorldBox => (Deformed ?? Mesh) is { Alive: true } mesh ? mesh.Box.Transformed(Entity.ToWorld) : base.WorldBox;

    /// <summary>A copy of the mesh with other places, which is drawn in its stead.</summary>
    internal Mesh? Deformed { get; set; }

    internal override bool Casts => Shadow == Shadow.On;

    internal override void Emit(in DrawPlace place)
    {
        if (Mesh)
            Emit(place, Deformed ?? Mesh, Entity.ToWorld);
    }
}

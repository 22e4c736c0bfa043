namespace Ombra;

/// <summary>Draws a mesh where its entity stands.</summary>
public sealed class MeshRenderer : Renderer
{
    [Stored] public Mesh? Mesh { get; set; }

    public override Box WorldBox => Mesh is { } mesh ? mesh.Box.Transformed(Entity.ToWorld) : base.WorldBox;
}

namespace Ombra;

/// <summary>Draws a mesh where its entity stands.</summary>
public sealed class MeshRenderer : Renderer
{
    [Stored] public Mesh? Mesh { get; set; }

    public override Box WorldBox => Mesh ? Mesh.Box.Transformed(Entity.ToWorld) : base.WorldBox;

    private protected override void Emit(CameraDrawing drawing, float distance)
    {
        if (!Mesh) return;
        var world = Entity.ToWorld;
        int parts = Math.Min(Mesh.PartCount, Materials.Length);
        for (int part = 0; part < parts; part++) Emit(drawing, distance, Mesh, part, Materials[part], world);
    }
}

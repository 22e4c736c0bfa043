namespace Ombra;

/// <summary>
/// Draws a mesh that bones move: each vertex times the bind pose times the place of the bone. Renderers with the same array of bones and
/// equal bind poses share that work. A mesh without weights, or without bones, is drawn where the entity stands.
/// </summary>
public sealed class SkinnedRenderer : Renderer
{
    [Stored] public Mesh? Mesh { get; set; }

    /// <summary>One for each bind pose, flat or nested. What a missing one would move stands with the entity.</summary>
    [Stored] public Entity[] Bones { get; set; } = [];

    /// <summary>What <see cref="LocalBox"/> counts from; none = the entity.</summary>
    [Stored] public Entity? Root { get; set; }

    /// <summary>Holds the mesh in every pose; empty = the mesh's own box.</summary>
    [Stored] public Box LocalBox { get; set; }

    /// <summary>The box follows the bones, so the mesh is found wherever they take it. That costs time also while nobody sees it.</summary>
    [Stored] public bool OffScreen { get; set; }

    public override Box WorldBox
    {
        get
        {
            if (!Mesh)
                return base.WorldBox;
            if (OffScreen && Skins(Mesh))
                return AroundBones(Mesh);
            return (LocalBox.Half == default ? Mesh.Box : LocalBox).Transformed(Base.ToWorld);
        }
    }

    internal override bool Casts => Shadow == Shadow.On;

    private Entity Base => Root ? Root : Entity;

    internal override void Emit(in DrawPlace place)
    {
        if (!Mesh)
            return;
        if (Skins(Mesh))
            Emit(place with { Variant = place.Variant | ShaderVariant.Skinned }, Mesh, Base.ToWorld, place.Drawing.Bones.Of(this, Mesh));
        else
            Emit(place, Mesh, Entity.ToWorld);
    }

    /// <summary>From the mesh to the world, for what this bone moves.</summary>
    internal Matrix4x4 Moves(Matrix4x4[] bindPoses, int bone) =>
        bone < Bones.Length && Bones[bone] is { Alive: true } entity ? bindPoses[bone] * entity.ToWorld : Entity.ToWorld;

    private bool Skins(Mesh mesh) => mesh.Skinned && Bones.Length > 0;

    // A vertex lies between the places to which its bones would take it alone.
    private Box AroundBones(Mesh mesh)
    {
        var box = mesh.Box.Transformed(Moves(mesh.BindPoses, 0));
        for (var bone = 1; bone < mesh.BindPoses.Length; bone++)
            box = Box.Around(box, mesh.Box.Transformed(Moves(mesh.BindPoses, bone)));
        return box;
    }
}

namespace Velquor.Core;

public partial class CQ7Base
{
    /// <summary>The shapes of effects.</summary>
    public static readonly CQ7Mng<CQ7FXShape> s_MngFXShape = new();

    /// <summary>The progressive meshes of those shapes.</summary>
    public static readonly CQ7Mng<CQ7FXPMesh> s_MngFXPMesh = new();
}

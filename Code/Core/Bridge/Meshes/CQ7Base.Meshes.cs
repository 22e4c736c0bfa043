namespace Velquor.Core;

public partial class CQ7Base
{
    /// <summary>The collision meshes.</summary>
    public static readonly CQ7Mng<CQ7VMesh> s_MngVMesh = new();

    /// <summary>The progressive meshes.</summary>
    public static readonly CQ7Mng<CQ7PMesh> s_MngPMesh = new();
}

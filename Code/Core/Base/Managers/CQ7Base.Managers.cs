namespace Velquor.Core;

// The resources that all engine objects share.
public partial class CQ7Base
{
    /// <summary>The textures.</summary>
    public static readonly CQ7Mng<CQ7Texture> s_MngTex = new();

    /// <summary>The animation lists of models.</summary>
    public static readonly CQ7Mng<CQ7AnimControl> s_MngAniCtrl = new();
}

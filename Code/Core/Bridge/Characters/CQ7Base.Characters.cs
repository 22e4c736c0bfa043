namespace Velquor.Core;

public partial class CQ7Base
{
    /// <summary>The skeletons, by their root joints.</summary>
    public static readonly CQ7Mng<CQ7Joint> s_MngJoint = new();

    /// <summary>The skins of body parts.</summary>
    public static readonly CQ7Mng<CQ7CPartSkins> s_MngSkins = new();
}

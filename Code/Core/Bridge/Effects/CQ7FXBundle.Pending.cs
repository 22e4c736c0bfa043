namespace Velquor.Core;

public partial class CQ7FXBundle : CQ7BaseFileAccess
{
    public static float m_fEffectSndDist;
}

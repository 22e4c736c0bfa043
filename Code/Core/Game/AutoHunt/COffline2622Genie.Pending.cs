namespace Velquor.Core;

public sealed partial class COffline2622Genie : CQ7UIBase
{
    public static COffline2622Genie? s_pInstance;

    public static void Tick25xx()
    {
    }

    public static void RenderRange()
    {
    }

    public static void Reset25()
    {
    }

    public static void NotifyCastFail(uint skillId)
    {
    }
}

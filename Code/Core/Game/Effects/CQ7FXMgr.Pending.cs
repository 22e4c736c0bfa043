namespace Velquor.Core;

public sealed partial class CQ7FXMgr : CGameBase
{
    public static int s_iOtherPlayerFx25 = 2;
    public static bool s_bNpcFx25 = true, s_bSkillFxPreload25 = true;

    public void ClearPreload25()
    {
    }
}

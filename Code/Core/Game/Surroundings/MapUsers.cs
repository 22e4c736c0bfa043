using static Velquor.Core.CGameBase;
using static Velquor.Core.CQ7Base;

namespace Velquor.Core;

/// <summary>The players of a zone are asked for on entering it, and again and again while the chat lists them.</summary>
internal static class MapUsers
{
    private const byte OfNewZone = 1, Again = 3;
    private const float SecondsBetween = 5;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [EachFrame(455)]
    public static void Tick()
    {
        if (s_pPlayer!.m_InfoExt.iZoneCur != Main.m_iMapSignZone25)
        {
            Main.m_iMapSignZone25 = s_pPlayer.m_InfoExt.iZoneCur;
            Main.m_MapUsers25.Clear();
            Main.MsgSend_UserInformation25(OfNewZone);
        }
        if (Main.m_pUIChatDlg.m_bUserList25 && TimeGet() - Main.m_fMapUsersAskedAt25 > SecondsBetween)
            Main.MsgSend_UserInformation25(Again);
    }
}

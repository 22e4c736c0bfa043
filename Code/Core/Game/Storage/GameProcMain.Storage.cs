namespace Velquor.Core;

// What the rest of the game knows of the storages. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    /// <summary>How many passwords in a row were wrong.</summary>
    public int m_iVipPwFail25;

    public static bool VipZoneBlocked25() => s_pPlayer?.m_InfoExt.iZoneCur is 450 or 840 or 850 or 890;

    public void MsgSend_ClanBankOpen25() => StorageRequests.OpenClanBank();

    public void MsgSend_VipOpen25(string password, bool compact) => StorageRequests.OpenVip(password, compact);

    public void MsgSend_VipPassword25(byte operation, string password) => StorageRequests.SendPassword(operation, password);
}

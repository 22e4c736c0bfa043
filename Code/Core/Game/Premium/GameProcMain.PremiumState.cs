namespace Velquor.Core;

// The premium terms of the account.
public partial class CGameProcMain
{
    public readonly List<(byte Type, int Hours)> m_Premiums25 = [];
    public byte m_byPremiumInUse25, m_byOfflineAccountStatus, m_byOfflinePremiumType;
    public short m_sOfflinePremiumHours;

    private void ForgetPremium()
    {
        m_Premiums25.Clear();
        m_byPremiumInUse25 = 0;
        m_byOfflineAccountStatus = 0;
        m_byOfflinePremiumType = 0;
        m_sOfflinePremiumHours = 0;
    }
}

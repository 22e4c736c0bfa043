namespace Velquor.Core;

// The short form of the premium list, which keeps only what the reminder needs.
public partial class CGameProcMain
{
    /// <summary>Takes the hours of the first premium as those of the one in use.</summary>
    public void OfflineMsgRecv_Premium(Packet pkt)
    {
        const byte OwnedList = 1;
        if (pkt.read_byte() != OwnedList)
            return;
        var count = pkt.read_byte();
        short firstHours = 0;
        for (var i = 0; i < count; i++)
        {
            var (_, hours) = (pkt.read_byte(), pkt.read_short());
            if (i == 0)
                firstHours = hours;
        }
        var inUse = pkt.read_byte();
        m_sOfflinePremiumHours = firstHours;
        m_byOfflinePremiumType = count == 0 ? (byte)0 : inUse;
        m_byOfflineAccountStatus = (byte)Math.Sign(m_byOfflinePremiumType);
        OfflinePremiumMessage();
    }
}

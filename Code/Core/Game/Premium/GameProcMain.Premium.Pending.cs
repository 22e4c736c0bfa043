namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflinePremiumMessage()
    {
    }

    public int PremiumHours25(byte type) => 0;

    public void UpdatePremium25()
    {
    }
}

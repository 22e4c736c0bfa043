/*
 * Provides two rental entry points that do nothing when called.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineInitRentalUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineMsgRecv_Rental(Packet pkt)
    {
    }
}

/*
 * Gives CGameProcMain siege members that do nothing, with a zone test that answers false.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineInitSiegeUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public static bool InMirvane25() => false;

    public void OfflineSiegeMsgBox(int behaviour, bool yes)
    {
    }

    public void OfflineMsgRecv_Siege(Packet pkt)
    {
    }
}

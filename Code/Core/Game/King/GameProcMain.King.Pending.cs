/*
 * Gives four of the king's calls bodies without effect; OfflineKingCommand answers false to
 * whatever command comes.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineInitKingUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineKingMsgBox(int behaviour, bool yes)
    {
    }

    public void OfflineMsgRecv_King(Packet pkt)
    {
    }

    public bool OfflineKingCommand(byte command, string[] words) => false;
}

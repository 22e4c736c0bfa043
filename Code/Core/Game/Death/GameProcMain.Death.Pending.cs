/*
 * Gives the two resurrection hooks empty bodies, so calling them changes nothing.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineInitResurrectionUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineTickResurrection()
    {
    }
}

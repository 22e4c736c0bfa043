/*
 * Gives the game procedure a tick method that does nothing.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineTickFx2622()
    {
    }
}

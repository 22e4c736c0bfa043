/*
 * Passes the id to PanelKeys.Run and adds nothing itself.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MobilPencere25(string id) => PanelKeys.Run(id);
}

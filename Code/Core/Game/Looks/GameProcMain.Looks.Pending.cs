/*
 * Takes an id and an operator flag and changes nothing.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineGmFxState(int id, bool isOperator)
    {
    }
}

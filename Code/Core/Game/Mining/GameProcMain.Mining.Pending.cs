namespace Velquor.Core;

public partial class CGameProcMain
{
    public void TickMining25()
    {
    }
}

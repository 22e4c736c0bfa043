/*
 * Empty answers for taskbar calls: no press is taken, nothing is refreshed or fitted.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public bool TaskbarMenu25(CQ7UIBase? sender, uint message) => false;

    public bool TaskbarButton25(string id) => false;

    public void RefreshSit25()
    {
    }

    public static void FitRegion25(CQ7UIBase? w)
    {
    }
}

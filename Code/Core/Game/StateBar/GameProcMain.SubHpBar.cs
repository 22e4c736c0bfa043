/*
 * Resets COffline2622SubHpBar through the wiring group for ranks.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    [Wiring(WiringGroup.Ranks)]
    private static void BeginSubHpBar() => COffline2622SubHpBar.Reset25();
}

/*
 * Sets the siege state to 0 in the Ranks wiring.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    [Wiring(WiringGroup.Ranks)]
    private static void BeginWithoutSiege() => COffline2622Siege.State = 0;
}

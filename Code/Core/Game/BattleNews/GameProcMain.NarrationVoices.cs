/*
 * Ties the loading of the narration voices to the Ranks wiring group.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    [Wiring(WiringGroup.Ranks)]
    private static void LoadNarrationVoices() => COffline2622Narration.Load();
}

/*
 * Registers the chat words "macro" and "macroset" for the macro list and its setup window.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    [Wiring(WiringGroup.Windows)]
    private void WireMacros()
    {
        ChatCommandWords.Register(COffline2622Macro.ToggleList, "macro");
        ChatCommandWords.Register(COffline2622Macro.OpenSetup, "macroset");
    }
}

namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>The player wants to close the window, and is asked where to go.</summary>
    public void RequestExit() => m_pUIExitMenu.SetVisible(true);

    [Wiring(WiringGroup.Windows)]
    private void WireExitButton()
    {
        TaskbarButtons.Register(RequestExit, "btn_exit");
        PanelKeys.Register(RequestExit, "exit");
    }
}

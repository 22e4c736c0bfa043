/*
 * Shows the loading picture and a notice instead of a stage. Tick goes back to the login as soon
 * as no message box is left, and a missing message box manager counts as none.
 */
namespace Velquor.Core;

public sealed partial class CGameProcCharacterSelect : CGameProcedure
{
    public override void Init()
    {
        base.Init();
        LoadingScreen25();
        MessageBoxPost(Q7Lang.L("You are in. Your characters are the next thing to come.", "İçeridesin. Sırada karakterlerin var."),
            Q7Lang.L("Characters", "Karakterler"), Q7UIDef.MB_OK);
    }

    public override void Tick()
    {
        base.Tick();
        if (s_pMsgBoxMgr?.m_pMsgBoxLatestRef == null)
            ProcActiveSet(s_pProcLogIn);
    }

    public override void Render()
    {
        s_pUILoading?.Render("", 100);
        base.Render();
    }
}

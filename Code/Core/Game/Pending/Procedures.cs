/*
 * Holds the static references through which other code reaches the main procedure, the UI manager,
 * the message boxes and the input; each stays null until something assigns it.
 */
namespace Velquor.Core;

// The client main module and the procedures: signatures only.

public static class CHaldrethMain
{
    public static int s_iMouseSensitivity = 100;
}

public partial class CGameProcedure : CGameBase
{
    public static CGameProcMain? s_pProcMain;
    public static CUIManager? s_pUIMgr;
    public static CUIMessageBoxManager? s_pMsgBoxMgr;
    public static CLocalInput? s_pLocalInput;
}

public sealed class CLocalInput
{
    private _POINT m_ptCurMouse;

    /// <summary>
    /// Returns the point last given to MouseSetPos; no device is read here.
    /// </summary>
    public _POINT MouseGetPos() => m_ptCurMouse;

    public void MouseSetPos(_POINT point) => m_ptCurMouse = point;

    public int MouseGetFlag() => 0;
}

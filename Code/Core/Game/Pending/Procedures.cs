namespace Velquor.Core;

// The client main module and the procedures: signatures only.

public static class CHaldrethMain
{
    public static int s_iMouseSensitivity = 100;
}

public partial class CGameProcedure : CGameBase
{
    public static CGameProcMain? s_pProcMain;
}

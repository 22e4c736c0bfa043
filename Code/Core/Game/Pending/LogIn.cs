/*
 * Gives the log-in, selection and loading steps their types. The procedures keep no state of their
 * own and their methods return without effect, while the loading window reports no images and no
 * drawing in progress.
 */
namespace Velquor.Core;

// Log-in, selection and the windows around them: signatures only.

public class CGameProcLogIn_1298 : CGameProcedure
{
    public void ResetGameConnectionAttemptTimer()
    {
    }

    public void OnLoginSocketClosed25(string why)
    {
    }
}

/// <summary>
/// Adds nothing to its base, so both methods of CGameProcLogIn_1298 are inherited unchanged.
/// </summary>
public sealed class CGameProcLogIn : CGameProcLogIn_1298;

public sealed class CGameProcLogIn_1098 : CGameProcedure
{
    public void ResetGameConnectionAttemptTimer()
    {
    }
}

public sealed class CGameProcNationSelect : CGameProcedure;

public sealed class CGameProcCharacterSelect : CGameProcedure;

public sealed class CGameProcCharacterCreate : CGameProcedure;

public sealed class CUILoading : CQ7UIBase
{
    public const string FN_LOADINGSCREEN25 = @"ui\re_LoadingScreen2022.uif";

    public int ImageCount25 => 0;

    public static bool Ciziliyor25 => false;

    public void RenderLast25()
    {
    }
}

public sealed class CUIEndingDisplay : CQ7UIBase;

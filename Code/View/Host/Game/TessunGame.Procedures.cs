/*
 * Follows the active procedure by the name of its type, and holds Enter down for a few frames
 * while the character selection stays. WatchProcedure keeps the procedure and the time of its
 * change. PressEnter relies on both, so it acts on what the last watch saw.
 */
namespace Velquor.View;

// Tells which procedure of the game is active, and for developers presses Enter where one only picks a character.
public sealed partial class TessunGame
{
    private const int EnterFrames = 3;
    private const double EnterEvery = 4;

    private static readonly bool s_AutoEnter = Platform.CommandLine.Contains("-tessun-autoenter");

    private CGameProcedure? _adProc87;
    private string _ad87 = "null";
    private string _lastProc = "null";
    private double _procSince;
    private int _autoEnterFrames;

    private void WatchProcedure()
    {
        if (!ReferenceEquals(_adProc87, CGameProcedure.s_pProcActive))
        {
            _adProc87 = CGameProcedure.s_pProcActive;
            _ad87 = _adProc87?.GetType().Name ?? "null";
        }
        // Names are compared, so a new object of the same type is no change and leaves _procSince
        // alone.
        if (_ad87 == _lastProc)
            return;
        EngineLog.Info($"Velquor: procedure {_lastProc} -> {_ad87}");
        (_lastProc, _procSince) = (_ad87, Clock.Live);
        VelquorPerfStats.ColdMark(_ad87);
        VelquorFrameRate.SetStaticScreen(_adProc87 is not (null or CGameProcMain));
    }

    private void PressEnter()
    {
        if (_autoEnterFrames > 0)
        {
            // The third call after the one that added the key takes it away.
            if (--_autoEnterFrames == 0)
                DebugKeys.Remove(DInput.DIK_RETURN);
            return;
        }
        // A press renews _procSince too, so the next one waits more than 4 seconds again.
        if (_adProc87 is not CGameProcCharacterSelect || Clock.Live - _procSince <= EnterEvery)
            return;
        EngineLog.Info("Velquor: auto Enter");
        CHaldrethMain.OnActivate(CHaldrethMain.WA_ACTIVE);
        DebugKeys.Add(DInput.DIK_RETURN);
        (_autoEnterFrames, _procSince) = (EnterFrames, Clock.Live);
    }
}

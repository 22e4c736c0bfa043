/*
 * Reports a change in the active procedure's type to the log, the performance statistics and the
 * frame rate, once for each change.
 */
namespace Velquor.View;

// Tells which stage of the game is active.
public sealed partial class TessunGame
{
    private CGameProcedure? _adProc87;
    private string _ad87 = "null";
    private string _lastProc = "null";

    private void WatchProcedure()
    {
        if (!ReferenceEquals(_adProc87, CGameProcedure.s_pProcActive))
        {
            _adProc87 = CGameProcedure.s_pProcActive;
            _ad87 = _adProc87?.GetType().Name ?? "null";
        }
        // Names decide, so another instance of the same type reports nothing.
        if (_ad87 == _lastProc)
            return;
        EngineLog.Info($"Velquor: procedure {_lastProc} -> {_ad87}");
        _lastProc = _ad87;
        VelquorPerfStats.ColdMark(_ad87);
        VelquorFrameRate.SetStaticScreen(_adProc87 is not (null or CGameProcMain));
    }
}

using System.Reflection;

namespace Velquor.View;

// In the game: every window of the main procedure in turn, or every window key of the touch HUD.
public static partial class AutoFlow25
{
    private const string TouchHud = "mobil_hud";
    private const float GameSettleTime = 10, WindowPause = 0.4f, KeyOpenPause = 1.5f, KeyClosePause = 0.6f;

    /// <summary>The window keys (anahtarlar) of the touch HUD, which fills these three.</summary>
    public static string[]? MobilAnahtarlar;

    /// <summary>Opens the window of a key (pencere aç).</summary>
    public static Func<string, bool>? MobilPencereAc;

    /// <summary>Closes all (hepsini kapat) that is no part of the HUD.</summary>
    public static Action? MobilHepsiniKapat;

    private static IReadOnlyList<FieldInfo>? _wins;
    private static int _winIdx = -1, _mobilIdx = -1;
    private static CQ7UIBase? _openedWin;
    private static string? _mobilKey, _keyToClose;

    private static float Windows(CGameProcMain main, float now)
    {
        if (_wins == null)
        {
            if (now - _procSince < GameSettleTime || !main.IsPlayed || CGameBase.s_pPlayer is not { m_InfoBase.iLevel: > 0 })
                return WaitPause;
            if (IsOn("checks", "VELQUOR_AUTOFLOW_CHECKS"))
                RunChecks(main);
            if (s_MobilTur)
                return BeginKeys();
            if (VelquorBench.Active)
                return HandOverToBench();
            if (TourRun.Active)
                return HandOverToTour();
            Step("pencereler"); // windows
            (_wins, _winIdx) = (CGameProcMain.WindowFields, 0);
            Log($"pencere alani {_wins.Count}"); // window fields
        }
        return _mobilIdx >= 0 ? MobilTur() : VisitWindow(main, _wins);
    }

    // The bench ends the client when it is through; one that does not start never would.
    private static float HandOverToBench()
    {
        Step("kiyas"); // bench
        VelquorBench.Start();
        if (!VelquorBench.Busy)
            Finish("HATA kiyas baslamadi");
        _done = true;
        return IdlePause;
    }

    // The tour waits for the game by itself, and ends the client too.
    private static float HandOverToTour()
    {
        Step("tur");
        _done = true;
        return IdlePause;
    }

    private static float VisitWindow(CGameProcMain main, IReadOnlyList<FieldInfo> fields)
    {
        HideOpened();
        if (_winIdx >= fields.Count)
        {
            Finish(Passed);
            return IdlePause;
        }
        var field = fields[_winIdx++];
        if (field.GetValue(main) is not CQ7UIBase { m_bVisible: false } window)
            return WindowPause;
        try
        {
            if (window is CUIClanSub25 small)
                small.Open25();
            else
                window.SetVisible(true);
            _openedWin = window;
            _opened++;
        }
        catch (Exception e)
        {
            Fail($"pencere {field.Name}", e);
        }
        return WindowPause;
    }

    private static void HideOpened()
    {
        try
        {
            _openedWin?.SetVisible(false);
        }
        catch (Exception)
        {
            // Only the opening is judged.
        }
        _openedWin = null;
    }

    private static float BeginKeys()
    {
        Step("mobil pencereler");
        (_wins, _mobilIdx) = ([], 0);
        Log($"mobil anahtar {MobilAnahtarlar!.Length} shots={s_Shots}");
        if (s_Shots)
            Shot("hud");
        return WaitPause;
    }

    // One visit opens a key, the next one looks whether a window has come.
    private static float MobilTur()
    {
        if (_mobilKey is { } opened)
            return CheckKey(opened);
        if (_keyToClose is { } seen)
            return CloseAll(seen);
        if (_mobilIdx >= MobilAnahtarlar!.Length)
        {
            Finish(Passed);
            return IdlePause;
        }
        _mobilKey = MobilAnahtarlar[_mobilIdx++];
        try
        {
            MobilPencereAc!(_mobilKey);
        }
        catch (Exception e)
        {
            Fail($"pencere {_mobilKey}", e);
        }
        return KeyOpenPause;
    }

    private static float CheckKey(string key)
    {
        var count = UiHost.Instance?.NativeSet?.OpenWindows
            .Count(window => window && window is { IsOpen: true, Kind: not WindowKind.Hud, Id.Value: not TouchHud }) ?? 0;
        if (s_Shots)
            Shot(key);
        Log($"pencere {key} acik={count}"); // open
        if (count > 0)
            _opened++;
        else
            _failed++;
        _mobilKey = null;
        _keyToClose = key; // in the next frame: the picture is made at the end of this one
        return 0;
    }

    private static float CloseAll(string key)
    {
        _keyToClose = null;
        try
        {
            MobilHepsiniKapat?.Invoke();
        }
        catch (Exception e)
        {
            Log($"kapat {key}: {e.Message}"); // close
            EngineLog.Exception(e);
        }
        return KeyClosePause;
    }

    [Reset(Lifetime.Host)]
    private static void ResetTour()
    {
        MobilAnahtarlar = null;
        MobilPencereAc = null;
        MobilHepsiniKapat = null;
        _wins = null;
        _winIdx = -1;
        _mobilIdx = -1;
        _openedWin = null;
        _mobilKey = null;
        _keyToClose = null;
    }
}

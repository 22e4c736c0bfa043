using System.Globalization;

namespace Velquor.View;

/// <summary>Takes a client from the log-in into the game without a person, opens its windows one by one, and quits.</summary>
/// <remarks>Its verdict is the exit code: 0 when it got through and nothing failed. The words of its log are Turkish.</remarks>
public static partial class AutoFlow25
{
    /// <summary>How long a step may take, in seconds.</summary>
    public const float StepLimit = 240;

    private const string Passed = "TAMAM"; // "all right"; every other result begins with "HATA", "error"
    private const float PauseAfterError = 2;

    private static string _step = "", _lastProc = "";
    private static float _stepSince, _procSince, _next, _quitAt;
    private static bool _inited, _done;
    private static int _opened, _failed, _exitCode;

    /// <summary>Whether the flow has begun and has no verdict yet.</summary>
    internal static bool IsUnderWay => _inited && !_done;

    private static float Now => (float)Clock.Live;

    /// <summary>Once a frame, before the game's own.</summary>
    public static void Tick()
    {
        if (_quitAt > 0)
        {
            TickHold();
            return;
        }
        if (!Enabled || _done)
            return;
        if (!_inited)
            Begin();
        var (now, procedure) = (Now, CGameProcedure.s_pProcActive?.GetType().Name ?? "null");
        if (procedure != _lastProc)
        {
            Log($"ekran {_lastProc} -> {procedure}"); // screen
            (_lastProc, _procSince) = (procedure, now);
        }
        if (now - _stepSince > StepLimit)
            Finish($"HATA zaman asimi: {_step} ({procedure})"); // time-out
        else if (now >= _next)
            Act(now);
    }

    /// <summary>Writes a line to the engine's log, and to the flow's own when there is one.</summary>
    public static void Log(string text)
    {
        EngineLog.Info("AutoFlow25: " + text);
        if (s_Log is not { Length: > 0 } file)
            return;
        try
        {
            File.AppendAllText(file, string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss} {text}\n"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The engine's log has the line.
        }
    }

    /// <summary>Begins a step (adım). One that is tried again keeps its time, or a server that refuses would never end the flow.</summary>
    public static void Step(string name)
    {
        if (name != _step)
            (_step, _stepSince) = (name, Now);
        Log("adim " + name);
    }

    /// <summary>Ends the flow, and the client at once or after the hold.</summary>
    public static void Finish(string result)
    {
        if (_done)
            return;
        _done = true;
        _exitCode = result == Passed && _failed == 0 ? 0 : 1;
        Log($"{result} (pencere acildi {_opened}, hata {_failed})"); // windows opened, errors
        if (float.TryParse(Cfg("hold", "VELQUOR_AUTOFLOW_HOLD"), CultureInfo.InvariantCulture, out var hold) && hold > 0)
        {
            VelquorLoadPhase.CollectAll(); // whoever looks at the held game's memory finds what it needs, and not what the windows left
            _quitAt = Now + hold;
            Log(FormattableString.Invariant($"oyunda bekleniyor {hold} sn")); // waiting in the game
        }
        else
        {
            Win32.PostQuitMessage(_exitCode);
        }
    }

    /// <summary>Asks for a picture of this frame, in the player's folder.</summary>
    public static void Shot(string key)
    {
        if (Capture.Save(Path.Combine(Files.Data, $"shot_{key}.png")) is { } error)
            Log($"shot {key}: {error}");
    }

    private static void Act(float now)
    {
        try
        {
            Drive(now);
        }
        catch (Exception e)
        {
            Fail($"istisna {_step}", e); // exception
            _next = now + PauseAfterError;
        }
    }

    private static void Fail(string what, Exception e)
    {
        _failed++;
        Log($"{what}: {Describe(e)}");
        EngineLog.Exception(e);
    }

    private static string Describe(Exception e) => $"{e.GetType().Name} {e.Message}";

    private static void TickHold()
    {
        if (Now < _quitAt)
        {
            TellLook();
            return;
        }
        _quitAt = 0;
        Log("bekleme bitti, cikis"); // the wait is over: quitting
        Win32.PostQuitMessage(_exitCode);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        _step = _lastProc = "";
        _stepSince = _procSince = _next = _quitAt = 0;
        _inited = _done = _created = false;
        _opened = _failed = _exitCode = 0;
    }
}

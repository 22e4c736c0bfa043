using System.Collections;
using System.Globalization;

namespace Velquor.View;

/// <summary>
/// Uses the settings panel as a player does, checks what engine, game and files make of each setting, and puts every one back.
/// It also tries a changed key, the reset of the layout, and what Escape closes first.
/// </summary>
/// <remarks>Somebody has to play. The words of the log are Turkish.</remarks>
public sealed partial class SettingsPanelTour : Component
{
    public static new bool Running { get; private set; }

    /// <summary>Whether the last tour has ended.</summary>
    public static bool Done { get; private set; }

    /// <summary>The checks that passed.</summary>
    public static int Pass { get; private set; }

    /// <summary>The checks that failed.</summary>
    public static int Fail { get; private set; }

    /// <summary>The result of the last tour.</summary>
    public static string Summary { get; private set; } = "";

    /// <summary>Whether the last tour checked something and found no fault.</summary>
    internal static bool Passed => Done && Fail == 0 && Pass > 0;

    public static string LogDir => Path.Combine(Files.Logs, "ui_settings");

    public static string LogPath => Path.Combine(LogDir, "settings_tour.txt");

    /// <summary>Starts a tour, and tells whether it did.</summary>
    public static string Begin()
    {
        if (TessunGame.Instance is not { Running: true })
            return "Play kipi gerekli"; // the game has to run
        if (Running)
            return "zaten sürüyor"; // one goes on already
        if (!UiHost.Instance)
            return "UiHost yok (arayüz henüz kurulmadı)"; // there are no windows yet
        if (CGameProcedure.s_pProcActive is not CGameProcMain)
            return "oyunda değil"; // nobody plays
        Done = false;
        Pass = 0;
        Fail = 0;
        Summary = "";
        new Entity("VelquorSettingsTour") { KeepAcrossScenes = true }.Add<SettingsPanelTour>();
        return "başladı → " + LogPath; // it has begun
    }

    protected override void OnStart() => Run(Tour());

    private static void Line(string text) => TourLog.Line(LogPath, text);

    private static void Ok(string text, bool condition, string? detail = null)
    {
        if (condition)
            Pass++;
        else
            Fail++;
        Line($"  {(condition ? "OK" : "XX")}  {text}{(string.IsNullOrEmpty(detail) ? "" : $"  [{detail}]")}");
    }

    private static void Skip(string reason) => Line("  --  " + reason);

    private IEnumerator Tour()
    {
        Running = true;
        TourLog.Start(LogPath);
        var isThrough = false;
        try
        {
            SetUp();
            Line(string.Create(CultureInfo.InvariantCulture, $"# Velquor ayar paneli turu {Utilities.LocalTime():yyyy-MM-dd HH:mm:ss}"));
            Line("# eylem haritası=" + (InputHost.UsingActions ? "1" : "0"));
            _host = UiHost.Instance!;
            yield return Wait.Frames(2);
            yield return OpenPanel();
            foreach (var key in s_Keys)
                yield return TrySetting(key);
            foreach (var row in GraphicsPage.Rows)
                yield return TryRow(row);
            yield return TryKeys();
            yield return ResetLayout();
            yield return TryEscape();
            isThrough = true;
        }
        finally
        {
            CleanUp();
            End(isThrough);
        }
    }

    private void End(bool isThrough)
    {
        if (!isThrough)
            Ok("tur yarım kaldı", false); // it broke off
        (Running, Done) = (false, true);
        Summary = $"ayar paneli turu: {Pass} geçti, {Fail} kaldı"; // passed, failed
        Line($"SONUC {(Passed ? "GECTI" : "KALDI")} {Summary}");
        EngineLog.Info($"Velquor {Summary} ({LogPath})");
        Entity.Destroy();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Running = false;
        Done = false;
        Pass = 0;
        Fail = 0;
        Summary = "";
    }
}

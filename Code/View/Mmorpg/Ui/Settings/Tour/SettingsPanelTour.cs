using System.Collections;

namespace Velquor.View;

/// <summary>
/// Uses the settings panel as a player does, checks what engine, game and files make of each setting, and puts every one back.
/// It also tries a changed key, the reset of the layout, and what Escape closes first.
/// </summary>
/// <remarks>Somebody has to play.</remarks>
internal sealed partial class SettingsPanelTour : CheckingTour<SettingsPanelTour>
{
    public static string LogDir => Path.Combine(Files.Logs, "ui_settings");

    public static string LogPath => Path.Combine(LogDir, "settings_tour.txt");

    protected override string Title => "ayar paneli turu"; // of the settings panel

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
        return Begin(LogPath);
    }

    protected override IEnumerator Steps()
    {
        SetUp();
        Line("# eylem haritası=" + (InputHost.UsingActions ? "1" : "0")); // the actions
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
    }

    private static void Skip(string reason) => Line("  --  " + reason);

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Forget();
}

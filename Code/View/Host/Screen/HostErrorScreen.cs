using System.Numerics;

namespace Velquor.View;

/// <summary>Tells the player that the game cannot start, why, and where the log lies. All that is left is to quit.</summary>
public static class HostErrorScreen
{
    /// <param name="reason">What went wrong; null when the game found its data unfit.</param>
    public static void Show(string? reason)
    {
        var isTurkish = Q7Lang.IsTurkish;
        reason ??= isTurkish
            ? "Oyunun dosyaları eksik ya da bozuk. Lütfen oyunu yeniden kur."
            : "The game's files are missing or damaged. Please install the game again.";
        var box = HostPanel.Screen("Velquor Error", new Vector2(820, 380));
        HostPanel.Label(box, new Vector2(0.05f, 0.74f), new Vector2(0.95f, 0.95f), isTurkish ? "Oyun başlatılamadı" : "The game could not start", 34, bold: true);
        HostPanel.Label(box, new Vector2(0.05f, 0.44f), new Vector2(0.95f, 0.74f), reason, 22);
        HostPanel.Label(box, new Vector2(0.05f, 0.22f), new Vector2(0.95f, 0.42f), (isTurkish ? "Ayrıntılar günlükte: " : "The log has the details: ") + EngineLogFile.Location, 18);
        HostPanel.Button(box, new Vector2(0.35f, 0.04f), new Vector2(0.65f, 0.18f), isTurkish ? "Çık" : "Quit", static () => Loop.Quit(1));
    }
}

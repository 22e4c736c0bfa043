namespace Velquor.Core;

/// <summary>Tells the loading screen, when there is one, how far a zone has come.</summary>
internal static class ZoneLoadStatus
{
    public static void Show(string text, int percent) => CGameProcedure.s_pUILoading?.Render(text, percent);

    /// <summary>Shows the percentage behind the text too.</summary>
    public static void ShowPercent(string text, int percent) => CGameProcedure.s_pUILoading?.Render($"{text} {percent} %", percent);
}

namespace Velquor.Core;

/// <summary>The engine's half of the settings for fingers.</summary>
public interface ISettingsArrangement
{
    /// <summary>Fits a row to its option.</summary>
    /// <param name="row">The row.</param>
    /// <param name="choice">What it can be set to; null for a switch.</param>
    void Arrange(CQ7UIBase row, SettingsChoice? choice);

    /// <summary>Shows a switch as on or off.</summary>
    void Tick(CQ7UIBase tick, bool on);

    /// <summary>Puts the box in which a number is typed below the rows that show.</summary>
    void PlaceNumber(CUIMobilAyar25 panel, IReadOnlyList<CQ7UIBase> rows, string caption);

    /// <summary>Gives the description what room the rows leave.</summary>
    void FitDescription(CUIMobilAyar25 panel);
}

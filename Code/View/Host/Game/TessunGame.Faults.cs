using System.Globalization;

namespace Velquor.View;

// Exceptions of the frame. One that comes in every frame must not fill the log.
public sealed partial class TessunGame
{
    private const int MostFaults = 200;
    private const int FaultsInFull = 5;
    private const int ThenEvery = 300;

    private readonly Dictionary<string, int> _excCounts = new(StringComparer.Ordinal);

    /// <summary>Logs an exception in full the first five times, then tells every 300th time that it goes on.</summary>
    public void LogExceptionLimited25(Exception e)
    {
        var key = $"{e.GetType().Name}: {e.Message}";
        var count = _excCounts.GetValueOrDefault(key) + 1;
        if (_excCounts.Count < MostFaults)
            _excCounts[key] = count;
        else
            _excCounts.Clear();
        if (count <= FaultsInFull)
            EngineLog.Exception(e);
        else if (count % ThenEvery == 0)
            EngineLog.Warn(string.Create(CultureInfo.InvariantCulture, $"Velquor: istisna suruyor ({count}x): {key}"));
    }
}

using System.Diagnostics;

namespace Velquor.Core;

/// <summary>Loads game tables from the current table package, or from the game's data files where there is none.</summary>
public static class CQ7TableBaseImpl
{
    /// <summary>Stopwatch ticks spent loading tables.</summary>
    public static long s_LoadTicks25;

    /// <summary>Tables loaded.</summary>
    public static int s_LoadCount25;

    /// <summary>The name of the table that took longest, "" before the first.</summary>
    public static string s_Slowest25 = "";

    /// <summary>The stopwatch ticks that it took.</summary>
    public static long s_SlowestTicks25;

    /// <summary>
    /// Replaces the rows of a table by those of a legacy path such as "Data\Zones.tbl". False, with the reason in the log,
    /// when it is missing or damaged or has other columns; the table then keeps the rows it had.
    /// </summary>
    public static bool LoadFromFile<T>(CQ7TableBase<T> table, string path) where T : class, new()
    {
        var start = Stopwatch.GetTimestamp();
        var logical = TablePackage.LogicalName(path);
        var loaded = Load(table, logical, path);
        Count(logical, loaded, Stopwatch.GetTimestamp() - start);
        return loaded;
    }

    private static bool Load<T>(CQ7TableBase<T> table, string? logical, string path) where T : class, new()
    {
        var package = TablePackage.Current;
        using var reader = new FileReader();
        try
        {
            var found = package == null
                ? reader.OpenExisting(path)
                : package.TryGetTable(logical, out var bytes) && reader.OpenMemory(bytes, path);
            if (found)
            {
                table.Load(reader);
                if (package != null)
                    TablePackage.Hits++;
                return true;
            }
            if (package == null)
                Log.error("Q7TableBase - Can't open file(read) File Handle error ({})", path);
            TablePackage.ReportMiss(logical, path);
        }
        catch (Exception error) when (error is Q7RuntimeError or IOException)
        {
            if (package == null)
                Log.error("Q7TableBase - exception ({}) {}", path, error.Message);
            else
                TablePackage.ReportFailure(logical, path + ": " + error.Message);
        }
        return false;
    }

    private static void Count(string? logical, bool loaded, long ticks)
    {
        s_LoadTicks25 += ticks;
        if (!loaded)
            return;
        s_LoadCount25++;
        if (ticks <= s_SlowestTicks25)
            return;
        s_SlowestTicks25 = ticks;
        s_Slowest25 = logical ?? "";
    }
}

using System.Diagnostics;
using Velquor.Practice.Builder;

namespace Velquor.Bench;

/// <summary>Loads and corrects all game tables as the client does at its start, beside a walk over their cells that builds nothing.</summary>
internal sealed class CoreStart() : Measurement("start of the core on 50,000 items and 5,000 skills: times the walk over all tables", limit: 6)
{
    private long _sum;

    /// <summary>Installs the tables of the practice realm in real size, in Turkish, whose texts need the most corrections.</summary>
    public static void InstallTables()
    {
        var folder = Directory.CreateTempSubdirectory("velquor-bench-").FullName;
        try
        {
            new TableBuilder(ContentSources.Tables) { Rows = { ["Item_Org"] = 50_000, ["skill_magic_main"] = 5_000 } }.WritePackages(folder, 1);
            ContentFolders.BuiltIn = folder;
            Q7Lang.SetLanguage(1);
            TablePackage.SetCurrent(null);
            CGameBase.StaticMemberInit();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    public override double Run()
    {
        InstallTables();
        var start = ShortestOf(60, CGameBase.StaticMemberInit);
        var walk = ShortestOf(60, Walk);
        Remark = $"{start * 1000:0} ms: {Shares()}";
        RemoveTables();
        return start / walk;
    }

    /// <summary>Leaves language and tables as the other measurements expect them.</summary>
    public static void RemoveTables()
    {
        CGameBase.StaticMemberRelease();
        TablePackage.SetCurrent(null);
        Q7Lang.SetLanguage(0);
    }

    // The loader adds up its time; what it has added when the next table is read belongs to the one before.
    private static string Shares()
    {
        var tables = new List<(string Name, long Before)>();
        TablePackage.ReadObserver = (table, _, _) => tables.Add((table ?? "", CQ7TableBaseImpl.s_LoadTicks25));
        var start = Stopwatch.GetTimestamp();
        CGameBase.StaticMemberInit();
        var all = (double)(Stopwatch.GetTimestamp() - start);
        TablePackage.ReadObserver = null;

        var loading = CQ7TableBaseImpl.s_LoadTicks25 - tables[0].Before;
        tables.Add(("", CQ7TableBaseImpl.s_LoadTicks25));
        var shares = tables.Zip(tables.Skip(1), (table, next) => (table.Name, Ticks: next.Before - table.Before))
            .OrderByDescending(table => table.Ticks).Take(3).Append((Name: "corrections", Ticks: (long)all - loading));
        return string.Join(", ", shares.Select(table => $"{table.Name} {table.Ticks / all:0%}"));
    }

    private void Walk()
    {
        foreach (var name in TablePackage.Current!.Names)
        {
            TablePackage.Current.TryGetTable(name, out var bytes);
            _sum += TableWalk.Sum(new TableReader(bytes));
        }
    }
}

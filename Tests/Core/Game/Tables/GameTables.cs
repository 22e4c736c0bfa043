using System.Reflection;

namespace Velquor.Tests.Core;

/// <summary>Game tables of a test, written as table packages of both languages and loaded as the client does.</summary>
internal sealed class GameTables : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly TablePackageWriter _tr = new(1, "tr");
    private readonly TablePackageWriter _en = new(1, "en");

    /// <summary>Adds a table that is the same in both languages.</summary>
    public GameTables Add<T>(string name, params T[] rows) where T : class, new() => Add(name, rows, rows);

    public GameTables Add<T>(string name, T[] en, T[] tr) where T : class, new()
    {
        _en.Add(name, TableWriter.Write(en));
        _tr.Add(name, TableWriter.Write(tr));
        return this;
    }

    public GameTables Start()
    {
        Write();
        CGameBase.StaticMemberInit();
        return this;
    }

    /// <summary>Writes the packages, for a client that loads them when it starts.</summary>
    public GameTables Write()
    {
        ContentFolders.BuiltIn = _folder.Path;
        TablePackageFolder.Write(TablePackageFetch.LocalTablesRoot, 1, _tr.ToArray(), _en.ToArray());
        return this;
    }

    public void Dispose()
    {
        Reset();
        _folder.Dispose();
    }

    /// <summary>Leaves the game state as a new process has it.</summary>
    public static void Reset()
    {
        CGameBase.StaticMemberRelease();
        foreach (var field in typeof(CGameBase).GetFields(BindingFlags.Static | BindingFlags.Public))
        {
            foreach (var table in field.GetValue(null) as Array ?? new[] { field.GetValue(null) })
            {
                if (table?.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(CQ7TableBase<>))
                    type.GetMethod("Release")!.Invoke(table, null);
            }
        }
        CGameBase.ResetItemExtIndex25();
        TablePackage.SetCurrent(null);
        Q7Lang.SetLanguage(0);
    }
}

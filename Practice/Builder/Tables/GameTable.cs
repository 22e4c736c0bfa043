using System.Reflection;

namespace Velquor.Practice.Builder;

/// <summary>A game table, by the name of its source and in table packages.</summary>
internal abstract class GameTable(string name)
{
    /// <summary>All of them: each class of rows names its own by <see cref="RowsOfAttribute"/>. They are in order, so that the same rows make the same package.</summary>
    public static readonly GameTable[] All =
    [
        .. new[] { typeof(RowsOfAttribute), typeof(GameTable) }.SelectMany(type => type.Assembly.GetTypes())
            .SelectMany(rows => rows.GetCustomAttributes<RowsOfAttribute>().SelectMany(mark => mark.Tables).Select(table => Of(rows, table)))
            .OrderBy(table => table.Name, StringComparer.Ordinal),
    ];

    public string Name { get; } = name;

    /// <summary>The table with the texts of one language.</summary>
    public abstract byte[] Write(TableSource source, bool turkish);

    private static GameTable Of(Type rows, string name) => (GameTable)Activator.CreateInstance(typeof(GameTable<>).MakeGenericType(rows), name)!;
}

internal sealed class GameTable<T>(string name) : GameTable(name) where T : class, new()
{
    public override byte[] Write(TableSource source, bool turkish) => TableWriter.Write(source.Rows<T>(turkish));
}

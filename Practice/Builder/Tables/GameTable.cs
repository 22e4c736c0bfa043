namespace Velquor.Practice.Builder;

/// <summary>A game table, by the name of its source and in table packages.</summary>
internal abstract class GameTable(string name)
{
    public string Name { get; } = name;

    /// <summary>Whether the table is English in every language, because its Turkish texts are found by their number elsewhere.</summary>
    public bool Numbered { get; init; }

    /// <summary>The table with the texts of one language.</summary>
    public abstract byte[] Write(TableSource source, bool turkish);
}

internal sealed class GameTable<T>(string name) : GameTable(name) where T : class, new()
{
    public override byte[] Write(TableSource source, bool turkish) => TableWriter.Write(source.Rows<T>(turkish && !Numbered));
}

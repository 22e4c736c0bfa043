namespace Velquor.Practice.Builder;

/// <summary>A game table: the file that holds it, and the one for Turkish if it has its own.</summary>
internal abstract class GameTable(string file, string? turkishFile)
{
    public string File { get; } = file;

    public string? TurkishFile { get; } = turkishFile;

    /// <summary>The name in table packages, and of the source.</summary>
    public string Name { get; } = TablePackage.LogicalName(file)!;

    /// <summary>Whether the table is English in every language, because its Turkish texts are found by their number elsewhere.</summary>
    public bool Numbered { get; init; }

    /// <summary>The table with the texts of one language.</summary>
    public abstract byte[] Write(TableSource source, bool turkish);
}

internal sealed class GameTable<T>(string file, string? turkishFile = null) : GameTable(file, turkishFile) where T : class, new()
{
    public override byte[] Write(TableSource source, bool turkish) => TableWriter.Write(source.Rows<T>(turkish && !Numbered));
}

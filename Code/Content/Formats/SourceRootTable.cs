namespace Velquor.Content.Formats;

/// <summary>Tells from which folder each file of the content comes, and which of the folders are secondary.</summary>
/// <remarks>
/// A text file with a record a line: path, folder and perhaps "0" for a secondary one, parted by tabs. Lines that begin with "#" are
/// notes, and a first line that begins with "yol" names the columns.
/// </remarks>
public sealed class SourceRootTable
{
    /// <summary>Where tools for making content keep the table.</summary>
    public const string ProjectRelativePath = "UserSettings/source_roots.tsv";

    private const string HeaderMark = "yol\t";

    private readonly Dictionary<string, string> _roots = new(StringComparer.Ordinal);
    private readonly HashSet<string> _secondary = new(StringComparer.Ordinal);

    /// <summary>Whether every record says if its folder is secondary. Otherwise none is.</summary>
    public bool HasPrimaryColumn { get; private set; }

    public int Count => _roots.Count;

    public int SecondaryCount => _secondary.Count;

    /// <summary>Reads the table; null when there is none, or it cannot be read.</summary>
    public static SourceRootTable? Load(string path)
    {
        try
        {
            return Parse(File.ReadAllLines(path));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public static SourceRootTable Parse(IEnumerable<string> lines)
    {
        var table = new SourceRootTable();
        var first = true;
        var announced = false;
        var complete = true;
        foreach (var line in lines.Select(line => line.TrimEnd('\r')))
        {
            var fields = line.Split('\t');
            if (first && line.StartsWith(HeaderMark, StringComparison.Ordinal))
            {
                announced = fields.Length >= 3;
            }
            else if (!line.StartsWith('#') && fields.Length >= 2 && fields[0].Length > 0)
            {
                table.Add(fields);
                announced |= fields.Length >= 3;
                complete &= fields.Length >= 3;
            }
            first = false;
        }
        table.HasPrimaryColumn = announced && complete;
        if (!table.HasPrimaryColumn)
            table._secondary.Clear();
        return table;
    }

    /// <summary>The key of a path: in lower case, with "/".</summary>
    public static string EditorKey(string relativePath) => relativePath.Replace('\\', '/').ToLowerInvariant();

    /// <summary>The folder of a file; null for an unknown one.</summary>
    public string? RootOf(string? key) => key == null ? null : _roots.GetValueOrDefault(key);

    /// <summary>Whether a file does not come from a secondary folder.</summary>
    public bool IsListed(string? key) => key == null || !_secondary.Contains(key);

    private void Add(string[] fields)
    {
        var key = EditorKey(fields[0]);
        _roots[key] = fields[1].Trim();
        if (fields.Length >= 3 && fields[2].Trim() == "0")
            _secondary.Add(key);
        else
            _secondary.Remove(key); // a later record counts instead of an earlier one
    }
}

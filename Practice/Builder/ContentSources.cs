namespace Velquor.Practice.Builder;

/// <summary>The sources of the practice realm, for programs that run inside the repository.</summary>
internal static class ContentSources
{
    private const string Place = "Practice/Content";

    /// <summary>The folder of the repository.</summary>
    public static string Repository
    {
        get
        {
            for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            {
                if (Directory.Exists(Path.Combine(folder.FullName, Place)))
                    return folder.FullName;
            }
            throw new DirectoryNotFoundException($"There is no {Place} above {AppContext.BaseDirectory}");
        }
    }

    /// <summary>The folder of all sources.</summary>
    public static string Folder => Path.Combine(Repository, Place);

    /// <summary>The folder of the game tables.</summary>
    public static string Tables => Path.Combine(Folder, "tables");

    /// <summary>The files in a folder and in all below it, in the same order on every system; none when there is no such folder.</summary>
    public static IEnumerable<string> FilesBelow(string folder, string pattern) => Directory.Exists(folder)
        ? Directory.GetFiles(folder, pattern, SearchOption.AllDirectories).OrderBy(file => file.Replace('\\', '/'), StringComparer.Ordinal)
        : [];
}

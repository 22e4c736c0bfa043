namespace Velquor.Practice.Builder;

/// <summary>The sources of the practice realm, for programs that run inside the repository.</summary>
internal static class ContentSources
{
    /// <summary>The folder of the game tables.</summary>
    public static string Tables => Path.Combine(Root(), "tables");

    private static string Root()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var sources = Path.Combine(folder.FullName, "Practice", "Content");
            if (Directory.Exists(sources))
                return sources;
        }
        throw new DirectoryNotFoundException("There is no Practice/Content above " + AppContext.BaseDirectory);
    }
}

namespace Velquor.Tests.Practice;

/// <summary>The game's files in a plain folder, for tests that need neither packages nor an index.</summary>
internal static class LooseFiles
{
    public static void WriteFiles(this LayoutBuilder layouts, string dataRoot)
    {
        foreach (var (name, content) in layouts.Files)
        {
            var file = Path.Combine(dataRoot, name.Replace('\\', Path.DirectorySeparatorChar));
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, content);
        }
    }
}

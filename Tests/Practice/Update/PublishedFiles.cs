namespace Velquor.Tests.Practice;

/// <summary>Remembers the files of a folder, to put them back after a test has harmed some.</summary>
internal sealed class PublishedFiles(string folder)
{
    private readonly Dictionary<string, byte[]> _files =
        Directory.GetFiles(folder, "*", SearchOption.AllDirectories).ToDictionary(file => file, File.ReadAllBytes);

    public void Restore()
    {
        foreach (var (file, bytes) in _files)
            File.WriteAllBytes(file, bytes);
    }
}

using System.Security.Cryptography;

namespace Velquor.Practice.Builder;

/// <summary>Remembers in a content folder what it was built from, and what the build wrote there.</summary>
internal sealed class ContentStamp(string sources, string content)
{
    private readonly string _file = Path.Combine(content, "built-from");
    private readonly string _packages = Path.Combine(content, Assets.PlatformFolder);
    private readonly string _now = FingerprintOf(sources);

    /// <summary>Whether the folder holds what a new build would write: the same sources and program, and no file missing or damaged.</summary>
    public bool IsCurrent => File.Exists(_file) && File.ReadAllLines(_file) is [var from, .. var written] && from == _now && written.SequenceEqual(Written()) && PackageWriter.IsWhole(_packages);

    /// <summary>From now on the folder is incomplete.</summary>
    /// <exception cref="IOException">A game uses it.</exception>
    public void Begin()
    {
        PackageWriter.CheckUnused(_packages);
        File.Delete(_file);
    }

    /// <summary>The folder is complete.</summary>
    public void Finish() => File.WriteAllLines(_file, [_now, .. Written()]);

    // The catalog knows what its packages have to be.
    private IEnumerable<string> Written() =>
        ContentSources.FilesBelow(_packages, PackageWriter.CatalogName).Concat(ContentSources.FilesBelow(TableBuilder.FolderIn(content), "*")).Select(Describe);

    private string Describe(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        return $"{Convert.ToHexStringLower(SHA256.HashData(stream))} {Path.GetRelativePath(content, file)}";
    }

    private static string FingerprintOf(string sources)
    {
        using var fingerprint = new Fingerprint();
        fingerprint.Add(CompiledCode.All);
        fingerprint.AddSource(sources);
        return fingerprint.ToString();
    }
}

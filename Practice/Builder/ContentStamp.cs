using System.Security.Cryptography;
using System.Text;

namespace Velquor.Practice.Builder;

/// <summary>Remembers in a content folder what it was built from: the sources and this program.</summary>
internal sealed class ContentStamp(string sources, string content)
{
    private readonly string _file = Path.Combine(content, "built-from");
    private readonly string _now = HashOf(sources);

    /// <summary>Whether the folder holds what a new build would write.</summary>
    public bool IsCurrent => File.Exists(_file) && File.ReadAllText(_file) == _now;

    /// <summary>Removes an earlier build, so that nothing stays of sources that are gone. The packages clean up by themselves.</summary>
    public void Begin()
    {
        if (!File.Exists(_file))
            return;
        File.Delete(_file);
        foreach (var folder in Directory.GetDirectories(content))
        {
            if (Path.GetFileName(folder) != Assets.PlatformFolder)
                Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>The folder is complete.</summary>
    public void Finish() => File.WriteAllText(_file, _now);

    private static string HashOf(string sources)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var part in new[] { typeof(ContentStamp), typeof(UiWindowRoot), typeof(CQ7Base), typeof(TablePackage), typeof(Log), typeof(Entity) })
            hash.AppendData(part.Module.ModuleVersionId.ToByteArray());
        foreach (var file in Directory.GetFiles(sources, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var bytes = File.ReadAllBytes(file);
            hash.AppendData(Encoding.UTF8.GetBytes(FormattableString.Invariant($"{Path.GetRelativePath(sources, file)}\n{bytes.Length}\n")));
            hash.AppendData(bytes);
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }
}

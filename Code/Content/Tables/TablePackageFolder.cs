using System.Globalization;
using System.Text.Json;

namespace Velquor.Content;

/// <summary>Writes the table packages of a content version as <see cref="TablePackageFetch"/> finds them.</summary>
public static class TablePackageFolder
{
    /// <summary>Puts both packages, their manifest and the pointer to it into a folder; what it had of other versions stays.</summary>
    /// <param name="sign">Called with the manifest's file before anything leads to it.</param>
    public static void Write(string folder, long contentVersion, byte[] tr, byte[] en, Action<string>? sign = null)
    {
        var version = contentVersion.ToString(CultureInfo.InvariantCulture);
        var versionFolder = Directory.CreateDirectory(Path.Combine(folder, version)).FullName;
        var files = new TablePackageFiles(Package("tr", tr), Package("en", en));
        var manifest = Path.Combine(versionFolder, "manifest.json");
        WriteJson(manifest, new TablePackageManifest(contentVersion, 1, null, files));
        sign?.Invoke(manifest);
        WriteJson(Path.Combine(folder, "current.json"), new TablePackagePointer(contentVersion)); // last: now all of it is there

        TablePackageFile Package(string lang, byte[] package)
        {
            var name = $"tables_{lang}.vtp";
            File.WriteAllBytes(Path.Combine(versionFolder, name), package);
            return new TablePackageFile(name, package.Length, TablePackage.Sha256Hex(package));
        }
    }

    private static void WriteJson<T>(string path, T value) => File.WriteAllBytes(path, JsonSerializer.SerializeToUtf8Bytes(value));
}

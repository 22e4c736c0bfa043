using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velquor.Practice.Builder;

/// <summary>
/// Publishes the realm's content as a server hands it out: each version in a folder of its own, described and signed, and last the pointers
/// that lead clients to it.
/// </summary>
/// <param name="folder">What the server hands out.</param>
/// <param name="key">The publisher's key. Clients need its public half.</param>
internal sealed class ContentPublisher(string folder, ECDsa key)
{
    /// <summary>What clients turn into the address of the version.</summary>
    private const string LoadPath = "velquor://content";

    private const string Channel = "dev";

    private static readonly JsonSerializerOptions s_short = new() { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault };

    /// <param name="content">What to publish.</param>
    /// <param name="version">Has to be higher than all before.</param>
    public void Publish(RealmContent content, long version)
    {
        content.WriteTables(Path.Combine(folder, TablePackageFetch.Folder), version, manifest => Sign(manifest, File.ReadAllBytes(manifest)));
        PublishAssets(content, version.ToString(CultureInfo.InvariantCulture));
    }

    private void PublishAssets(RealmContent content, string version)
    {
        var platform = Path.Combine(folder, Assets.PlatformFolder);
        var place = Path.Combine(platform, version);
        content.WriteAssets(place, LoadPath + "/");

        // Under a name of its own, a catalog never takes the place of the one that a client uses.
        var catalog = File.ReadAllBytes(Path.Combine(place, PackageWriter.CatalogName));
        var sha256 = TablePackage.Sha256Hex(catalog);
        var name = $"catalog-{sha256[..12]}{Path.GetExtension(PackageWriter.CatalogName)}";
        File.Move(Path.Combine(place, PackageWriter.CatalogName), Path.Combine(place, name));

        var files = Directory.GetFiles(place, "*.opak").Order(StringComparer.Ordinal).Select(Describe).ToList();
        var manifest = new ContentManifest(
            ContentManifest.CurrentFormat, version, Assets.PlatformFolder, Channel, loadPath: LoadPath,
            catalog: new ContentCatalogInfo(name, catalog.Length, sha256, sha256), totalSize: files.Sum(file => file.size), files: files);
        Sign(Path.Combine(place, ContentManifest.FileName), JsonSerializer.SerializeToUtf8Bytes(manifest, s_short));
        File.WriteAllBytes(
            Path.Combine(platform, ContentManifest.PointerName),
            JsonSerializer.SerializeToUtf8Bytes(new ContentPointer(version, Assets.PlatformFolder, Channel)));
    }

    private void Sign(string file, byte[] content)
    {
        File.WriteAllBytes(file, content);
        File.WriteAllText(
            file + ContentSignature.SigSuffix,
            Convert.ToBase64String(key.SignData(content, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence)) + "\n");
    }

    private static ContentFile Describe(string file)
    {
        using var stream = File.OpenRead(file);
        return new ContentFile(Path.GetFileName(file), stream.Length, Convert.ToHexStringLower(SHA256.HashData(stream)));
    }
}

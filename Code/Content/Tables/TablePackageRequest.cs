using System.Collections;
using System.Globalization;
using System.Text;

namespace Velquor.Content;

/// <summary>Gets the table package of one version and language: out of the signed manifest, from this machine or the server.</summary>
/// <param name="documents">The server.</param>
/// <param name="version">The content version of the tables.</param>
/// <param name="lang">The language code.</param>
/// <param name="blocking">Every wait is done inline, instead of being a step.</param>
internal sealed class TablePackageRequest(ContentDocuments documents, long version, string lang, bool blocking)
{
    private const string DevRoot = "/content-dev";
    private const string ManifestName = "manifest.json";

    private readonly string _version = version.ToString(CultureInfo.InvariantCulture);

    /// <summary>The package; null when there is none.</summary>
    public TablePackage? Package { get; private set; }

    /// <summary>Why there is none.</summary>
    public string Error { get; private set; } = "";

    public ContentUpdateError ErrorKind { get; private set; }

    /// <summary>What is published of the version, in all languages. It is read and checked first, unless it is known already.</summary>
    public TablePackageManifest? Manifest { get; set; }

    /// <summary>The address of all tables; those of a development root are the regular ones.</summary>
    public static string TablesUrl(string root)
    {
        var regular = root.EndsWith(DevRoot, StringComparison.OrdinalIgnoreCase) ? root[..^DevRoot.Length] + "/content" : root;
        return regular + "/tables/";
    }

    /// <param name="downloading">Told of a download: the file, and how much of it has come.</param>
    public IEnumerable Run(Action<TablePackageFile, long>? downloading)
    {
        var url = $"{TablesUrl(documents.Root)}{_version}/";
        foreach (var wait in ReadManifest(url))
            yield return wait;
        if (Error.Length > 0)
            yield break;
        if (TablePackageFetch.Validate(Manifest, version, lang) is { } reason)
        {
            Fail("tablo manifesti: " + reason, ContentUpdateError.Tables);
            yield break;
        }

        var file = Manifest!.files!.For(lang)!;
        var place = ContentFolders.InCache(TablePackageFetch.Folder, _version, file.name!);
        foreach (var wait in Open(() => File.Exists(place) ? File.ReadAllBytes(place) : null, file, place))
            yield return wait;
        if (Package != null)
            yield break;

        var answer = documents.GetLarge(url + file.name, file.sha256!, file.size, place);
        downloading?.Invoke(file, 0);
        foreach (var wait in answer.Run(blocking))
        {
            downloading?.Invoke(file, answer.Received);
            yield return wait;
        }
        downloading?.Invoke(file, answer.Received);
        if (answer.TooLong || answer.Data is { } all && all.Length != file.size)
        {
            Fail("tablo paketi boyutu manifestle tutmuyor", ContentUpdateError.Tables);
            yield break;
        }
        if (answer.Data is not { } data)
        {
            Fail("tablo paketi alınamadı: " + answer.Error, ContentUpdateError.Network);
            yield break;
        }
        foreach (var wait in Open(() => data, file, place))
            yield return wait;
        if (Package != null)
            Store(data, place);
    }

    private IEnumerable ReadManifest(string url)
    {
        if (Manifest != null)
            yield break;
        var answer = documents.Get(url + ManifestName);
        foreach (var wait in answer.Run(blocking))
            yield return wait;
        if (answer.Data is not { } signed)
        {
            Fail("tablo manifesti alınamadı: " + answer.Error, ContentUpdateError.Network);
            yield break;
        }
        answer = documents.Get(url + ManifestName + ContentSignature.SigSuffix);
        foreach (var wait in answer.Run(blocking))
            yield return wait;
        if (ContentSignature.Verify(signed, Encoding.ASCII.GetString(answer.Data ?? [])))
            Manifest = ContentDocuments.Read<TablePackageManifest>(signed);
        else
            Fail("tablo manifesti imzası geçersiz", ContentUpdateError.Signature);
    }

    // Large packages take a while to check, during which the frames go on.
    private IEnumerable Open(Func<byte[]?> read, TablePackageFile file, string place)
    {
        var opened = Task.Run(() =>
        {
            try
            {
                return (Package: read() is { } data ? TablePackage.Parse(data, file.sha256, place) : null, Fault: "");
            }
            catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException)
            {
                return (null, e.Message);
            }
        });
        foreach (var wait in Waiting.For(opened, blocking))
            yield return wait;
        Package = opened.Result.Package;
        if (Package == null)
            Fail("tablo paketi: " + opened.Result.Fault, ContentUpdateError.Tables);
    }

    private static void Store(byte[] data, string place)
    {
        try
        {
            WholeFile.Replace(place, data);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warn("[Velquor] tablo paketi önbelleğe yazılamadı: {}", e.Message);
        }
    }

    private void Fail(string error, ContentUpdateError kind) => (Error, ErrorKind) = (error, kind);
}

/*
 * Brings the published content onto this machine: it finds the current version, checks its signed
 * manifest, installs the catalog and then the tables. Steps is a lazy sequence, so work goes on
 * only while the caller enumerates it. The stages hand results on through fields (version, its
 * address, manifest) and therefore depend on their order. A stage reports failure through the
 * shared status, which Steps reads after each one. When the server gives no answer, kept documents
 * replace it for the rest of the run.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Velquor.Content;

/// <summary>One run of the content's update, stage by stage. The first failure ends it.</summary>
/// <param name="packages">What gets the new catalog.</param>
/// <param name="blocking">Every wait is done inline, instead of being a step.</param>
/// <param name="st">Told how far it is.</param>
internal sealed class ContentUpdateRun(IAssetPackages packages, bool blocking, ContentUpdateStatus st)
{
    private const string KeptDocuments = "documents.json";
    private const int SignatureAttempts = 2;

    private static readonly TimeSpan s_signaturePause = TimeSpan.FromSeconds(1.5);

    private readonly string _platform = packages.PlatformFolder;
    private ContentDocuments _documents = null!;
    private string _version = "";
    private string _versionUrl = "";
    private ContentManifest _manifest = null!;

    // Why the server could not be asked, when the run does without it.
    private string? _gone;

    public IEnumerable Steps(string root)
    {
        // Also replaces a Failed state left by an earlier run, which would otherwise end this one
        // after its first stage.
        st.Set(ContentUpdateState.Checking, "içerik kataloğu denetleniyor", ContentUpdateError.None);
        if (!MobileBoot.IsHttps(root))
        {
            Fail("-content adresi https (ya da yerel http) olmalı: " + root, ContentUpdateError.Config);
            yield break;
        }
        _documents = new ContentDocuments(root, ContentFolders.InCache(_platform, KeptDocuments));

        // Each stage is an iterator whose body starts when it is enumerated, so it sees the fields
        // that the stage before it has set.
        foreach (var stage in (Func<IEnumerable>[])[FindVersion, ReadManifest, InstallCatalog, InstallTables])
        {
            foreach (var wait in stage())
                yield return wait;
            if (st.IsFailed)
                yield break;
        }
        // Handed over after the last stage, so a failed run leaves the previous documents in
        // place.
        SignedCatalogProvider.Documents = _documents;
        st.Set(
            ContentUpdateState.Ready,
            string.Create(CultureInfo.InvariantCulture, $"içerik {_version} ({_manifest.files!.Count} dosya, {_manifest.totalSize / 1048576.0:0.0} MB)"),
            ContentUpdateError.None);
    }

    private IEnumerable FindVersion()
    {
        var platformUrl = $"{_documents.Root}/{_platform}/";
        var pointer = _documents.Get(platformUrl + ContentManifest.PointerName);
        foreach (var wait in pointer.Run(blocking))
            yield return wait;
        // GoOffline is tried just when there was no answer, and is true if kept documents could be
        // loaded. The pointer is then looked up under the same address, and its data is there
        // without running the request.
        if (!pointer.Answered && _documents.GoOffline())
        {
            _gone = pointer.Error;
            pointer = _documents.Get(platformUrl + ContentManifest.PointerName);
        }
        if (pointer.Data == null)
        {
            Fail($"işaretçi alınamadı ({ContentManifest.PointerName}): {pointer.Error}", ContentUpdateError.Network);
            yield break;
        }
        // Unreadable JSON and a missing version both become an empty string, so the name check
        // below judges every case before the version enters an address.
        _version = ContentDocuments.Read<ContentPointer>(pointer.Data)?.version ?? "";
        if (!SignedCatalogProvider.IsSafeName(_version))
        {
            Fail("işaretçi bozuk", ContentUpdateError.Manifest);
            yield break;
        }
        _versionUrl = $"{platformUrl}{_version}/";
        st.SetVersion(_version, _versionUrl);
    }

    // A server that is just getting a new manifest may still have the signature of the old one, so both are read again.
    private IEnumerable ReadManifest()
    {
        // Only a signature that does not match leads to another round; a failed download ends the
        // stage at once. With two attempts there is one pause of 1.5 seconds: the first mismatch
        // waits, the second fails.
        for (var attempt = 1; ; attempt++)
        {
            var manifest = _documents.Get(_versionUrl + ContentManifest.FileName);
            foreach (var wait in manifest.Run(blocking))
                yield return wait;
            if (manifest.Data == null)
            {
                Fail("manifest alınamadı: " + manifest.Error, ContentUpdateError.Network);
                yield break;
            }
            var signature = _documents.Get(_versionUrl + ContentManifest.FileName + ContentSignature.SigSuffix);
            foreach (var wait in signature.Run(blocking))
                yield return wait;
            if (signature.Data == null)
            {
                Fail("manifest imzası yok: " + signature.Error, ContentUpdateError.Signature);
                yield break;
            }
            // The signature covers the raw bytes, so it is checked before any of the JSON is read.
            if (ContentSignature.Verify(manifest.Data, Encoding.ASCII.GetString(signature.Data)))
            {
                Check(ContentDocuments.Read<ContentManifest>(manifest.Data));
                yield break;
            }
            if (attempt == SignatureAttempts)
            {
                Fail($"manifest imzası geçersiz ({_version})", ContentUpdateError.Signature);
                yield break;
            }
            foreach (var wait in Waiting.For(Task.Delay(s_signaturePause), blocking))
                yield return wait;
        }
    }

    private void Check(ContentManifest? manifest)
    {
        // The manifest is stored only when no reason comes back; otherwise the run fails here and
        // the later stages, which use it unchecked for null, don't start.
        if (SignedCatalogProvider.Validate(manifest, _version, _platform) is { } reason)
            Fail("manifest: " + reason, ContentUpdateError.Manifest);
        else
            _manifest = manifest!;
    }

    private IEnumerable InstallCatalog()
    {
        var catalog = _manifest.catalog!;
        var place = ContentFolders.InCache(_platform, catalog.name!);
        st.Set(ContentUpdateState.Downloading, "katalog " + catalog.name, ContentUpdateError.None);
        st.SetProgress(0, catalog.size);
        var request = _documents.GetLarge(_versionUrl + catalog.name, catalog.sha256!, catalog.size, place);
        foreach (var wait in request.Run(blocking))
        {
            st.SetProgress(request.Received, catalog.size);
            yield return wait;
        }
        // The loop reports before each wait, so what came during the last one is reported here.
        st.SetProgress(request.Received, catalog.size);
        var data = request.Data;
        // The order matters: a download that is too long counts as a mismatch, not as a network
        // failure, and the bytes are checked before they reach the disk. The file is written
        // before Use, which takes a path. Offline the bytes came from that same place, so they are
        // checked again but not rewritten.
        if (request.TooLong || data != null && !IsSigned(data, catalog))
            Fail("katalog özeti manifestle tutmuyor", ContentUpdateError.CatalogHash);
        else if (data == null)
            Fail("katalog alınamadı: " + request.Error, ContentUpdateError.Network);
        else if (!_documents.Offline && Fault(() => WholeFile.Replace(place, data)) is { } unwritten)
            Fail(ContentUpdateStatus.Unwritten + unwritten, ContentUpdateError.Catalog);
        else if (Fault(() => packages.Use(place)) is { } unread)
            Fail("katalog yüklenemedi: " + unread, ContentUpdateError.Catalog);
        else
        {
            // Trimming first gives the prefix exactly one slash at its end, like the version's
            // address: "a" and "a//" both become "a/".
            SignedCatalogProvider.InstallTransform(_manifest.loadPath!.TrimEnd('/') + "/", _versionUrl);
            st.SetCatalogHash(catalog.hash);
        }
    }

    private IEnumerable InstallTables()
    {
        foreach (var wait in TablePackageFetch.Steps(_documents, blocking, st))
            yield return wait;
        // The table steps set their failure on the status themselves. Passing it through Fail
        // again replaces it with the reason why the server was missing.
        if (st.IsFailed && _gone != null)
            Fail(st.Message, st.Error);
    }

    // A run without the server fails for the reason for which it had to do without.
    private void Fail(string message, ContentUpdateError error)
    {
        if (_gone == null)
            st.Set(ContentUpdateState.Failed, message, error);
        else
            st.Set(ContentUpdateState.Failed, $"işaretçi alınamadı ({ContentManifest.PointerName}): {_gone}", ContentUpdateError.Network);
    }

    /// <summary>
    /// Comparing the length first spares hashing a file of the wrong size; a missing digest matches
    /// nothing.
    /// </summary>
    private static bool IsSigned(byte[] data, ContentCatalogInfo catalog) =>
        data.Length == catalog.size && TablePackage.Sha256Hex(data).Equals(catalog.sha256, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Turns the expected file and format exceptions into a message, with null for success, so that
    /// a step can be a condition in a chain. Other exceptions pass through.
    /// </summary>
    private static string? Fault(Action step)
    {
        try
        {
            step();
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return e.Message;
        }
    }
}

using System.Collections;

namespace Velquor.Content;

// Table packages of the content server.
public static partial class TablePackageFetch
{
    // Of the current package's version. It describes that of the other language as well, which may be here without the server.
    private static TablePackageManifest? s_manifest;

    /// <summary>The last stage of an update: makes the newest package of the player's language the current one, or fails.</summary>
    internal static IEnumerable Steps(ContentDocuments documents, bool blocking, ContentUpdateStatus st)
    {
        st.Set(ContentUpdateState.Checking, "tablo paketi denetleniyor", ContentUpdateError.None);
        var pointer = documents.Get(TablePackageRequest.TablesUrl(documents.Root) + ContentManifest.PointerName);
        foreach (var wait in pointer.Run(blocking))
            yield return wait;
        if (pointer.Data == null)
        {
            st.Set(ContentUpdateState.Failed, "tablo işaretçisi alınamadı: " + pointer.Error, ContentUpdateError.Tables);
            yield break;
        }
        var version = ContentDocuments.Read<TablePackagePointer>(pointer.Data)?.contentVersion ?? 0;
        if (version <= 0)
        {
            st.Set(ContentUpdateState.Failed, "tablo işaretçisi bozuk", ContentUpdateError.Tables);
            yield break;
        }

        var request = new TablePackageRequest(documents, version, PackageLang, blocking);
        foreach (var wait in request.Run(Downloading))
            yield return wait;
        if (request.Package == null && documents.Offline)
        {
            // The language was changed when its package could not be had: names in the other one are better than no game.
            request = new TablePackageRequest(documents, version, PackageLang == Turkish ? English : Turkish, blocking);
            foreach (var wait in request.Run(Downloading))
                yield return wait;
        }
        if (request.Package is not { } package)
        {
            var which = request.ErrorKind == ContentUpdateError.Signature ? Text($" ({version})") : "";
            st.Set(ContentUpdateState.Failed, request.Error + which, request.ErrorKind);
        }
        else if (package.ContentVersion != version)
        {
            st.Set(ContentUpdateState.Failed, Text($"tablo paketi sürümü {package.ContentVersion} ≠ {version}"), ContentUpdateError.Tables);
        }
        else
        {
            TablePackage.SetCurrent(package);
            s_manifest = request.Manifest;
            st.SetTablesVersion(version);
        }

        void Downloading(TablePackageFile file, long received)
        {
            if (st.State != ContentUpdateState.Downloading)
                st.Set(ContentUpdateState.Downloading, "tablo paketi " + file.name, ContentUpdateError.None);
            st.SetProgress(received, file.size);
        }
    }

    /// <summary>
    /// Makes the package of the language that the player has just chosen the current one, in steps, and tells at the end
    /// whether that worked and what happened. The content version stays.
    /// </summary>
    public static IEnumerator SwitchLanguage(Action<bool, string>? onDone)
    {
        var lang = PackageLang;
        var cur = TablePackage.Current;
        if (string.Equals(cur?.Lang, lang, StringComparison.OrdinalIgnoreCase))
        {
            onDone?.Invoke(true, "paket zaten " + lang);
            yield break;
        }
        if (!SignedCatalogProvider.RemoteRequested)
        {
            var loaded = TryLoadLocal(out var info);
            onDone?.Invoke(loaded, info);
            yield break;
        }
        if (cur == null)
        {
            onDone?.Invoke(false, "tablo paketi yok");
            yield break;
        }

        var documents = new ContentDocuments(SignedCatalogProvider.ContentRoot!.Trim(), "");
        var request = new TablePackageRequest(documents, cur.ContentVersion, lang, blocking: false) { Manifest = s_manifest };
        foreach (var wait in request.Run(null))
            yield return wait;
        if (request.Package is not { } package)
        {
            onDone?.Invoke(false, request.Error);
        }
        else if (package.ContentVersion != cur.ContentVersion)
        {
            onDone?.Invoke(false, "tablo paketi sürümü tutmuyor");
        }
        else if (PackageLang != lang)
        {
            onDone?.Invoke(false, "dil bu sırada yeniden değişti");
        }
        else
        {
            TablePackage.SetCurrent(package);
            onDone?.Invoke(true, Text($"tablo paketi {package.ContentVersion} {package.Lang}"));
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetManifest() => s_manifest = null;
}

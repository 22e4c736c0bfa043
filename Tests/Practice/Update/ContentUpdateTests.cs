/*
 * Takes a client from an empty disk to readable content, against a realm published for each test.
 * Open starts the update and its screen, and Settle runs frames until the content is usable or the
 * update has failed; Shown and Press then read and use that screen as a player would. StartClient
 * stands for the next start of the program and keeps what is on the disk, which is why tests take
 * the server away or change files before it and call Open after it. The status, the tables and the
 * command line are static and shared by the whole client.
 */
using System.Collections;
using System.Net;
using System.Net.Sockets;

namespace Velquor.Tests.Practice;

/// <summary>A client that takes its content from the realm's server, from nothing to the first file read.</summary>
public sealed class ContentUpdateTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object of this class for each test, so each has a realm of its own,
    /// published at version 7.
    /// </summary>
    private readonly PublishedRealm _realm = new();

    public void Dispose() => _realm.Dispose();

    /// <summary>Opens the client and waits until it can play or says why it cannot.</summary>
    private static void Open()
    {
        SignedCatalogProvider.AutoStart();
        ContentUpdateScreen.Install();
        Settle();
    }

    /// <summary>
    /// Failure ends the wait as well as success, so callers have to check which of the two it was.
    /// One more frame runs before anybody looks at the screen.
    /// </summary>
    private static void Settle()
    {
        Patience.Until(
            static () => ContentUpdateScreen.ContentUsable || ContentUpdateStatus.Current.IsFailed, static () => Loop.Step(),
            static () => $"Still {ContentUpdateStatus.Current.State}: {ContentUpdateStatus.Current.Message}");
        Loop.Step();
    }

    // Without the name of the game, which stands above all others.
    private static List<string> Shown()
    {
        var texts = new List<GuiLabel>();
        World.Find(texts);
        // The order is what callers rely on: after the first label is dropped, the title comes
        // first, then the text, and the buttons last. With nothing but the name on the screen the
        // list is empty.
        return [.. texts.Where(text => text.Running && text.Text.Length > 0).Select(text => text.Text).Skip(1)];
    }

    private static void Press(string button)
    {
        var all = new List<GuiButton>();
        World.Find(all);
        // Fails when no running button has the name, and also when two have it.
        Assert.Single(all, found => found.Running && found.Entity.Name == button).Press();
    }

    [Fact]
    public void A_client_without_content_fetches_it_and_does_without_the_server_the_next_time()
    {
        Open();
        Assert.True(ContentUpdateScreen.ContentUsable, ContentUpdateStatus.Current.Message);
        Assert.Empty(Shown());
        Assert.Equal(("7", 7L, "tr"), (ContentUpdateStatus.Current.Version, ContentUpdateStatus.Current.TablesVersion, TablePackage.Current!.Lang));
        Assert.NotNull(ContentSourceSelect.Create(out _)!.Read(@"UI\re_messagebox.uif"));

        // With the server gone, whatever the second start reads can only come from the disk.
        _realm.Server.Dispose();
        _realm.StartClient();
        Open();
        Assert.True(ContentUpdateScreen.ContentUsable, ContentUpdateStatus.Current.Message);
        Assert.NotNull(ContentSourceSelect.Create(out _)!.Read(@"UI\re_messagebox.uif"));
        Assert.Equal(7, TablePackage.Current!.ContentVersion);
    }

    [Fact]
    public void Half_a_version_does_not_take_the_place_of_a_whole_one()
    {
        Open();
        _realm.PublishNext();
        // The pointer to version 8 and its manifest are there, but one pack is not, so the client
        // learns of 8 and cannot complete it.
        File.Delete(Path.Combine(_realm.Folder, "desktop/8/src.opak"));
        _realm.StartClient();
        Open();
        Assert.Equal(("8", false), (ContentUpdateStatus.Current.Version, ContentUpdateScreen.ContentUsable));

        // Without the server the client falls back on what it last had whole, and both the status
        // and the tables say 7 again.
        _realm.Server.Dispose();
        _realm.StartClient();
        Open();
        Assert.True(ContentUpdateScreen.ContentUsable, ContentUpdateStatus.Current.Message);
        Assert.Equal(("7", 7L), (ContentUpdateStatus.Current.Version, TablePackage.Current!.ContentVersion));
    }

    [Fact]
    public void A_new_version_is_fetched_only_where_it_differs()
    {
        Open();
        _realm.PublishNext();
        // Packages are kept under the SHA-256 of their contents, so a published file that the
        // client already has is found by its hash, whatever its name.
        var known = Directory.GetFiles(Path.Combine(Files.Data, "packages")).Select(Path.GetFileName).ToHashSet();
        var published = Directory.GetFiles(Path.Combine(_realm.Folder, "desktop/8"), "*.opak");
        var same = published.Where(file => known.Contains(TablePackage.Sha256Hex(File.ReadAllBytes(file)))).ToArray();
        // At least one package must be the same and at least one must be new, or the test would
        // show nothing.
        Assert.InRange(same.Length, 1, published.Length - 1);
        // The packages the client already has are taken off the server: if it asked for one of
        // them again, the update would fail.
        Array.ForEach(same, File.Delete);
        _realm.StartClient();
        Open();
        Assert.True(ContentUpdateScreen.ContentUsable, ContentUpdateStatus.Current.Message);
        Assert.NotNull(ContentSourceSelect.Create(out _)!.Read(@"UI\co_tooltip.uif"));
    }

    [Fact]
    public void A_package_that_went_bad_on_the_disk_is_fetched_anew_by_the_next_start()
    {
        Open();
        var package = Path.Combine(Files.Data, "packages", TablePackage.Sha256Hex(File.ReadAllBytes(_realm.Find("src.opak"))));
        // Each bit is turned over, so the length still agrees and only the contents tell that the
        // package is bad.
        Change(package, bytes => Array.ConvertAll(bytes, b => (byte)~b));
        _realm.StartClient();
        Open();
        // This start finds the damage when it reads, and gets nothing; only the next one fetches
        // the package again.
        Assert.Null(ContentSourceSelect.Create(out _)?.Read(@"UI\re_messagebox.uif"));

        _realm.StartClient();
        Open();
        Assert.NotNull(ContentSourceSelect.Create(out _)?.Read(@"UI\re_messagebox.uif"));
    }

    [Fact]
    public void A_program_without_a_screen_updates_its_content_in_one_go()
    {
        // Runs the whole update within the call, with no screen and no frames.
        Assert.True(SignedCatalogProvider.EnsureReady(), ContentUpdateStatus.Current.Message);
        Assert.Equal(("7", 7L), (ContentUpdateStatus.Current.Version, TablePackage.Current!.ContentVersion));
        // Only the program's name is left, without the word -content and an address, and the
        // answer is false.
        CommandLine.Words = ["velquor"];
        Assert.False(SignedCatalogProvider.EnsureReady());
    }

    [Fact]
    public void The_tables_follow_the_language_within_their_version()
    {
        Open();
        var told = new List<string>();
        // 0 is English and 1 Turkish. The first switch fetches the English tables, the second
        // finds them in use and says so.
        Q7Lang.SetLanguage(0);
        Routine.RunNow(TablePackageFetch.SwitchLanguage((ok, info) => told.Add($"{ok} {info}")));
        Routine.RunNow(TablePackageFetch.SwitchLanguage((ok, info) => told.Add($"{ok} {info}")));
        Assert.Equal(("en", 7L), (TablePackage.Current!.Lang, TablePackage.Current.ContentVersion));
        Assert.Equal(["True tablo paketi 7 en", "True paket zaten en"], told);

        // The player changes his mind while the package is being opened. Now and then that is done within the first step, too soon for him.
        IEnumerator late;
        // Each round goes back to English and starts the switch to Turkish. MoveNext returns false
        // when the switch was over within its first step; then the round is repeated until one is
        // caught halfway.
        do
        {
            Q7Lang.SetLanguage(0);
            Routine.RunNow(TablePackageFetch.SwitchLanguage(null));
            Q7Lang.SetLanguage(1);
            late = TablePackageFetch.SwitchLanguage((ok, info) => told.Add($"{ok} {info}"));
        }
        while (!late.MoveNext());
        // English is chosen again while the Turkish package is under way, so the switch must give
        // up and leave the English tables in place.
        Q7Lang.SetLanguage(0);
        Routine.RunNow(late);
        // Only the last line is compared, since rounds that ended too soon may have left lines of
        // their own.
        Assert.Equal(("False dil bu sırada yeniden değişti", "en"), (told[^1], TablePackage.Current.Lang));
    }

    [Fact]
    public void Tables_that_are_here_follow_the_language_without_the_server()
    {
        // The start brings the Turkish tables and the switch the English ones, so both are on the
        // disk before the server goes.
        Open();
        Q7Lang.SetLanguage(0);
        Routine.RunNow(TablePackageFetch.SwitchLanguage(null));
        _realm.Server.Dispose();
        Q7Lang.SetLanguage(1);
        Routine.RunNow(TablePackageFetch.SwitchLanguage(null));
        Assert.Equal("tr", TablePackage.Current!.Lang);

        _realm.StartClient();
        Open();
        Q7Lang.SetLanguage(0);
        Routine.RunNow(TablePackageFetch.SwitchLanguage(null));
        Assert.Equal(("en", 7L), (TablePackage.Current!.Lang, TablePackage.Current.ContentVersion));
    }

    [Fact]
    public void A_language_whose_tables_never_came_does_not_keep_the_client_from_starting_without_the_server()
    {
        Open();
        _realm.Server.Dispose();
        // English is now asked for, but only Turkish tables were ever fetched. The client starts
        // in English with the Turkish tables rather than not at all.
        File.WriteAllText(Path.Combine(Files.Data, "Option.ini"), "[Velquor]\nLanguage=EN\n");
        _realm.StartClient();
        Open();
        Assert.True(ContentUpdateScreen.ContentUsable, ContentUpdateStatus.Current.Message);
        Assert.Equal((false, "tr", 7L), (Q7Lang.IsTurkish, TablePackage.Current!.Lang, TablePackage.Current.ContentVersion));
    }

    /// <summary>What is wrong with the server or the machine, and what the player reads then.</summary>
    private static readonly Dictionary<string, (Action<PublishedRealm> Harm, string Title, string Text)> s_faults = new()
    {
        ["another signature"] = (realm => File.Copy(Path.Combine(realm.Folder, "tables/7/manifest.json.sig"), realm.Find("content_manifest.json.sig"), true),
            "İçerik güncellenemedi", "İçerik imzası doğrulanamadı; içerik yüklenmedi (güvenlik). Sorun sürerse destekle iletişime geçin."),
        ["a short catalog"] = (realm => Change(realm.Find(".ocat"), bytes => bytes[..^1]),
            "İçerik güncellenemedi", "İndirilen içerik bozuk geldi (doğrulama tutmadı). Yeniden deneyin."),
        ["a long catalog"] = (realm => Change(realm.Find(".ocat"), bytes => [.. bytes, 0]),
            "İçerik güncellenemedi", "İndirilen içerik bozuk geldi (doğrulama tutmadı). Yeniden deneyin."),
        ["a changed manifest"] = (realm => Change(realm.Find("content_manifest.json"), bytes => [.. bytes, 32]),
            "İçerik güncellenemedi", "İçerik imzası doğrulanamadı; içerik yüklenmedi (güvenlik). Sorun sürerse destekle iletişime geçin."),
        ["no pointer"] = (realm => File.Delete(Path.Combine(realm.Folder, "desktop/current.json")),
            "İçerik güncellenemedi", "Sunucuya ulaşılamadı. İnternet bağlantınızı denetleyip yeniden deneyin."),
        ["no tables"] = (realm => File.Delete(realm.Find("tables_tr.vtp")),
            "İçerik güncellenemedi", "Sunucuya ulaşılamadı. İnternet bağlantınızı denetleyip yeniden deneyin."),
        ["changed tables"] = (realm => Change(realm.Find("tables_tr.vtp"), bytes => [.. bytes[..^1], (byte)(bytes[^1] ^ 1)]),
            "İçerik güncellenemedi", "Tablo paketi: tablo paketi özeti manifestle tutmuyor"),
        ["long tables"] = (realm => Change(realm.Find("tables_tr.vtp"), bytes => [.. bytes, 0]),
            "İçerik güncellenemedi", "Tablo paketi boyutu manifestle tutmuyor"),
        ["a changed pack"] = (realm => Change(realm.Find("src.opak"), bytes => [.. bytes[..^1], (byte)(bytes[^1] ^ 1)]),
            "İçerik güncellenemedi", "İçerik paketleri indirilemedi: gelen paket bozuk. Yeniden deneyin."),
        ["a missing pack"] = (realm => File.Delete(realm.Find("src.opak")),
            "İçerik güncellenemedi", "İçerik paketleri indirilemedi: sunucuya ulaşılamadı. İnternet bağlantınızı denetleyip yeniden deneyin."),
        ["a full disk"] = (_ => ContentUpdateScreen.FreeBytes = () => 3L << 29,
            "İçerik güncellenemedi", "Diskte yeterli yer yok (1.5 GB boş; içerik "),
    };

    /// <summary>
    /// Only the name of the fault is handed to the test, which looks up the harm and the texts by
    /// it.
    /// </summary>
    public static IEnumerable<TheoryDataRow<string>> Faults => s_faults.Keys.Select(fault => new TheoryDataRow<string>(fault));

    /// <summary>
    /// Rewrites a file as a whole. Cutting or adding a byte changes its size, while turning over
    /// the last bit keeps it, so the checks of size and of contents are met separately.
    /// </summary>
    private static void Change(string file, Func<byte[], byte[]> change) => File.WriteAllBytes(file, change(File.ReadAllBytes(file)));

    /// <summary>
    /// The fault is undone and the update tried again in the same run, without StartClient. For the
    /// full disk 3L &lt;&lt; 29 bytes are reported, which is 1.5 times 2^30 and is shown as 1.5 GB.
    /// </summary>
    [Theory]
    [MemberData(nameof(Faults))]
    public void A_fault_is_told_and_once_it_is_mended_the_player_goes_on(string fault)
    {
        var (harm, title, text) = s_faults[fault];
        // Has to be taken before the harm is done, as Restore brings back the files as they are
        // now.
        var whole = new PublishedFiles(_realm.Folder);
        harm(_realm);
        Open();
        Assert.False(ContentUpdateScreen.ContentUsable);
        var shown = Shown();
        // Only the start of the text is compared, because the one about the full disk goes on with
        // sizes.
        Assert.Equal((title, true), (shown[0], shown[1].StartsWith(text, StringComparison.Ordinal)));
        Assert.Equal(["Yeniden dene", "Çık"], shown[^2..]);

        // Restore mends the files; the free space is a static hook and is set back by itself.
        ContentUpdateScreen.FreeBytes = null;
        whole.Restore();
        Press("Yeniden dene");
        Settle();
        Assert.True(ContentUpdateScreen.ContentUsable, ContentUpdateStatus.Current.Message);
        Assert.Empty(Shown());
        Assert.NotNull(ContentSourceSelect.Create(out _)!.Read(@"UI\re_messagebox.uif"));
    }

    [Fact]
    public void A_server_that_says_nothing_counts_as_gone()
    {
        // Port 0 lets the system pick a free one. The listener takes connections but nobody reads
        // or answers them, so connecting works and only the client's patience can end the wait.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        // Shortened for the test; the same 0.2 seconds come back in the message below.
        SignedCatalogProvider.Patience = TimeSpan.FromSeconds(0.2);
        CommandLine.Words = ["velquor", "-content", $"http://{silent.LocalEndpoint}"];
        Open();
        Assert.Equal("işaretçi alınamadı (current.json): 0.2 saniye yanıt gelmedi", ContentUpdateStatus.Current.Message);
        Assert.Contains("Sunucuya ulaşılamadı. İnternet bağlantınızı denetleyip yeniden deneyin.", Shown());
    }
}

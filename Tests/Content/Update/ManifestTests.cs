using System.Net;
using System.Net.Sockets;

namespace Velquor.Tests.Content;

public sealed class ManifestTests
{
    private static readonly string s_digest = new('a', 64);

    private static ContentManifest Good => new(
        1, "v1", "desktop", loadPath: "x", catalog: new ContentCatalogInfo("catalog.ocat", 1, s_digest), files: []);

    [Fact]
    public void A_manifest_has_to_describe_the_version_that_was_asked_for()
    {
        Assert.Null(SignedCatalogProvider.Validate(Good, "v1", "desktop"));
        Assert.Equal(
            [
                "okunamadı", "biçim 2 (beklenen 1)", "sürüm v1 ≠ işaretçi V1", "platform desktop ≠ android", "katalog bilgisi eksik", "katalog bilgisi eksik",
                "katalog bilgisi eksik", "loadPath yok", "dosya listesi yok",
            ],
            new[]
            {
                SignedCatalogProvider.Validate(null, "v1", "desktop"),
                SignedCatalogProvider.Validate(Good with { format = 2 }, "v1", "desktop"),
                SignedCatalogProvider.Validate(Good, "V1", "desktop"),
                SignedCatalogProvider.Validate(Good, "v1", "android"),
                SignedCatalogProvider.Validate(Good with { catalog = null }, "v1", "desktop"),
                SignedCatalogProvider.Validate(Good with { catalog = new ContentCatalogInfo("../a", 1, s_digest) }, "v1", "desktop"),
                SignedCatalogProvider.Validate(Good with { catalog = new ContentCatalogInfo("a", 1, s_digest + "a") }, "v1", "desktop"),
                SignedCatalogProvider.Validate(Good with { loadPath = "" }, "v1", "desktop"),
                SignedCatalogProvider.Validate(Good with { files = null }, "v1", "desktop"),
            });
    }

    [Theory]
    [InlineData("1.2-b_3.ocat", true)]
    [InlineData("Sürüm7", true)]
    [InlineData(".", false)]
    [InlineData("a..b", false)]
    [InlineData("a/b", false)]
    [InlineData(@"a\b", false)]
    [InlineData("C:a", false)]
    [InlineData("a b", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void Names_lead_nowhere_else(string? name, bool safe) => Assert.Equal(safe, SignedCatalogProvider.IsSafeName(name));

    [Fact]
    public void Names_have_at_most_128_characters() =>
        Assert.Equal((true, false), (SignedCatalogProvider.IsSafeName(new string('a', 128)), SignedCatalogProvider.IsSafeName(new string('a', 129))));

    [Fact]
    public void The_package_of_the_language_in_use_has_to_be_sound()
    {
        var manifest = new TablePackageManifest(7, 1, null, new TablePackageFiles(new TablePackageFile("../tr", 1, s_digest), new TablePackageFile("en", 1, s_digest)));
        Assert.Equal(("dil dosyası yok (tr)", null), (TablePackageFetch.Validate(manifest, 7, "tr"), TablePackageFetch.Validate(manifest, 7, "en")));
        Assert.Equal("sürüm 7 ≠ işaretçi 8", TablePackageFetch.Validate(manifest, 8, "en"));
        Assert.Equal(("https://a/content/tables/", "https://a/x/tables/"), (TablePackageRequest.TablesUrl("https://a/Content-Dev"), TablePackageRequest.TablesUrl("https://a/x")));
    }

    [Fact]
    public void A_slow_server_is_waited_for_as_long_as_something_comes()
    {
        const int length = 4;
        var clock = new HandClock();
        SignedCatalogProvider.Time = clock;
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var fetch = new SignedCatalogProvider.Fetch($"http://{server.LocalEndpoint}/slow");
        var frames = fetch.Run(blocking: false).GetEnumerator();
        frames.MoveNext();
        using var peer = server.AcceptTcpClient();
        var stream = peer.GetStream();
        stream.ReadExactly(new byte["GET /slow HTTP/1.1\r\n".Length]);
        stream.Write("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\n"u8);
        for (var sent = 1; sent <= length; sent++)
        {
            stream.WriteByte(7);
            Patience.Until(() => fetch.Received == sent || !frames.MoveNext());
            clock.GoOn(0.9 * SignedCatalogProvider.Patience);
        }
        Patience.Until(() => !frames.MoveNext());
        Assert.Equal((null, length), (fetch.Error, fetch.Data?.Length));
    }
}

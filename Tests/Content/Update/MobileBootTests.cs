namespace Velquor.Tests.Content;

public sealed class MobileBootTests : IDisposable
{
    private const string Good = """{"siteUrl":"https://site.example/","contentRoot":"https://site.example/content","gateHost":"gate","gatePort":15100,"other":1}""";

    private readonly TempFolder _folder = new();
    private readonly string _builtIn = ContentFolders.BuiltIn;
    private readonly LogLines _log = new();

    public MobileBootTests()
    {
        MobileBoot.Forget();
        ContentFolders.BuiltIn = _folder.Path;
        Directory.CreateDirectory(_folder["VelquorContent"]);
    }

    public void Dispose()
    {
        Environment.SetEnvironmentVariable(MobileBoot.EnvVar, null);
        _log.Dispose();
        _folder.Dispose();
    }

    private string Write(string name, string text)
    {
        File.WriteAllText(_folder[name], text);
        return _folder[name];
    }

    [Fact]
    public void The_configuration_that_came_with_the_client_gives_the_addresses()
    {
        Assert.Equal((false, "", ""), (MobileBoot.Active, MobileBoot.LaunchApiUrl, MobileBoot.Join("https://site.example", "a")));
        MobileBoot.Forget();
        Write("VelquorContent/VelquorMobileBoot.json", Good);
        Assert.Equal(("resources", "stable"), (MobileBoot.Source, MobileBoot.Config!.channel));
        Assert.Equal("https://site.example/api/launch", MobileBoot.LaunchApiUrl);
        Assert.Equal("https://site.example/indir", MobileBoot.DownloadPageUrl);
        Assert.Equal("info Velquor: mobil açılış (resources): site https://site.example/, içerik https://site.example/content, gate gate:15100, kanal stable", Assert.Single(_log));
    }

    [Fact]
    public void The_environment_may_name_another_file_which_counts_even_when_it_is_empty()
    {
        Write("VelquorContent/VelquorMobileBoot.json", Good);
        var file = Write("other.json", Good.Replace("gate\"", "dev\""));
        Environment.SetEnvironmentVariable(MobileBoot.EnvVar, file);
        Assert.Equal(("env:" + file, "dev"), (MobileBoot.Source, MobileBoot.Config!.gateHost));

        MobileBoot.Forget();
        Write("other.json", "");
        Assert.False(MobileBoot.Active);
        MobileBoot.Forget();
        Environment.SetEnvironmentVariable(MobileBoot.EnvVar, _folder["none.json"]);
        Assert.Equal("resources", MobileBoot.Source);
    }

    [Theory]
    [InlineData("{", "bozuk: ")]
    [InlineData("null", "geçersiz: boş")]
    [InlineData("""{"siteUrl":"http://site.example"}""", "geçersiz: siteUrl https olmalı: http://site.example")]
    [InlineData("""{"siteUrl":"http://127.0.0.1:80"}""", "geçersiz: contentRoot https olmalı: ")]
    [InlineData("""{"siteUrl":"https://a","contentRoot":" https://a "}""", "geçersiz: gateHost boş")]
    [InlineData("""{"siteUrl":"https://a","contentRoot":"https://a","gateHost":"g","gatePort":65536}""", "geçersiz: gatePort geçersiz: 65536")]
    [InlineData("""{"siteUrl":"https://a","contentRoot":"https://a","gateHost":"g","gatePort":65535,"channel":"Dev"}""", "geçersiz: kanal stable|dev olmalı: Dev")]
    public void An_unfit_configuration_is_logged_and_left_out(string json, string reason)
    {
        Write("VelquorContent/VelquorMobileBoot.json", json);
        Assert.False(MobileBoot.Active);
        Assert.StartsWith("error Velquor: mobil açılış yapılandırması " + reason, Assert.Single(_log));
    }

    [Fact]
    public void The_command_line_names_the_content_before_the_configuration_does()
    {
        CommandLine.Words = ["velquor", "-content"];
        Assert.Equal((null, false, false), (SignedCatalogProvider.ContentRoot, SignedCatalogProvider.RemoteRequested, SignedCatalogProvider.RemoteMissing));
        Write("VelquorContent/remote_content_only.txt", "");
        Assert.True(SignedCatalogProvider.RemoteMissing);

        MobileBoot.SetForTest(new MobileBootConfig());
        Assert.True(SignedCatalogProvider.RemoteMissing);
        MobileBoot.SetForTest(new MobileBootConfig(contentRoot: "https://boot"));
        Assert.Equal("https://boot", SignedCatalogProvider.ContentRoot);
        CommandLine.Words = ["velquor", "-Content", "https://one", "-content", "https://two"];
        Assert.Equal(("https://one", true, false), (SignedCatalogProvider.ContentRoot, SignedCatalogProvider.RemoteRequested, SignedCatalogProvider.RemoteMissing));
    }
}

/*
 * Builds content packages from a small source folder and checks which of them a later Update
 * writes again. The constructor runs before each test and leaves a finished build in "content", so
 * a test only changes a source or damages a package and calls Update once more. Update returns
 * whether it had anything to write.
 */
namespace Velquor.Tests.Practice;

/// <summary>A folder of built content over time: sources change, and files get damaged.</summary>
public sealed class ContentFolderTests : IDisposable
{
    private readonly TempFolder _folder = new();

    // The realm's windows and tables, without its sounds and what the makers make.
    public ContentFolderTests()
    {
        Directory.CreateDirectory(_folder["sources/sounds/music"]);
        File.WriteAllText(_folder["sources/sounds/instruments.json"], "{}");
        File.WriteAllText(_folder["sources/sounds/effects.json"], "{}");
        File.WriteAllText(_folder["sources/sounds/announcer.json"], "{}");
        // These folders are only linked, while the sounds are real files of the test's own, which
        // it can change without touching the shared sources.
        foreach (var name in new[] { "layouts", "materials", "records", "tables", "textures" })
            Directory.CreateSymbolicLink(_folder["sources/" + name], Path.Combine(ContentSources.Folder, name));
        Assert.True(Update());
    }

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Only_packages_that_differ_are_written_and_a_damaged_one_is_made_anew()
    {
        Assert.False(Update());
        var built = File.ReadAllBytes(Package("windows"));
        var longAgo = new DateTime(2001, 1, 1);
        // The old date serves as a mark: if the package is written again, its time changes and the
        // check fails.
        File.SetLastWriteTime(Package("src"), longAgo);

        Damage(Package("windows"));
        Assert.True(Update());
        Assert.True(built.AsSpan().SequenceEqual(File.ReadAllBytes(Package("windows"))));
        Assert.Equal(longAgo, File.GetLastWriteTime(Package("src")));

        // The same JSON with one more space. The bytes differ, and that is enough for a new build.
        File.WriteAllText(_folder["sources/sounds/effects.json"], "{ }");
        Assert.True(Update());
        Assert.Equal(longAgo, File.GetLastWriteTime(Package("src")));
    }

    [Fact]
    public void A_build_that_keeps_the_windows_gives_the_same_catalog_as_one_that_makes_them()
    {
        File.WriteAllText(_folder["sources/sounds/effects.json"], "{ }");
        Assert.True(Update());
        // An empty target has no packages to keep, so everything is made, for comparison with the
        // folder that was only brought up to date.
        new RealmContent(_folder["sources"]).Update(_folder["fresh"]);
        Assert.Equal(Catalog("fresh"), Catalog("content"));

        byte[] Catalog(string content) => File.ReadAllBytes(Path.Combine(_folder[content], Assets.PlatformFolder, PackageWriter.CatalogName));
    }

    [Fact]
    public void A_folder_that_a_game_uses_stays_as_it_is()
    {
        using (var client = new WholeClient(new ClientSetup { Content = _folder["content"] }).Start())
        {
            File.WriteAllText(_folder["sources/sounds/effects.json"], "{ }");
            // The refusal must leave the finished build whole, with its built-from file. Once the
            // client is disposed, the same Update succeeds.
            Assert.Contains("running", Assert.Throws<IOException>(() => Update()).Message);
            Assert.True(File.Exists(_folder["content/built-from"]));
        }
        Assert.True(Update());
    }

    [Fact]
    public void The_client_tells_the_player_of_a_damaged_package()
    {
        Damage(Package("windows"));
        using var client = new WholeClient(new ClientSetup { Content = _folder["content"] }).AllowError("").Start();
        client.Until(() => ContentUpdateScreen.IsFatal);
        Assert.Equal(new PackageDamage("windows.opak", IsFetched: false), Assets.Damage);
        client.Picture("log-in/damaged");
    }

    private bool Update() => new RealmContent(_folder["sources"]).Update(_folder["content"]);

    private string Package(string name) => Path.Combine(_folder["content"], Assets.PlatformFolder, name + ".opak");

    // 3,000 bytes all over the pictures
    private static void Damage(string file)
    {
        var bytes = File.ReadAllBytes(file);
        // Starts a twentieth into the file and flips every bit of one byte per step. In a file of
        // 3,000,000 bytes that is each 1,000th from 150,000 on, 2,850 in all. The file needs at
        // least 3,000 bytes, or the step would be 0.
        for (var at = bytes.Length / 20; at < bytes.Length; at += bytes.Length / 3000)
            bytes[at] ^= 0xFF;
        File.WriteAllBytes(file, bytes);
    }
}

/*
 * Checks that AssetStock serves what an earlier load read, as long as the package file looks
 * unchanged, and that changes made to loaded objects do not get into it. The test loads, alters
 * the results, ruins the package behind its back and loads again.
 */
namespace Velquor.Tests.Engine.Assets;

public sealed class AssetStockTests : AssetsTest
{
    public AssetStockTests()
    {
        ComponentTypes.Register(typeof(TemplateTests).Assembly);
        // Room is static. The stock gets a mebibyte for this test, and Dispose sets it back to 0
        // so that other tests run without it.
        AssetStock.Room = 1 << 20;
    }

    public override void Dispose()
    {
        AssetStock.Room = 0;
        base.Dispose();
    }

    [Fact]
    public void The_next_start_has_what_the_last_one_read_as_long_as_the_file_is_the_same_and_nothing_that_it_changed()
    {
        var window = new TemplateWriter("window");
        window.Component(0, nameof(TemplateTests.Everything), ("numbers", new[] { 1, 2, 3 }), ("points", new[] { Vector2.One }),
            ("names", Enumerable.Repeat("a long text", 1000).ToArray()));
        var writer = new PackageWriter(Ombra.Assets.PlatformFolder);
        writer.Add("window", AssetKind.Template, window.Save());
        var catalog = Publish(writer);
        // Both changes go to objects from separate loads. If the stock shared them, the last load
        // would show a 9 or a second point.
        Load()!.Numbers[0] = 9;
        Load()!.Points.Add(default);

        var package = Directory.GetFiles(Place("built"), "*.opak").Single();
        var written = File.GetLastWriteTimeUtc(package);
        File.WriteAllBytes(package, new byte[new FileInfo(package).Length]);
        // With length and write time as before, the zeroed file passes for the same one, so the
        // right values can come only from the stock.
        File.SetLastWriteTimeUtc(package, written);
        var again = Load()!;
        Assert.Equal(("1 2 3", 1000, 1), (string.Join(' ', again.Numbers), again.Names.Length, again.Points.Count));

        // One second is enough to make the file count as changed. The zeros are then really read,
        // and the load fails.
        File.SetLastWriteTimeUtc(package, written.AddSeconds(1));
        Assert.Null(Load());

        // Adding the catalog again plays the part of a new start. The handle is released before
        // returning, since what was read does not depend on it.
        TemplateTests.Everything? Load()
        {
            Ombra.Assets.AddCatalog(catalog, "built");
            var load = Ombra.Assets.Load<Template>("window");
            var read = load.Wait()?.Read<TemplateTests.Everything>();
            load.Release();
            return read;
        }
    }
}

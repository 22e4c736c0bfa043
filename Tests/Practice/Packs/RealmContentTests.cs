/*
 * Reads the built packages through the catalog, as the client does, and compares them with the
 * files they were made from. The constructor starts a headless loop and adds the catalog under the
 * name "test", and Dispose removes it by that name.
 */
using Velquor.Content.Formats;

namespace Velquor.Tests.Practice;

/// <summary>The content of the practice realm, as the client finds it.</summary>
public sealed class RealmContentTests : IDisposable
{
    public RealmContentTests()
    {
        Loop.Init(new LoopOptions { Headless = true });
        Assets.AddCatalog(Path.Combine(BuiltContent.Folder, Assets.PlatformFolder, PackageWriter.CatalogName), "test");
    }

    public void Dispose() => Assets.RemoveCatalog("test");

    [Fact]
    public void Every_file_comes_back_out_of_the_packs()
    {
        var source = PackContentSource.Create(out _)!;
        var files = new LayoutBuilder(ContentSources.Folder).Files.Concat(new RealmContent(ContentSources.Folder).MadeFiles()).ToArray();
        Assert.Equal(files.Length, source.Index.Count);
        foreach (var (name, content) in files)
        {
            // Only a .dxt that reads as a Q7TextureFile is compared by its size and mip count.
            // Anything else must come back byte for byte.
            if (!name.EndsWith(".dxt", StringComparison.Ordinal) || LegacyFiles.Read(name, content) is not Q7TextureFile picture)
            {
                Assert.Equal(content, source.Read(name));
                continue;
            }
            Assert.True(source.TryGetTexture(name, false, out var texture));
            Assert.Equal((picture.Width, picture.Height, picture.MipCount), (texture.Width, texture.Height, texture.Mips));
            texture.Release!();
        }
    }
}

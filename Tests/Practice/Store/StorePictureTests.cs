/*
 * Paints the sheets of the store from their recipes, saves each as a PNG to look at, and fails
 * when a piece of the atlas was left empty.
 */
using Velquor.Practice.Builder;

namespace Velquor.Tests.Practice;

/// <summary>The sheets of the premium store.</summary>
public sealed class StorePictureTests
{
    [Fact]
    public void Every_piece_is_painted()
    {
        var maker = new StorePictureMaker(Path.Combine(ContentSources.Folder, "store"));
        foreach (var file in RecipeCache.Shared.Get(maker.Recipes()))
        {
            var picture = Pixmap.Read(file);
            // Backslashes become underscores, so every sheet lands directly in one folder.
            var target = Path.Combine(ContentSources.Repository, "artifacts", "pictures", "store", Path.ChangeExtension(file.Name.Replace('\\', '_'), "png"));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.WriteAllBytes(target, picture.ToPng());
            // A sheet is matched to its pieces by the page number at the end of its file name.
            foreach (var piece in COfflinePusAtlas.s_Data.Where(piece => file.Name.EndsWith($"_{piece.Page}.dxt", StringComparison.Ordinal)))
                Assert.True(picture.Sum(piece.X, piece.Y, piece.W, piece.H).W > 0, piece.Name);
        }
    }
}

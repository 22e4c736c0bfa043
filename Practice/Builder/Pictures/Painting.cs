using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>A finished picture, with its PNG file where that was made already.</summary>
internal sealed record Painting(SKBitmap Bitmap, byte[]? Png = null)
{
    /// <summary>Takes a picture from the cache, or paints it. Packing it as a PNG takes as long as painting, so both are kept.</summary>
    public static Painting Kept(string name, int width, int height, Func<SKBitmap> paint)
    {
        var files = RecipeCache.Shared.Get(new Recipe(FormattableString.Invariant($"paintings/{name} {width}x{height}"), Make)
        {
            Code = ["Practice/Builder/Pictures", "Practice/Builder/Layouts/BuiltPicture.cs"],
        });
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        Marshal.Copy(files[0].Content, 0, bitmap.GetPixels(), bitmap.ByteCount);
        return new Painting(bitmap, files[1].Content);

        DataFile[] Make()
        {
            using var painted = paint();
            return [new DataFile("pixels", painted.Bytes), new DataFile("png", new BuiltPicture(painted).ToPng())];
        }
    }
}

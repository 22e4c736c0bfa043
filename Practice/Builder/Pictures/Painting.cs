/*
 * Keeps finished pictures as raw pixels in a shared recipe cache, named by picture and size, and
 * gives the caller a new bitmap filled from them.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velquor.Practice.Builder;

internal static class Painting
{
    /// <summary>Takes a picture from the cache, or paints it.</summary>
    public static SKBitmap Kept(string name, int width, int height, Func<SKBitmap> paint)
    {
        var files = RecipeCache.Shared.Get(new Recipe(FormattableString.Invariant($"paintings/{name} {width}x{height}"), Make)
        {
            Code = ["Practice/Builder/Pictures", "Practice/Builder/Layouts/BuiltPicture.cs"],
        });
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        // What paint returned must match this size and four-byte layout, since the copy takes
        // exactly ByteCount bytes.
        Marshal.Copy(files[0].Content, 0, bitmap.GetPixels(), bitmap.ByteCount);
        return bitmap;

        DataFile[] Make()
        {
            using var painted = paint();
            return [new DataFile("pixels", painted.Bytes)];
        }
    }
}

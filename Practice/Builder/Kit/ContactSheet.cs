/*
 * Lays pictures out in a grid, row by row, with each caption written over the upper left corner of
 * its picture. Models are photographed first, then handed to the same grid with their name and
 * triangle count.
 */
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>Pictures side by side with their captions, for whoever works on a model.</summary>
internal static class ContactSheet
{
    private const int ModelSize = 380, ModelsInARow = 4, Smoothing = 2;

    /// <summary>Models by name; "name@yaw" shows another side.</summary>
    public static Pixmap OfModels(ModelKit kit, IEnumerable<string> names) => Of([.. names.Select(name =>
    {
        var words = name.Split('@');
        var model = kit.Get(words[0]);
        // "name@90" turns the model by 90 degrees; without a whole number behind the "@" it is
        // 150.
        var yaw = words.Length > 1 && int.TryParse(words[1], out var asked) ? asked : 150;
        var photo = Photo.Of(model, kit.Palette, KitMath.Turn(0, yaw, 0) * KitMath.Turn(-14, 0, 0), ModelSize * Smoothing);
        return ($"{name}: {model.Triangles}", photo.Shrunk(Smoothing));
    })], ModelsInARow);

    /// <summary>Pictures of one size.</summary>
    public static Pixmap Of(IReadOnlyList<(string Caption, Pixmap Picture)> pictures, int columns)
    {
        // The first picture sets the cell for all, so the list must not be empty.
        var (wide, high) = (pictures[0].Picture.Width, pictures[0].Picture.Height);
        // Rounds the rows up: 9 pictures in 4 columns give (9 + 3) / 4 = 3 rows.
        return Pixmap.Draw(wide * Math.Min(columns, pictures.Count), high * ((pictures.Count + columns - 1) / columns), canvas =>
        {
            using var font = new SKFont { Size = 13 };
            using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.Clear(0xFF66726C);
            foreach (var (i, (caption, picture)) in pictures.Index())
            {
                using var image = picture.ToImage();
                var (left, top) = (i % columns * wide, i / columns * high);
                canvas.DrawImage(image, left, top, default(SKSamplingOptions));
                canvas.DrawText(caption, left + 4, top + 14, SKTextAlign.Left, font, ink);
            }
        });
    }
}

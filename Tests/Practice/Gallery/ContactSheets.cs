/*
 * Draws captioned pictures into a grid of four by three cells on one bitmap, which serves for
 * sheet after sheet. Add takes the next cell, clears the bitmap at the first one and saves it at
 * the twelfth. Dispose saves a sheet that is only partly filled, so without it the last pictures
 * would be lost.
 */
using SkiaSharp;

namespace Velquor.Tests.Practice;

/// <summary>Puts the gallery's pictures side by side, a few on each sheet, with their names.</summary>
/// <param name="name">The beginning of the sheets' files, with their folder.</param>
internal sealed class ContactSheets(string name) : IDisposable
{
    private const int Columns = 4, Rows = 3;
    private const int CellWidth = 480, CellHeight = 380, Caption = 24, Margin = 8;

    private static readonly SKPngEncoderOptions s_quickly = new(SKPngEncoderFilterFlags.Sub, zLibLevel: 1);

    private readonly SKBitmap _sheet = new(Columns * CellWidth, Rows * CellHeight);
    private int _count;

    /// <summary>Adds a part of a picture, made smaller when it has to be.</summary>
    public void Add(string caption, SKBitmap picture, SKRectI part)
    {
        var cell = _count++ % (Columns * Rows);
        using var canvas = new SKCanvas(_sheet);
        if (cell == 0)
            canvas.Clear(new SKColor(28, 30, 32));
        // Moves the origin to the cell: cell 5 is in column 1 and row 1, so it starts at 488, 380.
        canvas.Translate(cell % Columns * CellWidth + Margin, cell / Columns * CellHeight);

        using var font = new SKFont { Size = 15 };
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawText(caption, 0, Caption - Margin + 2, SKTextAlign.Left, font, ink);

        part.Intersect(picture.Info.Rect);
        // A cell leaves 464 by 348 for the picture. A part of 928 by 348 is halved, and a small
        // one keeps its size, as the scale never goes above 1.
        var scale = Math.Min(1, Math.Min((CellWidth - 2f * Margin) / part.Width, (float)(CellHeight - Caption - Margin) / part.Height));
        using var shown = new SKBitmap();
        picture.ExtractSubset(shown, part);
        using var image = SKImage.FromBitmap(shown);
        var sampling = scale < 1 ? new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear) : SKSamplingOptions.Default;
        canvas.DrawImage(image, SKRect.Create(0, Caption, part.Width * scale, part.Height * scale), sampling);
        if (cell == Columns * Rows - 1)
            Save();
    }

    public void Dispose()
    {
        if (_count % (Columns * Rows) != 0)
            Save();
        _sheet.Dispose();
    }

    private void Save()
    {
        // _count already includes the last picture, hence the minus one: 12 gives sheet 01 and 13
        // gives 02.
        using var file = File.Create($"{name}-{(_count - 1) / (Columns * Rows) + 1:00}.png");
        using var pixels = _sheet.PeekPixels();
        using var png = pixels.Encode(s_quickly);
        png!.SaveTo(file);
    }
}

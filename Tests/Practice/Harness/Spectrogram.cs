/*
 * Turns a WAV file of 16 bits and two ears into a PNG. Save gets the number of columns from the
 * length of the file; for each column Loudness reads a window of samples, sends it through
 * Transform and returns decibels, which DrawColumn paints as pixels. DrawNames then writes into
 * the lanes above each line, so it needs the same scale of columns. The rate is fixed here and not
 * read from the file's header.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velquor.Tests.Practice;

/// <summary>
/// Draws a sound: to the right goes time, a line of the picture for each minute; upwards the pitch, an octave as high as the other.
/// The names of the sounds stand above the moments in which they began.
/// </summary>
internal static class Spectrogram
{
    private const int Rate = 48_000, Window = 4096, ColumnsASecond = 24, SecondsALine = 60;
    /// <summary>
    /// A line of the picture is 24 * 60 = 1440 pixels wide and 5 * 11 + 150 + 14 = 219 high: lanes
    /// for names, the pitches, a gap.
    /// </summary>
    private const int Width = ColumnsASecond * SecondsALine, Height = 150, Lanes = 5, LaneHeight = 11, Gap = 14;
    private const int LineHeight = Lanes * LaneHeight + Height + Gap;
    private const float Lowest = 50, Octaves = 8.3f, Quietest = -85;

    /// <summary>
    /// Fades the window in and out, so that its cut edges do not smear a tone over other pitches.
    /// </summary>
    private static readonly float[] s_hann = [.. Enumerable.Range(0, Window).Select(i => .5f - .5f * MathF.Cos(MathF.Tau * i / Window))];

    /// <param name="picture">The PNG to write.</param>
    /// <param name="wave">What <see cref="WaveWriter"/> wrote.</param>
    /// <param name="sounds">Their names.</param>
    public static void Save(string picture, string wave, IReadOnlyList<HeardSound> sounds)
    {
        using var file = File.OpenRead(wave);
        // Four bytes are one sample for each ear, and 2000 of these pairs make a column: ten
        // seconds give 240.
        var columns = (int)((file.Length - WaveWriter.Header) / 4 * ColumnsASecond / Rate);
        // At least 200 pixels and one line, even for an empty sound. The lines are rounded up:
        // 1500 columns need two.
        using var bitmap = new SKBitmap(Math.Clamp(columns, 200, Width), Math.Max(1, (columns + Width - 1) / Width) * LineHeight);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Black);
        for (var column = 0; column < columns; column++)
            DrawColumn(bitmap, column, Loudness(file, column));
        DrawNames(canvas, sounds);
        canvas.Flush();
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(picture, png.ToArray());
    }

    private static void DrawColumn(SKBitmap bitmap, int column, float[] decibels)
    {
        var bottom = column / Width * LineHeight + LineHeight - Gap;
        for (var y = 0; y < Height; y++)
        {
            // Low rows are narrower than a bin, so several show the same one, and the range must
            // keep at least one bin for Max. High rows span several bins and show the loudest.
            int from = Bin(y), to = Math.Max(from + 1, Bin(y + 1));
            // 0 decibels give 1, -42.5 give 0.5, and -85 or less give 0, which is black.
            var share = Math.Clamp(1 - decibels.AsSpan(from, to - from).ToArray().Max() / Quietest, 0, 1);
            // From black over blue and orange to white
            bitmap.SetPixel(column % Width, bottom - 1 - y, new SKColor(Byte(share * 2 - .5f), Byte(share * 2 - .9f), Byte(share < .5f ? share * 1.4f : share * 3 - 2)));
        }

        static int Bin(int y) => Math.Min(Window / 2 - 2, (int)(Lowest * MathF.Pow(2, Octaves * y / Height) * Window / Rate));
        static byte Byte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255);
    }

    // In decibels by frequency, of both ears together.
    private static float[] Loudness(FileStream file, int column)
    {
        var samples = new short[Window * 2];
        // The long matters: column * Rate would overflow an int after about 31 minutes. Column 1
        // starts at byte 44 + 2000 * 4 = 8044. A window is 4096 pairs long, so neighbours overlap.
        file.Position = WaveWriter.Header + (long)column * Rate / ColumnsASecond * 4;
        // Near the end of the file fewer samples come; the rest of the new array stays zero, which
        // is silence.
        file.ReadAtLeast(MemoryMarshal.AsBytes(samples.AsSpan()), samples.Length * 2, throwOnEndOfStream: false);
        var wave = new Complex[Window];
        for (var i = 0; i < Window; i++)
            wave[i] = (samples[i * 2] + samples[i * 2 + 1]) / 65536f * s_hann[i];
        Transform(wave);
        // The fade halves a tone and the transform splits it between two mirrored bins, so a full
        // tone measures Window / 4; times 4 / Window that is 1, or 0 decibels. The tiny addend
        // keeps the logarithm of silence finite, at -180.
        return [.. wave.Take(Window / 2).Select(bin => 20 * MathF.Log10((float)bin.Magnitude * 4 / Window + 1e-9f))];
    }

    // The fast Fourier transform, in place.
    private static void Transform(Complex[] wave)
    {
        // Puts the samples into the order of their reversed bits, which the steps below need; the
        // length must be a power of two. j counts with its carry going down from the top bit: with
        // eight samples, 1 changes places with 4. The test i < j swaps each pair only once.
        for (int i = 1, j = 0; i < wave.Length; i++)
        {
            var bit = wave.Length >> 1;
            for (; (j & bit) != 0; bit >>= 1)
                j ^= bit;
            j ^= bit;
            if (i < j)
                (wave[i], wave[j]) = (wave[j], wave[i]);
        }
        // Joins neighbouring transforms of half the length into one, until a single one spans the
        // array.
        for (var length = 2; length <= wave.Length; length *= 2)
        {
            var turn = Complex.FromPolarCoordinates(1, -Math.Tau / length);
            for (var start = 0; start < wave.Length; start += length)
            {
                var factor = Complex.One;
                for (var i = start; i < start + length / 2; i++, factor *= turn)
                {
                    var other = wave[i + length / 2] * factor;
                    (wave[i], wave[i + length / 2]) = (wave[i] + other, wave[i] - other);
                }
            }
        }
    }

    // A name takes the first lane that is free; where none is, the list beside the picture has it.
    private static void DrawNames(SKCanvas canvas, IReadOnlyList<HeardSound> sounds)
    {
        using var font = new SKFont { Size = 10 };
        using var ink = new SKPaint { Color = SKColors.White };
        using var mark = new SKPaint { Color = new SKColor(255, 255, 255, 90) };
        // For each lane, the x from which it is free again. This relies on sounds in the order of
        // their beginning.
        var free = new float[Lanes];
        var line = 0;
        foreach (var sound in sounds)
        {
            var column = (int)(sound.Second * ColumnsASecond);
            if (column / Width != line)
                Array.Clear(free);
            line = column / Width;
            float x = column % Width, top = line * LineHeight;
            // Drawn before a lane is sought, so a sound without room for its name still has its
            // mark.
            canvas.DrawLine(x, top + Lanes * LaneHeight, x, top + LineHeight - Gap, mark);
            var lane = Array.FindIndex(free, end => end <= x);
            if (lane < 0)
                continue;
            canvas.DrawText(sound.File, x, top + (lane + 1) * LaneHeight - 2, SKTextAlign.Left, font, ink);
            free[lane] = x + font.MeasureText(sound.File) + 4;
        }
    }
}

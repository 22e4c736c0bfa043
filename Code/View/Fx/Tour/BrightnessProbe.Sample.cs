namespace Velquor.View;

// How bright a frame is, and what is too bright.
public sealed partial class BrightnessProbe
{
    // Shares of near-white pixels, and mean brightnesses up to 255
    private const float NearWhiteLimit = 0.04f, JumpWhiteMin = 0.02f, MeanJumpLimit = 50, MeanLimit = 190;

    private float _baseWhite = -1, _prevMean = -1;

    /// <summary>Whether a frame is too bright, or much brighter than the one before. The first ones only tell what is usual.</summary>
    internal bool Over(in Sample sample)
    {
        var before = _prevMean;
        _prevMean = sample.Mean;
        if (sample.T < BaselineSeconds)
        {
            _baseWhite = Math.Max(_baseWhite, sample.NearWhite);
            return false;
        }
        var rise = sample.NearWhite - Math.Max(_baseWhite, 0);
        var jumps = before >= 0 && MathF.Abs(sample.Mean - before) > MeanJumpLimit && rise > JumpWhiteMin;
        if (!jumps && sample.Mean <= MeanLimit && rise <= NearWhiteLimit)
            return false;
        Fail++;
        return true;
    }

    private string Summarise()
    {
        var brightest = default(Sample);
        var mean = 0f;
        var max = 0;
        var jump = 0f;
        foreach (var (i, sample) in _samples.Index())
        {
            if (sample.T < BaselineSeconds)
                continue;
            if (sample.NearWhite > brightest.NearWhite)
                brightest = sample;
            (mean, max) = (Math.Max(mean, sample.Mean), Math.Max(max, sample.Max));
            if (i > 0)
                jump = Math.Max(jump, MathF.Abs(sample.Mean - _samples[i - 1].Mean));
        }
        // Samples, usual white, most white, highest mean, largest jump, brightest pixel, samples over the limits; the verdict
        return string.Create(Inv, $"{_tag}: örnek {_samples.Count}, taban beyaz %{Math.Max(_baseWhite, 0) * 100:0.00}, en çok beyaz %{brightest.NearWhite * 100:0.00}"
            + $"{(brightest.Fx > 0 ? $" (fx {brightest.Fx})" : "")}, en yüksek ortalama {mean:0.0}, en büyük sıçrama {jump:0.0}, en parlak piksel {max}"
            + $", aşım {Fail} → {(Passed ? "GEÇTİ" : "KALDI")}");
    }

    /// <summary>What was measured of one frame.</summary>
    /// <param name="T">Seconds since the start of the run.</param>
    /// <param name="Mean">The mean brightness, up to 255.</param>
    /// <param name="NearWhite">The share of nearly white pixels.</param>
    /// <param name="Max">The brightest pixel.</param>
    /// <param name="Fx">The effect that played last, 0 for none.</param>
    internal readonly record struct Sample(float T, float Mean, float NearWhite, int Max, int Fx)
    {
        // Every fourth pixel of every fourth row is enough.
        private const int Stride = 4, White = 250;

        /// <summary>Measures a picture of four bytes a pixel.</summary>
        public static Sample Of(ReadOnlySpan<byte> rgba, int width, float time, int effect)
        {
            long sum = 0;
            var count = 0;
            var white = 0;
            var max = 0;
            for (var row = 0; row < rgba.Length; row += Stride * 4 * width)
            {
                for (var at = row; at < row + 4 * width; at += 4 * Stride)
                {
                    var brightness = (int)(0.2126f * rgba[at] + 0.7152f * rgba[at + 1] + 0.0722f * rgba[at + 2] + 0.5f);
                    sum += brightness;
                    count++;
                    max = Math.Max(max, brightness);
                    white += brightness >= White ? 1 : 0;
                }
            }
            return count == 0 ? new Sample(time, 0, 0, 0, effect) : new Sample(time, (float)sum / count, (float)white / count, max, effect);
        }
    }
}

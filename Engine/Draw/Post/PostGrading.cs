/*
 * Applies bloom, tone curve, colour and vignette to a camera's picture in one last pass of the
 * Grade material. Draw first has Glow build the blurred bright parts in temporary pictures, then
 * sets the material from the volume and fills the target. The materials are static and keep their
 * values between cameras, so Draw sets each value again, with a neutral one for an effect that is
 * off.
 */
namespace Ombra;

/// <summary>Draws the effects of a <see cref="PostVolume"/>.</summary>
internal static class PostGrading
{
    private const int Halve = 1, MixBack = 2;

    // Pictures hold gamma values, and the settings speak of light.
    private const float Gamma = 2.2f;
    /// <summary>
    /// The tone that contrast leaves alone: 0.46 * c + 0.46 * (1 - c) is 0.46 for any c.
    /// </summary>
    private const float MiddleGrey = 0.46f;

    // What the vignette's settings come to: the distance from the middle, and how fast the light falls with its square.
    private const float VignetteReach = 3, VignetteFall = 5 / Gamma;

    private static readonly Vector3 Luma = new(0.299f, 0.587f, 0.114f);
    private static readonly PostColor Unchanged = new();

    private static readonly int Threshold = Shader.Id("_Threshold"), Clamp = Shader.Id("_Clamp"), Scatter = Shader.Id("_Scatter"),
        BloomMap = Shader.Id("_BloomMap"), BloomStrength = Shader.Id("_Bloom"), Vignette = Shader.Id("_Vignette");

    private static readonly int[] Channels = [Shader.Id("_Red"), Shader.Id("_Green"), Shader.Id("_Blue")];
    private static readonly Material Bloom = PostProcessing.Named("Post/Bloom"), Grade = PostProcessing.Named("Post/Grade");

    /// <summary>Also without a volume, what is not a number becomes black.</summary>
    internal static PicturePart Draw(PostVolume? volume, PicturePart picture, PicturePart into)
    {
        var bloom = volume?.Bloom is { Active: true } active ? active : null;
        Grade.Keyword("_BLOOM", bloom is not null);
        Grade.SetTexture(BloomMap, bloom is null ? null : Glow(bloom, picture));
        // Strength is turned into gamma terms, so 0.5 becomes about 0.73. A negative intensity has
        // to be cut off first, as its fractional power is not a number.
        Grade.SetFloat(BloomStrength, MathF.Pow(Math.Max(0, bloom?.Intensity ?? 0), 1 / Gamma));
        Grade.Keyword("_TONE", volume is { Tone.Active: true });
        Grade.SetVector(Vignette,
            volume?.Vignette is { Active: true } v ? new(v.Intensity * VignetteReach, v.Smoothness * VignetteFall, 0, 0) : default);
        SetColors(volume?.Color is { Active: true } color ? color : Unchanged);
        return picture.Draw(Grade, into);
    }

    private static RenderTarget Glow(PostBloom bloom, PicturePart picture)
    {
        Bloom.SetFloat(Threshold, bloom.Threshold);
        Bloom.SetFloat(Clamp, bloom.Clamp);
        Bloom.SetFloat(Scatter, bloom.Scatter);
        var smaller = Math.Max(1, bloom.Downscale);
        var bright = picture.Draw(Bloom, PicturePart.Temp(picture.Part.Width / smaller, picture.Part.Height / smaller, hdr: true));
        // The bright picture counts as the first iteration. At 1920 x 1080 with the defaults it is
        // 960 x 540, and five halvings lead down to 30 x 16.
        Spread(bright, bloom.MaxIterations - 1);
        return bright.Target;
    }

    private static void Spread(PicturePart picture, int halvings)
    {
        if (halvings <= 0 || Math.Min(picture.Part.Width, picture.Part.Height) < 4)
            return;
        var half = picture.Draw(Bloom, PicturePart.Temp(picture.Part.Width / 2, picture.Part.Height / 2, hdr: true), Halve);
        // The smaller pictures must be finished before this one takes them in: mixing runs from
        // the smallest upwards as the calls return, and the glow of all sizes ends up in the
        // bright picture.
        Spread(half, halvings - 1);
        half.Draw(Bloom, picture, MixBack);
    }

    // Exposure, contrast, saturation and filter are all linear, so each channel is one sum.
    private static void SetColors(PostColor color)
    {
        // One stop gives a factor of 2^(1 / 2.2), about 1.37, on gamma values, which is twice the
        // light.
        float exposure = MathF.Pow(2, color.Exposure / Gamma), contrast = 1 + color.Contrast / 100, saturation = 1 + color.Saturation / 100;
        for (var channel = 0; channel < Channels.Length; channel++)
        {
            // At saturation 0 each channel becomes the same grey; at 1 only the channel itself is
            // left. The weights add up to 1, so greys keep their tone at any saturation.
            var mix = Luma * (1 - saturation);
            mix[channel] += saturation;
            var sum = new Vector4(mix * exposure * contrast, MiddleGrey * (1 - contrast));
            Grade.SetVector(Channels[channel], sum * color.Filter.ToVector()[channel]);
        }
    }
}

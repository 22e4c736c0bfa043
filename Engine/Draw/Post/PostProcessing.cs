namespace Ombra;

/// <summary>
/// The road of a camera's picture to the screen: effects, anti-aliasing, sharpening, enlarging. Every pass over all pixels is dear without
/// a graphics card, so what is off costs nothing, and the last pass draws on the screen itself.
/// </summary>
internal static class PostProcessing
{
    private static readonly int EdgeMap = Shader.Id("_EdgeMap"), Search = Shader.Id("_Search"), Threshold = Shader.Id("_Threshold"),
        Sharpness = Shader.Id("_Sharpness");

    private static readonly Material Fxaa = Named("Post/Fxaa"), Smaa = Named("Post/Smaa"), Sharpen = Named("Post/Sharpen"),
        Upscale = Named("Upscale");

    /// <summary>Whether a camera's picture has to be drawn aside first.</summary>
    internal static bool Wanted(Camera camera) => Grades(camera) || Smooths(camera);

    internal static void Run(Camera camera, PicturePart picture, PicturePart screen)
    {
        var enlarges = picture.Part.Width != screen.Part.Width || picture.Part.Height != screen.Part.Height;
        var sharpness = enlarges ? Graphics.Sharpness : 0;
        bool smooths = Smooths(camera), smoothsFast = smooths && camera.AntiAlias == AntiAlias.Fxaa;
        if (Grades(camera))
            picture = PostGrading.Draw(PostVolume.Current, picture, smooths || enlarges ? picture.Next() : screen);
        if (smooths && !smoothsFast)
            picture = SmoothFinely(camera, picture, enlarges ? picture.Next() : screen);
        if (smoothsFast || sharpness > 0)
        {
            var pass = smoothsFast ? Fxaa : Sharpen;
            pass.SetFloat(Sharpness, sharpness);
            picture = picture.Draw(pass, enlarges ? picture.Next() : screen);
        }
        if (picture != screen)
            picture.Draw(Upscale, screen);
    }

    internal static Material Named(string shader) => new(Shader.Find("Hidden/" + shader)) { Name = shader };

    private static bool Grades(Camera camera) => camera.PostFx && (camera.StopNaN || PostVolume.Current is { AnyActive: true });

    private static bool Smooths(Camera camera) => camera.PostFx && camera.AntiAlias != AntiAlias.Off;

    private static PicturePart SmoothFinely(Camera camera, PicturePart picture, PicturePart into)
    {
        // The better quality finds fainter edges, and follows them for more pixels.
        var (threshold, search) = camera.AntiAliasQuality == AntiAliasQuality.High ? (0.06f, 16) : (0.1f, 6);
        Smaa.SetFloat(Threshold, threshold);
        Smaa.SetFloat(Search, search);
        Smaa.SetTexture(EdgeMap, null);
        Smaa.SetTexture(EdgeMap, picture.Draw(Smaa, picture.Next()).Target);
        return picture.Draw(Smaa, into, pass: 1);
    }
}

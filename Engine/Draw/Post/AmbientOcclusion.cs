namespace Ombra;

/// <summary>Darkens the corners of the solid things that a camera has drawn, from their depth, worked out at half the size.</summary>
internal static class AmbientOcclusion
{
    private static readonly int Lens = Shader.Id("_Lens"), Depth = Shader.Id("_Depth");
    private static readonly Material Material = PostProcessing.Named("Post/Occlusion");

    internal static void Draw(Camera camera, PicturePart picture)
    {
        var projection = camera.Projection;
        Material.SetVector(Lens, new Vector4(projection.M11, projection.M22, 0, 0));
        Material.SetVector(Depth, new Vector4(projection.M33, projection.M43, projection.M34, projection.M44));
        var shade = picture.Draw(Material, PicturePart.Temp(picture.Part.Width / 2, picture.Part.Height / 2), instead: picture.Target.DepthPicture);
        shade.Draw(Material, picture, pass: 1);
    }
}

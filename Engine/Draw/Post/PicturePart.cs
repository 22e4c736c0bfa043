namespace Ombra;

/// <summary>A rectangle of a target, which a pass over a whole picture reads or fills.</summary>
internal readonly record struct PicturePart(RenderTarget Target, RectI Part)
{
    private static readonly int PartId = Shader.Id("_Part");

    /// <summary>All of a target that serves for this frame only.</summary>
    internal static PicturePart Temp(int width, int height, bool hdr = false)
    {
        (width, height) = (Math.Max(1, width), Math.Max(1, height));
        return new PicturePart(TargetPool.Take(width, height, depth: false, hdr), new RectI(0, 0, width, height));
    }

    /// <summary>Another one of the same size, with plain colours.</summary>
    internal PicturePart Next() => Temp(Part.Width, Part.Height);

    /// <summary>Fills another part from this one, or from a picture of its size, with a pass of a material; gives the other.</summary>
    internal PicturePart Draw(Material material, PicturePart into, int pass = 0, Texture? instead = null)
    {
        var size = new Vector4(Target.Width, Target.Height, Target.Width, Target.Height);
        material.SetVector(PartId, new Vector4(Part.X, Part.Y, Part.Width, Part.Height) / size);
        into.Target.Enter(into.Part, writesAlpha: !ReferenceEquals(into.Target, Graphics.Screen) && !into.Target.Depth);
        CameraBlock.BindPlain(Target.Width, Target.Height);
        FullPicture.Draw(material, instead ?? Target, pass);
        return into;
    }
}

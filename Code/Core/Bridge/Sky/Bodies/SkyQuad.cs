namespace Velquor.Core;

/// <summary>The four corners of a picture in the sky.</summary>
internal static class SkyQuad
{
    private const float Depth = 0.9f;

    /// <summary>Lets the corners show a rectangle of their texture, clockwise from its top left.</summary>
    public static void Show(__VertexTransformed[] quad, float left, float top, float right, float bottom)
    {
        quad[0].Set(0, 0, Depth, 1, CQ7ColorChange.White, left, top);
        quad[1].Set(0, 0, Depth, 1, CQ7ColorChange.White, right, top);
        quad[2].Set(0, 0, Depth, 1, CQ7ColorChange.White, right, bottom);
        quad[3].Set(0, 0, Depth, 1, CQ7ColorChange.White, left, bottom);
    }
}

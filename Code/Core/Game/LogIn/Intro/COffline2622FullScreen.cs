namespace Velquor.Core;

/// <summary>Fits the background pictures of a layout to the screen.</summary>
public static class COffline2622FullScreen
{
    /// <summary>The pictures right below a control that have at least a width, front first.</summary>
    /// <param name="pRoot">The control.</param>
    /// <param name="rcFile">The rectangle of its layout; pictures beyond it count too.</param>
    /// <param name="iMinW">The width.</param>
    public static List<CQ7UIBase> FullImages(CQ7UIBase pRoot, _RECT rcFile, int iMinW) =>
        [.. pRoot.m_Children.Where(child => child is CQ7UIImage && child.GetWidth() >= iMinW)];

    /// <summary>Scales pictures so that a rectangle of their layout covers the whole screen, with its middle in that of the screen.</summary>
    public static void Cover(IEnumerable<CQ7UIBase> backgrounds, _RECT rcFile)
    {
        float width = Math.Max(1, rcFile.right - rcFile.left), height = Math.Max(1, rcFile.bottom - rcFile.top);
        float screenWidth = s_Screen.Width, screenHeight = s_Screen.Height;
        var scale = Math.Max(screenWidth / width, screenHeight / height);
        foreach (var picture in backgrounds)
        {
            var region = picture.m_rcRegion;
            picture.SetRegion(new _RECT(
                (int)MathF.Floor(X(region.left)), (int)MathF.Floor(Y(region.top)),
                (int)MathF.Ceiling(X(region.right)), (int)MathF.Ceiling(Y(region.bottom))));
        }

        float X(int x) => screenWidth / 2 + scale * (x - rcFile.left - width / 2);
        float Y(int y) => screenHeight / 2 + scale * (y - rcFile.top - height / 2);
    }

    private static __D3DViewport9 s_Screen => CQ7Base.s_CameraData.vp;
}

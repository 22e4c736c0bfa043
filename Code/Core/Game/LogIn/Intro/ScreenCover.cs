namespace Velquor.Core;

/// <summary>
/// Has the rearmost picture right below a window cover the whole screen, however often that changes its size; the others keep their places on it.
/// It always begins with what the layout has: fitted pictures are rounded, and would go astray little by little.
/// </summary>
/// <param name="window">The window, as it was loaded.</param>
/// <param name="leastWidth">The least width of these pictures.</param>
internal sealed class ScreenCover(CQ7UIBase window, int leastWidth)
{
    private readonly (CQ7UIBase Picture, _RECT Region)[] _pictures =
        [.. COffline2622FullScreen.FullImages(window, window.m_rcRegion, leastWidth).Select(static picture => (picture, picture.m_rcRegion))];

    /// <summary>Fits the pictures to the screen; false without any.</summary>
    public bool Fit()
    {
        if (_pictures.Length == 0)
            return false;
        foreach (var (picture, region) in _pictures)
            picture.SetRegion(region);
        COffline2622FullScreen.Cover(_pictures.Select(static known => known.Picture), _pictures[^1].Region);
        return true;
    }
}

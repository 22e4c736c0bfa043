namespace Velquor.Core;

/// <summary>Makes a box as high as its message needs, as far as the screen allows; the wheel shows the rest.</summary>
internal struct UiMessageRoom
{
    private const int LinesPerNotch = 3;

    // How much higher the box is than its layout.
    private int _added;

    public void Fit(CQ7UIBase box, CQ7UIString? message)
    {
        // A design for small screens has its own way with long messages.
        if (message?.m_pDFont is not { } font || CMobilVeri25.MobilPrefab(box))
            return;
        var missing = message.m_iLineCount * font.LineHeight - (message.GetHeight() - _added);
        var free = (int)CQ7Base.s_CameraData.vp.Height - (box.GetHeight() - _added);
        var added = Math.Clamp(missing, 0, Math.Max(0, free));
        Grow(box, message, added - _added);
        _added = added;
    }

    /// <summary>Gives the box the height of its layout, for whoever then arranges anew what lies below the message.</summary>
    public void TakeBack(CQ7UIBase box, CQ7UIString? message)
    {
        if (message != null)
            Grow(box, message, -_added);
        _added = 0;
    }

    public static bool Scroll(CQ7UIString? message, int delta)
    {
        if (message == null)
            return false;
        message.Scroll(LinesPerNotch * CQ7UIBase.WheelLines(delta));
        return true;
    }

    // What lies below the message moves down, what reaches past it grows.
    private static void Grow(CQ7UIBase box, CQ7UIString message, int by)
    {
        if (by == 0)
            return;
        var bottom = message.m_rcRegion.bottom;
        foreach (var child in box.m_Children)
        {
            var region = child.m_rcRegion;
            if (region.top >= bottom)
                child.MoveOffset(0, by);
            else if (region.bottom >= bottom)
                child.SetRegion(region with { bottom = region.bottom + by });
        }
        box.SetSize(box.GetWidth(), box.GetHeight() + by);
    }
}

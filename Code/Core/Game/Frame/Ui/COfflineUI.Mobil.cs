namespace Velquor.Core;

// Larger controls for fingers.
public static partial class COfflineUI
{
    /// <summary>Scales a control and all below it, and moves what was at one point to another.</summary>
    /// <param name="control">The control.</param>
    /// <param name="scale">The factor; 0 or less changes nothing.</param>
    /// <param name="originX">The point from which the old places count.</param>
    /// <param name="originY">The point from which the old places count.</param>
    /// <param name="x">Where that point comes to lie.</param>
    /// <param name="y">Where that point comes to lie.</param>
    /// <remarks>In English: "mobile: scale".</remarks>
    public static void MobilOlcekle25(CQ7UIBase? control, float scale, int originX, int originY, int x, int y)
    {
        if (control == null || scale <= 0)
            return;
        Change(control, region => new _RECT(
            x + Scaled(region.left - originX, scale), y + Scaled(region.top - originY, scale),
            x + Scaled(region.right - originX, scale), y + Scaled(region.bottom - originY, scale)));
        ScaleTexts(control, scale);
    }

    /// <summary>Whether the windows for small screens are in use.</summary>
    public static bool Mobil25 => UiSets.Current == UiSet.Mobil;

    /// <summary>Scales a control with all below it, and puts it with its middle at a point. In English: "mobile: scale around the centre".</summary>
    public static void MobilOlcekleMerkez25(CQ7UIBase? control, float scale, int x, int y)
    {
        if (control == null)
            return;
        int width = Scaled(control.GetWidth(), scale), height = Scaled(control.GetHeight(), scale);
        MobilOlcekle25(control, scale, control.m_rcRegion.left, control.m_rcRegion.top, x - width / 2, y - height / 2);
    }

    /// <summary>Scales a window to what the screen has room for, up to a factor, and puts it into the middle.</summary>
    public static void FitForFingers(CQ7UIBase window, float largest)
    {
        const int margin = 60;
        var screen = CQ7Base.s_CameraData.vp;
        int width = (int)screen.Width, height = (int)screen.Height;
        var scale = Math.Min(largest, Math.Min((float)(height - margin) / window.GetHeight(), (float)(width - margin) / window.GetWidth()));
        MobilOlcekleMerkez25(window, scale, width / 2, height / 2);
    }

    /// <summary>Writes on the engine's object of a button alone, for good: no change of the language replaces the text.</summary>
    /// <remarks>In English: "mobile button text".</remarks>
    public static void MobilDugmeYazisi25(CQ7UIBase? button, string text)
    {
        if (button != null)
            UiNative25.WriteOn?.Invoke(button, text);
    }

    /// <summary>Enlarges a control with all below it about its centre. In English: "mobile: enlarge around the centre".</summary>
    public static void MobilBuyutMerkez25(CQ7UIBase? control, float scale)
    {
        if (control == null || scale <= 1.01f)
            return;
        var x = (control.m_rcRegion.left + control.m_rcRegion.right) / 2;
        var y = (control.m_rcRegion.top + control.m_rcRegion.bottom) / 2;
        MobilOlcekle25(control, scale, x, y, x, y);
    }

    /// <summary>Makes a control and all below it wider.</summary>
    /// <param name="control">The control.</param>
    /// <param name="scale">The factor.</param>
    /// <param name="originX">The column that stays.</param>
    /// <param name="isFixed">Tells the controls that only move, with all below them.</param>
    /// <remarks>In English: "mobile: widen".</remarks>
    public static void MobilGenislet25(CQ7UIBase? control, float scale, int originX, Func<CQ7UIBase, bool> isFixed)
    {
        if (control == null || scale <= 0)
            return;
        foreach (var child in control.m_Children)
        {
            if (!isFixed(child))
            {
                MobilGenislet25(child, scale, originX, isFixed);
                continue;
            }
            var middle = (child.m_rcRegion.left + child.m_rcRegion.right) / 2;
            child.MoveOffset(originX + Scaled(middle - originX, scale) - middle, 0);
        }
        ChangeOne(control, region => region with
        {
            left = originX + Scaled(region.left - originX, scale),
            right = originX + Scaled(region.right - originX, scale),
        });
    }

    /// <summary>Makes a control take touches in an area of at least a size.</summary>
    /// <param name="control">The control.</param>
    /// <param name="width">The least width.</param>
    /// <param name="height">The least height; what lacks is added above and below alike.</param>
    /// <param name="side">Where width is added: 0 on both sides, 1 on the right, -1 on the left.</param>
    /// <remarks>In English: "mobile touch".</remarks>
    public static void MobilDokunma25(CQ7UIBase? control, int width, int height, int side)
    {
        if (control == null)
            return;
        int moreWidth = Math.Max(0, width - control.GetWidth()), moreHeight = Math.Max(0, height - control.GetHeight());
        var left = side switch { 0 => moreWidth / 2, > 0 => 0, _ => moreWidth };
        var area = control.m_rcRegion;
        UiNative25.TouchArea?.Invoke(control, new _RECT(
            area.left - left, area.top - moreHeight / 2, area.right + moreWidth - left, area.bottom + moreHeight - moreHeight / 2));
    }

    private static void ScaleTexts(CQ7UIBase control, float scale)
    {
        foreach (var child in control.m_Children)
            ScaleTexts(child, scale);
        if (control is not CQ7UIString { m_pDFont: not null } text)
            return;
        var flags = text.GetFontFlags();
        var height = Scaled(text.GetFontHeight(), scale);
        text.HasUsualFont = Math.Min(height, text.GetFontHeight()) > text.LeastHeight(); // which has the player's size in it
        text.SetFont(text.GetFontName(), height, (flags & CDFont.D3DFONT_BOLD) != 0, (flags & CDFont.D3DFONT_ITALIC) != 0);
    }

    // From the innermost outwards: bars and lists put their parts in place when their own region changes.
    private static void Change(CQ7UIBase control, Func<_RECT, _RECT> change)
    {
        foreach (var child in control.m_Children)
            Change(child, change);
        ChangeOne(control, change);
    }

    private static void ChangeOne(CQ7UIBase control, Func<_RECT, _RECT> change)
    {
        var movable = control.m_rcMovable;
        control.SetRegion(change(control.m_rcRegion));
        if (movable != default)
            control.m_rcMovable = change(movable);
    }

    private static int Scaled(int distance, float scale) => (int)MathF.Round(distance * scale);
}

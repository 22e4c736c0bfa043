/*
 * Builds ready-made scroll bars, track bars and the shared tooltip for the tests. Each bar gets
 * its parts as children first and is linked afterwards, because LinkChildren25 looks for the parts
 * among the children. Scroll puts a Track between its buttons.
 */
namespace Velquor.Tests.Core;

/// <summary>Controls that are made of others.</summary>
internal static class Bars
{
    /// <summary>A scroll bar with buttons of 10 pixels and a thumb of 10 pixels.</summary>
    public static CQ7UIScrollBar Scroll(int left, int top, int right, int bottom)
    {
        var bar = new CQ7UIScrollBar();
        // The longer side decides the direction; a square bar counts as lying.
        var upright = bottom - top > right - left;
        foreach (var reserved in new[] { 0, 1 })
        {
            var button = new CQ7UIButton { m_dwReserved = reserved };
            // Both buttons start in the same place. The SetRegion after the linking moves them to
            // the two ends and fits the track between them.
            button.SetRegion(upright ? new _RECT(left, top, right, top + 10) : new _RECT(left, top, left + 10, bottom));
            bar.AddChild(button);
        }
        bar.AddChild(Track(left, top, right, bottom));
        bar.LinkChildren25();
        bar.SetRegion(new _RECT(left, top, right, bottom));
        return bar;
    }

    /// <summary>A track with a thumb of 10 pixels.</summary>
    public static CQ7UITrackBar Track(int left, int top, int right, int bottom)
    {
        var track = new CQ7UITrackBar();
        track.SetRegion(new _RECT(left, top, right, bottom));
        var thumb = UiStage.Picture(1);
        thumb.SetRegion(bottom - top > right - left ? new _RECT(left, top, right, top + 10) : new _RECT(left, top, left + 10, bottom));
        track.AddChild(UiStage.Picture(0));
        track.AddChild(thumb);
        track.LinkChildren25();
        return track;
    }

    /// <summary>Makes the tooltip of all controls.</summary>
    public static CQ7UITooltip Tooltip()
    {
        var file = UifWriter.Write(new UifNode
        {
            Type = UiNodeType.Tooltip,
            Children = [new UifNode { Type = UiNodeType.String, Payload = new UifText("", new UifFont("Arial", 9, 0, 0xFFFFFFFF)) }],
        });
        // Whatever path is asked for, the tooltip file made above is returned. EnableTooltip has
        // to read it before the source is taken away again, and the control it makes is kept in a
        // static field.
        FileIO.FileSource = _ => file;
        CQ7UIBase.EnableTooltip("tooltip.uif");
        FileIO.FileSource = null;
        return CQ7UIBase.s_pTooltipCtrl!;
    }
}

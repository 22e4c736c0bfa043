/*
 * Enlarges the log-in window for small screens, once for each window. MobilYerlesim25 gives the
 * background the height of the screen, scales each group about the middle and puts the warning at
 * the lower edge. Largest sets the scale from the screen, the margin and an upper limit. The
 * server list goes through EnlargeServers when the premium text stands beside it, so that both are
 * scaled as one.
 */
namespace Velquor.Core;

// The window on small screens: the background as high as the screen, the groups as large as fits.
public sealed partial class CUILogIn_1298
{
    private const int Margin = 60;
    private const float LargestScale = 2.3f;

    private bool m_bMobilYerlesim25; // In English: "mobile layout".

    // In English: "mobile layout".
    private void MobilYerlesim25()
    {
        if (m_bMobilYerlesim25 || !COfflineUI.Mobil25)
            return;
        // A second pass would start from groups already enlarged, and those held back by
        // LargestScale would grow again.
        m_bMobilYerlesim25 = true;
        int width = (int)s_CameraData.vp.Width, height = (int)s_CameraData.vp.Height;

        // Keeps the proportion 1024 to 768: a height of 720 gives a width of 960, and on a screen
        // 1600 wide left is 320. On a screen narrower than the picture left is negative, and both
        // sides are cut evenly.
        var across = (int)MathF.Round(height / 768f * 1024);
        var left = (width - across) / 2;
        foreach (var frame in m_pOffline2720Bg)
            frame?.SetRegion(new _RECT(left, 0, left + across, height));

        Enlarge(m_pGroup_LogIn, width, height);
        Enlarge(_waiting, width, height);
        foreach (var news in m_pGroup_Notice)
            Enlarge(news.Group, width, height);
        if (m_pStr_Premium != null)
            EnlargeServers(m_pGroup_ServerList, m_pStr_Premium, width, height);
        else
            Enlarge(m_pGroup_ServerList, width, height);

        if (GetChildByID("str_warning1") is { } warning)
        {
            const int least = 40, space = 16;
            int wide = warning.GetWidth(), high = Math.Max(least, warning.GetHeight());
            // Centred, with its lower edge 16 above that of the screen: at height 720 a warning 40
            // high reaches from 664 to 704.
            warning.SetRegion(new _RECT((width - wide) / 2, height - space - high, (width - wide) / 2 + wide, height - space));
        }
    }

    /// <summary>
    /// The smallest of three limits. A group of 400 by 300 on 1280 by 720 gets 2.2, from 660 / 300.
    /// Both group sizes must be above 0, which the callers ensure.
    /// </summary>
    private static float Largest(int groupWidth, int groupHeight, int width, int height) =>
        Math.Min(LargestScale, Math.Min((float)(height - Margin) / groupHeight, (float)(width - Margin) / groupWidth));

    private static void Enlarge(CQ7UIBase? group, int width, int height)
    {
        if (group == null)
            return;
        var scale = Largest(Math.Max(1, group.GetWidth()), Math.Max(1, group.GetHeight()), width, height);
        COfflineUI.MobilOlcekleMerkez25(group, scale, width / 2, height / 2);
    }

    // The list's own centre goes to that of the screen, whatever stands beside it.
    private static void EnlargeServers(CQ7UIBase? list, CQ7UIBase beside, int width, int height)
    {
        if (list == null)
            return;
        const int space = 16;
        _RECT a = list.m_rcRegion, b = beside.m_rcRegion;
        int left = Math.Min(a.left, b.left), top = Math.Min(a.top, b.top);
        int wide = Math.Max(1, Math.Max(a.right, b.right) - left), high = Math.Max(1, Math.Max(a.bottom, b.bottom) - top);
        // Distances from the corner of the joint rectangle to the centre of the list; the next
        // line has those from there to the far edges.
        int before = Math.Max(1, (a.left + a.right) / 2 - left), above = Math.Max(1, (a.top + a.bottom) / 2 - top);
        int behind = Math.Max(1, wide - before), below = Math.Max(1, high - above);

        var scale = Largest(wide, high, width, height);
        // The longer side must fit into half the screen. With a list from 100 to 500 and its
        // neighbour from 520 to 620, before is 200 and behind 320; at width 1280 the limit is 624
        // / 320 = 1.95.
        scale = Math.Min(scale, (float)(width / 2 - space) / Math.Max(before, behind));
        scale = Math.Min(scale, (float)(height / 2 - space) / Math.Max(above, below));
        int x = width / 2 - (int)MathF.Round(before * scale), y = height / 2 - (int)MathF.Round(above * scale);
        // Both calls take the same scale, origin and target, which keeps the two in their places
        // relative to each other.
        COfflineUI.MobilOlcekle25(beside, scale, left, top, x, y);
        COfflineUI.MobilOlcekle25(list, scale, left, top, x, y);
    }
}

/*
 * Shortens the panel that spends points by the height of the rows that do not show, and moves the
 * buttons below them by the same amount. The static Arrange finds the panel's window and keeps one
 * component on its node, which then does the work on every call. That component remembers the
 * first button places and the first height, so repeated calls always start from the same measures.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Ends the panel that spends points below the rows that show.</summary>
internal sealed class PointPanelArrangement : Component
{
    private const string Points = "txt_kalan_puan";

    /// <summary>
    /// The order matters: a row's index is what BeceriSatirAcik is asked about, and the first two
    /// rows give the distance between rows.
    /// </summary>
    private static readonly string[] s_rows = ["btn_str", "btn_hp", "btn_dex", "btn_mp", "btn_int"];
    private static readonly string[] s_buttons = ["btn_geri_al", "btn_onayla"];

    // Where the buttons below the rows stood at first, and how high the panel was. In English: "first y" and "first height".
    private readonly Dictionary<string, float> m_DugmeY0 = [];
    /// <summary>
    /// -1 means that the height has not been measured yet.
    /// </summary>
    private float m_fBoy0 = -1;

    /// <summary>Arranges a panel for the rows of stats, or for those of skills.</summary>
    public static void Arrange(CUIMobilStat25 panel, bool forSkills)
    {
        // A panel without an object or a UiWindow is left as it is.
        if (PortBridge.ObjectOf(panel) is { } node && node.Get<UiWindow>() is { } window)
            node.GetOrAdd<PointPanelArrangement>().Arrange(window, forSkills);
    }

    private void Arrange(UiWindow w, bool forSkills)
    {
        List<Entity> nodes = [];
        Entity.Tree(nodes);
        // Each row is a button itself.
        foreach (var plus in nodes.Where(static node => node.Name.StartsWith("button.plus", StringComparison.Ordinal) && node.Parent?.Name == "div.kstp-list"))
            plus.Active = false;
        if (MobilPencereDuzen.Yazi(nodes.Find(static node => node.Name.StartsWith("h2 '", StringComparison.Ordinal))) is { } heading)
            heading.Text = forSkills ? MobilPencereDuzen.Dil("Distribute skill points", "Yetenek Dağıt") : MobilPencereDuzen.Dil("Distribute stats", "Stat Dağıt");
        WidenCaption();
        // For stats all five rows count; for skills only those that BeceriSatirAcik reports open.
        EndBelow(w, s_rows.Count(row => !forSkills || CUIMobilStat25.BeceriSatirAcik(Array.IndexOf(s_rows, row))));
    }

    // The words before the number of points end beside it.
    private void WidenCaption()
    {
        const float gap = 10, least = 40;
        if (MobilPencereDuzen.Bul(Entity, "span 'Kalan puan'") is not { Parent: { } parent } caption || MobilPencereDuzen.Bul(Entity, Points) is not { } points)
            return;
        if (MobilPencereDuzen.Yazi(caption) is { } text)
        {
            text.Text = MobilPencereDuzen.Dil("Points left", "Kalan puan");
            text.Align = TextAlign.Right | TextAlign.Middle;
            text.Wrap = false;
        }
        var (box, left) = (MobilPencereDuzen.Yer(caption, Entity), MobilPencereDuzen.Yer(parent, Entity).X);
        // The caption runs from its parent's left edge to 10 before the number: with the parent at
        // 50 and the number at 300 it is 240 wide, and never under 40.
        MobilPencereDuzen.Kutu(caption, Entity, left, box.Y, Math.Max(least, MobilPencereDuzen.Yer(points, Entity).X - gap - left), box.Height);
    }

    private void EndBelow(UiWindow w, int shown)
    {
        if (MobilPencereDuzen.Bul(Entity, s_rows[0]) is not { } first || MobilPencereDuzen.Bul(Entity, s_rows[1]) is not { } second)
            return;
        var step = MobilPencereDuzen.Yer(second, Entity).Y - MobilPencereDuzen.Yer(first, Entity).Y;
        if (step <= 0)
            return;
        // With a step of 70 and three rows showing, 140 is hidden: each button's Y grows by 140
        // and the height shrinks by 140.
        var hidden = step * (s_rows.Length - shown);
        foreach (var name in s_buttons)
        {
            if (MobilPencereDuzen.Bul(Entity, name)?.Rect is not { } button)
                continue;
            // TryAdd keeps the first Y. Adding to the current Y instead would shift the buttons
            // again on every call.
            m_DugmeY0.TryAdd(name, button.Pos.Y);
            button.Pos = button.Pos with { Y = m_DugmeY0[name] + hidden };
        }
        if (m_fBoy0 < 0)
            m_fBoy0 = w.Rect.Rect.Height;
        MobilPencereDuzen.PencereBoyut(w, w.Rect.Rect.Width, m_fBoy0 - hidden);
        MobilRefYerlesim.SyncPort(w);
    }
}

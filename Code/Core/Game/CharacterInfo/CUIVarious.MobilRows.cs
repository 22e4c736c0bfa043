namespace Velquor.Core;

// Rows of the design for small screens: some that it has, and copies of the last of them.
public sealed partial class CUIVarious
{
    // Rows of the layout by their ids; null for those that it lacks. In English: "template".
    private readonly Dictionary<string, CQ7UIBase?> m_Sablon86 = [];

    // In English: "template".
    private CQ7UIBase? Sablon86(string onek, int i, List<CQ7UIBase> ek)
    {
        var id = onek + i;
        if (m_Sablon86.TryGetValue(id, out var known) && (known == null || known.m_pParent?.m_Children.Contains(known) == true))
            return known;
        return m_Sablon86[id] = BulKopyasiz86(this, id, ek);
    }

    // Copies have the ids of their template. In English: "find without copies".
    private static CQ7UIBase? BulKopyasiz86(CQ7UIBase kok, string id, List<CQ7UIBase> ek)
    {
        foreach (var child in kok.m_Children)
        {
            if (ek.Contains(child))
                continue;
            if (child.HasId(id))
                return child;
            if (BulKopyasiz86(child, id, ek) is { } below)
                return below;
        }
        return null;
    }

    /// <summary>A row of a list. In English: "added row".</summary>
    /// <param name="onek">What the ids of the layout's rows begin with.</param>
    /// <param name="n">How many the layout has.</param>
    /// <param name="ek">The copies.</param>
    /// <param name="adim">From one copy to the next.</param>
    /// <param name="i">The row.</param>
    /// <param name="gerek">Whether it is made if need be.</param>
    private CQ7UIBase? EkSatir25(string onek, int n, List<CQ7UIBase> ek, float adim, int i, bool gerek)
    {
        if (i < n)
            return Sablon86(onek, i, ek);
        while (gerek && ek.Count <= i - n)
        {
            if (Sablon86(onek, n - 1, ek) is not { } template)
                return null;
            var distance = adim * (ek.Count + 1);
            var at = template.m_rcRegion;
            if (COfflineUI.CloneAt(template, template.m_pParent, at.left, at.top + (int)distance) is not { } copy)
                return null;
            CMobilYerli25.Kopya(copy, template, distance);
            copy.SetVisible(false);
            ek.Add(copy);
        }
        return ek.ElementAtOrDefault(i - n);
    }

    /// <summary>The row that was pressed, or in which something was; -1 for none. In English: "number of the row".</summary>
    private int SatirSira25(string onek, int n, List<CQ7UIBase> ek)
    {
        if (s_MobilSonDugme25 is not { } pressed || UiNative25.Nodes is not { } nodes)
            return -1;
        for (var i = 0; i < n + ek.Count; i++)
        {
            // Rows do not lie in each other.
            if (CMobilVeri25.Yerli(EkSatir25(onek, n, ek, 0, i, false)) is { } row && nodes.IsWithin(pressed, row))
                return i;
        }
        return -1;
    }
}

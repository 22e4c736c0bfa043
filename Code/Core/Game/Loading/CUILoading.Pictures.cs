using System.Globalization;

namespace Velquor.Core;

// The picture and the tip, which chance chooses.
public sealed partial class CUILoading
{
    private static readonly Random s_Rnd25 = new();

    private readonly List<CQ7UIBase> m_Imgs25 = [];
    private CQ7UIString? m_pText_Tip25;

    /// <summary>How many pictures there are to choose from.</summary>
    public int ImageCount25 => m_Imgs25.Count;

    /// <summary>The tip that shows; null for a layout without one.</summary>
    public string? Tip25 => m_pText_Tip25?.m_szString;

    /// <summary>Which picture shows, -1 for none.</summary>
    public int ShownImage25() => m_Imgs25.FindIndex(picture => picture.m_bVisible);

    /// <summary>Chooses another picture and another tip.</summary>
    public void Shuffle25()
    {
        if (m_Imgs25.Count > 0)
        {
            var shown = s_Rnd25.Next(m_Imgs25.Count);
            for (var i = 0; i < m_Imgs25.Count; i++)
                m_Imgs25[i].SetVisible(i == shown);
        }
        if (m_pText_Tip25 == null)
            return;
        var tips = CGameBase.s_pTbl_RamdomTip25;
        var tip = tips.GetSize() > 0 ? tips.GetIndexedData(s_Rnd25.Next(tips.GetSize())) : null;
        m_pText_Tip25.SetString(Q7Lang.Ui(tip?.szText));
    }

    private void Load25()
    {
        m_Imgs25.Clear();
        while (GetChildByID(string.Create(CultureInfo.InvariantCulture, $"img_{m_Imgs25.Count}")) is { } picture)
            m_Imgs25.Add(picture);
        m_pText_Tip25 = GetChildByID<CQ7UIString>("text_ramdomtip");
        Shuffle25();
    }
}
